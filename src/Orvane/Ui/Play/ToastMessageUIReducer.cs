/*
 * Returns the old toast state unchanged for every action.
 */
namespace Orvane;

public static class ToastMessageUIReducer
{
    public static ToastMessageUIState Reduce(ToastMessageUIState old, OrvaneAction action) => old;
}
