/*
 * Drives a game through a Rehearsal with random input and watches what the game does in response.
 * PlayFor alternates one action from Act with a random number of steps, and folds what it sees
 * into a number. Step notes deaths and notices when a reset or load has ended, upon which
 * CountAfterReset compares the components with earlier counts. Actions, waits and targets draw
 * from one generator, so an added or removed draw changes all the play that follows for a seed.
 */
using System.Numerics;
using System.Reflection;
using NightShift.Engine;
using NightShift.Game;

namespace NightShift.Trials;

/// <summary>
/// Plays the real game without a window, with no idea of it: taps, drags, zooms, pauses, starts over, changes levels and
/// the shape of the window, all by one seed.
/// </summary>
internal sealed class WildPlayer
{
    private static readonly (int Width, int Height)[] sWindows = [(1024, 768), (1280, 720), (640, 360), (1680, 720), (1920, 1080)];

    private static readonly Key[] sKeys = [Key.Escape, Key.Escape, Key.Enter, Key.Space, Key.Up, Key.Right, Key.Down, Key.Left, Key.W, Key.A, Key.S, Key.D, Key.Z];

    /// <summary>
    /// Found by reflection over the static fields of the assembly that holds ObjectPool, so a new
    /// static pool is included without being listed here. Pools in instance fields or of a derived
    /// field type are not.
    /// </summary>
    private static readonly FieldInfo[] sPools =
    [
        .. typeof(ObjectPool).Assembly.GetTypes()
            .SelectMany(static type => type.GetFields(BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic))
            .Where(static field => field.FieldType == typeof(ObjectPool)),
    ];

    private readonly string[] mLevels;
    private readonly Random mRandom;
    private readonly Rehearsal mPlay;
    /// <summary>
    /// The first count seen for each key, never raised later. Load is 0 for what outlives its
    /// scene, otherwise the id of the load it belongs to.
    /// </summary>
    private readonly Dictionary<(string Level, int Load, string Name, Type Kind), int> mCounts = [];
    private bool mWasReseting;

    /// <summary>Starts in the first of the levels, and now and then jumps to any of them.</summary>
    internal WildPlayer(int seed, params string[] levels)
    {
        mLevels = levels;
        mRandom = new Random(seed);
        mPlay = new Rehearsal(seed);
        // Needs at least one level, as an empty list fails here.
        mPlay.Load(levels[0]);
        mPlay.WaitUntil(static () => ManagerController.LevelIsLoaded, levels[0]);
    }

    /// <summary>What a level has more of after a reset, outside its pools, than it had when there first was any.</summary>
    internal List<string> Growth { get; } = [];

    internal Rehearsal Play => mPlay;

    internal HashSet<string> Visited { get; } = [];

    internal bool HasDied { get; private set; }

    private static GameManager Manager => GameManager.GetInstance();

    /// <summary>
    /// Returns a running number made from the scenes and positions passed through, to compare two
    /// runs by. The frame limit is checked only between rounds, so play can run past it by an
    /// action and its wait.
    /// </summary>
    internal long PlayFor(int frames)
    {
        var way = 17L;
        var end = Time.FrameCount + frames;
        while (Time.FrameCount < end)
        {
            Act();
            // Counts down to 0 inclusive, which gives 1 to 90 steps.
            for (var wait = mRandom.Next(90); wait >= 0; wait--)
                Step();
            var place = Manager.mVavove is { IsDestroyed: false } intern ? intern.GetPosition() : Vector3.Zero;
            // Takes the exact bits of the coordinates, so even the smallest difference in X or Y
            // shows.
            way = way * 31 + BitConverter.SingleToInt32Bits(place.X) + BitConverter.SingleToInt32Bits(place.Y) * 7L + Scenes.ActiveName.Length;
            Visited.Add(Scenes.ActiveName);
        }
        return way;
    }

    private void Step()
    {
        mPlay.Step();
        HasDied |= Manager.mVavove is { IsDestroyed: false } intern && intern.IsEnabled() && intern.IsDead();
        var isReseting = !ManagerController.LevelIsLoaded || !Manager.IsNotResetingOrLoadingNextLevel();
        // True only on the first step after a reset or load has ended, so each is counted once and
        // not while objects are still coming and going.
        if (mWasReseting && !isReseting)
            CountAfterReset();
        mWasReseting = isReseting;
    }

    private void CountAfterReset()
    {
        var load = Manager.mManagerController.Id;
        // Counts of earlier loads can't be compared any more; those under 0 stay. Dictionary
        // allows removal while its keys are enumerated.
        foreach (var old in mCounts.Keys.Where(key => key.Load != 0 && key.Load != load))
            mCounts.Remove(old);
        // A pool keeps as many as were ever needed at once, and they go by other names while in use.
        var pooled = sPools.SelectMany(static pool => ((ObjectPool?)pool.GetValue(null))?.GetAllObjects() ?? [])
            .Where(static logic => !logic.IsDestroyed).Select(static logic => logic.Owner).ToHashSet();
        // Groups by scene, load, owner's name and component type, so objects that share a name are
        // counted together.
        foreach (var alike in World.FindAll<Component>(includeInactive: true).Where(c => !IsPooled(c.Owner))
            .GroupBy(c => (Scenes.ActiveName, Stays(c.Owner) ? 0 : load, c.Owner.Name, c.GetType())))
        {
            var count = alike.Count();
            // TryAdd stores a first count and ends the check there. With 4 at first, a later 5 is
            // reported, and again after each reset that still finds more than 4.
            if (!mCounts.TryAdd(alike.Key, count) && count > mCounts[alike.Key])
                Growth.Add($"{alike.Key}: {count} in frame {Time.FrameCount}, {mCounts[alike.Key]} at first");
        }

        // Children of a pooled object count as pooled too, at any depth.
        bool IsPooled(SceneObject thing) => pooled.Contains(thing) || (thing.Parent is { } parent && IsPooled(parent));

        // All else ends with its scene, and need not be the same at the next load.
        static bool Stays(SceneObject thing) => thing.Parent is { } parent ? Stays(parent) : thing.IsPersistent;
    }

    private void Act()
    {
        // Each bound takes up where the last one ended, so the shares are the differences: below
        // 45 is 45 in 100, 45 to 59 is 15, and 95 or 96 is 2.
        switch (mRandom.Next(100))
        {
            case < 45:
                mPlay.Tap(AnyPixel());
                break;
            case < 60:
                TapSomeButton();
                break;
            case < 72:
                mPlay.Drag(AnyPixel(), AnyPixel(), mRandom.Next(1, 20) * Rehearsal.FrameTime);
                break;
            case < 80:
                // Turns by -1 or 1, never 0.
                Input.TurnWheel(mRandom.Next(2) * 2 - 1);
                break;
            case < 85:
                PinchWithThreeFingers();
                break;
            case < 92:
                mPlay.Press(sKeys[mRandom.Next(sKeys.Length)]);
                break;
            case < 95:
                Manager.DoGameAction(EGameAction.ResetLevel);
                break;
            case < 97:
                Manager.LoadLevelLUA(mLevels[mRandom.Next(mLevels.Length)]);
                break;
            default:
                var (width, height) = sWindows[mRandom.Next(sWindows.Length)];
                Screen.SetResolution(width, height, fullScreen: false);
                break;
        }
    }

    private void TapSomeButton()
    {
        var hud = HudManager.GetInstance();
        // With no such button active, the turn passes without a tap.
        var buttons = hud.GetActivatedHudElementsList().FindAll(static e => e is HudSpriteButton or HudPause);
        if (buttons.Count > 0)
            mPlay.Tap(hud.WorldToScreen(buttons[mRandom.Next(buttons.Count)].Transform.Position.ToVector2()));
    }

    private void PinchWithThreeFingers()
    {
        for (var finger = 0; finger < 3; finger++)
            Input.PressFinger(finger, AnyPixel());
        // All three fingers stay down for these ten steps, while one of them, picked anew each
        // time, jumps to another pixel.
        for (var i = 0; i < 10; i++)
        {
            Input.MoveFinger(mRandom.Next(3), AnyPixel());
            Step();
        }
        for (var finger = 0; finger < 3; finger++)
            Input.ReleaseFinger(finger, AnyPixel());
    }

    /// <summary>
    /// Reads the size at each call, so it follows a changed window; Next leaves out its upper
    /// bound, so a width of 1280 gives 0 to 1279.
    /// </summary>
    private Vector2 AnyPixel() => new(mRandom.Next(Screen.Width), mRandom.Next(Screen.Height));
}
