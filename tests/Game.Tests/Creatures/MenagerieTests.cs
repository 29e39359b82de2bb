using System.Numerics;
using System.Reflection;
using NightShift.Engine;
using NightShift.Proofs;

namespace NightShift.Game.Tests;

/// <summary>All kinds in one level, with somebody at the buttons who does not look.</summary>
public sealed class MenagerieTests
{
    private const int Second = 60;

    /// <summary>
    /// States that last as long as their cause: a corner, a queue round an intern whom nothing kills, a shut door, a flame.
    /// Any other passes within 20 s.
    /// </summary>
    private static readonly string[] sRestingStates = ["Idle", "Deactivated", "Escape", "Chase", "ChaseWaitingForOpenDoorIdle", "Excited"];

    /// <summary>These wait for their script, or for a free way.</summary>
    private static readonly (InGameType Kind, string State)[] sStagedRests = [(InGameType.Boss, "Wait"), (InGameType.RandomGuy, "Walk")];

    private static readonly (string Counter, InGameType[] Kinds)[] sCounted =
    [
        ("mFuraxDeaths", [InGameType.Furax, InGameType.BlackFurax]), ("mOsculumDeaths", [InGameType.Bestiola]),
        ("mSagittaDeaths", [InGameType.Sagitta]), ("mSoldierDeaths", [InGameType.Soldier]),
    ];

    private readonly SortedDictionary<string, string> mFindings = [];
    private readonly Dictionary<LogicInGame, (int State, Tile? Tile, int Since)> mSeen = [];
    private readonly Dictionary<LogicDoor, int> mLastFree = [];
    private readonly HashSet<LogicInGame> mSeenDying = [];
    private List<LogicInGame> mCreatures = [];
    private List<LogicInGame> mBodies = [];

    /// <summary>Those who are sent wherever the intern goes.</summary>
    private List<LogicRandomGuy> mBystanders = [];

    private int mFrame;

    [Theory]
    [InlineData(1)]
    [InlineData(2)]
    public void Nobody_gets_stuck_in_fifty_thousand_frames(int seed)
    {
        using var room = RoomStage.Play("rooms/Menagerie", seed);
        PlayAtRandom(room, new Random(seed), 50_000);
    }

    // A test of its own, so that ./test can play it at the same time.
    [Theory]
    [InlineData(3)]
    [InlineData(4)]
    public void Nor_with_other_seeds(int seed) => Nobody_gets_stuck_in_fifty_thousand_frames(seed);

    [Fact]
    public void Nor_with_bystanders_walking_and_the_chief_coming_down()
    {
        using var room = RoomStage.PlayWith("rooms/Menagerie", """
            <object template='Characters/Boss/Boss' name='Boss' tile='20,27'/>
            <object template='Characters/Boss/Leak' name='Leak' tile='1,1'/>
            <object template='Characters/Boss/Arm' tile='1,2'><LogicOstrakLeftArm seaGate='Leak' mAttackRange='12'/></object>
            <object template='Characters/Bystanders/Clerk' tile='6,5'/>
            <object template='Characters/Bystanders/Cook' tile='23,18'/>
            <object template='Characters/Bystanders/Clerk' tile='17,13'/>
            <object template='Characters/Bystanders/Intern' tile='35,12'/>
            """);
        mBystanders = World.FindAll<LogicRandomGuy>();
        PlayAtRandom(room, new Random(5), 25_000);
    }

    [Fact]
    public void Nobody_is_thrown_off_his_tile_while_the_level_begins()
    {
        using var game = new ShippedGame();
        var play = new Rehearsal();
        play.Load("rooms/Menagerie");
        var starts = new Dictionary<LogicInGame, Vector2>();
        for (var frame = 0; frame < 30; frame++)
        {
            foreach (var body in World.FindAll<LogicInGame>().Where(thing => thing is LogicCreature or LogicVavove))
            {
                var place = body.Owner.FindChild("PhysicsParent")!.Transform.Position.ToVector2();
                starts.TryAdd(body, place);
                if (Vector2.Distance(starts[body], place) > TileMapElement.TileSize / 4)
                    Find($"{body.Name} is thrown", $"from {starts[body]} to {place}");
            }
            play.Step();
            mFrame++;
        }
        Mistakes.AssertNone(mFindings.Values);
    }

    private void PlayAtRandom(RoomStage room, Random chance, int frames)
    {
        var boss = World.FindFirst<LogicBoss>();
        mCreatures = [.. World.FindAll<LogicInGame>(includeInactive: true).Where(thing => thing is LogicCreature or LogicVermis)];
        mBodies = [.. mCreatures, .. World.FindAll<LogicVermisTail>(includeInactive: true), room.Intern];
        while (mFrame < frames)
        {
            // In every other life nothing kills him, so that the others have time for each other.
            room.Manager.SetGodMode(chance.Next(2) == 0);
            if (boss != null && chance.Next(2) == 0)
                boss.Move(room.Get<Node>("There"));
            PlayOneLife(room, chance, chance.Next(5 * Second, 90 * Second));
            room.Reset();
        }
        Mistakes.AssertNone(mFindings.Values);
    }

    private void PlayOneLife(RoomStage room, Random chance, int frames)
    {
        var devices = World.FindAll<LogicConnectable>().FindAll(device => device is not (LogicTerminal or { Name: "Leak" }));
        var doors = World.FindAll<LogicDoor>();
        var floor = World.FindFirst<TileMapGame>()!.TileList.Where(tile => tile.mPosY < 22 && tile.mTileInformation == ETileInformation.WALKABLE).ToList();
        var (goal, counted, died) = (room.Get<Node>("Goal"), Array.ConvertAll(sCounted, kind => Deaths(kind.Counter)), new HashSet<LogicInGame>());
        mSeen.Clear();
        mSeenDying.Clear();
        mLastFree.Clear();
        for (var end = mFrame + frames; mFrame < end && !room.Intern.IsDead() && Stage.IsSettled; mFrame++)
        {
            if (chance.Next(2 * Second) == 0)
                Switch(devices[chance.Next(devices.Count)]);
            if (chance.Next(8 * Second) == 0)
            {
                goal.Transform.Position = floor[chance.Next(floor.Count)].GetTileCenterWorldPosition().ToVector3();
                room.Intern.WalkToPosition(goal);
                foreach (var bystander in mBystanders.Where(LogicCreature.IsLiving))
                    bystander.WalkToPosition(goal);
            }
            // A swarm stays on a bystander until a script takes him away.
            if (mFrame % (5 * Second) == 0)
                mBystanders.Find(static bystander => bystander.IsEnabled() && Report.StateOf(bystander) == "DieByParvus")?.Disable();
            room.Frames.Step();
            died.UnionWith(mCreatures.Where(creature => creature.IsDead()));
            mCreatures.ForEach(Watch);
            doors.ForEach(WatchDoor);
        }
        foreach (var (i, (counter, kinds)) in sCounted.Index())
        {
            var (dead, count) = (died.Where(creature => kinds.Contains(creature.mType)).ToList(), Deaths(counter) - counted[i]);
            if (count > dead.Count || count < dead.Count(mSeenDying.Contains))
                Find(counter, $"{count} counted for: {Report.Of(dead)}");
        }
    }

    private static void Switch(LogicConnectable device)
    {
        if (device.IsFunctionActivated())
            device.DeactivateFunction();
        else
            device.ActivateFunction();
    }

    private void Watch(LogicInGame creature)
    {
        var (state, tile) = (creature.GetCurrentState().subState, creature.GetCurrentTile());
        // A swarm that eats sits on top of its prey's picture, which may reach over a wall.
        // The end of a stream throws whoever rode it against the wall, and a little way in.
        if (LogicCreature.IsLiving(creature) && tile?.mTileInformation == ETileInformation.WALL
            && !creature.mCanWalkThroughVoid && creature is not LogicBoss && !IsAboutToCrashDownwards(creature)
            && !creature.IsDoingWaterTongueOrBounce
            && !(creature is LogicParvus && Report.StateOf(creature).StartsWith("Attack")))
            Find($"{creature.mType} in a wall", Report.Of(creature));
        if (!mSeen.TryGetValue(creature, out var seen) || (seen.State, seen.Tile) != (state, tile))
        {
            mSeen[creature] = (state, tile, mFrame);
            // The statistics leave out who is merely switched off, and for some kinds the void and the swarm.
            if (creature.IsDead() && Report.StateOf(creature) is "Die" or "DieByBabas" or "DieByFlame" or "DieByGas" or "DieExplosion")
                mSeenDying.Add(creature);
        }
        else if (mFrame - seen.Since == 20 * Second && Eyes.LooksOf(creature).Any() && !IsResting(creature))
            Find($"{creature.mType} stays in {Report.StateOf(creature)}", Report.Of(creature));
    }

    /// <summary>A tongue pulls down to 7 units behind a wall's face, and a step of 13 beyond; the crash puts the body back.</summary>
    private static bool IsAboutToCrashDownwards(LogicInGame creature) =>
        creature is LogicBestiola bestiola && bestiola.IsJumpEnd() && bestiola.GetOrientation8() == Orientation8.Down
        && TilemapModule.GetInstance().GetTile(bestiola.GetPosition().ToVector2() + new Vector2(0, 21))?.IsWalkable() == true;

    private static bool IsResting(LogicInGame creature) =>
        sRestingStates.Contains(Report.StateOf(creature)) || sStagedRests.Contains((creature.mType, Report.StateOf(creature)))
        || IsAtImmortalPrey(creature);

    /// <summary>Who has reached the intern while nothing kills him goes on trying.</summary>
    private static bool IsAtImmortalPrey(LogicInGame creature) =>
        GameManager.GetInstance() is { mVavove: { } intern } game && game.IsGodModeActive() && intern.GetCurrentTile() == creature.GetCurrentTile();

    private void WatchDoor(LogicDoor door)
    {
        // A tongue reaches far, and a worm is long.
        var isHeld = door.CharacterIsBlockingOpenDoor() || door.CharacterIsBlockingClosedDoor();
        if (!isHeld || mBodies.Exists(IsNear) || IsGoalOfFlight(door))
            mLastFree[door] = mFrame;
        else if (mFrame - mLastFree.GetValueOrDefault(door, mFrame) == 3 * Second)
            Find("a door is held by nobody", Report.Of(door));

        bool IsNear(LogicInGame thing) => thing.IsEnabled() && (thing.GetPosition() - door.GetPosition()).ToVector2().Length() < 2 * TileMapElement.TileSize;
    }

    /// <summary>Sales claims the tile that it flees to, some steps ahead, also while somebody stands in its way.</summary>
    private static bool IsGoalOfFlight(LogicDoor door) =>
        LogicFurax.sTilesFuraxGoingTo.At(door.GetCurrentTile()) is { } sales && LogicCreature.IsLiving(sales)
        && sales.IsIn(LogicFurax.LogicFuraxState.Escape)
        && (sales.GetPosition() - door.GetPosition()).ToVector2().Length()
            < (sales.mMaxEscapeTileExploration + 0.5f) * TileMapElement.TileSize;

    private void Find(string what, string details) => mFindings.TryAdd(what, $"frame {mFrame}: {what}: {details}");

    // The public numbers are those of the profile, which gets them at the end of the level.
    private static int Deaths(string counter) =>
        (int)typeof(StatsModule).GetField(counter, BindingFlags.Instance | BindingFlags.NonPublic)!.GetValue(StatsModule.GetInstance())!;
}
