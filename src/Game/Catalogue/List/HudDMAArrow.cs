using System.Numerics;

namespace NightShift.Game;

/// <summary>Beside a title of the catalogue: points at it while it is folded, else down.</summary>
public class HudDMAArrow : HudSprite
{
    /// <summary>How much of each language's own shift it needs: 0 where all fonts sit alike on their line.</summary>
    public float LanguageShift = 1;

    /// <summary>Width and height, before the factor for the size of the screen.</summary>
    public Vector2 Shape = new(1, 2);

    /// <summary>Moves it to the middle of the title's first line, on small, medium and large screens.</summary>
    public float[] Lifts = [0, 0, 0];

    private float mExtraOffsetX, mExtraOffsetY;

    /// <summary>0 for small, 1 for medium, 2 for large.</summary>
    private int SizeClass => mGameManager.GetDeviceSize() switch { DeviceSize.Small => 0, DeviceSize.Medium => 1, _ => 2 };

    public override void Initialize()
    {
        base.Initialize();
        Fit();
    }

    public override void UpdateResolution()
    {
        base.UpdateResolution();
        Fit();
    }

    public override void ResetLevel()
    {
        base.ResetLevel();
        Fit();
    }

    public override void SetNewFont()
    {
        base.SetNewFont();
        Fit();
    }

    private void Fit()
    {
        SetSpriteSize(Shape * (20 - 2.5f * SizeClass));
        (float Y, float X)[] shifts = TextModule.GetInstance().GetSelectedLanguage() switch
        {
            Language.English or Language.Spanish or Language.French or Language.Italian or Language.Deutsch or Language.Catalan =>
                [(17.5f, -5), (18.5f, -3), (20.5f, 0)],
            Language.Russian => [(5, -1), (9, 0), (9.5f, 1)],
            Language.Japanese => [(0, 0), (4, 1), (6, 1)],
            Language.SimplifiedChinese => [(6.5f, -5), (8.5f, -4), (11.5f, -3)],
            Language.Korean => [(5, -2.5f), (9, 0), (12.5f, 1)],
            _ => [(0, 0), (0, 0), (0, 0)],
        };
        mExtraOffsetX = shifts[SizeClass].X * LanguageShift + 162;
        mExtraOffsetY = shifts[SizeClass].Y * LanguageShift + Lifts[SizeClass];
    }

    public float GetExtraOffsetX() => mExtraOffsetX;

    public float GetExtraOffsetY() => mExtraOffsetY;

    public void Hide() => SetShown(false);

    public void Show() => SetShown(true);

    public void SetShown(bool isShown) => SetRendererEnabled(isShown);

    public void SetExpanded(bool expanded) => Transform.LocalAngles = new Vector3(0, 0, expanded ? -90 : 0);

    public void SetAnimation(string name) => mSprite.SetAnimation(name);

    public override void SetPosition()
    {
        base.SetPosition();
        myRenderer!.Cut = DMAController.GetInstance().Frame;
    }
}
