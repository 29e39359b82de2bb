/*
 * Turns each footfall into a place in the world and shows it there as a mark, an explosion or a
 * bounce. DoLegHit works out which end of the body strikes, adds the offsets from GetLegPoints,
 * and passes the result to Strike for a normal hit or to Bounce for the climb and the crash.
 * Nothing is shown on an upper wall or during the reset cutscene.
 */
using System.Numerics;
using NightShift.Engine;
using static NightShift.Game.Orientation8;

namespace NightShift.Game;

// Where its legs strike, the wall is dented from inside and sparks outside: that is how one hears it coming.
public partial class LogicAranea
{
    private const float LegReach = 268;

    private void DoLegHit(bool isLeftLeg, bool isBounceInsteadLeg = false, float aUseCustomSizePerc = 1, bool isCenterBounce = false)
    {
        var wall = Wall;
        if (mGameManager.IsResetLevelCutsceneFrames() || wall is not (Right or Down or Left))
            return;
        var isAlternate = !IsWalkingClockwise() && State != LogicAraneaState.Climb
            && (IsStep(mCurrentMovement) || IsTurn(mCurrentMovement));
        // On a floor the legs swap ends unless it steps or turns counterclockwise, so clockwise
        // the left leg lands at -268 and counterclockwise at +268.
        if (wall == Down && !isAlternate)
            isLeftLeg = !isLeftLeg;
        var along = isCenterBounce ? Dice.Range(-20f, 20) : isLeftLeg == (wall != Left) ? LegReach : -LegReach;
        var leg = GetPosition()
            + (wall == Down ? new Vector3(along, Dice.Range(-20f, 20), 0) : new Vector3(Dice.Range(-5f, 5), along, 0));
        var (hit, explosion) = GetLegPoints(wall, isAlternate);
        // True for the leg at +268 on a side wall; on a floor it is false for both legs.
        var isTop = wall == (isLeftLeg ? Right : Left);
        if (isBounceInsteadLeg)
        {
            // A larger bounce also lands further along the wall: at size 1.3 the left leg shifts
            // by 1.3 * -475 = -617.5, the right by 370.5.
            var shift = isCenterBounce ? Dice.Value * 40 - 80 : aUseCustomSizePerc * (isLeftLeg ? -475 : 285);
            Bounce(leg + hit.ToVector3(), shift, aUseCustomSizePerc, isTop);
        }
        else
        {
            Strike(leg + hit.ToVector3(), leg + explosion.ToVector3(), isLeftLeg, isTop);
        }
    }

    private static (Vector2 Hit, Vector2 Explosion) GetLegPoints(Orientation8 wall, bool isAlternate) => (wall, isAlternate) switch
    {
        (Right, false) => (new(270, 30), new(-45, 20)),
        (Right, true) => (new(270, -110), new(-45, -95)),
        (Left, false) => (new(-270, -20), new(45, -30)),
        (Left, true) => (new(-270, 75), new(45, 60)),
        (_, false) => (new(75, -180), new(60, 25)),
        (_, true) => (new(-75, -180), new(-60, 25)),
    };

    private void Bounce(Vector3 place, float shift, float size, bool isTop)
    {
        var jitter = Dice.Value * 20;
        // This takes back part of the hit offset, so the bounce lies nearer the body: on a right
        // wall 270 - 80 leaves 190, before the jitter.
        place += Wall == Down ? new Vector3(shift, 155 + jitter, 0) : new Vector3((Wall == Right ? -80 : 80) + jitter, shift, 0);
        if (IsOnGrid(place))
            BounceEffect.CreateNewBounceEffect(place, size, Default, false);
        LogicAraneaUtils.CreateLegExplosion(place, Wall, isTop);
    }

    private void Strike(Vector3 place, Vector3 explosion, bool isLeftLeg, bool isTop)
    {
        var struck = mTilemapModule.GetTile(place.ToVector2());
        // An open or broken door gives the leg nothing to strike, so even the explosion is left
        // out.
        if (mTileZoneController.IsOpenDoorTile(struck, aAcceptCrashedOrDestroyedAsOpen: true))
            return;
        var mark = ShowsHit(struck)
            ? LogicAraneaUtils.CreateLegHit(place, Wall == Down ? Down : isLeftLeg ? Right : Left, isLeftLeg)
            : null;
        LogicAraneaUtils.CreateLegExplosion(explosion, Wall, isTop);
        // The lower leg on a side wall was given the orientation of the opposite wall, and half a
        // turn makes up for it.
        if (mark != null && Wall == (isLeftLeg ? Left : Right))
            mark.GetSprite().Transform.LocalAngles = new Vector3(0, 0, 180);
    }

    /// <summary>Only in a room. In the rock between two, or past the end of its wall, a mark would hang in nothing.</summary>
    private bool ShowsHit(Tile? struck)
    {
        if (Wall != Down)
            return struck?.IsWalkable() == true;
        // On a floor the struck tile must exist and be solid, with a room or void directly under
        // it for the mark to show in.
        return struck?.IsVoid(false) == false && mTilemapModule.GetTile(struck, 0, -1) is { } below && IsFloorOrVoid(below);
    }
}
