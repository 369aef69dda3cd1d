using System.Numerics;

namespace Orvane;

/// <summary>What a practising player does and is graded for.</summary>
public enum ACTION_TYPES
{
    NONE, PASS, SHOOT, RECEIVE, SCREEN,
    /// <summary>A stretch of the route.</summary>
    SPRINT,
    FACE,
}

/// <summary>The record of one practice run. The ghost is the play's own player, whom the user tries to match.</summary>
public sealed class PlayerTestPerformance(string userId)
{
    public const int BEST_GRADE_CUTOFF = 90;
    public const int GOOD_GRADE_CUTOFF = 75;
    public const int BAD_GRADE_CUTOFF = 55;

    public string UserId { get; } = userId;
    public string PlayId { get; set; } = "";
    public string PlayerId { get; set; } = "";
    public string PlayName { get; set; } = "";
    public string StartTime { get; set; } = "";
    public string EndTime { get; set; } = "";
    public int DifficultyTier { get; set; }

    /// <summary>Not recorded yet.</summary>
    public float StartingSpeedScale { get; set; }

    /// <summary>How far off an action could be, in seconds.</summary>
    public float Forgiveness { get; set; }

    /// <summary>The overall grade, 0 to 100.</summary>
    public int PerformanceMetric { get; set; }

    /// <summary>What is graded, in the order of the play.</summary>
    public List<ACTION_TYPES> Actions { get; set; } = [];
    public List<(float Start, float End)> GhostPositionTimings { get; set; } = [];

    /// <summary>For each stretch of the route, where the ghost was; <see cref="PlayerPositions"/> tells the same of the user's player.</summary>
    public List<List<Vector3>> GhostPositions { get; set; } = [];
    public List<List<Vector3>> PlayerPositions { get; set; } = [];
    public List<ActionData> GhostActions { get; set; } = [];
    public List<ActionData> PlayerActions { get; set; } = [];

    /// <summary>Where the user was at each of the ghost's catches.</summary>
    public List<Vector3> PlacesAtCatches { get; set; } = [];

    /// <summary>Where the ghost was at each of the user's.</summary>
    public List<Vector3> GhostAtCatches { get; set; } = [];
    public List<(float RealTime, float ExtraTime)> TimeWarpAmount { get; set; } = [];
    public List<ActionSubGrades> ActionScores { get; set; } = [];

    /// <summary>Times are seconds of the play; the real time counts from the start of the recording.</summary>
    public readonly record struct ActionData(ACTION_TYPES Action, float StartTime, float Duration, Vector3 Location, Vector3 Facing, float RealTime)
    {
        public ActionData(ACTION_TYPES action, float startTime, Vector3 location, float realTime)
            : this(action, startTime, 0, location, Vector3.Zero, realTime) { }
    }

    /// <summary>One row of the grade screen.</summary>
    public readonly record struct ActionSubGrades(ACTION_TYPES Action, SubGrade Location, SubGrade Timing, SubGrade Facing, SubGrade Duration)
    {
        public int OverallGrade => (int)MathF.Round(Parts.Aggregate(0f, (sum, each) => sum + each.Share * each.Grade.Grade));

        /// <summary>What cost the most.</summary>
        public SubGrade Worst => Parts.MaxBy(each => each.Share * (100 - each.Grade.Grade)).Grade;

        /// <summary>On the easiest tier the play throws, shoots and screens; the user only has to be in place.</summary>
        public bool IsDoneByPlay { get; init; }

        /// <summary>Of a stretch of the route: where the user was when farthest from the ghost.</summary>
        internal COURSE Course { get; init; }

        (float Share, SubGrade Grade)[] Parts => Action switch
        {
            ACTION_TYPES.SPRINT => [(1, Location)],
            ACTION_TYPES.SCREEN => [(0.5f, Timing), (0.25f, Location), (0.15f, Facing), (0.1f, Duration)],
            _ => [(0.65f, Timing), (0.35f, Location)],
        };
    }

    /// <param name="Measure">Goes on after the word: how far off, and which way.</param>
    public readonly record struct SubGrade(int Grade, string? flavorText, string? Measure = null)
    {
        public string FlavorText => flavorText ?? "N/A";
    }
}

/// <summary>What is told of a run that has ended.</summary>
public sealed record PlayerTestReport(
    string UserId, string PlayId, string PlayerId, string StartTime, string EndTime, int DifficultyTier, int PerformanceMetric)
{
    public PlayerTestReport(string userId) : this(userId, "", "", "", "", 0, 0) { }

    public PlayerTestReport(PlayerTestPerformance run)
        : this(run.UserId, run.PlayId, run.PlayerId, run.StartTime, run.EndTime, run.DifficultyTier, run.PerformanceMetric) { }
}
