using System.Numerics;
using NightShift.Engine;

namespace NightShift.Game;

// What tells the player about the door besides its leaves: the button with its count, and the lamp beside it.
public partial class LogicDoor
{
    /// <summary>The lamp of a door in a side wall sits elsewhere.</summary>
    public bool IsAlternativeInfoLightPosition;

    /// <summary>Picture and lamp of a door seen from the front sit higher.</summary>
    public bool IsRoundXDoor;

    public bool ForceHideLights;

    private GraphicsSprite? mSpriteInfoLightX;
    private GraphicsSprite? mSpriteInfoLightUp;

    /// <summary>The look of the button as it was last asked for.</summary>
    private string mAnimation = "";

    /// <summary>Its button is gone until the next reset.</summary>
    private bool mIsSpoiled;

    public override void SetSpoiled() => mIsSpoiled = true;

    public void SetDestroyedHud() => SetHudButtonAnimation("Destroy");

    public void ResetHudButtonAnimation() => SetHudButtonAnimation(mAnimation);

    public void SetHudButtonAnimation(string aAnimation)
    {
        mAnimation = mIsSpoiled ? "Destroy" : aAnimation;
        var look = mAnimation == "Destroy" ? "Hidden" : mAlwaysShowTime ? TimerLook() : WorksWhilePressed ? MemoryLook() : BinaryLook();
        mWaitingForCountDown = mAnimation != "Destroy" &&
            (mHasToOpenOrCloseEvenDisconnected || (mAnimation == "Timer" && look is not null));
        if (look is not null)
            mHudElement?.SetButtonAnimation(look);
    }

    public void UpdateCountDown(bool aPlayFx) =>
        mHudElement?.UpdateCountDown(MathF.Max(0, MathF.Ceiling(mTimeToOpenOrClose - mCurrentTime)), aPlayFx);

    public void ShowCountDown()
    {
        mHudElement?.ShowCountDown();
        UpdateCountDown(false);
    }

    /// <summary>Over the wall beside it, so that the way through stays free to be tapped.</summary>
    public override void SetHudElementPosition(HudElement aHudElement)
    {
        if (mManualHudPosition)
            return;
        aHudElement.Transform.LocalPosition = InitialOrientation switch
        {
            Orientation8.Right => new Vector3(0, 250, 0),
            Orientation8.Left or Orientation8.Default => new Vector3(0, -180, 0),
            Orientation8.DownRight or Orientation8.Down or Orientation8.DownLeft => new Vector3(-170, 85, 0),
            _ => new Vector3(170, 85, 0),
        };
    }

    public override void SetRotationFromOrientation(Orientation8 aOrientation, Transform? aGraphics, Transform? aPhysics)
    {
        base.SetRotationFromOrientation(aOrientation, aGraphics, aPhysics);
        var reach = IsDrawnEdgeOn(aOrientation) ? new Vector3(0, 120, 0) : new Vector3(120, 0, 0);
        Owner.FindChild("ExplosionDetector1")?.Transform.LocalPosition = reach;
        Owner.FindChild("ExplosionDetector2")?.Transform.LocalPosition = -reach;
        mDoorHudClickBlocker?.Transform.LocalScale = new Vector3(new Vector2(mGameManager.GetTileXSize()), 0);
        LoadDoorLightIfNull();
        SetCorrectDoorLight(InitialOrientation);
    }

    public override void SetSpriteSize(string aAnimation) => SetSpriteSizes(
        new Vector2(175, 362),
        aAnimation is "DestroyFromOpen" or "DestroyFromClosed" or "DestroyOpen" ? new Vector2(348, 300) : new Vector2(288, 281));

    public virtual void LoadDoorLight()
    {
        mSpriteInfoLightX = mSpriteInfoLightUp = null;
        LoadDoorLightIfNull();
    }

    public virtual void LoadDoorLightIfNull()
    {
        mSpriteInfoLightX ??= OptionalPart<GraphicsSprite>("GraphicsParentSpriteInfoLightX/GraphicsScaler/Sprite");
        mSpriteInfoLightUp ??= OptionalPart<GraphicsSprite>("GraphicsParentSpriteInfoLightUp/GraphicsScaler/Sprite");
    }

    public virtual void SetCorrectDoorLight(Orientation8 aOrientation)
    {
        Show(mSpriteInfoLightUp, !ForceHideLights && IsDrawnEdgeOn(aOrientation));
        Show(mSpriteInfoLightX, !ForceHideLights && !IsDrawnEdgeOn(aOrientation));
    }

    public override void SetInfoLightAnimation(
        string animation, int aFrame, Orientation8 orientation, bool loopReverse, SpriteNamesOrientationMode spriteNamesOrientationMode)
    {
        mSpriteInfoLightX?.SetAnimation(animation, aFrame, orientation, loopReverse, spriteNamesOrientationMode);
        mSpriteInfoLightUp?.SetAnimation(animation, aFrame, orientation, loopReverse, spriteNamesOrientationMode);
    }

    public void SetInfoLightPosition()
    {
        var isFront = InitialOrientation is Orientation8.Up or Orientation8.Down;
        var lift = isFront && IsRoundXDoor ? 30 : 0;
        mSpriteX.Transform.LocalPosition = new Vector3(0, lift, 0);
        if (isFront)
            mSpriteInfoLightX?.Transform.LocalPosition = new Vector3(InitialOrientation == Orientation8.Up ? -131 : 131, 93 + lift, 0);
        else if (IsDrawnEdgeOn(InitialOrientation))
            mSpriteInfoLightUp?.Transform.LocalPosition = new Vector3(0, IsAlternativeInfoLightPosition ? -75 : -118.1f, 0);
    }

    protected void SetSpriteSizes(Vector2 edgeOn, Vector2 front)
    {
        if (IsDrawnEdgeOn(InitialOrientation))
        {
            mSpriteUp.SetSize(edgeOn);
            mSpriteDown.SetSize(edgeOn);
        }
        else if (InitialOrientation is Orientation8.Up or Orientation8.Down)
            mSpriteX.SetSize(front);
    }

    private static bool IsDrawnEdgeOn(Orientation8 orientation) => IsSide(orientation) || orientation == Orientation8.Default;

    private string? TimerLook() => mAnimation switch
    {
        "OpenIdle" or "OpenRemote" => "TemporizerOn",
        "ClosedIdle" or "ClosedRemote" => "TemporizerOff",
        "OpenDisconnected" or "ClosedDisconnected" => "TemporizerDisconnected",
        "Timer" => mIsFunctionActivated ? "TemporizerOnCountdown" : "TemporizerOffCountdown",
        _ => null,
    };

    private string? MemoryLook() => mAnimation switch
    {
        "OpenIdle" when IsHeldTo(open: true) => "MemoryHoverActive",
        "ClosedIdle" when IsHeldTo(open: false) => "MemoryHoverActive",
        "OpenIdle" or "OpenRemote" => "MemoryOn",
        "ClosedIdle" or "ClosedRemote" => "MemoryOff",
        "OpenDisconnected" or "ClosedDisconnected" => "MemoryDisconnected",
        "Timer" => mIsFunctionActivated ? "MemoryClosing" : "MemoryOpening",
        _ => null,
    };

    private string? BinaryLook() => mAnimation switch
    {
        "OpenIdle" => "BinaryOn",
        "ClosedIdle" => "BinaryOff",
        "OpenDisconnected" or "ClosedDisconnected" => "BinaryDisconnected",
        "ClosedRemote" when mIsConnectedToRotationSwitch || mDisconnectWhenRemoteAndNotFunctionActivated => "BinaryDisconnected",
        "OpenRemote" or "ClosedRemote" => "BinaryRemote",
        _ => null,
    };

    private void ShowButton(bool isOpen, string look) => SetHudButtonAnimation(LookName(isOpen, look));

    private void SetButtonOff(bool isOff)
    {
        mHudElement?.SetForceNotTouchable(isOff);
        mHudElement?.SetDisableEffect(isOff);
    }

    private void SetCount(float seconds)
    {
        mCurrentTime = seconds;
        UpdateCountDown(false);
    }
}
