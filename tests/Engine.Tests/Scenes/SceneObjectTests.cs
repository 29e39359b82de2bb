using System.Collections;
using System.Numerics;

namespace NightShift.Engine.Tests;

public sealed class SceneObjectTests : IDisposable
{
    public SceneObjectTests() => GameLoop.Reset();

    public void Dispose() => GameLoop.Reset();

    private sealed class Walker : Component
    {
        public readonly List<string> Calls = [];

        protected override void OnFrame() => Calls.Add("frame");

        protected override void OnLateFrame() => Calls.Add("late");

        protected override void OnFixedStep() => Calls.Add("fixed");

        protected override void OnDestroyed() => Calls.Add("destroyed");

        private void Greet(string name) => Calls.Add("hello " + name);

        public IEnumerator Count()
        {
            Calls.Add("one");
            yield return null;
            Calls.Add("two");
            yield return 0.05f;
            Calls.Add("three");
        }
    }

    [Fact]
    public void DestroyedObjectsCountAsNoneAndGetNoMoreCalls()
    {
        var parent = new SceneObject("Parent");
        var child = new SceneObject("Child", parent);
        var walker = child.AddComponent<Walker>();
        parent.Destroy();
        parent.Destroy();
        GameLoop.RunFrame(0.02f);

        Assert.Equal(["destroyed"], walker.Calls);
        Assert.True(child == null);
        Assert.True(walker == null);
        Assert.Null(World.FindFirst<Walker>(includeInactive: true));
    }

    [Fact]
    public void AComponentThatWasLookedForInVainIsFoundOnceItIsAdded()
    {
        var owner = new SceneObject("Owner");
        Assert.Null(owner.GetComponent<Walker>());
        Assert.Same(owner.AddComponent<Walker>(), owner.GetComponent<Walker>());
    }

    [Fact]
    public void AFrameCallsInOrderAndOnlyWhatIsActive()
    {
        var parent = new SceneObject("Parent");
        var walker = new SceneObject("Child", parent).AddComponent<Walker>();
        GameLoop.RunFrame(0.02f);
        Assert.Equal(["fixed", "frame", "late"], walker.Calls);

        parent.SetActive(false);
        GameLoop.RunFrame(0.02f);
        Assert.Equal(3, walker.Calls.Count);
        Assert.Empty(World.FindAll<Walker>());
        Assert.Single(World.FindAll<Walker>(includeInactive: true));
    }

    [Fact]
    public void RoutinesRunToTheirFirstWaitAtOnce()
    {
        var walker = new SceneObject("A").AddComponent<Walker>();
        walker.Enabled = false;
        walker.StartRoutine(walker.Count());
        Assert.Equal(["one"], walker.Calls);
        GameLoop.RunFrame(0.02f);
        Assert.Equal(["one", "two"], walker.Calls);
        for (var i = 0; i < 3; i++)
            GameLoop.RunFrame(0.02f);
        Assert.Equal(["one", "two", "three"], walker.Calls);
    }

    [Fact]
    public void MessagesReachPrivateMethodsBelowAndSayWhetherAnyoneListened()
    {
        var parent = new SceneObject("Parent");
        var walker = new SceneObject("Child", parent).AddComponent<Walker>();
        Assert.True(parent.BroadcastMessage("Greet", "Bob"));
        Assert.False(parent.SendMessage("Greet", "Bob"));
        Assert.False(parent.BroadcastMessage("Sing"));
        Assert.Equal(["hello Bob"], walker.Calls);
    }

    [Fact]
    public void PlacesFollowTheParentThroughTurnsAndChangesOfParent()
    {
        var parent = new SceneObject("Parent");
        parent.Transform.Position = new Vector3(10, 0, 0);
        parent.Transform.LocalAngles = new Vector3(0, 0, 90);
        parent.Transform.LocalScale = new Vector3(2, 2, 2);
        var child = new SceneObject("Child", parent);
        child.Transform.LocalPosition = new Vector3(1, 0, 0);
        AssertNear(new Vector3(10, 2, 0), child.Transform.Position);

        child.SetParent(null);
        AssertNear(new Vector3(10, 2, 0), child.Transform.Position);
        child.SetParent(parent);
        parent.Transform.Position = Vector3.Zero;
        AssertNear(new Vector3(0, 2, 0), child.Transform.Position);
    }

    private static void AssertNear(Vector3 expected, Vector3 actual) =>
        Assert.True(Vector3.Distance(expected, actual) < 0.001f, $"{actual} instead of {expected}");
}
