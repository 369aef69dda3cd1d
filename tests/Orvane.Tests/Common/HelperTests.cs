/*
 * Checks a timed cache, the search for scene objects by name, and helpers that merge dictionaries
 * and curry functions. The cache test needs a world, because entries age by its clock: the test
 * moves time by stepping frames of 0.1 each.
 */
using Engine;

namespace Orvane.Tests;

public sealed class HelperTests
{
    [Fact]
    public void A_cached_value_lives_as_long_as_it_was_given_however_often_it_is_read()
    {
        using var world = new World(new Outside { Time = new CountedTime(0.1) });
        using World.Scope scope = world.Enter();
        // With a lifetime of 2.5 an entry lasts about 25 steps. After 24 both are there; two more
        // end "old" although it was just read, while "kept" counts anew from its second
        // assignment.
        var cache = new LRUQueue<string, string>(2.5f) { ["old"] = "a", ["kept"] = "b" };
        Pass(24);
        Assert.Equal(("a", 2), (cache["old"], cache.Count));
        cache["kept"] = "c";
        Pass(2);
        Assert.Equal((null, "c", 1), (cache["old"], cache["kept"], cache.Count));
        Pass(24);
        Assert.Null(cache["kept"]);

        void Pass(int steps)
        {
            for (int i = 0; i < steps; i++) world.Frames.Step();
        }
    }

    [Fact]
    public void An_object_is_found_by_a_part_of_its_name_the_nearest_first()
    {
        var top = new SceneObject("Player head");
        var near = new SceneObject("LeftHead");
        // "Overhead" also contains "head" and comes earlier, but lies a level deeper, so a
        // depth-first search would wrongly return it.
        top.Add(new SceneObject("Arm").Add(new SceneObject("Overhead")), near);
        Assert.Same(near, top.FindDescendantFuzzy("HEAD"));
        // The root's own name is not searched.
        Assert.Null(top.FindDescendantFuzzy("player"));
        Assert.Equal((near, null), (top.FindDescendant("LeftHead"), top.FindDescendant("Player head")));
        Assert.Equal("LeftHead > LeftHead > Player head", near.HierarchyToString());
    }

    [Fact]
    public void Lists_and_functions_are_put_together()
    {
        Assert.Equal(new Dictionary<string, int> { ["a"] = 2, ["b"] = 3 },
            EnumerableExtensions.Merge<string, int>(new Dictionary<string, int> { ["a"] = 1 }, new Dictionary<string, int> { ["a"] = 2, ["b"] = 3 }));
        Assert.Equal("abcd", Currying.Curry((string a, string b, string c, string d) => a + b + c + d)("a")("b")("c")("d"));
    }
}
