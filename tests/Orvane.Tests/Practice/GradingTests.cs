/*
 * Checks the grading of a finished run against expected texts, without playing it. The first
 * theory reads a small notation with Word, fills a PlayerTestPerformance with what the play wants
 * and what the user did, has UsageDataProcessor grade it and turns the rows into one line with
 * Tell. The next two build the positions themselves and look only at the words that say where the
 * user was. Grading writes its rows into the run's ActionScores, so these can be read only after
 * the call.
 */
using System.Globalization;
using System.Numerics;
using System.Text.RegularExpressions;
using Engine;
using ActionData = Orvane.PlayerTestPerformance.ActionData;
using ActionSubGrades = Orvane.PlayerTestPerformance.ActionSubGrades;

namespace Orvane.Tests;

/// <summary>What a run is worth, worked out by hand.</summary>
public sealed partial class GradingTests : StoreFixture
{
    /// <summary>
    /// What the play wants and what the user does: <c>screen@4+2~1^45</c> begins at 4 s, lasts 2 s, is 1 m off and turned by 45°. A run has
    /// how far off it was each time somebody looked, a catch that was <c>missed</c> how far away, one <c>beside</c> the ghost where that was.
    /// <c>waited</c> is when and for how long the play waited. Two of the grades are the time and the place, two more the direction and the
    /// length of a screen.
    /// </summary>
    [Theory]
    [InlineData(SPORTS.BASKETBALL, 1, "pass@2", "pass@2.5~1", "PASS 80 B-: 84 On Time, 0.5 s after the ghost, 73 Far, 1.0 m away = 80")]
    [InlineData(SPORTS.BASKETBALL, 4, "shoot@2", "shoot@1.8", "SHOOT 95 A: 92 On Time, 0.2 s before the ghost, 100 Great = 95")]
    [InlineData(SPORTS.BASKETBALL, 4, "pass@2", "pass@1", "PASS 63 D: 43 Early by 1.0 s, 100 Great = 63")]
    [InlineData(SPORTS.BASKETBALL, 4, "pass@2", "pass@3", "PASS 63 D: 43 Late by 1.0 s, 100 Great = 63")]
    [InlineData(SPORTS.ULTIMATE, 1, "receive@2", "receive@2~3", "RECEIVE 86 B: 100 On Time, 60 Far, 3.0 m away = 86")]
    [InlineData(SPORTS.ULTIMATE, 1, "receive@2", "receive@1.5~6 beside~5", "RECEIVE 96 A: 94 On Time, 0.5 s before the ghost, 100 Great = 96")]
    [InlineData(SPORTS.SOCCER, 2, "shoot@2", "shoot@5~6", "SHOOT 24 F: 26 Late by 3.0 s, 19 Distant, 6.0 m away = 24")]
    [InlineData(SPORTS.SOCCER, 2, "pass@2", "pass@2~7.1", "PASS 65 D: 100 On Time, 0 Distant, 7.1 m away = 65")]
    [InlineData(SPORTS.BASKETBALL, 1, "receive@2", "receive@2 waited@1+2.5 waited@99+2.5", "RECEIVE 90 A-: 84 On Time, as the play slowed down for you, 100 Great = 90")]
    [InlineData(SPORTS.BASKETBALL, 1, "pass@2 pass@6", "pass@2 pass@6.5", "PASS 100 A+: 100 On Time, 100 Great; PASS 90 A-: 84 On Time, 0.5 s after the ghost, 100 Great = 95")]
    [InlineData(SPORTS.BASKETBALL, 2, "screen@4+2", "screen@4+1^45",
        "SCREEN 90 A-: 100 On Time, 100 Great, 61 Okay, 45° too far to the right, 55 Partial, held 1.0 s of 2.0 s = 90")]
    [InlineData(SPORTS.BASKETBALL, 1, "screen@4+2", "screen@4+2^90", "SCREEN 100 A+: 100 On Time, 100 Great, 100 Great, 100 Complete = 100")]
    [InlineData(SPORTS.BASKETBALL, 2, "screen@4+2", "screen@4+1 screen@5+0.9", "SCREEN 100 A+: 100 On Time, 100 Great, 100 Great, 100 Complete = 100")]
    [InlineData(SPORTS.BASKETBALL, 2, "screen@4+2", "screen@3+1 screen@6+1", "SCREEN 0 F: 0 N/A, due 4.0 s into the play, 0 N/A, 0 N/A, 0 N/A = 0")]
    [InlineData(SPORTS.BASKETBALL, 1, "screen@4+2", "screen@4+2~5", "SCREEN 0 F: 0 N/A, due 4.0 s into the play, 0 N/A, 5.0 m away, 0 N/A, 0 N/A = 0")]
    [InlineData(SPORTS.BASKETBALL, 2, "run", "run~0/1/3", "SPRINT 57 F: 57 up to 3.0 m too far = 57")]
    [InlineData(SPORTS.BASKETBALL, 2, "run pass@2 run screen@5+1", "run~0 failed", "SPRINT 100 A+: 100; PASS 0 F: 0 N/A, due 2.0 s into the play, 0 N/A = 50")]
    [InlineData(SPORTS.ULTIMATE, 2, "run receive@2", "run~1/3 missed~3 failed", "SPRINT 80 B-: 80 up to 3.0 m too far; RECEIVE 0 F: 0 N/A, due 2.0 s into the play, 0 N/A, 3.0 m too far = 40")]
    [InlineData(SPORTS.BASKETBALL, 2, "run receive@2", "run~0/5.6 missed~5.6 failed", "SPRINT 50 F: 50 up to 5.6 m too far; RECEIVE 0 F: 0 N/A, due 2.0 s into the play, 0 N/A, 5.6 m away = 25")]
    [InlineData(SPORTS.ULTIMATE, 1, "pass@1 receive@5 pass@7", "pass@1 missed~1 failed", "PASS 100 A+: 100 On Time, 100 Great; RECEIVE 0 F: 0 N/A, due 5.0 s into the play, 0 N/A, 1.0 m away = 50")]
    [InlineData(SPORTS.BASKETBALL, 2, "pass@2 pass@4 pass@6", "pass@2 pass@4 pass@7.25",
        "PASS 100 A+: 100 On Time, 100 Great; PASS 100 A+: 100 On Time, 100 Great; PASS 60 D-: 39 Late by 1.3 s, 100 Great = 86")]
    [InlineData(SPORTS.BASKETBALL, 2, "", "", " = 100")]
    [InlineData(SPORTS.BASKETBALL, 2, "", "failed", " = 0")]
    public void A_run_is_graded_by_its_time_place_direction_and_length(SPORTS sport, int tier, string play, string user, string grades)
    {
        // Set before anything is graded, since the limits differ by sport: 3 m off still earns 60
        // in ultimate, while 1 m off earns 73 in basketball.
        Configurator.Sport = sport;
        // The tier goes in twice, once for the run and once to get the timing window that belongs
        // to it; the two must agree.
        var run = new PlayerTestPerformance("kim") { DifficultyTier = tier, Forgiveness = new PracticeModeState { DifficultyTier = tier }.GetActionTimingWindow() };
        foreach (Match word in Word().Matches(play))
        {
            // The order of the words is the order of the actions. A sprint gets no ghost action,
            // because it is graded by comparing two lists of positions.
            run.Actions.Add(KindOf(word));
            if (KindOf(word) != ACTION_TYPES.SPRINT) run.GhostActions.Add(ActionOf(word));
        }

        foreach (Match word in Word().Matches(user))
        {
            // Stored as a pair of start and length. In the cases above, a wait at 1 s lowers the
            // timing of a catch at 2 s to 84, and one at 99 s changes nothing.
            if (word.Groups["what"].Value == "waited") run.TimeWarpAmount.Add((Number(word, "at"), Number(word, "for")));
            else if (word.Groups["what"].Value == "missed") run.PlacesAtCatches.Add(new Vector3(Number(word, "off"), 0, 0));
            else if (word.Groups["what"].Value == "beside") run.GhostAtCatches.Add(new Vector3(0, 0, Number(word, "off")));
            else if (KindOf(word) == ACTION_TYPES.SPRINT)
            {
                // "0/1/3" becomes three places on the x axis. A user's run needs this part, as an
                // empty text cannot be parsed.
                run.PlayerPositions.Add([.. word.Groups["off"].Value.Split('/').Select(off => new Vector3(float.Parse(off, CultureInfo.InvariantCulture), 0, 0))]);
                // The ghost stands at zero, once for each place just added, so the two lists have
                // equal length and the offsets are the distances.
                run.GhostPositions.Add([.. run.PlayerPositions[^1].Select(_ => Vector3.Zero)]);
            }
            else if (KindOf(word) != ACTION_TYPES.NONE) run.PlayerActions.Add(ActionOf(word));
        }

        // "failed" is no kind of action and was passed over by the loop; it counts only here. A
        // failed run has rows up to the first action that was not done, and none for those after
        // it.
        PlayerTestReport report = UsageDataProcessor.ComputeSinglePlayerTestReportGrade(run, practiceFailed: user.Contains("failed"));
        // In these cases time counts 65 percent of a row and place 35: 84 and 73 give 54.6 +
        // 25.55, so 80. The run gets the mean of its rows without the decimals: 100, 100 and 60
        // make 86.
        Assert.Equal(grades, $"{string.Join("; ", run.ActionScores.Select(Tell))} = {report.PerformanceMetric}");
    }

    /// <summary>
    /// Whoever overruns a run towards their own goal is too far, and not short. Everybody runs straight on, and the user ends up aside.
    /// </summary>
    /// <param name="heading">Of the run; 180 is down the field.</param>
    /// <param name="far">Metres past where the play has them catch.</param>
    /// <param name="right">The same to their right.</param>
    [Theory]
    [InlineData(0, 3, 0, "3.0 m too far")]
    [InlineData(180, 3, 0, "3.0 m too far")]
    [InlineData(90, -3, 0.5f, "3.0 m short")]
    [InlineData(180, 0, 3, "3.0 m right of the ghost")]
    [InlineData(270, 2, -2.5f, "3.2 m too far, left of the ghost")]
    public void Who_was_out_of_place_is_told_along_their_own_way(float heading, float far, float right, string expected)
    {
        Configurator.Sport = SPORTS.BASKETBALL;
        const int Steps = 12;
        // Both directions follow from the heading, so "too far" is tested along the run and not
        // along the field.
        Vector3 ahead = Angles.FromHeading(heading), aside = Angles.FromHeading(heading + 90), goal = Steps * ahead;
        Vector3 end = goal + far * ahead + right * aside;
        // Thirteen places 1 m apart that finish at the user's own end, so the last stretch has the
        // heading of the run.
        List<Vector3> user = [.. Enumerable.Range(0, Steps + 1).Select(step => end + (step - Steps) * ahead)];
        var run = new PlayerTestPerformance("kim")
        {
            Forgiveness = 1,
            Actions = [ACTION_TYPES.SPRINT, ACTION_TYPES.RECEIVE],
            GhostPositions = [[.. user.Select(_ => goal)]],
            PlayerPositions = [user],
            GhostActions = [new ActionData(ACTION_TYPES.RECEIVE, 2, goal, 0)],
            PlayerActions = [new ActionData(ACTION_TYPES.RECEIVE, 2, end, 0)],
        };
        UsageDataProcessor.ComputeSinglePlayerTestReportGrade(run, practiceFailed: false);
        // Row 0 is the sprint and row 1 the catch. For 2 m ahead and 2.5 m to the left the
        // distance is the root of 4 + 6.25, so 3.2; an offset of 0.5 m to the side is not worth a
        // word.
        Assert.Equal($", {expected}", run.ActionScores[1].Location.Measure);
    }

    /// <summary>The ghost runs on, and may come back.</summary>
    [Theory]
    [InlineData(-3, 0, "up to 3.0 m behind the ghost")]
    [InlineData(-3, 0, "up to 3.0 m behind the ghost", true)]
    [InlineData(3, 0.5f, "up to 3.0 m ahead of the ghost")]
    [InlineData(0, 3, "up to 3.0 m right of the ghost")]
    public void Who_lost_the_ghost_is_told_whether_it_was_ahead(float far, float right, string expected, bool comesBack = false)
    {
        Configurator.Sport = SPORTS.BASKETBALL;
        var apart = new Vector3(right, 0, far);
        // How much of the offset applies at each step. It is whole only at step 4, so the farthest
        // gap is the full 3 m, with steps almost as wide just before it.
        float[] shares = [0, 0.9f, 0.95f, 0.98f, 1, 0.5f, 0, 0, 0];
        // Coming back, the ghost's z runs 0, 1, 2, 3, 4, 3, 2, 1, 0: it turns just where the gap
        // is widest, and the user must still be called behind.
        List<Vector3> ghost = [.. shares.Select((_, step) => new Vector3(0, 0, comesBack ? 4 - Math.Abs(4 - step) : step))];
        var run = new PlayerTestPerformance("kim")
        {
            Forgiveness = 1,
            Actions = [ACTION_TYPES.SPRINT],
            GhostPositions = [ghost],
            PlayerPositions = [[.. ghost.Select((place, step) => place + shares[step] * apart)]],
        };
        UsageDataProcessor.ComputeSinglePlayerTestReportGrade(run, practiceFailed: false);
        Assert.Equal(expected, run.ActionScores[0].Location.Measure);
    }

    [Fact]
    public void Each_letter_has_its_share()
    {
        // The grades go in ascending, so the first of each group is the lowest that earns the
        // letter: D holds from 63 until D+ begins at 67.
        string letters = string.Join(" ", Enumerable.Range(0, 101).GroupBy(PracticePerformanceState.GetLetterGrade).Select(share => $"{share.Key}{share.First()}"));
        Assert.Equal("F0 D-60 D63 D+67 C-70 C73 C+77 B-80 B83 B+87 A-90 A93 A+97", letters);
    }

    /// <summary>
    /// Writes one row as the theory expects it. A sprint shows its place without the flavor text, a
    /// screen all four parts, anything else time and place.
    /// </summary>
    static string Tell(ActionSubGrades row)
    {
        PlayerTestPerformance.SubGrade[] parts = row.Action switch
        {
            ACTION_TYPES.SPRINT => [row.Location with { flavorText = "" }],
            ACTION_TYPES.SCREEN => [row.Timing, row.Location, row.Facing, row.Duration],
            _ => [row.Timing, row.Location],
        };
        // Measure brings its own comma, as in "84 On Time, 0.5 s after the ghost"; Trim removes
        // the blank that is left when there are no words.
        string told = string.Join(", ", parts.Select(part => $"{part.Grade} {part.FlavorText}{part.Measure}".Trim()));
        return $"{row.Action} {row.OverallGrade} {PracticePerformanceState.GetLetterGrade(row.OverallGrade)}{(told == "" ? "" : ": ")}{told}";
    }

    /// <summary>
    /// "run" is the one word that is not named like its enum value. Words that name no action give
    /// NONE, which the caller skips.
    /// </summary>
    static ACTION_TYPES KindOf(Match word) => word.Groups["what"].Value == "run" ? ACTION_TYPES.SPRINT
        : Enum.TryParse(word.Groups["what"].Value, ignoreCase: true, out ACTION_TYPES kind) ? kind : ACTION_TYPES.NONE;

    /// <summary>
    /// "screen@4+2~1^45" gives a start of 4, a length of 2, a place 1 m along z and a heading of
    /// 45. Parts left out are 0, so wanted and done actions agree on them.
    /// </summary>
    static ActionData ActionOf(Match word) =>
        new(KindOf(word), Number(word, "at"), Number(word, "for"), new Vector3(0, 0, Number(word, "off")), Angles.FromHeading(Number(word, "turned")), RealTime: 10);

    /// <summary>
    /// Reads a single number only; the slashed distances of a run would not parse here. The
    /// invariant culture keeps "2.5" the same on any machine.
    /// </summary>
    static float Number(Match word, string part) => word.Groups[part].Success ? float.Parse(word.Groups[part].Value, CultureInfo.InvariantCulture) : 0;

    /// <summary>
    /// Each part after the word may be missing, but those present must come in this order. There is
    /// no sign, so offsets are zero or more.
    /// </summary>
    [GeneratedRegex(@"(?<what>\w+)(@(?<at>[\d.]+))?(\+(?<for>[\d.]+))?(~(?<off>[\d./]+))?(\^(?<turned>\d+))?")]
    private static partial Regex Word();
}
