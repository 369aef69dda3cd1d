using System.Numerics;
using Engine;
using ActionData = Orvane.PlayerTestPerformance.ActionData;
using ActionSubGrades = Orvane.PlayerTestPerformance.ActionSubGrades;
using SubGrade = Orvane.PlayerTestPerformance.SubGrade;

namespace Orvane;

/// <summary>Grades a practice run by what the play wanted.</summary>
public static partial class UsageDataProcessor
{
    /// <summary>Within so many metres of the ghost the user is in the right place.</summary>
    public static float playerGhostBufferDistance => Configurator.Sport switch
    {
        SPORTS.BASKETBALL => 0.6f,
        SPORTS.ULTIMATE => 1.5f,
        _ => 2,
    };

    /// <summary>Farther away is no place at all.</summary>
    public static float LocationGradeMaxDistance => 3.5f * playerGhostBufferDistance;

    /// <summary>Writes a row for each action and each stretch of the route that the run came to, and the grade of the whole.</summary>
    public static PlayerTestReport ComputeSinglePlayerTestReportGrade(PlayerTestPerformance run, bool practiceFailed)
    {
        var done = new Dictionary<ACTION_TYPES, int>();
        int stretch = 0, screen = 0;
        bool isWithoutBall = false;
        foreach (ACTION_TYPES kind in run.Actions)
        {
            if (kind == ACTION_TYPES.SPRINT)
            {
                // Here the run ended.
                if (stretch == run.PlayerPositions.Count) break;
                // A stretch that nobody could look at says nothing about the user.
                if (run.PlayerPositions[stretch].Count > 0) run.ActionScores.Add(GradeRoute(run, stretch));
                stretch++;
                continue;
            }

            int number = done[kind] = done.GetValueOrDefault(kind) + 1;
            ActionData ghost = run.GhostActions.Where(action => action.Action == kind).ElementAt(number - 1);
            List<ActionData> user = run.PlayerActions.FindAll(action => action.Action == kind);
            bool isMissed = number > user.Count;
            // Whoever missed the ball can't throw it: that counts once. A first throw that never came has its row all the same.
            if (isMissed && isWithoutBall && user.Count > 0 && kind is ACTION_TYPES.PASS or ACTION_TYPES.SHOOT) continue;
            isWithoutBall |= isMissed && kind == ACTION_TYPES.RECEIVE;
            if (kind == ACTION_TYPES.RECEIVE && number <= run.GhostAtCatches.Count) ghost = CaughtBeside(ghost, user[number - 1], run.GhostAtCatches[number - 1]);
            ActionSubGrades row = kind == ACTION_TYPES.SCREEN ? GradeScreen(ghost, user, ref screen, run, stretch - 1)
                : !isMissed ? GradeAction(ghost, user[number - 1], run, stretch - 1)
                : kind == ACTION_TYPES.RECEIVE && number <= run.PlacesAtCatches.Count ? Missed(ghost, run.PlacesAtCatches[number - 1], run, stretch - 1)
                : Missed(ghost);
            run.ActionScores.Add(row with { IsDoneByPlay = run.DifficultyTier == 1 && kind != ACTION_TYPES.RECEIVE });
        }

        run.PerformanceMetric = run.ActionScores.Count > 0 ? (int)run.ActionScores.Average(row => row.OverallGrade) : practiceFailed ? 0 : 100;
        return new PlayerTestReport(run);
    }

    public static int calculateLocationGrade(float locationDifference)
    {
        float near = playerGhostBufferDistance, far = LocationGradeMaxDistance;
        if (locationDifference > far) return 0;
        return locationDifference <= near ? 100 : Math.Clamp((int)((1 - (locationDifference - near) / (far - near)) * 100), 0, 100);
    }

    public static int calculateTimingAccuracy(float ghostTiming, float playerTiming, float forgiveness) =>
        Percent((MathF.Abs(ghostTiming - playerTiming) / (-2 * forgiveness) + 1) / 0.95f);

    static ActionSubGrades GradeRoute(PlayerTestPerformance run, int stretch)
    {
        List<Vector3> user = run.PlayerPositions[stretch], ghost = run.GhostPositions[stretch];
        int grade = (int)(user.Zip(ghost).Sum(pair => (float)calculateLocationGrade(Vector3.Distance(pair.First, pair.Second))) / user.Count);
        (string measure, COURSE course) = Astray(grade, run, stretch);
        return new(ACTION_TYPES.SPRINT, new SubGrade(grade, $"{grade}%", measure), default, default, default) { Course = course };
    }

    /// <param name="stretch">The last one of the route that had begun, if any.</param>
    static ActionSubGrades GradeAction(ActionData ghost, ActionData user, PlayerTestPerformance run, int stretch)
    {
        // Whoever was waited for was later than the play's clock tells.
        float waited = user.Action == ACTION_TYPES.RECEIVE
            ? run.TimeWarpAmount.TakeWhile(warp => warp.RealTime < user.RealTime).Sum(warp => warp.ExtraTime / 5) : 0;
        SubGrade timing = Timing(ghost.StartTime, user.StartTime + waited, run.Forgiveness, waited);
        return new(user.Action, Location(user.Location - ghost.Location, WayTo(user.Location, run, stretch)), timing, default, default);
    }

    /// <summary>A ball can fly along beside the ghost's way: who is with the ghost may have it sooner, and is in the right place.</summary>
    static ActionData CaughtBeside(ActionData ghost, ActionData user, Vector3 ghostThen) =>
        user.StartTime < ghost.StartTime && Vector3.Distance(user.Location, ghostThen) < Vector3.Distance(user.Location, ghost.Location)
            ? ghost with { Location = ghostThen } : ghost;

    /// <param name="next">The first of the user's screens that no earlier one of the play was compared with.</param>
    static ActionSubGrades GradeScreen(ActionData ghost, List<ActionData> user, ref int next, PlayerTestPerformance run, int stretch)
    {
        float forgiveness = run.Forgiveness;
        while (next < user.Count && user[next].StartTime <= ghost.StartTime - forgiveness) next++;
        int first = next;
        while (next < user.Count && user[next].StartTime < ghost.StartTime + ghost.Duration) next++;
        List<ActionData> inTime = user[first..next];
        // A screen that stands where nobody comes past is none.
        List<ActionData> set = inTime.FindAll(each => calculateLocationGrade(Vector3.Distance(each.Location, ghost.Location)) > 0);
        if (set.Count == 0) return inTime.Count == 0 ? Missed(ghost) : Missed(ghost, inTime[0].Location, run, stretch);

        Vector3 apart = set.Aggregate(Vector3.Zero, (sum, each) => sum + each.Location - ghost.Location) / set.Count;
        // On the easiest tier the play sets the screen. Who looks through the player's eyes meanwhile turns them to see, and not to screen.
        float angle = run.DifficultyTier == 1 ? 0 : set.Average(each => Angles.Between(each.Facing, ghost.Facing));
        int location = (int)(set.Sum(each => (float)calculateLocationGrade(Vector3.Distance(each.Location, ghost.Location))) / set.Count);
        float held = set.Sum(each => each.Duration), wanted = ghost.Duration;
        int facing = Percent((100 - angle) / 90), duration = wanted > 0 ? Percent(1.1f * held / wanted) : 0;
        return new(
            ACTION_TYPES.SCREEN,
            new SubGrade(location, describeLocationGrade(location), Place(location, apart, WayTo(set[0].Location, run, stretch))),
            Timing(ghost.StartTime, set[0].StartTime, forgiveness),
            new SubGrade(facing, describeFacingGrade(facing),
                Turn(facing, angle, set.Average(each => Angles.Signed(ghost.Facing, each.Facing, Vector3.UnitY)))),
            new SubGrade(duration, describeDurationGrade(duration),
                duration < PlayerTestPerformance.GOOD_GRADE_CUTOFF ? $", held {Seconds(held)} of {Seconds(wanted)}" : ""));
    }

    /// <summary>Of a part, which may be none of a whole that is none.</summary>
    static int Percent(float part) => part > 0 ? (int)(MathF.Min(part, 1) * 100) : 0;
}
