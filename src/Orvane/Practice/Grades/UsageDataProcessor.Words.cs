using System.Globalization;
using System.Numerics;
using Engine;
using ActionData = Orvane.PlayerTestPerformance.ActionData;
using ActionSubGrades = Orvane.PlayerTestPerformance.ActionSubGrades;
using SubGrade = Orvane.PlayerTestPerformance.SubGrade;

namespace Orvane;

/// <summary>The words for grades. Behind them stands what the athlete has to do otherwise.</summary>
public static partial class UsageDataProcessor
{
    /// <summary>Metres of their last way by which an athlete knows where it led.</summary>
    const float Stride = 1;

    /// <param name="place">Where the user was meanwhile.</param>
    static ActionSubGrades Missed(ActionData ghost, Vector3 place, PlayerTestPerformance run, int stretch)
    {
        Vector3 apart = place - ghost.Location;
        // Who lost a ghost that turned round is past its catch and behind it at once.
        Vector3 way = apart.Length() > LocationGradeMaxDistance ? Vector3.Zero : WayTo(place, run, stretch);
        return Missed(ghost, apart.Length() > IkData.CATCH_CAPSULE_RADIUS ? $", {Metres(apart)} {Side(apart, way)}" : "");
    }

    static ActionSubGrades Missed(ActionData ghost, string place = "") =>
        new(ghost.Action, new SubGrade(0, null, place), new SubGrade(0, null, $", due {Seconds(ghost.StartTime)} into the play"), default, default);

    static SubGrade Location(Vector3 apart, Vector3 way)
    {
        int grade = calculateLocationGrade(apart.Length());
        return new(grade, describeLocationGrade(grade), Place(grade, apart, way));
    }

    /// <param name="waited">For how much of it the play had waited for the user.</param>
    static SubGrade Timing(float ghost, float user, float forgiveness, float waited = 0)
    {
        int grade = calculateTimingAccuracy(ghost, user, forgiveness);
        string apart = Seconds(MathF.Abs(user - ghost));
        // Below this grade the word itself says who was early or late.
        bool isOnTime = grade >= PlayerTestPerformance.GOOD_GRADE_CUTOFF;
        string measure = grade == 100 ? ""
            : waited > 0 && user > ghost ? isOnTime ? ", as the play slowed down for you" : ", though the play slowed down for you"
            : isOnTime ? $", {apart} {(user < ghost ? "before" : "after")} the ghost" : $" by {apart}";
        return new(grade, describeTimingGrade(grade, user - ghost), measure);
    }

    static string describeLocationGrade(int grade) => Word(grade, "Great", "Near", "Far", "Distant");

    static string describeFacingGrade(int grade) => Word(grade, "Great", "Good", "Okay", "Poor");

    static string describeDurationGrade(int grade) => Word(grade, "Complete", "Complete", "Partial", "Incomplete");

    static string describeTimingGrade(int grade, float timeDifference) =>
        grade >= PlayerTestPerformance.GOOD_GRADE_CUTOFF ? "On Time" : timeDifference < 0 ? "Early" : "Late";

    static string Word(int grade, string best, string good, string bad, string worst) => grade switch
    {
        >= PlayerTestPerformance.BEST_GRADE_CUTOFF => best,
        >= PlayerTestPerformance.GOOD_GRADE_CUTOFF => good,
        >= PlayerTestPerformance.BAD_GRADE_CUTOFF => bad,
        _ => worst,
    };

    /// <summary>Where the user was farthest from the ghost. Who is where the ghost has been, or comes only now, is behind.</summary>
    static (string Measure, COURSE Course) Astray(int grade, PlayerTestPerformance run, int stretch)
    {
        if (grade >= PlayerTestPerformance.BEST_GRADE_CUTOFF) return ("", COURSE.WITH_GHOST);
        List<Vector3> user = run.PlayerPositions[stretch], ghost = run.GhostPositions[stretch];
        int worst = Enumerable.Range(0, user.Count).MaxBy(i => Vector3.Distance(user[i], ghost[i]));
        Vector3 place = user[worst], apart = place - ghost[worst];
        float before = Nearest(run.GhostPositions.Take(stretch).SelectMany(each => each).Concat(ghost.Take(worst)));
        float after = Nearest(ghost.Skip(worst + 1).Concat(run.GhostPositions.Skip(stretch + 1).SelectMany(each => each)));
        COURSE course = Course.Between(before, after, apart.Length());
        string where = course switch
        {
            COURSE.LATE => "behind the ghost",
            COURSE.EARLY => "ahead of the ghost",
            _ => Side(apart, WayTo(place, run, stretch)),
        };
        return ($"up to {Metres(apart)} {where}", course);

        float Nearest(IEnumerable<Vector3> way) => way.Select(each => Vector3.Distance(each, place)).DefaultIfEmpty(float.MaxValue).Min();
    }

    static string Place(int grade, Vector3 apart, Vector3 way) =>
        grade >= PlayerTestPerformance.BEST_GRADE_CUTOFF ? "" : $", {Metres(apart)} {Side(apart, way)}";

    /// <summary>
    /// The direction in which the user came to a place during a stretch of the route, or was to come there. Who went against the ghost's way
    /// has none: too far for them is short of the ghost.
    /// </summary>
    static Vector3 WayTo(Vector3 place, PlayerTestPerformance run, int stretch)
    {
        if (stretch < 0 || run.PlayerPositions[stretch] is not { Count: > 0 } steps) return Vector3.Zero;
        int last = Enumerable.Range(0, steps.Count).MinBy(i => Vector3.Distance(steps[i], place));
        Vector3 own = Last(steps), its = Last(run.GhostPositions[stretch]);
        return own == Vector3.Zero ? its : Vector3.Dot(own, its) < 0 ? Vector3.Zero : own;

        Vector3 Last(List<Vector3> way) => (way[last] - way.Take(last).LastOrDefault(step => Vector3.Distance(step, way[last]) >= Stride, way[last])).Direction();
    }

    /// <summary>As an athlete feels it who runs that way. Only a clear slant has two words.</summary>
    static string Side(Vector3 apart, Vector3 way)
    {
        if (way == Vector3.Zero) return "away";
        float far = Vector3.Dot(apart, way), right = Vector3.Dot(apart, Angles.FromHeading(Angles.Heading(way) + 90));
        string along = far > 0 ? "too far" : "short", across = $"{(right > 0 ? "right" : "left")} of the ghost";
        return MathF.Abs(right) < 0.5f * MathF.Abs(far) ? along : MathF.Abs(far) < 0.5f * MathF.Abs(right) ? across : $"{along}, {across}";
    }

    static string Turn(int grade, float angle, float clockwise) => grade >= PlayerTestPerformance.BEST_GRADE_CUTOFF ? ""
        : string.Create(CultureInfo.InvariantCulture, $", {angle:0}° too far to the {(clockwise > 0 ? "right" : "left")}");

    static string Metres(Vector3 apart) => string.Create(CultureInfo.InvariantCulture, $"{apart.Length():0.0} m");

    static string Seconds(float time) => string.Create(CultureInfo.InvariantCulture, $"{time:0.0} s");
}
