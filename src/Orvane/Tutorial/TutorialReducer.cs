namespace Orvane;

public static class TutorialReducer
{
    public static TutorialState Reduce(TutorialState old, OrvaneAction action) => old;
}
