using System.Numerics;
using NightShift.Engine;

namespace NightShift.Game;

// On its way out of a duct it lurks behind the grate until a human comes close, and then bursts out.
public partial class LogicFurax
{
    private const float CloseEnoughToLurk = 15;

    public bool mIgnoreAmbush;

    private bool mHasToAmbush;
    private Vector2 mAmbushPosition;

    /// <summary>Once on its way through a grate it does not turn back to lurk there.</summary>
    private LogicVentilation? mNotAllowedVentilation;

    public override bool HasToAmbush() => mHasToAmbush;

    public bool IsChasingHuman() =>
        mCurrentTargetWithPath != null && (IsCivilian(mCurrentTargetWithPath) || mCurrentTargetWithPath.mType == InGameType.Soldier);

    private static Orientation8 OpeningOf(LogicVentilation grate) => grate.InitialOrientation switch
    {
        Orientation8.Up or Orientation8.UpRight or Orientation8.UpLeft => Orientation8.Up,
        Orientation8.Right or Orientation8.Left => grate.InitialOrientation,
        _ => Orientation8.Down,
    };

    private static bool LiesOutside(Tile tile, LogicVentilation grate) => grate.GetCurrentTile() is { } mouth && OpeningOf(grate) switch
    {
        Orientation8.Up => tile.GetPos().y > mouth.GetPos().y,
        Orientation8.Right => tile.GetPos().x > mouth.GetPos().x,
        Orientation8.Left => tile.GetPos().x < mouth.GetPos().x,
        _ => tile.GetPos().y < mouth.GetPos().y,
    };

    private void UpdateHasToAmbush()
    {
        var wasLurking = mHasToAmbush;
        mHasToAmbush = false;
        if (IsDeathState(State) || !IsChasingHuman() || mIgnoreAmbush)
            return;
        var ahead = HasPathfind() ? OwnPath.GetTileAfterCurrentOne() : null;
        var grate = GrateOnWayTo(ahead);
        if (grate != null && grate.HasToAmbush() && grate != mNotAllowedVentilation)
        {
            mAmbushPosition = grate.GetAmbushPosition();
            SetRotation(OpeningOf(grate));
            mHasToAmbush = true;
            return;
        }
        if (wasLurking && ahead is not null && !IsDuct(ahead))
            BurstOutOf(grate);
        if (grate != null)
            mNotAllowedVentilation = grate;
    }

    /// <summary>The grate that it is in or right behind, unless it is heading into the duct.</summary>
    private LogicVentilation? GrateOnWayTo(Tile? ahead)
    {
        var own = GetCurrentTile();
        foreach (var grate in LogicVentilation.AllVentilation)
        {
            if ((ahead is null || LiesOutside(ahead, grate)) && (own == grate.GetAmbushTile() || own == grate.GetCurrentTile()))
                return grate;
        }
        return null;
    }

    private void BurstOutOf(LogicVentilation? grate)
    {
        mNextRugidoCanPlayEvenInsideVentilation = true;
        mFxSalirVentilacion?.Play();
        PlayRandomRugido();
        grate?.ThrowPiezasRotas();
    }

    private void Lurk()
    {
        mDrool.Sprite.Disable();
        var way = mAmbushPosition - GetGraphicsWorldPosition().ToVector2();
        if (way.Length() > CloseEnoughToLurk)
        {
            mPhysicsMovableGuided?.MoveByPathfind(way.NormalizedOrZero().ToVector3());
            return;
        }
        SetIdleAnimation();
        MoveToPosition(mAmbushPosition, true, false);
    }
}
