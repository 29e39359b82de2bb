using NightShift.Engine;

namespace NightShift.Game.Tests;

/// <summary>The queue of a manager: who is registered, in which order, and who gets what.</summary>
public sealed class ComponentManagerTests : IDisposable
{
    private readonly LogicManager mManager = Make<LogicManager>();
    private readonly List<string> mCalls = [];

    public ComponentManagerTests()
    {
        Make<GameManager>();
        Make<AudioManager>();
        Make<GraphicsManager>();
        Make<PhysicsManager>();
        mManager.Initialize();
    }

    public void Dispose() => GameSetup.Forget();

    [Theory]
    [InlineData("", "abc")]
    [InlineData("-b", "ac")]
    [InlineData("-b+b", "abc")]
    [InlineData("-b|+b", "acb")]
    [InlineData("-a+a-a", "bc")]
    public void The_last_change_before_a_refresh_decides(string changes, string expected)
    {
        var parts = "abc".ToDictionary(c => c, Add);
        mManager.UpdateComponentsList();
        foreach (var step in changes.Split('|'))
        {
            for (var i = 0; i < step.Length; i += 2)
            {
                if (step[i] == '+')
                    parts[step[i + 1]].Enable();
                else
                    parts[step[i + 1]].Disable();
            }
            mManager.UpdateComponentsList();
        }

        mManager.UpdateManager();

        Assert.Equal(expected.Select(c => $"{c} update"), mCalls);
    }

    [Fact]
    public void What_was_disabled_comes_back_to_a_reset_at_the_end_and_still_disabled()
    {
        var (a, b) = (Add('a'), Add('b'));
        Add('c').DisableHasToMaintainReferenceInManagerWhenDisableThis();
        mManager.UpdateComponentsList();
        a.Disable();
        mManager.UpdateComponentsList();

        mManager.PreResetLevel();
        mManager.ResetLevel();
        mManager.UpdateManager();

        Assert.Equal(["b reset", "c reset", "a reset", "b update", "c update"], mCalls);
        Assert.True(b.IsEnabled());
    }

    [Fact]
    public void Components_may_switch_each_other_in_the_middle_of_a_walk()
    {
        var a = Add('a');
        var b = Add('b');
        a.OnUpdate = b.Disable;
        b.OnUpdate = a.Disable;
        mManager.UpdateComponentsList();

        mManager.UpdateManager();
        mManager.UpdateComponentsList();
        mManager.UpdateManager();

        Assert.Equal(["a update", "a update"], mCalls);
    }

    [Fact]
    public void A_pause_stops_exactly_its_layer()
    {
        foreach (var layer in Enum.GetValues<BasicComponent.ELayer>())
            Add((char)('0' + (int)layer)).Layer = layer;
        mManager.UpdateComponentsList();

        mManager.PauseLayer(BasicComponent.ELayer.HUD);
        mManager.UpdateManager();

        Assert.Equal(["0 update", "2 update", "3 update", "4 update", "5 update"], mCalls);
    }

    [Fact]
    public void What_comes_or_goes_in_the_frame_of_a_pause_stands_still_in_it_and_runs_after_it()
    {
        var leaver = Add('a');
        mManager.UpdateComponentsList();
        leaver.Disable();
        Add('b');

        mManager.PauseLayer(BasicComponent.ELayer.GAME);
        RunFrame();
        Assert.Empty(mCalls);

        mManager.UnpauseLayer(BasicComponent.ELayer.GAME);
        leaver.Enable();
        RunFrame();
        Assert.Equal(["b update", "a update"], mCalls);

        void RunFrame()
        {
            mManager.UpdateComponentsList();
            mManager.UpdateManager();
        }
    }

    [Fact]
    public void A_frame_of_a_thousand_components_allocates_nothing()
    {
        for (var i = 0; i < 1000; i++)
            Add('x').IsSilent = true;
        mManager.UpdateComponentsList();
        Allocations.AssertNone(RunFrame);

        void RunFrame()
        {
            mManager.UpdateComponentsList();
            mManager.UpdateManager();
            mManager.LateUpdateManager();
        }
    }

    [Fact]
    public void States_can_be_forced_redirected_and_end_in_sleep()
    {
        var part = Add('a');
        part.Wanted = new StatePair(2, 2);
        part.UpdateComponent();
        part.UpdateComponent();
        part.IsForced = true;
        part.UpdateComponent();
        part.RedirectTo = new StatePair(4, 4);
        part.SetNewState(new StatePair(3, 3));
        Assert.Equal(new StatePair(4, 4), part.GetCurrentState());

        part.SetNewState(new StatePair(1, 7));

        Assert.Equal(["a 2", "a 2", "a 3", "a 1"], mCalls.Where(c => !c.EndsWith("update")));
        Assert.Equal(new StatePair(1, 1), part.GetCurrentState());
        Assert.False(part.Owner.ActiveSelf);
    }

    private Part Add(char name)
    {
        var part = new SceneObject(name.ToString()).AddComponent<Part>();
        part.Initialize();
        part.Enable();
        part.Calls = mCalls;
        return part;
    }

    private static T Make<T>() where T : Component, new() => new SceneObject(typeof(T).Name).AddComponent<T>();

    private sealed class Part : LogicComponent
    {
        public List<string>? Calls;
        public Action? OnUpdate;
        public bool IsSilent;
        public bool IsForced;
        public StatePair? Wanted;
        public StatePair? RedirectTo;

        public override void UpdateComponent()
        {
            base.UpdateComponent();
            if (!IsSilent)
                Calls?.Add($"{Name} update");
            OnUpdate?.Invoke();
        }

        public override void ResetLevel() => Calls?.Add($"{Name} reset");

        protected override StatePair UpdateState(ref bool rHasToForceNewState)
        {
            rHasToForceNewState = IsForced;
            return Wanted ?? currentState;
        }

        protected override void ChangeState(StatePair newState)
        {
            if (!IsSilent && newState.mainState > 0 && (newState.mainState > 1 || RedirectTo is not null))
                Calls?.Add($"{Name} {newState.mainState}");
            if (newState.mainState != LogicState.Deactivated)
                mNewStateToSet = RedirectTo ?? newState;
        }
    }
}
