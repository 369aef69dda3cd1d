namespace Orvane;

public static class ActivePlayReducer
{
    public static ActivePlayState Reduce(
        ActivePlayState old, OrvaneAction action, ActiveModeState activeMode, ConfigState config, QuestionsUIState questions,
        TimeState time, PlaybookUIState playbook) => old;
}
