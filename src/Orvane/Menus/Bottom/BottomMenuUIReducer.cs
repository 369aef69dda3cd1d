/*
 * Returns the old state for every action, as BottomMenuUIState has no fields.
 */
namespace Orvane;

public static class BottomMenuUIReducer
{
    public static BottomMenuUIState Reduce(BottomMenuUIState old, OrvaneAction action) => old;
}
