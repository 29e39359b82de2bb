using System.Numerics;

namespace NightShift.Game;

/// <summary>What a piece of a worm is to show next. It is filled first and applied later, perhaps more than once.</summary>
public struct VermisNextAnimationInfo()
{
    public static readonly Vector2 WalkSize = new(195, 241);
    public static readonly Vector2 TurnSize = new(280, 310);

    public Vector3 mSpriteOffset;

    /// <summary>Without the prefix of the mood and the suffix of the facing.</summary>
    public string mAnimationName = "Walk";

    public int mAnimationFrame = -1;
    public Orientation8 mAnimationOrientation8;
    public bool mLoopReversed;
    public SpriteNamesOrientationMode mOrientationMode = SpriteNamesOrientationMode.XUpDown;
    public Vector2 mSpriteSize = WalkSize;
    public VermisTailZOrder mPositionType;
    public VermisTailZOrder mPositionTypePart2;

    /// <summary>The sprite leaves its object and goes from stop to stop.</summary>
    public bool mBlockMovement;

    public bool mIsDoingTurn;
    public bool mUseTruncate;
    public OrientationBasic mTruncateOrientation;
    public bool mUseExtraDisplacements;
    public bool mUseCustomSizes;
    public bool mHasTwoParts;
    public string mAnimationNameSecondPart = "";
    public bool mSecondPartUsesTruncate;
    public bool mSecondPartUsesDisplacements;
    public bool mSecondPartUsesCustomSizes;
    public SpriteNamesOrientationMode mSecondPartSpriteNamesOrientationMode;

    /// <summary>Factor for the time that a segment's animation takes.</summary>
    public float mSlowFactor = 1;

    public bool mOffsetProgressesToZero;

    /// <summary>Forgets what the last turn asked for.</summary>
    public void ClearCorrections()
    {
        mUseTruncate = mUseExtraDisplacements = mUseCustomSizes = mHasTwoParts = mOffsetProgressesToZero = false;
        mSecondPartUsesTruncate = mSecondPartUsesDisplacements = mSecondPartUsesCustomSizes = false;
        mSecondPartSpriteNamesOrientationMode = SpriteNamesOrientationMode.NoInfixButOrientate;
    }

    /// <summary>An animation that is no turn.</summary>
    public void SetStraight(string name, Orientation8 facing, SpriteNamesOrientationMode mode = SpriteNamesOrientationMode.XUpDown)
    {
        (mAnimationName, mAnimationOrientation8, mOrientationMode) = (name, facing, mode);
        mAnimationFrame = -1;
        mLoopReversed = mBlockMovement = mIsDoingTurn = false;
    }

    /// <summary>Turns are drawn for the right-hand case; facing left mirrors them.</summary>
    public void SetTurn(string name, Orientation8 facing, float x, float y, string? secondPart = null, bool isReversed = false)
    {
        (mAnimationName, mAnimationOrientation8, mLoopReversed) = (name, facing, isReversed);
        mOrientationMode = SpriteNamesOrientationMode.NoInfixButOrientate;
        mAnimationFrame = -1;
        mSpriteOffset = new Vector3(x, y, 0);
        if (secondPart is not null)
            (mHasTwoParts, mAnimationNameSecondPart) = (true, secondPart);
    }

    public void SetLayout(Vector2 size, float x = 0, float y = 0) => (mSpriteSize, mSpriteOffset) = (size, new Vector3(x, y, 0));

    public void SetOrder(VermisTailZOrder first, VermisTailZOrder second) => (mPositionType, mPositionTypePart2) = (first, second);

    public void SetVoid()
    {
        SetStraight("Void", Orientation8.Up, SpriteNamesOrientationMode.None);
        SetLayout(WalkSize);
        mUseCustomSizes = mUseTruncate = mUseExtraDisplacements = mHasTwoParts = false;
        mSlowFactor = 1;
        mPositionType = VermisTailZOrder.OverTorax;
    }

    /// <summary>The second part of a turn takes the place of the first.</summary>
    public void TakeSecondPart()
    {
        mAnimationName = mAnimationNameSecondPart;
        mPositionType = mPositionTypePart2;
        mOrientationMode = mSecondPartSpriteNamesOrientationMode;
        mUseTruncate = mSecondPartUsesTruncate;
        mUseExtraDisplacements = mSecondPartUsesDisplacements;
        mUseCustomSizes = mSecondPartUsesCustomSizes;
        mHasTwoParts = mOffsetProgressesToZero = false;
    }
}
