/*
 * Lets two creatures stop for a talk, after which they belong to a pack that shares which doors to
 * avoid and leaves a door to its nearest claimant. AddressesColleague finds a partner and sends it
 * into Speak; its caller then enters Speak too, and both join the pack there. Door knowledge is
 * kept twice: in each creature's own list and paths, and in a static list for the pack. Changes go
 * through ExcludeTile and RemoveExcludedTile, which keep these in step and pass door tiles on to
 * the other members.
 */
using System.Numerics;
using NightShift.Engine;

namespace NightShift.Game;

// Talking, and the pack that comes of it: its members take a door each, and share what they have learnt about doors.
public partial class LogicFurax
{
    /// <summary>A door that it shuns is worth a try again once it has come this near.</summary>
    private const int TilesToForgiveDoor = 2;

    /// <summary>Share of a sentence by which the answer comes later.</summary>
    private const float AnswerDelay = 0.2f;

    /// <summary>
    /// Door tiles that the pack avoids. ExcludeDoorTileCoordinated adds a tile only once, so a
    /// single Remove is enough to clear it.
    /// </summary>
    public static readonly List<Tile> sFuraxCoordinatedDoorTilesExcluded = [];

    /// <summary>The door or terminal that each has taken as its goal.</summary>
    public static readonly Dictionary<LogicFurax, LogicInGame> sListOfOccupiedDoorsAndTerminals = [];

    /// <summary>One of the pack from the start.</summary>
    public bool mDefaultIsCoordinated;

    /// <summary>It seeks nobody out for a talk.</summary>
    public bool mNeverCoordinate;

    /// <summary>It hunts its own kind from the start.</summary>
    public bool mDefaultUnderPulsarEffect;

    /// <summary>Sentences in a talk.</summary>
    public int mTotalSpeakAnimations = 3;

    /// <summary>
    /// Its own door tiles, kept after it leaves the pack and shared when it joins again.
    /// </summary>
    private readonly List<Tile> mDoorTilesExcluded = [];
    private bool mIsCoordinated;
    private bool mUnderPulsarEffect;
    private LogicFurax? mFuraxSpeakingTo;
    private int mCurrentSpeakAnimations;
    /// <summary>
    /// Where EndTalk leads, worked out in EnterSpeak from the state that the talk broke off.
    /// </summary>
    private int mStateAfterSpeak;
    /// <summary>
    /// Above 0 only for the one spoken to, which listens until it runs out; 0 means that it opens
    /// the talk.
    /// </summary>
    private float mTimeToWaitForFuraxAnimationToStart;

    public static void RemoveExcludedTileForAllFurax(Tile t, bool isDoorTile)
    {
        foreach (var furax in sAllFurax)
            furax.RemoveExcludedTile(t, isDoorTile);
    }

    public bool IsCoordinated() => mIsCoordinated;

    /// <summary>It acts as one of the pack, but the others do not walk round it.</summary>
    public void ForceCoordinated() => mIsCoordinated = true;

    public void SetIsCoordinated(bool aIsCoordinated)
    {
        mIsCoordinated = aIsCoordinated;
        if (aIsCoordinated)
        {
            // Newcomers bring their knowledge along. The call changes the lists of other members
            // and the static one, not the list being walked through here.
            foreach (var tile in mDoorTilesExcluded)
                ExcludeDoorTileCoordinated(tile);
        }
        // The layer is what makes others walk round it, as the guard's path mask includes that of
        // the pack.
        SetOriginalLayer(Layers.Find(aIsCoordinated ? "FuraxCoordinated" : "Furax"));
        RestoreToOriginalLayer();
    }

    public void OnPulsar() => SetUnderPulsarEffect(true);

    public void SetUnderPulsarEffect(bool aUnderPulsarEffect)
    {
        ResetSearches();
        mUnderPulsarEffect = aUnderPulsarEffect;
        // Under the pulsar it hunts its own kind, so it cannot stay in the pack. The end of the
        // effect does not bring it back in.
        if (aUnderPulsarEffect)
            SetIsCoordinated(false);
    }

    public bool HasExcludedDoorTile(Tile? t) => t is not null && mDoorTilesExcluded.Contains(t);

    private void ResetPack()
    {
        mFuraxSpeakingTo = null;
        mTimeToWaitForFuraxAnimationToStart = 0;
        // The three paths hold copies of the exclusions. Clearing only the list would leave doors
        // blocked that HasExcludedDoorTile no longer reports.
        mPathToDoorClosestToTarget.ResetExcludedTiles();
        mPathToCurrentTarget.ResetExcludedTiles();
        OwnPath.ResetExcludedTiles();
        mDoorTilesExcluded.Clear();
    }

    private void LeaveDoorTable() => sListOfOccupiedDoorsAndTerminals.Remove(this);

    private void ExcludeTile(Tile? t, bool isDoorTile, bool aSetCoordinated = true)
    {
        if (t is null)
            return;
        mPathToDoorClosestToTarget.ExcludeTile(t);
        mPathToCurrentTarget.ExcludeTile(t);
        OwnPath.ExcludeTile(t);
        // Searches already under way were started without this exclusion and could still lead
        // through the tile.
        ResetSearches();
        // Tiles that are not doors, such as that of a shell, stay its own affair and are not
        // passed on.
        if (!isDoorTile || HasExcludedDoorTile(t))
            return;
        mDoorTilesExcluded.Add(t);
        if (mIsCoordinated && aSetCoordinated)
            ExcludeDoorTileCoordinated(t);
    }

    private void ExcludeDoorTileCoordinated(Tile t)
    {
        if (!sFuraxCoordinatedDoorTilesExcluded.Contains(t))
            sFuraxCoordinatedDoorTilesExcluded.Add(t);
        foreach (var other in sAllFurax)
        {
            // aSetCoordinated is false so that the receiver does not pass the tile on again;
            // otherwise members would keep calling one another.
            if (other.mIsCoordinated && other != this && !other.HasExcludedDoorTile(t))
                other.ExcludeTile(t, isDoorTile: true, aSetCoordinated: false);
        }
    }

    private void RemoveExcludedTile(Tile? t, bool isDoorTile, bool aSetCoordinated = true)
    {
        if (t is null)
            return;
        mPathToDoorClosestToTarget.RemoveExcludedTile(t);
        mPathToCurrentTarget.RemoveExcludedTile(t);
        OwnPath.RemoveExcludedTile(t);
        if (!isDoorTile)
            return;
        mDoorTilesExcluded.Remove(t);
        // The same stop as in ExcludeTile: a member told by another clears only its own list and
        // paths.
        if (!mIsCoordinated || !aSetCoordinated)
            return;
        sFuraxCoordinatedDoorTilesExcluded.Remove(t);
        foreach (var other in sAllFurax)
        {
            if (other.mIsCoordinated && other != this)
                other.RemoveExcludedTile(t, isDoorTile: true, aSetCoordinated: false);
        }
    }

    private void ReleaseDoorTilesNear(Tile own)
    {
        // Backwards, because RemoveExcludedTile takes the entry out of this list.
        for (var i = mDoorTilesExcluded.Count - 1; i >= 0; i--)
        {
            var door = mDoorTilesExcluded[i].GetPos();
            // A square, not a circle: a door 2 tiles across and 2 down is forgiven, one 3 tiles
            // across is not.
            if (Math.Abs(door.x - own.GetPos().x) <= TilesToForgiveDoor && Math.Abs(door.y - own.GetPos().y) <= TilesToForgiveDoor)
                RemoveExcludedTile(mDoorTilesExcluded[i], isDoorTile: true);
        }
    }

    private void RemoveCurrentDoorIfThereIsAClosestFurax()
    {
        if (mDoorReal == null || mDoorReal.GetCurrentTile() is not { } doorTile)
            return;
        // It keeps the door unless the table names a claimant. Its own entry competes like the
        // others, and on equal distance the one met first wins.
        var (keeper, least) = (this, float.PositiveInfinity);
        foreach (var (furax, goal) in sListOfOccupiedDoorsAndTerminals)
        {
            if (goal == mDoorReal && furax.GetCurrentTile() is { } tile && TilesBetween(tile, doorTile) < least)
                (keeper, least) = (furax, TilesBetween(tile, doorTile));
        }
        if (keeper == this)
            return;
        mDoorReal = null;
        // The claim goes with the door, or others would go on yielding to one that no longer wants
        // it.
        LeaveDoorTable();
    }

    private static float TilesBetween(Tile a, Tile b) => new Vector2(a.GetPos().x - b.GetPos().x, a.GetPos().y - b.GetPos().y).Length();

    /// <summary>
    /// Members of the pack have nothing left to learn from a talk. A hunter stops only if it wants
    /// to talk, and the listed states are not to be broken off.
    /// </summary>
    private bool IsAvailableToSpeak() => !mIsCoordinated && !IsDead() && State switch
    {
        LogicFuraxState.Attack or LogicFuraxState.Speak or LogicFuraxState.EscapeToShower or LogicFuraxState.Escape
            or LogicFuraxState.AttackVermisTail or LogicFuraxState.WaitingForSagitta or LogicFuraxState.InsideVoid
            or LogicFuraxState.WalkToPosition or LogicFuraxState.Stop or LogicFuraxState.GoToWaitingSagittaNode => false,
        LogicFuraxState.Chase => WantsToTalk,
        _ => true,
    };

    /// <summary>Stops the one in front of it for a talk, if that one is free and not of the pack yet.</summary>
    private bool AddressesColleague()
    {
        if (mUnderPulsarEffect)
            return false;
        var ahead = GetTileForward();
        var other = sClaims.OtherOn(ahead, this);
        // With nobody suitable on the tile ahead, one that is on its way there will do.
        if (other == null || !other.IsAvailableToSpeak())
            other = sClaims.OtherGoingTo(ahead, this);
        if (other == null || !other.IsAvailableToSpeak())
            return false;
        mFuraxSpeakingTo = other;
        // Only the other gets a waiting time, so this one speaks first and the two do not start
        // together.
        other.SpeakTo(this);
        return true;
    }

    private void SpeakTo(LogicFurax aOtherFurax)
    {
        mFuraxSpeakingTo = aOtherFurax;
        // For a sentence of 2 seconds the answer starts 0.4 seconds later.
        mTimeToWaitForFuraxAnimationToStart = AnswerDelay * mSprite.GetAnimationDuration("SpeakDown");
        CalmDownInto(LogicFuraxState.Speak);
    }

    private void EnterSpeak()
    {
        // Prey is forgotten for the talk, which is why a broken-off Chase goes on as Idle below.
        mCurrentChaseTarget = mCurrentTargetWithPath = null;
        mIgnoreNextThink = true;
        mCurrentSpeakAnimations = mTotalSpeakAnimations;
        // State still names the state being left. From UnTransform it takes that state's own goal,
        // since the calming down is over by then.
        mStateAfterSpeak = State switch
        {
            LogicFuraxState.Chase => LogicState.Idle,
            LogicFuraxState.UnTransform => mStateAfterUnTransform,
            _ => State,
        };
        ResetSearches();
        // The talk settles who keeps a door that both are after.
        RemoveCurrentDoorIfThereIsAClosestFurax();
        SetIsCoordinated(true);
        mFxWalk?.Stop();
        if (mTimeToWaitForFuraxAnimationToStart == 0)
        {
            SaySentence();
            return;
        }
        if (mFuraxSpeakingTo != null)
            SetLookAtRotation(mFuraxSpeakingTo.GetGraphicsWorldPosition());
        SetIdleAnimation();
    }

    private StatePair UpdateSpeak()
    {
        if (Interruption(AtDoorsBreathingTwice) is { } next)
            return next;
        if (mTimeToWaitForFuraxAnimationToStart > 0)
        {
            // Clamped to 0, so the test below catches the very frame in which the wait ends.
            mTimeToWaitForFuraxAnimationToStart = MathF.Max(mTimeToWaitForFuraxAnimationToStart - Time.Delta, 0);
            if (mTimeToWaitForFuraxAnimationToStart == 0)
                SetSpeakAnimation();
        }
        else if (mSprite.IsAnimationDone())
        {
            // The first sentence was said without counting. With 3, the count falls to 2 and 1,
            // each bringing another sentence, and at 0 the talk ends: three in all.
            if (--mCurrentSpeakAnimations <= 0)
                return EndTalk();
            SaySentence();
        }
        return currentState;
    }

    private void SaySentence()
    {
        SetSpeakAnimation();
        StartBabasAnimation();
    }

    private StatePair EndTalk()
    {
        SetIdleAnimation();
        // It still has its door, so it waits there again, standing, even if it was walking when
        // the talk began.
        if (mDoorReal != null
            && mStateAfterSpeak is LogicFuraxState.ChaseWaitingForOpenDoorIdle or LogicFuraxState.ChaseWaitingForOpenDoorWalk)
            return To(LogicFuraxState.ChaseWaitingForOpenDoorIdle);
        // A talk that broke off another talk would otherwise lead back into Speak.
        if (mStateAfterSpeak == LogicFuraxState.Speak)
            return BackToIdle(wasTransformed: false);
        ResetSearches();
        return To(mStateAfterSpeak);
    }
}
