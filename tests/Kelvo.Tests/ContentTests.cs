/*
 * Registers the content of this test assembly in a fresh world, then looks up a template by its
 * path and loads a scene by its name.
 */
using Engine;

namespace Kelvo.Tests;

public sealed class ContentTests
{
    [Fact]
    public void TemplatesAndSceneContentOfTheAssemblyAreKnownAfterRegistering()
    {
        var world = new World();
        using World.Scope scope = world.Enter();

        Content.Register(world);

        Assert.Equal("ContentTests/Lamp", world.Templates.Find("ContentTests/Lamp")?.Instantiate().Name);
        Assert.Equal(["first", "second"], world.Scenes.LoadNow("ContentTests").Roots.Select(root => root.Name));
    }

    /// <summary>
    /// The built object is called "ignored" to show that an instance gets its name from the
    /// template's path.
    /// </summary>
    [Template("ContentTests/Lamp")]
    internal static SceneObject Lamp() => new("ignored");

    /// <summary>
    /// Declared before First, so that only the order argument can put it second.
    /// </summary>
    [SceneContent("ContentTests", order: 2)]
    internal static SceneObject Second() => new("second");

    [SceneContent("ContentTests", order: 1)]
    internal static SceneObject First() => new("first");
}
