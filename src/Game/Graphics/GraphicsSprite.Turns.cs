using System.Numerics;
using NightShift.Engine;

namespace NightShift.Game;

// The drawn turns between two facings. "TurnUR" goes from up to the side, "TurnDR" from down to the side, "TurnX" from
// up to down; played backwards they go the other way. From side to side it is "TurnDown" backwards, then forwards.
public partial class GraphicsSprite
{
    private SpriteTurnMode mSpriteTurnMode = SpriteTurnMode.Random;
    private bool mHasToDoTurnDownPart2;
    private Vector2 mSizeUp;
    private Vector2 mSizeDown;
    private Vector2 mSizeX;
    private Orientation8 mOrientationWhenStartedTurn;
    private Dictionary<string, Vector2>? mSpecialTurnSizes;
    private bool mTurnDownAnimationHasMiddleFrame;
    private bool mAllowInvertedXOnUpDownForTurns;
    private string mStringToRemoveForTurns = "";

    public void SetSpriteTurnMode(SpriteTurnMode aTurnMode)
    {
        mSpriteTurnMode = aTurnMode;
        foreach (var follower in mSpritesToFollow)
            follower.SetSpriteTurnMode(aTurnMode);
    }

    /// <summary>Someone who talks while idle still turns with the plain idle turns.</summary>
    public void SetStringToRemoveForTurns(string aString)
    {
        if (aString.Length == 0 && mStringToRemoveForTurns.Length > 0)
            mLastAnimation = "";
        mStringToRemoveForTurns = aString;
        foreach (var follower in mSpritesToFollow)
            follower.SetStringToRemoveForTurns(aString);
    }

    public void SetAllowInvertedXOnUpDownForTurns()
    {
        mAllowInvertedXOnUpDownForTurns = true;
        foreach (var follower in mSpritesToFollow)
            follower.SetAllowInvertedXOnUpDownForTurns();
    }

    /// <summary>Both halves of a turn from side to side show the same frame in the middle; it is shown once.</summary>
    public void SetTurnDownAnimationHasMiddleFrame()
    {
        mTurnDownAnimationHasMiddleFrame = true;
        foreach (var follower in mSpritesToFollow)
            follower.SetTurnDownAnimationHasMiddleFrame();
    }

    public void SetTurnSizes(Vector2 aSizeUp, Vector2 aSizeDown, Vector2 aSizeX)
    {
        mSizeUp = aSizeUp;
        mSizeDown = aSizeDown;
        mSizeX = aSizeX;
        foreach (var follower in mSpritesToFollow)
            follower.SetTurnSizes(aSizeUp, aSizeDown, aSizeX);
    }

    public void SetSpecialTurnSize(string aAnimation, Vector2 aSize) =>
        (mSpecialTurnSizes ??= [])[aAnimation] = aSize;

    private void ChooseWithTurns(ref Choice choice, Orientation8 orientation, SpriteNamesOrientationMode mode)
    {
        if (mIsDoingTurnAnimation && !animationDone)
        {
            choice.GoesOn = !choice.Reverse;
            choice.Name = GetCurrentAnimation();
            choice.MirrorX = mLastInvertedX;
            choice.MirrorY = mLastInvertedY;
            SetTurnSize(choice.Name);
            return;
        }
        if (mIsDoingTurnAnimation)
        {
            mIsDoingTurnAnimation = false;
            mLastOrientation = mOrientationWhenStartedTurn;
        }
        if (animationDone && mHasToDoTurnDownPart2)
            StartSecondHalf(ref choice, orientation, mode);
        else if (IsTurn(orientation, mode))
            StartTurn(ref choice, orientation, mode);
        else
        {
            SetOrientationSize(orientation);
            choice.Name = SpriteNames.Get(choice.Name, GetOrientationInfixXUpDown(orientation));
            mIsDoingTurnAnimation = false;
            choice.MirrorX = IsMirroredWithoutTurn(orientation);
        }
    }

    private bool IsTurn(Orientation8 orientation, SpriteNamesOrientationMode mode) =>
        mode == SpriteNamesOrientationMode.XUpDownAndTurns180
            ? (mLastOrientation, orientation) is (Orientation8.Up, Orientation8.Down) or (Orientation8.Down, Orientation8.Up)
                or (Orientation8.Right, Orientation8.Left) or (Orientation8.Left, Orientation8.Right)
            : orientation != mLastOrientation;

    private void StartSecondHalf(ref Choice choice, Orientation8 orientation, SpriteNamesOrientationMode mode)
    {
        mIsDoingTurnAnimation = true;
        mHasToDoTurnDownPart2 = false;
        choice.Reverse = false;
        choice.Frame = mTurnDownAnimationHasMiddleFrame ? 1 : -1;
        choice.MirrorX = (orientation == Orientation8.Left) ^ !defaultSpritesSidesDirectionIsRight;
        choice.Name = SpriteNames.Without(SpriteNames.Get(mLastAnimation, "TurnDown"), mStringToRemoveForTurns);
        if (mode != SpriteNamesOrientationMode.XUpDownAndTurns180)
            SetTurnSize(choice.Name);
    }

    private void StartTurn(ref Choice choice, Orientation8 orientation, SpriteNamesOrientationMode mode)
    {
        var side = defaultSpritesSidesDirectionIsRight;
        // In this mode the way back has drawings of its own.
        var hasWayBack = mode == SpriteNamesOrientationMode.XUpDownAndTurns90R;
        var preset = mode != SpriteNamesOrientationMode.XUpDownAndTurns180 && IsMirroredWithoutTurn(orientation);
        var (suffix, reverse, mirror) = (mLastOrientation, orientation) switch
        {
            (Orientation8.Up, Orientation8.Right or Orientation8.Left) => ("TurnUR", false, preset),
            (Orientation8.Down, Orientation8.Right or Orientation8.Left) => ("TurnDR", false, preset),
            (Orientation8.Up, Orientation8.Down) => ("TurnX", false, GetInvertedXWithTurnMode()),
            (Orientation8.Down, Orientation8.Up) => ("TurnX", true, GetInvertedXWithTurnMode()),
            (Orientation8.Right, Orientation8.Up) => (hasWayBack ? "TurnRU" : "TurnUR", !hasWayBack, !side),
            (Orientation8.Left, Orientation8.Up) => (hasWayBack ? "TurnRU" : "TurnUR", !hasWayBack, side),
            (Orientation8.Right, Orientation8.Down) => (hasWayBack ? "TurnRD" : "TurnDR", !hasWayBack, !side),
            (Orientation8.Left, Orientation8.Down) => (hasWayBack ? "TurnRD" : "TurnDR", !hasWayBack, side),
            (Orientation8.Right, Orientation8.Left) => ("TurnDown", true, !side),
            (Orientation8.Left, Orientation8.Right) => ("TurnDown", true, side),
            _ => ("", false, preset),
        };
        if (suffix.Length > 0)
            choice.Name = SpriteNames.Without(SpriteNames.Get(choice.Name, suffix), mStringToRemoveForTurns);
        choice.Reverse = reverse;
        choice.MirrorX = mirror;
        mHasToDoTurnDownPart2 = suffix == "TurnDown";
        SetTurnSize(choice.Name);
        mOrientationWhenStartedTurn = orientation;
        mIsDoingTurnAnimation = true;
    }

    private bool IsMirroredWithoutTurn(Orientation8 orientation) =>
        mAllowInvertedXOnUpDownForTurns && orientation is Orientation8.Up or Orientation8.Down
            ? !defaultSpritesSidesDirectionIsRight
            : IsMirroredBySide(orientation);

    private bool GetInvertedXWithTurnMode() => mSpriteTurnMode switch
    {
        SpriteTurnMode.ForceLeft => defaultSpritesSidesDirectionIsRight,
        SpriteTurnMode.ForceRight => !defaultSpritesSidesDirectionIsRight,
        _ => Dice.Value <= 0.5f ? !defaultSpritesSidesDirectionIsRight : defaultSpritesSidesDirectionIsRight,
    };

    private void SetOrientationSize(Orientation8 orientation)
    {
        switch (orientation)
        {
            case Orientation8.Up:
                SetSize(mSizeUp, aIgnoreTurnSizes: true);
                break;
            case Orientation8.Down:
                SetSize(mSizeDown, aIgnoreTurnSizes: true);
                break;
            case Orientation8.Right or Orientation8.Left:
                SetSize(mSizeX, aIgnoreTurnSizes: true);
                break;
        }
    }

    private void SetTurnSize(string name) => SetSize(
        mSpecialTurnSizes is not null && mSpecialTurnSizes.TryGetValue(name, out var special) ? special : mSizeX,
        aIgnoreTurnSizes: true);
}
