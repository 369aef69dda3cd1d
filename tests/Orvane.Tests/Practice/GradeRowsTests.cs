/*
 * Builds the rows of a grade report from made-up grades, puts them into a scrolling column on a
 * canvas, and works them with mouse, finger, keys and gamepad. Read gives the visible texts of a
 * row, so an open row differs from a closed one by its longer text. The constructor makes new rows
 * for each test, and their order in the array is that of the run.
 */
using System.Numerics;
using Engine;
using Engine.Ui;
using ActionSubGrades = Orvane.PlayerTestPerformance.ActionSubGrades;
using SubGrade = Orvane.PlayerTestPerformance.SubGrade;

namespace Orvane.Tests;

/// <summary>Reading in the grades of a run what went wrong.</summary>
public sealed class GradeRowsTests : StoreFixture
{
    /// <summary>
    /// Stands for a part that an action is not graded on.
    /// </summary>
    static readonly SubGrade none = default;

    readonly SceneObject[] rows;

    public GradeRowsTests()
    {
        // One row each for a route, a screen with four graded parts and a missed pass. The eight
        // shots after them make the column long enough to scroll.
        ActionSubGrades[] run =
        [
            new(ACTION_TYPES.SPRINT, new SubGrade(71, "71%", "up to 3.0 m behind"), none, none, none),
            new(ACTION_TYPES.SCREEN, new SubGrade(100, "Great"), new SubGrade(60, "Late", " by 0.9 s"), new SubGrade(61, "Okay", ", 45° too far to the left"), new SubGrade(100, "Complete")),
            new(ACTION_TYPES.PASS, none, new SubGrade(0, null, ", due 4.0 s into the play"), none, none),
            .. Enumerable.Repeat(new ActionSubGrades(ACTION_TYPES.SHOOT, new SubGrade(100, "Great"), new SubGrade(100, "On Time"), none, none), 8),
        ];
        rows = [.. run.Select(ActionReportController.Build)];
        SceneObject column = Make.Column(10, default, rows).Fitted();
        world.Scenes.Permanent.Add(new SceneObject("Grades", new Canvas(), new Modal()).Holding(Make.Scrolling(column).Pin(Side.Center, 0, 0, 536, 376)));
        // Gives the layout time to place the rows, since the tests aim at their middles.
        hand.Wait(0.1f);
    }

    [Fact]
    public void A_row_opens_by_mouse_finger_and_keys_and_says_what_to_mend()
    {
        SceneObject screen = rows[1];
        Vector2 header = Engine.Testing.Hand.MiddleOf(screen.Get<ActionReportController>()!.Header.Object);
        // 74% is the rounded mean of 100, 60 and 61. With the 100 for duration it would be 80%.
        // The text is that of the timing, whose 60 is the lowest.
        Assert.Equal("Screen, Late by 0.9 s, 74%, C", Read(screen));
        // Each way of pressing opens the row and closes it again, so the next one starts from a
        // closed row.
        foreach (Action press in (Action[])[() => hand.Click(header), () => Tap(header), () => Choose(screen, () => hand.Hit(Key.Enter)), () => Choose(screen, () => hand.Use(pad => pad with { South = true }, 0.2f))])
        {
            press();
            Assert.Equal("Screen, Late by 0.9 s, 74%, C, Timing, Late by 0.9 s, Location, Great, Facing, Okay, 45° too far to the left, Duration, Complete", Read(screen));
            press();
            Assert.Equal("Screen, Late by 0.9 s, 74%, C", Read(screen));
        }
    }

    [Fact]
    public void A_stretch_of_the_route_says_all_at_once_and_what_was_missed_says_when_it_was_due()
    {
        // A route has no parts to unfold, so its text after the click is just the one line.
        hand.Click(Engine.Testing.Hand.MiddleOf(rows[0]));
        Assert.Equal("Route, up to 3.0 m behind, 71%, C-", Read(rows[0]));
        hand.Click(Engine.Testing.Hand.MiddleOf(rows[2]));
        Assert.Equal("Pass, missed, 0%, F, Timing, Due 4.0 s into the play, Location, N/A", Read(rows[2]));
    }

    [Fact]
    public void A_finger_that_moves_the_rows_opens_none()
    {
        Vector2 from = Engine.Testing.Hand.MiddleOf(rows[2]);
        hand.Press(from, pointer: 1);
        // Ten moves of 15 add up to 150, in small steps as a finger makes them.
        for (int i = 1; i <= 10; i++) hand.Move(from + new Vector2(0, 15 * i), pointer: 1);
        hand.Release(from + new Vector2(0, 150), pointer: 1);
        hand.Wait(1);
        // The row has to follow the finger, or the drag would not have scrolled and the check
        // below would prove little.
        Assert.True(Engine.Testing.Hand.MiddleOf(rows[2]).Y > from.Y + 100);
        // Only an open row has a label that says Timing.
        Assert.DoesNotContain(rows, row => Read(row).Contains("Timing"));
    }

    [Fact]
    public void Letters_go_from_green_to_red_and_the_arrow_points_down_when_open()
    {
        Color[] colors = [.. new[] { 90, 89, 75, 74, 55, 54 }.Select(grade =>
            ActionReportController.Build(new(ACTION_TYPES.SPRINT, new SubGrade(grade, ""), none, none, none)).Get<ActionReportController>()!.letterGrade.Color)];
        // Replaces each colour by the number of its first appearance. So 90 stands alone, 89 and
        // 75 share a colour, as do 74 and 55, and 54 has the last.
        Assert.Equal([0, 1, 1, 2, 2, 3], colors.Select(color => colors.Distinct().ToList().IndexOf(color)));
        Assert.True(colors[0].G > colors[0].R && colors[5].R > colors[5].G);
        ActionReportController screen = rows[1].Get<ActionReportController>()!;
        screen.Header.IsOn = true;
        Assert.Equal(-90, screen.headerArrow.Get<UiRect>()!.Angle);
    }

    void Tap(Vector2 at)
    {
        hand.Press(at, pointer: 1);
        hand.Release(at, pointer: 1);
    }

    void Choose(SceneObject row, Action press)
    {
        // Tabs until the selection lies within the row, at most 20 times. Nothing selected counts
        // as not there yet.
        for (int i = 0; i < 20 && world.Get<Focus>().Selected?.Object.IsWithin(row) != true; i++) hand.Hit(Key.Tab);
        press();
    }

    /// <summary>
    /// Labels in a closed part are not active and drop out, as do empty ones.
    /// </summary>
    static string Read(SceneObject row) => string.Join(", ", row.GetAllBelow<Label>().Where(label => label.Object.IsActive && label.Text.Length > 0).Select(label => label.Text));
}
