/*
 * Writes the script of a ghost from a small sketched play and compares it with what was sketched.
 * The moves and actions are built as JSON text, read into a play, and handed to GhostScript.Write,
 * which fills the performance. The results are then told as short strings, so order, times and
 * places are compared at once.
 */
using Engine;
using ActionData = Orvane.PlayerTestPerformance.ActionData;

namespace Orvane.Tests;

public sealed class GhostScriptTests
{
    /// <summary>The player runs 8 m in two moves that touch, screens in two timings that touch, rests, and gets the ball while running again.</summary>
    [Fact]
    public void What_the_play_wants_is_listed_in_its_order_with_what_belongs_together_as_one()
    {
        List<LogEntry> log = [];
        using World world = Sketch.World(log, SPORTS.BASKETBALL);
        using World.Scope scope = world.Enter();
        // The gap of 5 ms at 1 s joins two moves into the stretch 0-2, while that of 20 ms at 7 s
        // leaves 5-7 and 7-8 apart.
        string moves = string.Join(",", Sketch.Move(0, 1, (0, 0), (0, 4)), Sketch.Move(1.005f, 1, (0, 4), (0, 8)), Sketch.Move(3, 0, (0, 8), (0, 8)), Sketch.Wait(3, 2, 0, 8),
            Sketch.Move(5, 2, (0, 8), (0, 16)), Sketch.Move(7.02f, 1, (0, 16), (0, 20)));
        // The screens join to 3 until 4.505, told as 1.5 s. The catch counts at its end, 5.5 + 0.5
        // = 6.
        string actions = string.Join(",", Action(0, 0.3f, "PASS"), Action(3, 1, "SCREEN"), Action(4.005f, 0.5f, "SCREEN"), Action(5.5f, 0.5f, "RECEIVE_PASS"), Action(7.5f, 0.5f, "SHOOT"));
        PlayData play = Sketch.Play(Sketch.Option(Sketch.Player("1", moves, actions, """{"t":0,"duration":10,"type":"FIXED","fromAngle":90,"toAngle":90}""")));

        Assert.Empty(log);
        var run = new PlayerTestPerformance("kim");
        GhostScript.Write(run, play.PlayTiming, "aut:1");
        Assert.Equal("PASS SPRINT SCREEN SPRINT RECEIVE SPRINT SHOOT", string.Join(' ', run.Actions));
        Assert.Equal("0-2 5-7 7-8", string.Join(' ', run.GhostPositionTimings.Select(stretch => $"{stretch.Start:0}-{stretch.End:0}")));
        // Places come from the moves, since the actions themselves all say 0, 0. At 6 s the player
        // is halfway from 8 to 16, so at 12.
        Assert.Equal("PASS 0 0 z0, SCREEN 3 1.5 z8, RECEIVE 6 0 z12, SHOOT 7.5 0 z18", string.Join(", ", run.GhostActions.Select(Tell)));
        Assert.Equal(1, run.GhostActions[1].Facing.Length(), 0.001f);
    }

    static string Tell(ActionData action) => FormattableString.Invariant($"{action.Action} {action.StartTime:0.##} {action.Duration:0.##} z{action.Location.Z:0}");

    /// <summary>
    /// With two dollar signs only double braces are filled in, and single ones stay JSON. Invariant
    /// keeps the decimal point in any culture.
    /// </summary>
    static string Action(float t, float duration, string type) =>
        FormattableString.Invariant($$"""{"t":{{t}},"duration":{{duration}},"type":"{{type}}","location":{"x":0,"y":0},"receiverLocation":{"x":0,"y":0},"passerLocation":{"x":0,"y":0},"passType":"Basketball.Chest","goalId":"goal0"}""");
}
