/*
 * Keeps a pooled sprite at the feet of another object and ends when that object is disabled, dies
 * or lets go. CreateWaterBubble spawns and lists a bubble, then SetFollowWaterBubble ties it to
 * its object and reads the offsets and size from that object's WaterBubbleConfig. Start leads to
 * Idle, where UpdateFollowing notes whether the object has moved; UpdateOffsets uses that note in
 * the late update to choose the offset. End leads to Deactivated, which drops the object and takes
 * the bubble off the static list.
 */
using System.Numerics;
using NightShift.Engine;

namespace NightShift.Game;

/// <summary>Ripples and bubbles that follow whatever stands in flood water.</summary>
public class LogicWaterBubble : LogicInGame
{
    public sealed class LogicWaterBubbleState : LogicState
    {
        public const int Start = 2;
        public const int End = 3;
    }

    /// <summary>Just in front of what it follows.</summary>
    private const float BaseCorrection = -35;

    public static readonly List<LogicWaterBubble> sWaterBubbleInstances = [];
    public static ObjectPool? sWaterBubblePool;

    /// <summary>It takes no notice of how the followed object moves and turns.</summary>
    public bool mInGameToFollowStatic;

    /// <summary>What it shows then: a machine blows bubbles, and makes no rings.</summary>
    public SpriteAtlas? StaticAtlas;

    private GraphicsSprite mSprite = null!;
    private SpriteAtlas? mRings;
    private LogicInGame? mLogicInGameToFollow;
    private Vector3 mLastPosition;
    private bool _characterMovedThisFrame;
    private Vector2 mSpawnOffset;
    private float mSizeDiff = 1;
    private Vector2 _originalSize;
    private Vector2 _xOffset;
    private Vector2 _upDownOffset;

    protected override string LogPrefix => "[ LOGIC WATER BUBBLE ]";

    /// <summary>
    /// Without a pool, or when the pool yields nothing, the result is null and the list is
    /// unchanged. A bubble made this way follows nothing until SetFollowWaterBubble is called.
    /// </summary>
    public static LogicWaterBubble? CreateNewWaterBubble(Vector3 aPosition)
    {
        if (sWaterBubblePool?.Spawn<LogicWaterBubble>(aPosition.ToVector2()) is not { } bubble)
            return null;
        sWaterBubbleInstances.Add(bubble);
        bubble.StartWaterBubble();
        return bubble;
    }

    public static LogicWaterBubble? CreateWaterBubble(
        LogicInGame aLogicInGameToFollow, float aOffsetX = 0, float aOffsetY = 0, float aSize = 1)
    {
        var bubble = CreateNewWaterBubble(aLogicInGameToFollow.GetPosition());
        bubble?.SetFollowWaterBubble(aLogicInGameToFollow, aOffsetX, aOffsetY, aSize);
        return bubble;
    }

    public override void Initialize()
    {
        base.Initialize();
        mSprite = Part<GraphicsSprite>("GraphicsParent/GraphicsScaler/Sprite");
        // Size and atlas are kept because following an object can replace both; ResetLevel
        // restores the size and EnterFollowing the atlas.
        _originalSize = mSprite.GetSize();
        mRings = mSprite.GetSprite()?.Atlas;
    }

    public override void ResetLevel()
    {
        base.ResetLevel();
        mLogicInGameToFollow = null;
        mInGameToFollowStatic = _characterMovedThisFrame = false;
        mSprite.SetSize(_originalSize);
    }

    public override void LateUpdateComponent()
    {
        base.LateUpdateComponent();
        UpdateOffsets();
    }

    public void SetFollowWaterBubble(LogicInGame aLogicInGame, float aOffsetX = 0, float aOffsetY = 0, float aSize = 1)
    {
        UpdateTileSyncComponents();
        mLogicInGameToFollow = aLogicInGame;
        // Starting from the object's present place keeps the first update from taking the distance
        // to an older one for a movement.
        mLastPosition = aLogicInGame.GetPosition();
        // An object without a config leaves the offsets untouched in the next step, so those of
        // the previously followed object must be cleared here.
        _xOffset = _upDownOffset = Vector2.Zero;
        mSpawnOffset = new Vector2(aOffsetX, aOffsetY);
        mSizeDiff = aSize;
        ObtainDataFromFollowedLogicInGame();
        StartWaterBubble();
        // Its own frames begin only with the next one.
        UpdateOffsets();
    }

    public void StartWaterBubble() => SetNewState(To(LogicWaterBubbleState.Start));

    public void EndWaterBubble() => SetNewState(To(LogicWaterBubbleState.End));

    /// <summary>
    /// Calls from any object but the followed one are ignored, so a former owner cannot end a
    /// bubble that now belongs to another.
    /// </summary>
    public void UnFollow(LogicInGame aLogicInGame)
    {
        if (!ReferenceEquals(aLogicInGame, mLogicInGameToFollow))
            return;
        mLogicInGameToFollow = null;
        EndWaterBubble();
    }

    public void ObtainDataFromFollowedLogicInGame()
    {
        if (mLogicInGameToFollow == null || mLogicInGameToFollow.WaterBubbleConfig is not { } config)
            return;
        _xOffset = config.LeftRightOffset;
        _upDownOffset = config.UpDownOffset + mSpawnOffset;
        // Both sides are multiples of the original height, not of the current size, so repeated
        // calls do not add up. With mSizeDiff 2, SizeRatio (1.5, 1) and an original height of 40,
        // the sprite becomes 120 by 80.
        mSprite.SetSize(mSizeDiff * config.SizeRatio * _originalSize.Y);
    }

    public void UpdateOffsets()
    {
        if (mLogicInGameToFollow is not { } followed || followed == null)
            return;
        // A side of 0 makes the next step fall back on the up and down offset, so these objects
        // never use the sideways one.
        var side = followed.mType == InGameType.Pincho || followed.DoesNotNeedPhysics
            ? 0
            : followed.GetDirectionByOrientation(followed.GetOrientation()).X;
        // The sideways offset needs both a movement in this frame and a facing with some x in it.
        // Facing left with side -1, an _xOffset of (10, 5) becomes (-10, 5); as it is subtracted,
        // the sprite lands 10 to the right and 5 below.
        var offset = _characterMovedThisFrame && MathF.Abs(side) > 0.001f ? _xOffset with { X = side * _xOffset.X } : _upDownOffset;
        // At the very same depth it would be chance which of the two covers the other.
        mSprite.Transform.Position = followed.GetPosition() - new Vector3(offset, 0.2f);
    }

    protected override void InitializeValidStates()
    {
        base.InitializeValidStates();
        AddStates(LogicWaterBubbleState.Start, LogicWaterBubbleState.End);
    }

    protected override StatePair UpdateState(ref bool rHasToForceNewState)
    {
        // Checked before the state is read, so an object that is disabled or dead is dropped
        // whatever the bubble is doing.
        if (mLogicInGameToFollow is { } followed && (!followed.IsEnabled() || followed.IsDead()))
            UnFollow(followed);
        return State switch
        {
            LogicState.Idle => UpdateFollowing(),
            LogicState.Deactivated => currentState,
            LogicWaterBubbleState.Start => To(LogicState.Idle),
            LogicWaterBubbleState.End => Deactivated,
            _ => UnknownState(),
        };
    }

    protected override void ChangeState(StatePair newState)
    {
        mSprite.Transform.LocalAngles = Vector3.Zero;
        // One that was never used lies off the grid.
        SetGraphicsPositionParams(BaseCorrection, GraphicsZ.PERSONAJES, newState != Deactivated);
        switch (newState.mainState)
        {
            case LogicState.Idle: EnterFollowing(); break;
            case LogicState.Deactivated: EnterDeactivated(); break;
            case LogicWaterBubbleState.Start or LogicWaterBubbleState.End: break;
            default: UnknownState(newState); break;
        }
    }

    private void EnterFollowing()
    {
        // The atlas is chosen only on entering Idle, so mInGameToFollowStatic must be set by then.
        // The other branch puts the rings back on a sprite that may have shown bubbles in an
        // earlier use.
        if (mSprite.GetSprite() is { } sprite)
            sprite.Atlas = mInGameToFollowStatic ? StaticAtlas : mRings;
        mSprite.ForceEndAnimation();
        mSprite.Enable();
        Play(mLogicInGameToFollow == null || mInGameToFollowStatic ? Orientation8.Up : mLogicInGameToFollow.GetOrientation8());
        // Bubbles that begin together would otherwise run through their frames in step.
        mSprite.SetRandomFrame();
    }

    private StatePair UpdateFollowing()
    {
        if (mLogicInGameToFollow == null || mInGameToFollowStatic)
            return currentState;
        var position = mLogicInGameToFollow.GetPosition();
        // Any difference in position counts, however small. The last position must be replaced
        // only after this comparison, or no movement would ever be seen.
        _characterMovedThisFrame = position != mLastPosition;
        mLastPosition = position;
        Play(_characterMovedThisFrame ? mLogicInGameToFollow.GetOrientation8() : Orientation8.Up);
        return currentState;
    }

    private void EnterDeactivated()
    {
        mSprite.Disable();
        mLogicInGameToFollow = null;
        sWaterBubbleInstances.Remove(this);
    }

    private void Play(Orientation8 facing) => mSprite.SetAnimation("Idle", facing, SpriteNamesOrientationMode.XUpDown);
}
