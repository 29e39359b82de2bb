using NightShift.Engine;

namespace NightShift.Game;

// Buttons are sized for fingers: by the inches of the screen, not by its pixels.
public partial class GameManager
{
    private const float InchesOfUnknownScreen = 9;

    public float mDEVICEButtonHudScale;
    public float mDEVICEButtonScale;
    private float mDEVICEScreenEffectFingerSize;
    public float mTOUCHPressButtonIncr;
    public float mLARGEPressButtonIncr;

    public DeviceSize GetDeviceSize()
    {
        var inches = Screen.Width / Screen.Dpi;
        return inches > mMinInchDeviceSizeLarge ? DeviceSize.Large
            : inches > mMinInchDeviceSizeMedium ? DeviceSize.Medium
            : DeviceSize.Small;
    }

    public void InitializeButtonsSize()
    {
        var inches = Screen.Dpi > 0 && Screen.Width > 0 ? Screen.Width / Screen.Dpi : InchesOfUnknownScreen;
        var narrowness = mBASEScreenInchSize / inches;
        mDEVICEButtonHudScale = Scale(mBASEMinButtonHudScale, mBASEMaxButtonHudScale, narrowness);
        mDEVICEButtonScale = Scale(mBASEMinButtonScale, mBASEMaxButtonScale, narrowness);
        mDEVICEScreenEffectFingerSize = Scale(mBASEMinScreenEffectFingerSize, mBASEMaxScreenEffectFingerSize, narrowness);
        var increment = MathF.Min(
            mBASEMaxPressButtonIncrCUT, Scale(mBASEMinPressButtonIncr, mBASEMaxPressButtonIncr, mBASEScreenInchSizeForIncr / inches));
        mTOUCHPressButtonIncr = 0.8f * increment;
        mLARGEPressButtonIncr = 0.15f * increment;

        static float Scale(float least, float most, float part) => least + part * (most - least);
    }

    public void UpdateResolution()
    {
        mDMAController?.UpdateResolution();
        InitializeButtonsSize();
        mGameStateModule?.UpdateResolution();
    }

    public float GetHudScaleForDeviceSize() => mDEVICEButtonHudScale;

    public float GetButtonScaleForDeviceSize() => mDEVICEButtonScale;

    public float GetScreenEffectFingerSize() => mDEVICEScreenEffectFingerSize;

    public float GetTouchPressButtonIncr() => mTOUCHPressButtonIncr;

    public float GetLargePressButtonIncr() => mLARGEPressButtonIncr;

    public float GetPressButtonIncrSpeed() => mPressButtonIncrSpeed;

    public float GetScreenDPI() => Screen.Dpi;

    public float GetTileXSize() => TileMapElement.TileSize;

    public float GetTileYSize() => TileMapElement.TileSize;

    public float GetTileDiagonalSize() => 234.75f;
}
