using System.Numerics;
using NightShift.Engine;

namespace NightShift.Game.Tests;

public sealed class CollisionTests : WalkingFixture
{
    private readonly Walker mWalker;
    private readonly PhysicsComponent mZone;
    private readonly List<string> mHeard = [];

    public CollisionTests()
    {
        Draw("#######", "#.....#", "#######");
        mWalker = PlaceWalker(1, 1);
        mZone = PlaceZone(new SceneObject("Zone").AddComponent<Walker>().Owner);
        Start(mZone.GetComponent<Walker>()!);
        var wrapper = mZone.GetMainWrapper()!;
        wrapper.SubscribeDelegateOnEnter(other => mHeard.Add($"enter {other.Name}"));
        wrapper.SubscribeDelegateOnExit(other => mHeard.Add($"exit {other.Name}"));
    }

    private static PhysicsComponent PlaceZone(SceneObject zone)
    {
        zone.Transform.Position = CenterOf(3, 1);
        zone.AddComponent<BoxCollider>().Size = new Vector3(100, 100, 32);
        zone.AddComponent<Engine3dPhysicsTriggerWrapper>();
        return zone.AddComponent<PhysicsComponent>();
    }

    private void GoTo(int x) => mWalker.MoveToPosition(TileAt(x, 1), true, false);

    private CollisionPhase? PhaseWith(PhysicsComponent other) =>
        mZone.GetCollisions().Find(c => ReferenceEquals(c.otherPhysics, other))?.colPhase;

    // Fast screens draw several frames between two physics steps, slow ones the other way round.
    [Theory]
    [InlineData(1f / 30)]
    [InlineData(1f / 60)]
    [InlineData(1f / 240)]
    public void Both_sides_read_a_contact_from_its_first_step_to_a_frame_after_its_last(float frame)
    {
        var walker = mWalker.GetPhysicsComponent()!;
        Run(0.1f, frame: frame);
        Assert.Empty(mZone.GetCollisions());

        GoTo(3);
        Run(0.2f, frame: frame);
        Run(0.3f, () => Assert.Equal(CollisionPhase.CollisionStay, PhaseWith(walker)), frame);
        Assert.True(mWalker.HasCollidedWith(mZone.GetLogicAssociated()!, true));
        Assert.Contains("enter PhysicsParent", mHeard);

        GoTo(1);
        var exits = 0;
        Run(0.3f, () => exits += PhaseWith(walker) == CollisionPhase.CollisionExit ? 1 : 0, frame);
        Assert.True(exits > 0);
        Assert.Empty(mZone.GetCollisions());
        Assert.Empty(walker.GetCollisions());
        Assert.Contains("exit PhysicsParent", mHeard);
    }

    [Fact]
    public void A_part_that_is_switched_off_forgets_and_is_forgotten()
    {
        GoTo(3);
        Run(0.05f);
        mWalker.GetPhysicsComponent()!.Disable();
        Assert.Empty(mWalker.GetPhysicsComponent()!.GetCollisions());
        Run(0.1f);
        Assert.Empty(mZone.GetCollisions());
    }

    // Without a level object on one side nobody keeps a record that would end the telling.
    [Fact]
    public void A_contact_with_something_that_has_no_logic_is_heard_but_not_kept()
    {
        var thing = PlaceZone(new SceneObject("Thing"));
        thing.Transform.Position = CenterOf(5, 1);
        thing.Initialize();
        thing.Enable();
        var heard = 0;
        thing.GetMainWrapper()!.SubscribeDelegateOnEnter(_ => heard++);
        GoTo(5);
        Run(0.2f);
        Assert.True(heard > 0);
        Assert.Empty(thing.GetCollisions());
        Assert.Empty(mWalker.GetPhysicsComponent()!.GetCollisions());
    }
}
