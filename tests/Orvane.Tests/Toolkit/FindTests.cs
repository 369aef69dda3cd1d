/*
 * Checks that the Find helpers look through a small screen of controls by text or by name, and
 * pass over a hidden one unless inactive objects are asked for.
 */
using Engine;
using Engine.Ui;

namespace Orvane.Tests;

public sealed class FindTests
{
    [Fact]
    public void ControlsAreFoundByWhatIsWrittenOnThemWhileTheyShow()
    {
        var world = new World();
        using World.Scope scope = world.Enter();
        SceneObject screen = new SceneObject("Screen", new Canvas()).Holding(
            Make.Button("Log In", ButtonLook.Primary).Named("LogInButton"),
            Make.Button("Log In Later", ButtonLook.Primary).Named("Later").Off(),
            Make.Toggle().Named("DefenseToggle"));
        world.Scenes.Permanent.Add(screen);

        Assert.Equal("LogInButton", Find.ButtonWithText("Log In")?.Object.Name);
        Assert.Null(Find.ButtonWithText("Later"));
        // A button needs its whole name, so LogIn does not find LogInButton, while the toggle
        // below is found by Defense without its ending.
        Assert.Null(Find.ButtonWithName("LogIn"));
        Assert.NotNull(Find.ToggleWithName("Defense"));
        Assert.Null(Find.SceneObjectWithName("Later"));
        Assert.NotNull(Find.SceneObjectWithName("Later", includeInactives: true));
        Assert.Null(Find.SportScene());
    }
}
