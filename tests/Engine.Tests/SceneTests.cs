/*
 * Follows scene objects through their life: creation, activation, frames, failure, loading,
 * reparenting and destruction. Teller components write each callback into a list shared with the
 * test, which compares the order after each action or frame. The worlds are stepped by hand, so a
 * test can tell what happens at once from what waits for the next frame. The placement test needs
 * no world.
 */
using System.Numerics;

namespace Engine.Tests;

public class SceneTests
{
    sealed class Teller(string name, List<string> told) : Component
    {
        public Action? WhenCreated { get; init; }

        /// <summary>
        /// The entry is written before the hook runs, so a hook that throws still leaves a trace in
        /// the list.
        /// </summary>
        protected override void OnCreated() { told.Add(name + " created"); WhenCreated?.Invoke(); }
        protected override void OnEnabled() => told.Add(name + " enabled");
        protected override void OnFirstFrame() => told.Add(name + " first");
        protected override void OnFrame() => told.Add(name + " frame");
        protected override void OnAfterFrame() => told.Add(name + " after");
        protected override void OnDisabled() => told.Add(name + " disabled");
        protected override void OnDestroyed() => told.Add(name + " destroyed");
    }

    [Fact]
    public void CallbacksComeInOrderAndParentsFirst()
    {
        using var world = new World();
        var told = new List<string>();
        // The root is built as "x", but the instance must take the template's name.
        var template = new Template("Pair", () => new SceneObject("x", new Teller("parent", told)).Add(new SceneObject("child", new Teller("child", told))));
        SceneObject made;
        using (world.Enter()) made = template.Instantiate();

        Assert.Equal("Pair", made.Name);
        // The whole tree is created before any of it is enabled, so OnEnabled can count on the
        // other components.
        Assert.Equal(["parent created", "child created", "parent enabled", "child enabled"], told);

        told.Clear();
        world.Frames.Step();
        // Each phase goes through the whole tree before the next begins, and the first-frame calls
        // come before the ordinary ones.
        Assert.Equal(["parent first", "child first", "parent frame", "child frame", "parent after", "child after"], told);

        told.Clear();
        made.Children[0].SetActive(false);
        world.Frames.Step();
        Assert.Equal(["child disabled", "parent frame", "parent after"], told);

        told.Clear();
        // Fetched before the destruction, to be looked at afterwards.
        SceneObject child = made.Children[0];
        made.Destroy();
        // Destroy marks the whole tree at once, but the callbacks wait for the next step, so
        // nothing has been told yet.
        Assert.True(child.IsDestroyed && child.Live() == null);
        Assert.Empty(told);
        world.Frames.Step();
        // The child was switched off before, so it isn't told a second time that it is disabled.
        Assert.Equal(["parent disabled", "parent destroyed", "child destroyed"], told);
    }

    [Fact]
    public void ObjectsThatStartInactiveWaitForTheirFirstActivation()
    {
        using var world = new World();
        var told = new List<string>();
        var hidden = new SceneObject("hidden", new Teller("a", told));
        // Switched off before it joins the scene, so even OnCreated has to wait.
        hidden.SetActive(false);
        world.Scenes.Permanent.Add(hidden);
        world.Frames.Step();
        Assert.Empty(told);

        hidden.SetActive(true);
        hidden.ToggleActive();
        // A single ToggleActive switches the object off and on again, hence both entries; creation
        // isn't repeated.
        Assert.Equal(["a created", "a enabled", "a disabled", "a enabled"], told);
    }

    [Fact]
    public void AFailingCallbackIsLoggedWithItsObjectAndStopsNothing()
    {
        using var world = new World();
        var told = new List<string>();
        var logged = new List<LogEntry>();
        world.Log.Written += logged.Add;
        var failing = new Teller("a", told) { WhenCreated = () => throw new InvalidOperationException("no") };
        world.Scenes.Permanent.Add(new SceneObject("culprit", failing, new Teller("b", told)));
        // The second component of the same object is still created after the first one threw.
        Assert.Contains("b created", told);
        Assert.Contains("culprit", Assert.Single(logged).Text);
    }

    [Fact]
    public void ASceneIsCompleteBeforeAnythingOfItIsCalled()
    {
        using var world = new World();
        var told = new List<string>();
        // Defined first but with order 5, so it must end up behind the root that is defined later
        // without an order.
        world.Scenes.Define("Game", () => new SceneObject("late"), order: 5);
        void Count() => told.Add("roots " + world.Scenes.Objects().Count(each => each.Name is "late" or "early"));
        world.Scenes.Define("Game", () => new SceneObject("early", new Teller("a", told) { WhenCreated = Count }));
        Task<Scene> load;
        using (world.Enter()) load = world.Scenes.Load("Game");
        // Loading needs the frame loop: nothing is finished until the world has been stepped.
        Assert.False(load.IsCompleted);
        Assert.True(world.Frames.StepUntil(() => load.IsCompleted, 5));
        Assert.Equal(["early", "late"], load.Result.Roots.Select(root => root.Name));

        SceneObject root = load.Result.Roots[0];
        world.Scenes.Unload(load.Result);
        Assert.True(root.IsDestroyed);
        // Unload tells the components at once, without another step, unlike Destroy.
        Assert.Contains("a destroyed", told);
    }

    [Fact]
    public void ReparentingKeepsTheWorldOrTheLocalPlacement()
    {
        var parent = new SceneObject("parent");
        parent.Transform.SetLocal(new Vector3(1, 2, 3), Angles.FromEuler(0, 90, 0), new Vector3(2));
        var child = new SceneObject("child") { Transform = { LocalPosition = new Vector3(5, 0, 0) } };
        // The local placement must be worked out anew: the parent doubles and turns, so the child
        // needs a local scale of one half to stay at 1.
        child.SetParent(parent, keepWorld: true);
        Assert.True(Vector3.Distance(new Vector3(5, 0, 0), child.Transform.Position) < 1e-4f);
        Assert.True(Vector3.Distance(Vector3.One, child.Transform.Scale) < 1e-4f);

        child.Transform.LocalPosition = new Vector3(0, 0, 1);
        // The local (0, 0, 1) is doubled to (0, 0, 2), turned by 90 to (2, 0, 0) and moved by (1,
        // 2, 3), which gives (3, 2, 3).
        Assert.True(Vector3.Distance(new Vector3(3, 2, 3), child.Transform.Position) < 1e-4f);
        parent.Transform.LocalPosition = Vector3.Zero;
        Assert.True(Vector3.Distance(new Vector3(2, 0, 0), child.Transform.Position) < 1e-4f);
    }
}
