/*
 * Chooses the one thing the intern fears, on each call of UpdateEnemyDetector, and keeps it in
 * mEnemyToAlert. CheckEnemiesToAlert goes through the contacts of a trigger sphere: the creature
 * feared last time is kept first, then comes a hole, then the nearest menace. Holes are judged by
 * the length of the way to them, which HasToEscapeFromVoidTile searches one hole at a time over
 * many calls. The choice feeds back into the detector, whose sphere grows once the same menace has
 * been found twice running.
 */
using System.Numerics;
using NightShift.Engine;

namespace NightShift.Game;

/// <summary>What the intern is afraid of: the creature it noticed first, else the nearest hole in the hull.</summary>
public partial class LogicVavove
{
    private const float DetectorRadius = 254;

    /// <summary>Once it has seen something it does not lose it so soon.</summary>
    private const float AlarmedDetectorRadius = 498;

    private PhysicsComponent? mTriggerEnemyDetector;
    private LogicInGame? mEnemyToAlert;
    /// <summary>
    /// The choice of the check before; each call of CheckEnemiesToAlert moves it on, so two calls
    /// in one frame count as two checks.
    /// </summary>
    private LogicInGame? mLastEnemyToAlert;

    private List<LogicVoidTile> mLevelVoidTiles = [];

    /// <summary>Holes whose way has not been searched yet in this round.</summary>
    private readonly List<LogicVoidTile> mActivatedVoidTile = [];

    private LogicVoidTile? mCurrentVoidTileSearching;
    /// <summary>
    /// The best hole of the round still running; it becomes mVoidTileEscapingFrom only when all
    /// holes have been tried.
    /// </summary>
    private LogicVoidTile? mClosestSearchVoidTileEscapingFrom;
    private LogicVoidTile? mVoidTileEscapingFrom;
    /// <summary>
    /// Searches the way to one hole at a time, while mPathToClosestVoidTile keeps a copy of the
    /// shortest one found in this round.
    /// </summary>
    private KM_Path mPathToVoidTile = null!;
    private KM_Path mPathToClosestVoidTile = null!;

    private void InitializeAlert()
    {
        mTriggerEnemyDetector = OptionalPart<PhysicsComponent>("TriggerEnemyDetector");
        mEnemyToAlert = null;
        mLastEnemyToAlert = null;
        mPathToVoidTile = CreateVoidPath();
        mPathToClosestVoidTile = CreateVoidPath();
        mParvus = World.FindAll<LogicParvus>();
        mSoldiers = World.FindAll<LogicSoldier>();
    }

    /// <summary>
    /// The goal is itself a hole, so the path must be allowed through void. Only walls and
    /// ventilation block it, and neither characters nor the intern's size count, as this way is
    /// measured and not walked.
    /// </summary>
    private KM_Path CreateVoidPath() => new(this)
    {
        aForceCanWalkThroughVoid = true,
        mHasToCheckIfItFits = false,
        mLayerMaskToCheck = mGameManager.LayerMaskWalls | mGameManager.LayerMaskVentilation,
    };

    private void ResetVoidTileSearch()
    {
        mActivatedVoidTile.Clear();
        mCurrentVoidTileSearching = null;
        mClosestSearchVoidTileEscapingFrom = null;
        mVoidTileEscapingFrom = null;
        mPathToVoidTile.ResetLevel();
        mPathToClosestVoidTile.ResetLevel();
    }

    private void UpdateEnemyDetector()
    {
        if (mTriggerEnemyDetector is not null)
            mTriggerEnemyDetector.Transform.Position = mPhysicsParent.Position;
        // With no enemy left the sphere falls back to the smaller size below.
        if (IsDead())
            mEnemyToAlert = null;
        else
            CheckEnemiesToAlert();
        // A first sighting keeps the sphere at 254, and the second check in a row widens it to
        // 498. A creature at 400 is thus not noticed on arrival, but isn't lost once it has been
        // seen nearer.
        var isAlarmed = mEnemyToAlert != null && ReferenceEquals(mEnemyToAlert, mLastEnemyToAlert);
        mTriggerEnemyDetector?.GetMainWrapper()?.SetSphereSize(isAlarmed ? AlarmedDetectorRadius : DetectorRadius);
    }

    /// <summary>
    /// Not a mere question: it runs a whole check, which can change the feared creature and move
    /// the search for holes on by a step.
    /// </summary>
    public bool NoEnemiesNear()
    {
        CheckEnemiesToAlert();
        return mEnemyToAlert == null;
    }

    private void CheckEnemiesToAlert()
    {
        mLastEnemyToAlert = mEnemyToAlert;
        mEnemyToAlert = null;
        LogicInGame? nearest = null;
        var least = float.PositiveInfinity;
        foreach (var contact in mTriggerEnemyDetector?.mCollisionsList ?? [])
        {
            if (contact.colPhase == CollisionPhase.CollisionExit || contact.otherPhysics.mLogicAssociated is not { } other
                || other.IsDead() || other.NoNeedToFear())
                continue;
            // A touched tail piece stands for its head, so that the same creature is recognised
            // whichever piece is in reach. The distance below is still measured to the piece
            // itself.
            var creature = other.mType == InGameType.VermisTail ? other.GetHead() ?? other : other;
            // Returns at once, so neither a nearer creature nor a hole can take the place of the
            // one already feared, and the search for holes rests meanwhile.
            if (mLastEnemyToAlert is not null && ReferenceEquals(creature, mLastEnemyToAlert))
            {
                mEnemyToAlert = creature;
                return;
            }
            var distance = Vector2.Distance(other.GetPosition().ToVector2(), GetPosition().ToVector2());
            if (!IsMenace(other.mType) || distance >= least)
                continue;
            nearest = creature;
            least = distance;
        }
        // A hole goes before any newly met creature, however near that is. Without holes in the
        // level the search is skipped.
        mEnemyToAlert = LogicVoidTile.sAllVoidTiles.Count > 0 && HasToEscapeFromVoidTile() ? mVoidTileEscapingFrom : nearest;
    }

    private static bool IsMenace(InGameType aType) => aType
        is InGameType.Sagitta or InGameType.Vermis or InGameType.VermisTail or InGameType.Bestiola or InGameType.Ultor
        or InGameType.Soldier or InGameType.Furax or InGameType.Aranea or InGameType.Parvus or InGameType.BestiolaTongue
        or InGameType.Spore or InGameType.Orbis or InGameType.Fulgidus or InGameType.BlackFurax;

    /// <summary>Searches the ways to all holes one after the other; the answer is that of the last full round.</summary>
    private bool HasToEscapeFromVoidTile()
    {
        // One step per call: take in a finished way, start the next one, or close the round. While
        // a search is running nothing changes and the last answer stands.
        if (mPathToVoidTile.HasNonIntermediatePathfind())
        {
            // Only a strictly shorter way replaces the kept one: with lengths of 9, 6 and 6 the
            // second hole wins.
            if (!mPathToClosestVoidTile.HasNonIntermediatePathfind()
                || mPathToClosestVoidTile.GetPathTileLength() > mPathToVoidTile.GetPathTileLength())
            {
                mPathToClosestVoidTile.ClonePath(mPathToVoidTile);
                mClosestSearchVoidTileEscapingFrom = mCurrentVoidTileSearching;
            }
            // Stopped so that the next call finds the path idle and goes on to the next hole.
            mPathToVoidTile.StopPathfind();
        }
        else if (!mPathToVoidTile.IsSearchingPathfind())
        {
            if (GetNextVoidTile() is { } next)
            {
                mCurrentVoidTileSearching = next;
                // A hole without a tile starts no search, so the next call simply passes on to the
                // one after it.
                if (next.GetCurrentTile() is { } tile)
                    mPathToVoidTile.FindPathfind(tile);
            }
            else
            {
                // The round is over and its best hole becomes the answer, or null if no way was
                // found. The list is then filled again for a new round, since holes open and close
                // and the intern moves.
                mVoidTileEscapingFrom = mClosestSearchVoidTileEscapingFrom;
                mClosestSearchVoidTileEscapingFrom = null;
                FillVoidTileToEscapeFromList();
            }
        }
        // Tested on each call, because the hole chosen in the last round may have been disabled
        // since.
        return IsValidVoidTile(mVoidTileEscapingFrom);
    }

    private void FillVoidTileToEscapeFromList()
    {
        mActivatedVoidTile.Clear();
        mPathToVoidTile.StopPathfind();
        mPathToClosestVoidTile.StopPathfind();
        mPathToClosestVoidTile.SetLayerMask(mPathToVoidTile.GetLayerMask());
        foreach (var voidTile in mLevelVoidTiles)
        {
            if (IsValidVoidTile(voidTile))
                mActivatedVoidTile.Add(voidTile);
        }
    }

    private LogicVoidTile? GetNextVoidTile()
    {
        // Checked again although the list held only valid holes when filled, as a round takes many
        // calls. Holes that fail are passed over and stay in the list until the next filling.
        var next = mActivatedVoidTile.FindIndex(IsValidVoidTile);
        if (next < 0)
            return null;
        var voidTile = mActivatedVoidTile[next];
        mActivatedVoidTile.RemoveAt(next);
        return voidTile;
    }

    private static bool IsValidVoidTile(LogicVoidTile? aVoidTile) =>
        aVoidTile != null && aVoidTile!.IsEnabled() && aVoidTile.TileHasTurnedIntoVoid();

    /// <summary>The menace is in its line of sight.</summary>
    private bool IsStraightToIntern()
    {
        // Without a tile on both sides there is no line to judge.
        if (mEnemyToAlert == null || mEnemyToAlert!.GetCurrentTile() is not { } there || GetCurrentTile() is not { } here)
            return false;
        // Y grows upwards: facing up from (4, 2), a menace at (4, 6) counts and one at (5, 6)
        // doesn't. Diagonal orientations give false.
        return GetOrientation8() switch
        {
            Orientation8.Up => there.mPosY > here.mPosY && there.mPosX == here.mPosX,
            Orientation8.Down => there.mPosY < here.mPosY && there.mPosX == here.mPosX,
            Orientation8.Right => there.mPosX > here.mPosX,
            Orientation8.Left => there.mPosX < here.mPosX,
            _ => false,
        };
    }
}
