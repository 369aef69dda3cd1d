/*
 * Returns the old side menu state unchanged for every action.
 */
namespace Orvane;

public static class SideMenuUIReducer
{
    public static SideMenuUIState Reduce(SideMenuUIState old, OrvaneAction action) => old;
}
