namespace Orvane;

public static class PracticePerformanceReducer
{
    public static PracticePerformanceState Reduce(PracticePerformanceState old, OrvaneAction action, ActivePlayState activePlay) => old;
}
