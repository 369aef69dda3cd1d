/*
 * Checks how components mount, render and leave when the state changes, and how the object pools
 * treat what they get back. Each test starts with a mounted Letters component; a dispatched text
 * such as "=ab" sets its letters, and the children are then read from the scene. Capitals need a
 * second to mount, so tests with them step the frames themselves. Errors gather in store.Failure
 * and in the log.
 */
using System.Runtime.CompilerServices;
using Engine;

namespace Kelvo.Tests;

public sealed class ComponentTests : IDisposable
{
    readonly World world = new();
    readonly World.Scope scope;
    readonly TestStore store = new();
    readonly Letters letters;
    readonly List<string> log = [];

    /// <summary>
    /// The store has to be in the world before the step that mounts Letters, because GetStore looks
    /// it up there.
    /// </summary>
    public ComponentTests()
    {
        scope = world.Enter();
        world.Log.Written += entry => log.Add(entry.Text);
        world.Set(store);
        Content.Register(world);
        var root = new SceneObject("root");
        letters = root.Add<Letters>();
        world.Scenes.Permanent.Add(root);
        world.Frames.Step();
    }

    public void Dispose()
    {
        scope.Dispose();
        // Fails a test that left an error in the store; one that expects an error must collect it
        // with TakeFailure.
        Assert.Null(store.Failure);
    }

    /// <summary>
    /// In the order of the scene, which may differ from the order of the letters, and without
    /// inactive children.
    /// </summary>
    IEnumerable<string> Shown => letters.Object.Children.Where(child => child.IsActive).Select(child => child.Get<Letter>()!.Shown);

    /// <summary>
    /// The object of 'a' goes to the pool and returns for 'c', so the scene still holds two
    /// objects: the first now shows c at place 1, the second b at place 0. The reused component
    /// awoke once but had a first render twice.
    /// </summary>
    [Fact]
    public void ChildrenFollowTheirKeys()
    {
        store.Dispatch("=ab");
        SceneObject second = letters.Object.Children[1];
        store.Dispatch("=bc");

        Assert.Equal(["c1 7", "b0 7"], Shown);
        Assert.Same(second, letters.First.Current?.Object);
        Assert.Equal(2, letters.Object.Children.Count);
        // Whoever shows another letter by now begins anew with it.
        Letter reused = letters.Object.Children[0].Get<Letter>()!;
        Assert.Equal((1, 2), (reused.Awakenings, reused.FirstRenders));
    }

    /// <summary>
    /// "+" touches NumberState alone, which Letter selects and Letters does not.
    /// </summary>
    [Fact]
    public void OnlyWhoSelectedAChangedSliceRenders()
    {
        store.Dispatch("=a");
        int before = letters.Renders;

        store.Dispatch("+");

        Assert.Equal(before, letters.Renders);
        Assert.Equal(["a0 8"], Shown);
    }

    [Fact]
    public void AChildOnItsWayGetsTheNewestElementAndLeavesAtOnceWhenItsKeyWent()
    {
        store.Dispatch("=AB");
        int completed = letters.Completed;
        store.Dispatch("=xA");
        Assert.Equal(completed, letters.Completed);
        Assert.True(world.Frames.StepUntil(() => letters.Completed > completed));

        Capital[] arrived = [.. letters.Object.GetAllBelow<Capital>(alsoInactive: true)];
        // B's mount was already running when its key went, so it still arrives, with its old
        // caption, and is unmounted once. A takes the caption of the second dispatch, A1 in place
        // of A0.
        Assert.Equal([("A1", 0), ("B1", 1)], arrived.Select(capital => (capital.Caption, capital.Unmounts)));

        store.Dispatch("=x");
        Assert.Equal([1, 1], arrived.Select(capital => capital.Unmounts));
    }

    [Fact]
    public void AChildOnItsWayLeavesAtOnceWhenItsParentIsBackInItsPool()
    {
        store.Dispatch("=^");
        store.Dispatch("=");
        for (int i = 0; i < 100; i++) world.Frames.Step();
        Assert.Equal(1, Assert.Single(letters.Object.GetAllBelow<Capital>(alsoInactive: true)).Unmounts);
    }

    [Fact]
    public void AParentThatIsDestroyedWhileAChildLoadsGetsNone()
    {
        store.Dispatch("=A");
        letters.Object.Destroy();
        for (int i = 0; i < 100; i++) world.Frames.Step();
        store.Dispatch("=AB");

        Assert.Empty(letters.Object.Children);
        Assert.Empty(log);
    }

    /// <summary>
    /// At 7 the tilde has no children; "+" makes it 8 and asks for two. The first dispatches "="
    /// while it awakes, which removes the tilde before the second is mounted.
    /// </summary>
    [Fact]
    public void WhomTheirFirstChildEndsGetsNoSecondOne()
    {
        store.Dispatch("=~");
        store.Dispatch("+");
        Assert.Empty(Shown);
        Assert.DoesNotContain(letters.Object.GetAllBelow<Letter>(alsoInactive: true), letter => letter.Shown.StartsWith("second"));
    }

    [Fact]
    public void TheStoreForgetsWhoeverIsDestroyed()
    {
        WeakReference gone = Leave();
        store.Dispatch("+");
        world.Frames.Step();
        GC.Collect();
        GC.WaitForPendingFinalizers();
        GC.Collect();
        Assert.False(gone.IsAlive);
    }

    /// <summary>On its own, so that no variable of the test holds on to what it made.</summary>
    [MethodImpl(MethodImplOptions.NoInlining)]
    WeakReference Leave()
    {
        var root = new SceneObject("root");
        Letters leaving = root.Add<Letters>();
        world.Scenes.Permanent.Add(root);
        world.Frames.Step();
        root.Destroy();
        world.Frames.Step();
        return new WeakReference(leaving);
    }

    [Fact]
    public void AFailedRenderCanRenderAgain()
    {
        store.Dispatch("=aa");
        Assert.Contains("two children with the key 'a'", store.TakeFailure()?.Message);

        store.Dispatch("=ab");
        Assert.Equal(["a0 7", "b1 7"], Shown);
    }

    /// <summary>
    /// The callback clears itself first, or each render would dispatch again. The first render
    /// starts from "a" and adds b and c, the second shows "abc"; the two nested actions cost one
    /// render together.
    /// </summary>
    [Fact]
    public void WhatARenderItselfChangesIsShownByOneMore()
    {
        int before = letters.Renders;
        letters.WhileRendering = () =>
        {
            letters.WhileRendering = null;
            store.Dispatch("b");
            store.Dispatch("c");
        };

        store.Dispatch("=a");

        Assert.Equal(2, letters.Renders - before);
        Assert.Equal(["a0 7", "b1 7", "c2 7"], Shown);
    }

    /// <summary>
    /// A failing DidAwake is logged and the letter stays; a missing template leaves no child. The
    /// next render, for "!?a", tries the question mark again, hence the third entry, and 'a' has
    /// place 2.
    /// </summary>
    [Fact]
    public void AChildThatCannotBeSetUpIsThereAndOneWithoutATemplateIsTriedAgain()
    {
        store.Dispatch("=!?");
        Assert.Equal(["!0 7"], Shown);
        Assert.Collection(log,
            text => Assert.Matches(@"Caught exception in Letter\.DidAwake\(\)\n.*too loud", text),
            text => Assert.EndsWith("Resources/Nowhere", text));

        store.Dispatch("a");
        Assert.EndsWith("Resources/Nowhere", log[2]);
        Assert.Equal(["!0 7", "a2 7"], Shown);
    }

    [Fact]
    public void ElementsAcceptWhateverIsInTheScene()
    {
        SceneObject home = letters.Object;
        foreach (object parent in new object[] { home, home.Transform, letters })
            Assert.Same(home.Transform, Mounters.getTransformFromAnonObject(parent));
        Assert.Throws<CantFindTransformException>(() => Mounters.getTransformFromAnonObject("home"));
        home.Destroy();
        Assert.Null(Mounters.getTransformFromAnonObject(letters));
    }

    /// <summary>
    /// Freed in the order 0, 1, 2 with room for two, the third is destroyed. The next two requests
    /// give 1 and then 0. Once the owner is destroyed, the pooled object and the one freed later
    /// are destroyed as well.
    /// </summary>
    [Fact]
    public void PoolsKeepWhatFitsAndGiveTheLatestBackFirst()
    {
        var pools = LocalPoolManager.Instance;
        SceneObject[] made = [.. Enumerable.Range(0, 3).Select(_ => Take())];
        foreach (SceneObject each in made) LocalPoolManager.Free(each);
        Assert.True(made[2].IsDestroyed);
        LocalPoolManager.Free(made[0]);
        Assert.Contains("has no entry", Assert.Single(log));

        Assert.Equal([made[1], made[0]], [Take(), Take()]);
        Assert.True(made[0].IsActive);

        LocalPoolManager.Free(made[0]);
        letters.Object.Destroy();
        LocalPoolManager.Free(made[1]);
        Assert.True(made[0].IsDestroyed && made[1].IsDestroyed);

        SceneObject Take() => pools.Get(Make, "pooled", letters.Object, 2).Result!;
        Task<SceneObject?> Make() => Task.FromResult<SceneObject?>(world.Scenes.Permanent.Add(new SceneObject("pooled")));
    }

    [Fact]
    public void GlobalPoolsKeepTheirObjectsOutOfSightAndGiveTheOldestBackFirst()
    {
        GlobalPoolManager pools = GlobalPoolManager.Instance;
        SceneObject[] made = [.. Enumerable.Range(0, 3).Select(_ => Take())];
        foreach (SceneObject each in made) pools.Free("marker", each);

        Assert.Equal([false, false, true], made.Select(each => each.IsDestroyed));
        Assert.False(made[0].IsActive);
        Assert.Same(made[0], Take());

        // made[0] is taken at this point, so FreeAll finds just made[1], and the next request has
        // to make a new object.
        pools.FreeAll("marker");
        Assert.True(made[1].IsDestroyed);
        Assert.NotSame(made[0], Take());

        SceneObject Take() => pools.Get(() => Task.FromResult<SceneObject?>(new SceneObject("marker")), "marker", 2).Result!;
    }

    /// <summary>
    /// "=" clones WordState even when the text stays empty, so each render counts as a change.
    /// </summary>
    [Fact]
    public void AComponentThatChangesTheStateInEveryRenderFailsInsteadOfHanging()
    {
        store.StopsOnError = true;
        letters.WhileRendering = () => store.Dispatch("=");
        store.Dispatch("=");
        Assert.Contains("Letters changes in every render", store.TakeFailure()?.Message);
    }
}
