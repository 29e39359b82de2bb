using System.Numerics;

namespace NightShift.Game;

// The gate's two own sprites only flash up at a change of state. What the player sees all the time is its body.
public partial class LogicSeaGate
{
    private GraphicsSprite mSprite = null!;
    private GraphicsSprite mSpriteWater = null!;
    private GraphicsSprite mBody = null!;
    private AudioComponent? mFxHatch;

    /// <summary>What the body shows once its hatch has stopped.</summary>
    private string mLook = "IdleConnected";
    private bool mIsHatchMoving;

    private string ButtonFamily => mConnectableActivationMode == ConnectableActivationMode.ActivateDeactivate ? "Binary" : "Press";

    private void FindSprites()
    {
        mSprite = Part<GraphicsSprite>("GraphicsParent/GraphicsScaler/Sprite");
        mSpriteWater = Part<GraphicsSprite>("GraphicsParentWater/GraphicsScaler/SpriteTop");
        mBody = Part<GraphicsSprite>("GraphicsParent/GraphicsScaler/Body");
        mFxHatch = FindSound("FxHatch");
        mSprite.Transform.LocalPosition = mSpriteWater.Transform.LocalPosition = Vector3.Zero;
        mSpriteWater.SetSize(288, 281);
        mSprite.SetSize(InitialOrientation is Orientation8.Up or Orientation8.Down ? new Vector2(288, 281) : new Vector2(175, 362));
    }

    private void UpdateSprites()
    {
        mSprite.Disable();
        mSpriteWater.Disable();
        if (!mIsHatchMoving || !mBody.IsAnimationDone())
            return;
        mIsHatchMoving = false;
        Show(mLook);
    }

    private void MoveHatch(bool isOpening)
    {
        mIsHatchMoving = true;
        mFxHatch?.Play();
        mBody.SetAnimation("Opening", InitialOrientation, !isOpening, SpriteNamesOrientationMode.XUpDown);
    }

    private void ShowOpen()
    {
        mIsFunctionActivated = true;
        Show(mIsRemoteControlled && mStartsRemote ? "OpenDisconnected" : "OpenConnected");
        ShowButton(ButtonFamily, true);
    }

    private void ShowClosed(string look)
    {
        mIsFunctionActivated = false;
        Show(look);
        ShowButton(ButtonFamily, false);
    }

    private void Show(string look)
    {
        mLook = look;
        mSprite.SetAnimation(look, InitialOrientation, SpriteNamesOrientationMode.XUpDown);
        if (!mIsHatchMoving)
            mBody.SetAnimation(look, InitialOrientation, SpriteNamesOrientationMode.XUpDown);
    }
}
