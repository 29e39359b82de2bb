using System.Numerics;

namespace NightShift.Game;

// Its sprite, and the mat on the floor that shows where to stand.
public partial class LogicTerminal
{
    /// <summary>It faces down and hangs a little lower.</summary>
    public bool mIsDownTerminalUnderPared;

    private GraphicsSprite mSprite = null!;
    private GraphicsSprite? mMat;

    /// <summary>The look that was asked for last, and the animation that shows it.</summary>
    private string mLastAnimation = "";
    private string mLastAnimationReal = "";

    private bool IsSideways => InitialOrientation is Orientation8.Right or Orientation8.Left;

    // It keeps its look in the heat view.
    public override void OnInfraredEnabled() { }

    public override void OnInfraredDisabled() { }

    protected override GraphicsSprite SpriteInWater => mSprite;

    private void InitializeLook()
    {
        mSprite = Part<GraphicsSprite>("GraphicsParent/GraphicsScaler/Sprite");
        SetNormalSpriteSize();
        mSprite.SetDefaultSizes();
        // In the lowest row there is no tile below from which it could take its depth.
        var isLow = !IsSideways && mTilemapModule.CheckPosition(mInitialPosition - new Vector2(0, 100));
        SetGraphicsPositionParams(isLow ? -100 : -70, mOriginalGraphicsZ, false);

        mMat = OptionalPart<GraphicsSprite>("GraphicsParentMat/GraphicsScaler/Mat");
        if (mMat == null)
            return;
        mMat.Transform.LocalAngles = new Vector3(0, 0, 180 - 45 * (int)InitialOrientation);
        mMat.Transform.LocalPosition = -mMat.Transform.Up * mGameManager.GetTileXSize();
    }

    private void PreResetLook()
    {
        mSprite.SetOffset(Vector3.UnitY * InitialOrientation switch
        {
            Orientation8.Up => -5,
            Orientation8.Right or Orientation8.Left => 65,
            _ => mIsDownTerminalUnderPared ? -27 : 0,
        });
        mHasToFollowOnNextFrame = false;
        mLastAnimation = mLastAnimationReal = "";
    }

    private void SetTerminalAnimation(string aAnimation)
    {
        var awake = mLastAnimationReal == "Disconnected" ? "FadeIn" : "Connected";
        var (sprite, button, mat) = aAnimation switch
        {
            "Active" => (awake, "OpenIdle", "On"),
            "ActiveRemote" => (awake, mHasToActivateWhenReachedAfterRemoteControl ? "ClosedIdleMovingUpDown" : "OpenRemote", "Off"),
            "Disconnected" => (mLastAnimationReal == "Connected" ? "FadeIn" : "Disconnected", "ClosedIdle", "Off"),
            "ActivateWhenReached" => ("Waiting", "ClosedIdleMovingUpDown", "Calling"),
            "Error" => ("Puzzle", "ClosedIdle", "Off"),
            "Electrocuted" => ("Electrocuted", "ClosedIdleMovingUpDown", "Off"),
            "CrashStart" => ("Destroy", "Destroy", "Dead"),
            "CrashIdle" => ("DestroyIdle", "Destroy", "Dead"),
            _ => ("Idle", "", "Off"),
        };
        if (button == "Destroy")
            SetCrashSpriteSize();
        else
            SetNormalSpriteSize();
        if (aAnimation == "CrashIdle")
            ShowSmoke();
        (mLastAnimation, mLastAnimationReal) = (aAnimation, sprite);
        var isFadingOut = sprite == "FadeIn" && aAnimation == "Disconnected";
        mSprite.SetAnimation(sprite, InitialOrientation, isFadingOut, SpriteNamesOrientationMode.XUpDown);
        mMat?.SetAnimation(mat);
        SetHudButtonAnimation(button);
    }

    private void SettleFadeIn()
    {
        if (mLastAnimationReal == "FadeIn" && mSprite.IsAnimationDone() && !mVavoveHasTurnedAfterConnect && IsHudElementTouchable())
            SetTerminalAnimation(mLastAnimation == "Disconnected" ? mLastAnimation : mIsRemoteControlled ? "ActiveRemote" : "Active");
    }

    private void SetNormalSpriteSize() => mSprite.SetSize(InitialOrientation switch
    {
        Orientation8.Up => new Vector2(164, 185),
        Orientation8.Right or Orientation8.Left => new Vector2(161, 280),
        Orientation8.Down => new Vector2(164, 216),
        _ => mSprite.GetSize(),
    });

    private void SetCrashSpriteSize()
    {
        var (size, lift) = InitialOrientation switch
        {
            Orientation8.Up => (new Vector2(164, 305.73f), 55.365f),
            Orientation8.Right or Orientation8.Left => (new Vector2(161, 406), 128),
            Orientation8.Down => (new Vector2(164, 318), mIsDownTerminalUnderPared ? 24 : 51),
            _ => (mSprite.GetSize(), 0),
        };
        mSprite.SetSize(size);
        mSprite.SetOffset(Vector3.UnitY * lift);
    }
}
