using System.Numerics;
using NightShift.Engine;

namespace NightShift.Game;

// The tongue is a tip that moves over the floor, a picture of it that may be higher up, and a strip from the mouth to that.
public partial class LogicBestiola
{
    /// <summary>How many tongues lie across a tile. No door shuts there, and the intern does not step there.</summary>
    public static readonly Dictionary<Tile, int> sTilesOccupiedByTongue = [];

    /// <summary>For a drawing whose mouth is higher up: while it shoots down, and while it is pulled down or up.</summary>
    public float mMouthLiftShootingDown, mMouthLiftPulledDown, mMouthLiftPulledUp;

    private const float TipSize = 76.8f;
    private const float StripWidth = 58.8f;

    /// <summary>Over this much of a sideways shot the tip rises to its full height.</summary>
    private const float RisingWay = 250;

    private readonly List<Tile> mTongueTiles = [];
    private Tile? mTongueTileStart, mTongueTileEnd;

    private LogicBestiolaTongue mBestiolaTongue = null!;
    private GraphicsSprite mTongueSpriteEnd = null!, mTongueGraphicsMiddle = null!;
    private PhysicsComponent mMiddleTonguePhysics = null!;

    /// <summary>The first is added to the tip's place to draw it, the second taken off; that one glides to the third.</summary>
    private Vector2 mTongueOffset, mTonguePhysicsOffset, mMaxTongueOffset;

    private Vector2 mMiddleTongueStartSpriteOffset;
    private float mTongueStartOffsetY, mTongueMaxOffsetY, mPhysicsDistanceAtStart;
    private Vector2 mTongueDirection, mLastTongueEndPosition, mLastTongueDirection;

    private PhysicsMovableGuided? TongueMover => mBestiolaTongue.GetPhysicsMovableGuided();

    private Vector2 TipPlace => mBestiolaTongue.GetPosition().ToVector2();

    private float TipRadius => mBestiolaTongue.GetColliderSphereRadius();

    private float TipWidth => TipSize * mSpreiteIncr;

    private float SidewaysReach => MathF.Abs(mBestiolaTongue.GetFloorPhysicsWorldPosition().X - GetFloorPhysicsWorldPosition().X);

    private bool ShootsSideways => mJumpDirection.X != 0;

    private bool ShootsUp => mJumpDirection.Y > 0;

    private bool ShootsDown => mJumpDirection.Y < 0;

    private void InitializeTongue()
    {
        mBestiolaTongue = Part<LogicBestiolaTongue>("Tongue");
        mTongueSpriteEnd = Part<GraphicsSprite>("Tongue/EndTongue");
        mTongueGraphicsMiddle = Part<GraphicsSprite>("Tongue/MiddleTongue");
        mMiddleTonguePhysics = Part<PhysicsComponent>("Tongue/TonguePhysics");
    }

    private void DisableAllTongue()
    {
        if (mBestiolaTongue.IsEnabled())
            mBestiolaTongue.Disable();
        mMiddleTonguePhysics.Disable();
    }

    private bool HasCollidedWithObstacleAndIsHuman() => IsHuman(mObstacleCollided);

    private void ShootTongue()
    {
        var (tip, body) = (TipWidth, mSprite.GetSize());
        mTonguePhysicsOffset = mMaxTongueOffset = Vector2.Zero;
        if (ShootsSideways)
        {
            SetDepths(-100, -165);
            mTongueOffset = new Vector2(mJumpDirection.X * 0.1f * tip, 2);
            (mTongueStartOffsetY, mTongueMaxOffsetY) = (2, 40);
            mMiddleTongueStartSpriteOffset = new Vector2(mJumpDirection.X * 0.27f * body.X, 0.25f * body.Y);
        }
        else if (ShootsUp)
        {
            SetDepths(-100, -110);
            mTongueOffset = new Vector2(0, 0.1f * tip);
            mTongueStartOffsetY = mTongueMaxOffsetY = 0.1f * tip;
            mMiddleTongueStartSpriteOffset = new Vector2(0.02f * body.X, 0.1f * tip);
        }
        else
        {
            // It aims at heads, so over the floor the tip is a tile ahead of its picture.
            SetDepths(-406, -376);
            mTongueOffset = new Vector2(0, 0.35f * tip);
            mTongueStartOffsetY = mTongueMaxOffsetY = 0;
            mMiddleTongueStartSpriteOffset = new Vector2(0.02f * body.X, 0);
            mTonguePhysicsOffset = mMaxTongueOffset = new Vector2(0, -166);
        }
        var start = Place + mMiddleTongueStartSpriteOffset;
        mBestiolaTongue.MoveToPosition(ShootsDown ? start - mTongueOffset + mTonguePhysicsOffset : start, true, true);
        mPhysicsDistanceAtStart = SidewaysReach;
        mLastTongueEndPosition = SpritePlace + mMiddleTongueStartSpriteOffset - mTongueOffset;
        mLastTongueDirection = mJumpDirection;
        mTongueSpriteEnd.SetSize(tip, tip);
        UpdateMiddleTongue(LogicBestiolaState.JumpStart, true);
    }

    private void SetDepths(float tongue, float body)
    {
        mBestiolaTongue.SetGraphicsPositionParams(tongue, GraphicsZ.PERSONAJES);
        SetGraphicsPositionParams(body, GraphicsZ.PERSONAJES);
    }

    /// <summary>Works out how far the body will be pulled and where the tip's picture comes to rest. No target is a wall.</summary>
    private void SetTongueOffsetDependingOnTargetAndDirection(LogicInGame? aTarget)
    {
        var (tip, width, side) = (mTongueSpriteEnd.Transform.Position.ToVector2(), TipWidth, mJumpDirection.X);
        if (IsHuman(aTarget))
        {
            (mObstaclePosition, mMaxTongueOffset) = ShootsSideways
                ? (tip + new Vector2(-side * 0.3f * width, 130), new Vector2(side * 20, -75))
                : ShootsUp
                    ? (tip + new Vector2(0, 0.25f * width), mMaxTongueOffset with { Y = -155 })
                    : (tip + new Vector2(0, 1.5f * width - 140), mMaxTongueOffset with { Y = mMaxTongueOffset.Y - 20 });
        }
        else if (ShootsSideways && aTarget != null)
        {
            mObstaclePosition = tip with { X = aTarget.GetPosition().X - side * ((side > 0 ? 135 : 145) - 0.49f * width) };
            mMaxTongueOffset.X = side > 0 ? 10 : -5;
        }
        else if (ShootsSideways)
        {
            var wall = TileCentreAt(tip + mJumpDirection * (60 + 0.5f * width));
            mObstaclePosition = tip with { X = wall.X - side * (75 + 0.5f * width) };
            mMaxTongueOffset.X = -side * 15;
        }
        else if (ShootsUp)
        {
            mObstaclePosition = tip with { Y = aTarget != null ? aTarget.GetPosition().Y - 0.5f * width - 20 : TileCentreAt(tip).Y + 0.5f * width };
            mMaxTongueOffset.Y -= aTarget != null ? 60 : 100;
        }
        else
        {
            var beforeWall = TileCentreAt(tip + mJumpDirection * (74 + 0.5f * width));
            mObstaclePosition = tip with { Y = aTarget != null ? aTarget.GetPosition().Y + 72 + 0.5f * width : beforeWall.Y - 46 - 0.5f * width };
            mMaxTongueOffset.Y += 200;
            SetDepths(-70, -60);
        }
    }

    private Vector2 TileCentreAt(Vector2 point) => mTilemapModule.GetTile(point)?.GetTileCenterWorldPosition() ?? point;

    /// <param name="state">The jump's state, which on entering is not yet the current one.</param>
    /// <param name="moves">The picture glides on and turns.</param>
    private void UpdateMiddleTongue(int state, bool moves)
    {
        var isShooting = state == LogicBestiolaState.JumpStart;
        if (moves)
        {
            var step = new Vector2(Time.Delta * (TongueMover?.GetSpeed() ?? 0));
            mTonguePhysicsOffset += Vector2.Clamp(mMaxTongueOffset - mTonguePhysicsOffset, -step, step);
        }
        var mouth = SpritePlace + mMiddleTongueStartSpriteOffset;
        if (ShootsDown)
            mouth.Y += isShooting ? mMouthLiftShootingDown : mMouthLiftPulledDown;
        else if (ShootsUp && !isShooting)
            mouth.Y += mMouthLiftPulledUp;
        var end = TipPlace + mTongueOffset - mTonguePhysicsOffset;
        var length = Vector2.Distance(mouth, end);
        mTongueDirection = (end - mouth).NormalizedOrZero();
        var isOut = Vector2.Dot(mTongueDirection, mJumpDirection) >= 0.5f;
        if (!isOut)
            (mouth, end, mTongueDirection) = (mLastTongueEndPosition, mLastTongueEndPosition, mLastTongueDirection);
        (mLastTongueEndPosition, mLastTongueDirection) = (end, mTongueDirection);
        if (isShooting)
            mTongueOffset.Y = mTongueStartOffsetY + mTongueMaxOffsetY * Math.Clamp((SidewaysReach - mPhysicsDistanceAtStart) / RisingWay, 0, 1);

        var depth = mBestiolaTongue.GetGraphicsWorldPosition().Z;
        mTongueGraphicsMiddle.SetEnabled(isOut);
        // The tip is in the mouth once the body has overtaken it, and from behind until it would no longer show between the feet.
        mTongueSpriteEnd.SetEnabled(isShooting ? !ShootsUp || length > 0.4f * TipWidth : isOut);
        mTongueGraphicsMiddle.Transform.Position = (mouth + mTongueDirection * length / 2).ToVector3(depth);
        mTongueGraphicsMiddle.SetSize(length, StripWidth * mSpreiteIncr);
        FitMiddleBox(isOut);
        UpdateTongueTiles();
        if (moves)
            TurnTongue();
        var victim = mHeldHuman != null && mHeldHuman == mObstacleCollided ? mHeldHuman.GetGraphicsScalerTransform() : null;
        mTongueSpriteEnd.Transform.Position = end.ToVector3(MathF.Min(victim?.Position.Z ?? depth, depth) - 0.01f);
        UpdateTileSyncComponents();
    }

    /// <summary>Tip and strip are drawn pointing left; to the right they are flipped over, so that their shine stays on top.</summary>
    private void TurnTongue()
    {
        var heading = ShootsSideways ? mTongueDirection : mJumpDirection;
        var turn = Quaternion.CreateFromAxisAngle(Vector3.UnitZ, MathF.Atan2(-heading.Y, -heading.X));
        mTongueGraphicsMiddle.Transform.Rotation = mTongueSpriteEnd.Transform.Rotation = turn;
        mTongueGraphicsMiddle.Transform.LocalScale = mTongueSpriteEnd.Transform.LocalScale = new Vector3(1, heading.X > 0 ? -1 : 1, 1);
    }

    /// <summary>The solid part of the strip keeps clear of the body and of whoever is at the tip.</summary>
    private void FitMiddleBox(bool isOut)
    {
        var (body, tip) = (GetFloorPhysicsWorldPosition().ToVector2(), mBestiolaTongue.GetFloorPhysicsWorldPosition().ToVector2());
        var tipGap = TipRadius + (!IsSolid || mHeldHuman != null ? 40 : 20);
        var bodyGap = IsSolid ? GetColliderSphereRadius() + 20 : 0;
        var length = Vector2.Distance(body, tip) - bodyGap - tipGap;
        if (!isOut || length < 0)
        {
            mMiddleTonguePhysics.Disable();
            return;
        }
        var thickness = StripWidth * mSpreiteIncr / 2;
        mMiddleTonguePhysics.Enable();
        mMiddleTonguePhysics.GetMainWrapper()?.SetBoxSize(ShootsSideways ? new(length, thickness, 128) : new(thickness, length, 128));
        mMiddleTonguePhysics.MoveToPosition((body + tip + mJumpDirection * (bodyGap - tipGap)) / 2);
    }

    /// <summary>The list grows at its end while the tongue flies, and shrinks at its start while the body follows.</summary>
    private void UpdateTongueTiles()
    {
        var tip = mBestiolaTongue.GetFloorPhysicsWorldPosition().ToVector2() + new Vector2(0, ShootsDown ? 66 : 0);
        if (GetCurrentTile() is not { } body || mTilemapModule.GetTile(tip) is not { } end)
            return;
        if (mTongueTileStart is null || mTongueTileEnd is null)
        {
            for (var i = 0; i <= StepsAhead(body, end); i++)
                AddTongueTileToEnd(mTilemapModule.GetTile(body, mJumpDirection * i));
        }
        else if (body != mTongueTileStart)
        {
            for (var i = 0; i < StepsAhead(mTongueTileStart, body); i++)
                RemoveTongueTileFromStart();
        }
        else
        {
            for (var i = 0; i < StepsAhead(mTongueTileEnd, end); i++)
                AddTongueTileToEnd(mTilemapModule.GetTile(end, mJumpDirection * -i));
        }
        (mTongueTileStart, mTongueTileEnd) = (body, end);
    }

    private int StepsAhead(Tile from, Tile to) => (int)Vector2.Dot(new Vector2(to.mPosX - from.mPosX, to.mPosY - from.mPosY), mJumpDirection);

    private void AddTongueTileToEnd(Tile? t)
    {
        if (t is null)
            return;
        sTilesOccupiedByTongue[t] = sTilesOccupiedByTongue.GetValueOrDefault(t) + 1;
        mTongueTiles.Add(t);
    }

    private void RemoveTongueTileFromStart()
    {
        if (mTongueTiles.Count == 0)
            return;
        if (sTilesOccupiedByTongue.Remove(mTongueTiles[0], out var tongues) && tongues > 1)
            sTilesOccupiedByTongue[mTongueTiles[0]] = tongues - 1;
        mTongueTiles.RemoveAt(0);
    }

    private void ClearTongueTiles()
    {
        mTongueTileStart = mTongueTileEnd = null;
        while (mTongueTiles.Count > 0)
            RemoveTongueTileFromStart();
    }
}
