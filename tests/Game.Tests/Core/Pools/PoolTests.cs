/*
 * Follows one pool through its life: filled with two copies, drained, grown, given a copy back and
 * destroyed. A copy counts as taken once the manager has reset it, and as free again once its
 * actor is disabled.
 */
using NightShift.Engine;

namespace NightShift.Game.Tests;

public class PoolTests
{
    [Fact]
    public void Free_copies_are_used_again_and_the_pool_grows_when_there_are_none()
    {
        using var game = new TestGame();
        game.AddLevel("Level");
        game.Add("templates/Spark.xml", """<object name="Spark"><Actor/><object name="Glow"><Actor/></object></object>""");
        TestGame.Play("Level");
        var manager = TestGame.Manager;
        var pool = new ObjectPool(manager, Resources.LoadTemplate("Spark")!, manager.Owner);
        pool.InitPool(2);

        var first = pool.GetObjectFromPool();
        // Asking alone takes nothing: until the copy is reset, the same one is offered again.
        Assert.Same(first, pool.GetObjectFromPool());
        manager.ResetGameObject(first.GetComponent<Actor>()!);
        manager.ResetGameObject(pool.GetObjectFromPool().GetComponent<Actor>()!);
        // Both copies are in use by now, so the third request has to make a new one.
        manager.ResetGameObject(pool.GetObjectFromPool(out var isNew).GetComponent<Actor>()!);
        Assert.True(isNew);
        Assert.Equal(3, pool.GetInstancesNumber());
        Assert.Contains("[ OBJECT POOL ] : Incrementado pool para: Spark; Numero de instancias: 3", game.Lines);

        TestGame.Run(2);
        var inner = first.GetComponentsInChildren<Actor>()[1];
        Assert.True(inner.Frames > 0);
        first.GetComponent<Actor>()!.Disable();
        Assert.Same(first, pool.GetObjectFromPool(out isNew));
        Assert.False(isNew);

        pool.DestroyAllGameObjectsFromPool();
        // Destruction is only noted here and carried out by DestroyPendingGameObjects, children
        // included.
        Assert.False(first.IsDestroyed);
        manager.DestroyPendingGameObjects();
        Assert.True(first.IsDestroyed && inner.IsDestroyed);
    }
}
