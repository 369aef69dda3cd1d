/*
 * Hands back the old quiz state for every action, whatever the other states hold.
 */
namespace Orvane;

public static class QuestionsUIReducer
{
    public static QuestionsUIState Reduce(
        QuestionsUIState old, OrvaneAction action, ConfigState config, ActivePlayState activePlay, PlaybookUIState playbook, TimeState time,
        VRState vr) => old;
}
