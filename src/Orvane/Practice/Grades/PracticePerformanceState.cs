using Kelvo;

namespace Orvane;

/// <summary>The graded runs of the play on show.</summary>
public sealed class PracticePerformanceState : BaseStateContainer
{
    static readonly (int From, string Letter)[] letters =
    [
        (97, "A+"), (93, "A"), (90, "A-"), (87, "B+"), (83, "B"), (80, "B-"), (77, "C+"), (73, "C"), (70, "C-"), (67, "D+"), (63, "D"), (60, "D-"),
    ];

    /// <summary>The oldest first.</summary>
    public List<PlayerTestPerformance> PastPlayerPerformances = [];
    public PlayerTestPerformance? PlayerPerformance = new("no_active_user");
    public GradeDisplayInformation DisplayInfo = new();

    public static string GetLetterGrade(int grade) => Array.Find(letters, each => grade >= each.From).Letter ?? "F";

    public sealed class GradeDisplayInformation
    {
        public string? PlayName;
        public int DifficultyTier;
        public List<PlayerTestPerformance.ActionSubGrades>? ActionGrades;

        /// <summary>The mean of the rows, of which there has to be one.</summary>
        public int OverallGrade => (int)ActionGrades!.Average(row => row.OverallGrade);
    }
}
