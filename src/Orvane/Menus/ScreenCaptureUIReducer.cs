/*
 * Gives back the state it was handed, whatever the action.
 */
namespace Orvane;

public static class ScreenCaptureUIReducer
{
    public static ScreenCaptureUIState Reduce(ScreenCaptureUIState old, OrvaneAction action) => old;
}
