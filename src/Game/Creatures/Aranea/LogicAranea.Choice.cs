/*
 * Chooses the spider's next movement from the tiles around it. GetNextMovement first puts in
 * pauses and settling time, then asks FindMovement about the current sense; if nothing fits it
 * reverses, and tries the other way at once only after an Idle. FindMovement builds a stance and
 * runs the tests in order of priority, so the first that passes wins. Two of them have effects:
 * CanBreakWall stores its target, and CanWalk uses up mForceNextCantStep. StanceFor works the
 * other way round and gives the way that a chosen movement implies.
 */
using static NightShift.Game.Orientation8;

namespace NightShift.Game;

// Which movement comes next. Every rule is written once, for a stance: [tiles ahead, tiles towards the wall].
public partial class LogicAranea
{
    public enum AraneaDirection { CounterClockwise, Clockwise }

    /// <summary>
    /// The order matters: the range checks below need steps and corners in unbroken groups, and
    /// CornerOf needs the four inner corners right after the four outer ones.
    /// </summary>
    public enum AraneaMovement
    {
        Idle,
        StepLeft, StepRight, StepUp, StepDown,
        CornerExternalTopLeft, CornerExternalTopRight, CornerExternalBottomLeft, CornerExternalBottomRight,
        CornerInternalTopLeft, CornerInternalTopRight, CornerInternalBottomLeft, CornerInternalBottomRight,

        /// <summary>Over to the other wall of a corridor one tile wide.</summary>
        ChangeWall,

        /// <summary>Through a gap to the other side of its wall.</summary>
        Hole,
        BreakWallAndAbsorb,

        /// <summary>It settles after a corner or a hole.</summary>
        IdleWhileEndingLastMovement,
    }

    /// <summary>
    /// Must keep the order used within both corner groups of AraneaMovement, because the values are
    /// converted by arithmetic.
    /// </summary>
    public enum Corner { TopLeft, TopRight, BottomLeft, BottomRight }

    public static Orientation8 GetReversedOrientation(Orientation8 aOrientation) =>
        GetNextOrientation(GetNextOrientation(aOrientation, AraneaDirection.Clockwise), AraneaDirection.Clockwise);

    /// <summary>
    /// A quarter turn is two of eight values, and adding 6 goes two back: clockwise 6 becomes 0,
    /// counterclockwise 0 becomes 6. Anything but the four straight sides gives Default.
    /// </summary>
    public static Orientation8 GetNextOrientation(Orientation8 aOrientation, AraneaDirection aDirection) =>
        aOrientation is Up or Right or Down or Left
            ? (Orientation8)(((int)aOrientation + (aDirection == AraneaDirection.Clockwise ? 2 : 6)) % 8)
            : Default;

    private static AraneaDirection Other(AraneaDirection sense) =>
        sense == AraneaDirection.Clockwise ? AraneaDirection.CounterClockwise : AraneaDirection.Clockwise;

    private static bool IsSideways(Orientation8 side) => side is Right or Left;

    private static bool IsStep(AraneaMovement movement) => movement is >= AraneaMovement.StepLeft and <= AraneaMovement.StepDown;

    private static bool IsExternalCorner(AraneaMovement movement) =>
        movement is >= AraneaMovement.CornerExternalTopLeft and <= AraneaMovement.CornerExternalBottomRight;

    private static bool IsInternalCorner(AraneaMovement movement) =>
        movement is >= AraneaMovement.CornerInternalTopLeft and <= AraneaMovement.CornerInternalBottomRight;

    private static bool IsCorner(AraneaMovement movement) => IsExternalCorner(movement) || IsInternalCorner(movement);

    private static bool IsTurn(AraneaMovement movement) =>
        IsCorner(movement) || movement is AraneaMovement.ChangeWall or AraneaMovement.Hole;

    /// <summary>
    /// CornerInternalBottomLeft lies 6 after the first corner, and 6 % 4 = 2 is BottomLeft.
    /// </summary>
    private static Corner CornerOf(AraneaMovement movement) => (Corner)((movement - AraneaMovement.CornerExternalTopLeft) % 4);

    /// <summary>
    /// Expects one vertical and one horizontal side, in either order: without Up it is a bottom
    /// corner, without Left a right one.
    /// </summary>
    private static Corner CornerBetween(Orientation8 a, Orientation8 b) => (a == Up || b == Up, a == Left || b == Left) switch
    {
        (true, true) => Corner.TopLeft,
        (true, false) => Corner.TopRight,
        (false, true) => Corner.BottomLeft,
        (false, false) => Corner.BottomRight,
    };

    /// <summary>The way of a step or into a corner follows from the movement, so a script may reverse the sense meanwhile.</summary>
    private HullStance StanceFor(AraneaMovement movement) => movement switch
    {
        AraneaMovement.StepLeft => Stance with { Way = Left },
        AraneaMovement.StepRight => Stance with { Way = Right },
        AraneaMovement.StepUp => Stance with { Way = Up },
        AraneaMovement.StepDown => Stance with { Way = Down },
        _ when !IsCorner(movement) => Stance,
        _ when IsSideways(Wall) => Stance with { Way = CornerOf(movement) is Corner.TopLeft or Corner.TopRight ? Up : Down },
        _ => Stance with { Way = CornerOf(movement) is Corner.TopLeft or Corner.BottomLeft ? Left : Right },
    };

    /// <summary>Also changes the sense when there is no way on.</summary>
    private AraneaMovement GetNextMovement()
    {
        // Puts an Idle between any two movements, unless idling is kept for changes of direction.
        if (mLastMovement != AraneaMovement.Idle && !mIdleOnlyWhenChangeDirection)
            return AraneaMovement.Idle;
        if (IsCorner(mLastMovement) || mLastMovement == AraneaMovement.Hole)
        {
            // The animation has already used part of the total time, so only the rest is waited
            // for.
            mIdleWaitForNextMovementTime = IsCorner(mLastMovement)
                ? mOriginalCantonadaTime - mSprite.GetAnimationDuration("CornerExternalTop")
                : mOriginalHoleTime - mSprite.GetAnimationDuration("Hole");
            return AraneaMovement.IdleWhileEndingLastMovement;
        }
        if (FindMovement(mAraneaDirection) is { } onward)
            return onward;
        Reverse();
        // After an Idle it may turn back at once; after another movement it pauses first, with the
        // sense already reversed.
        return mLastMovement == AraneaMovement.Idle && FindMovement(mAraneaDirection) is { } back ? back : AraneaMovement.Idle;
    }

    private AraneaMovement? FindMovement(AraneaDirection sense)
    {
        // The way is a quarter turn from the wall, against the sense. A wall without a straight
        // side gives Default and no movement.
        var at = Stance with { Way = GetNextOrientation(Wall, Other(sense)) };
        if (at.Way == Default)
            return null;
        if (mForceNextMovementIsChangeWall && mIsRemoteControlled && CanChangeWall(at))
            return AraneaMovement.ChangeWall;
        if ((mForceNextMovementIsDestroyWall || mForceNextMovementIsDestroyHotWall || !mIsRemoteControlled) && CanBreakWall(at))
            return AraneaMovement.BreakWallAndAbsorb;
        // Tested before walking, so that a gap is entered and not walked past.
        if (CanHole(at, aCurrent3TilesAreVoid: true))
            return AraneaMovement.Hole;
        if (CanWalk(at))
            return StepTo(at.Way);
        // An outer corner is named by the side away from the wall, an inner one by the wall
        // itself. With the wall Down and the way Right these are TopRight and BottomRight.
        if (CanCornerExternal(at))
            return AraneaMovement.CornerExternalTopLeft + (int)CornerBetween(GetReversedOrientation(at.Wall), at.Way);
        if (CanCornerInternal(at))
            return AraneaMovement.CornerInternalTopLeft + (int)CornerBetween(at.Wall, at.Way);
        // Without remote control, crossing over is the last resort; under remote control it
        // happens only when forced, and then it comes first.
        return !mIsRemoteControlled && CanChangeWall(at) ? AraneaMovement.ChangeWall : null;
    }

    private static AraneaMovement StepTo(Orientation8 way) => way switch
    {
        Left => AraneaMovement.StepLeft,
        Right => AraneaMovement.StepRight,
        Up => AraneaMovement.StepUp,
        _ => AraneaMovement.StepDown,
    };

    /// <summary>
    /// A web or a closed door counts as wall. A missing tile is neither wall nor void, so both
    /// tests fail beyond the grid.
    /// </summary>
    private bool IsWall(Tile? t) => t is not null && (t.mTileInformation == ETileInformation.WALL || IsSealed(t));

    private bool IsVoid(Tile? t) => t is not null && t.IsVoid(false) && !IsSealed(t);

    private bool IsSealed(Tile t) => LogicAraneaUtils.sAraneaWebInstances.Has(t) || mTileZoneController.IsClosedDoorTile(t);

    private bool IsWallOrHole(HullStance at, bool aCurrent3TilesAreVoid = false) =>
        IsWall(at[0, 1]) || CanHole(at, aCurrent3TilesAreVoid);

    private bool CanWalk(HullStance at)
    {
        if (mForceNextCantStep)
        {
            // Good for one refusal; corners and the other movements are still open to it.
            mForceNextCantStep = false;
            return false;
        }
        // The body covers -1 to 1 and will cover 0 to 2, so only the tile at 2 and the wall beside
        // it are new.
        return IsVoid(at[2, 0]) && IsWallOrHole(at with { Tile = at[2, 0] });
    }

    /// <summary>A gap of one tile in a wall one tile thick, with room beyond.</summary>
    private bool CanHole(HullStance at, bool aCurrent3TilesAreVoid, bool aHoleIsBreakable = false, bool needsNoRoom = false)
    {
        bool IsRoom(Tile? tile) => IsVoid(tile) || (aHoleIsBreakable && tile?.IsWalkable() == true);
        // For a break the target may be solid and the room beyond walkable instead of void. The
        // tile at [0, 2] is then left to CanBreakWall, which has checked it.
        return IsWall(at[-1, 1]) && IsWall(at[1, 1]) && (aHoleIsBreakable || IsVoid(at[0, 1]))
            && (needsNoRoom || (IsRoom(at[-1, 2]) && IsRoom(at[1, 2]) && (aHoleIsBreakable || IsVoid(at[0, 2]))))
            && (aCurrent3TilesAreVoid || (IsVoid(at[-1, 0]) && IsVoid(at[0, 0]) && IsVoid(at[1, 0])));
    }

    /// <summary>
    /// Refusing a second change in a row keeps it from hopping between the two walls. The opposite
    /// wall must be solid at both ends and may have a gap in the middle.
    /// </summary>
    private bool CanChangeWall(HullStance at) => mLastMovement != AraneaMovement.ChangeWall && IsWall(at[-1, -1]) && IsWall(at[1, -1])
        && IsWallOrHole(at with { Wall = GetReversedOrientation(at.Wall) }, aCurrent3TilesAreVoid: true);

    /// <summary>
    /// It ends with its middle on [2, 2], clinging to [1, 1] to [1, 3]. Those must hold it, though
    /// the last may be a gap, and the tiles it swings through must be void.
    /// </summary>
    private bool CanCornerExternal(HullStance at) =>
        IsWall(at[1, 1]) && IsWall(at[1, 2]) && IsWallOrHole(new HullStance(at[2, 3], GetReversedOrientation(at.Way)))
        && IsVoid(at[1, 0]) && IsVoid(at[2, 0]) && IsVoid(at[2, 1]) && IsVoid(at[2, 2]) && IsVoid(at[2, 3]);

    /// <summary>
    /// It ends with its middle on [1, -1], clinging to the wall in front at [2, -2] to [2, 0]. The
    /// inner corner at [1, 1] and [2, 1] must be solid.
    /// </summary>
    private bool CanCornerInternal(HullStance at) =>
        IsWallOrHole(new HullStance(at[1, -2], at.Way)) && IsWallOrHole(new HullStance(at[1, -1], at.Way))
        && IsWall(at[2, 0]) && IsWall(at[2, 1]) && IsWall(at[1, 1])
        && IsVoid(at[1, -2]) && IsVoid(at[1, -1]) && IsVoid(at[1, 0]);
}
