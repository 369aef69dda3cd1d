using Kelvo;

namespace Orvane;

public sealed class PracticeModeUIState : BaseStateContainer
{
    /// <summary>Why the last run failed; empty when it did not.</summary>
    public string PracticeFailDescriptionString = "";
    public bool PracticeRandomOption;
    public VISIBILITY PracticeModeStartButtonVisibility = VISIBILITY.HIDDEN;
    public VISIBILITY GradeMenuVisibility = VISIBILITY.HIDDEN;
}
