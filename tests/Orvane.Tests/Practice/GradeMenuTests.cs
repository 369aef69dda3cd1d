/*
 * Opens the grade menu on performances made by hand and reads letter, percentage, advice, rows and
 * toast from the screen. The constructor brings the whole program to a mirrored play in practice
 * once, and each test then works on that state. Grade starts with a retry so that it can be called
 * several times in one test, and it reports a failure first if one is set.
 */
using System.Numerics;
using Engine;
using Engine.Paint;
using Engine.Ui;
using ActionSubGrades = Orvane.PlayerTestPerformance.ActionSubGrades;
using SubGrade = Orvane.PlayerTestPerformance.SubGrade;

namespace Orvane.Tests;

/// <summary>What the screen after a run says of the whole of it.</summary>
public sealed class GradeMenuTests : StoreFixture
{
    public GradeMenuTests() : base(new Outside { Assets = DiskFiles.Shipped, Time = new CountedTime() })
    {
        Content.Register(world);
        world.Scenes.LoadNow(SceneState.InitialSceneName);
        world.Frames.StepUntil(() => hand.Sees("SelectPlaybookButton"));
        // The play is found by name, because its name and option are part of the title that Grade
        // expects.
        store.Dispatch(ACTIONS.SYSTEM_LOAD_PLAY, state.ConfigState.Config.PlaysById.Values.First(play => play.Name == "Vertical Stack Read").Id);
        store.Dispatch(ACTIONS.PLAY_DRAWER_TOGGLE_MIRROR_PLAY, true);
        store.Dispatch(ACTIONS.TOP_MENU_PRACTICE_START);
        store.Dispatch(ACTIONS.PRACTICE_MODE_MENU_CONFIRM);
        hand.Wait(0.2f);
    }

    /// <summary>
    /// Read by Grade and kept between its calls, so it applies until the test sets another.
    /// </summary>
    PRACTICE_FAIL_TYPES failure;

    /// <summary>
    /// Empty when no message is posted, even if the label still holds an old text.
    /// </summary>
    string Toast => hand.Find("Toast").Get<ToastMessage>() is { MessagePosted: true } toast ? toast.ToastText.Text : "";

    [Fact]
    public void Each_run_has_its_own_rows_praise_and_advice()
    {
        // The same 92% brings advice in tier 2 and none in tier 4.
        Assert.Equal("A-, 92%, Increase the difficulty for a harder test!, Awesome job!", Grade(2, 92));
        Assert.Equal("A-, 92%, , Awesome job!", Grade(4, 92));
        // The mean of 80 and 69 is 74.5, shown as 74%.
        Assert.Equal("C, 74%, , Good try!", Grade(1, 80, 69));
        Assert.Equal("F, 54%, , ", Grade(1, 54));
        Assert.Equal("N/A, N/A, This player has no actions to perform!, ", Grade(1));
        failure = PRACTICE_FAIL_TYPES.RECEIVE_MISSED;
        // The reason for the failure takes the place of the advice, and there is no praise even at
        // 100%.
        Assert.Equal("A+, 100%, Missed the disc!, ", Grade(1, 100));
        failure = PRACTICE_FAIL_TYPES.PASS_WRONG_TARGET;
        Assert.Equal("A+, 100%, Passed to the wrong player! It\u00a0was\u00a0for\u00a0C4., ", Grade(1, 100));
        Assert.False(hand.Sees("NewOptionButtonContainer"), "nobody asked for a random option");
    }

    /// <summary>"Sprint" is no help to who runs the wrong way, and "at once" none where the ghost stays at first.</summary>
    [Theory]
    [InlineData(-1, "Route, up to 16.0 m away, 24%, F", "You left your route: watch the play once more.")]
    [InlineData(0.1f, "Route, up to 7.2 m behind the ghost, 46%, F", "You were late on your route: set out with the ghost, and sprint.")]
    public void Who_lost_the_ghost_is_told_why(float pace, string row, string advice)
    {
        store.Dispatch(ACTIONS.PRACTICE_MODE_GRADE_RETRY);
        // The ghost walks from 0 to 8 m, one metre between positions.
        Vector3[] steps = [.. Enumerable.Range(0, 9).Select(step => new Vector3(0, 0, step))];
        // The player's places are the ghost's times the pace. At the end, pace -1 gives 8 - (-8) =
        // 16 m, and pace 0.1 gives 8 - 0.8 = 7.2 m.
        var run = new PlayerTestPerformance("kim")
        {
            DifficultyTier = 1,
            Actions = [ACTION_TYPES.SPRINT],
            GhostPositions = [[.. steps]],
            PlayerPositions = [[.. steps.Select(step => pace * step)]],
        };
        // Fills in the grades from the positions, so it has to come before the menu opens on the
        // run.
        UsageDataProcessor.ComputeSinglePlayerTestReportGrade(run, practiceFailed: false);
        store.Dispatch(ACTIONS.PRACTICE_MODE_GRADE_OPEN, run);
        hand.Wait(0.1f);
        PracticeModeUIController screen = world.Scenes.Objects().Select(each => each.Get<PracticeModeUIController>()).OfType<PracticeModeUIController>().Single();
        Assert.Equal(advice, screen.FlavorText.Text);
        Assert.Equal(row, string.Join(", ", screen.ScrollviewContent.GetAllBelow<Label>().Where(label => label.Object.IsActive && label.Text != "").Select(label => label.Text)));
    }

    [Fact]
    public void Praise_does_not_lie_on_the_dimmed_name_of_the_play()
    {
        Paintbox.Install(world);
        Assert.EndsWith("Good try!", Grade(1, 80, 69));
        // Compares the areas on the screen while the toast is up, which the line before has made
        // sure of.
        Assert.True(hand.Find("Toast").Get<UiRect>()!.PixelArea.Intersect(hand.Find("PlaylistText").Get<UiRect>()!.PixelArea).IsEmpty);
    }

    /// <summary>What the screen says after a run of the tier with such stretches of the route.</summary>
    string Grade(int tier, params int[] stretches)
    {
        store.Dispatch(ACTIONS.PRACTICE_MODE_GRADE_RETRY);
        // Leaves an older message standing. Where no praise is expected, an empty toast then shows
        // that opening the grades took it away.
        store.Dispatch(ACTIONS.TOAST_POST_MESSAGE, "Said on the way there");
        // Comes before the menu opens, which needs the reason to choose its text.
        if (failure != PRACTICE_FAIL_TYPES.NONE) store.Dispatch(ACTIONS.GAME_PRACTICE_FAILED, failure);
        store.Dispatch(ACTIONS.PRACTICE_MODE_GRADE_OPEN, new PlayerTestPerformance("kim")
        {
            PlayName = "Vertical Stack Read",
            DifficultyTier = tier,
            ActionScores = [.. stretches.Select(grade => new ActionSubGrades(ACTION_TYPES.SPRINT, new SubGrade(grade, $"{grade}%"), default, default, default))],
        });
        hand.Wait(0.1f);
        PracticeModeUIController screen = world.Scenes.Objects().Select(each => each.Get<PracticeModeUIController>()).OfType<PracticeModeUIController>().Single();
        Assert.Equal("Vertical Stack Read (Mirror) [Open Under]", screen.PlayNameText.Text);
        // One row for each stretch, so rows of an earlier call must be gone.
        Assert.Equal(stretches.Length, screen.ScrollviewContent.Children.Count);
        return $"{screen.GradeLetterText.Text}, {screen.GradeValueText.Text}, {screen.FlavorText.Text}, {Toast}";
    }
}
