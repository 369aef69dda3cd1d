using Kelvo;

namespace Orvane;

/// <summary>The graded runs of the play on show.</summary>
public sealed class PracticePerformanceState : BaseStateContainer
{
    /// <summary>The oldest first.</summary>
    public List<PlayerTestPerformance> PastPlayerPerformances = [];
    public PlayerTestPerformance? PlayerPerformance = new("no_active_user");
    public GradeDisplayInformation DisplayInfo = new();

    public sealed class GradeDisplayInformation
    {
        public string? PlayName;
        public int DifficultyTier;
        public List<PlayerTestPerformance.ActionSubGrades>? ActionGrades;
    }
}
