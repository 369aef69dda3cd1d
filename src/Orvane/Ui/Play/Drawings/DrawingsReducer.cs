/*
 * Leaves the drawings as they are: whatever the action, the old state comes back.
 */
namespace Orvane;

public static class DrawingsReducer
{
    public static DrawingsState Reduce(DrawingsState old, OrvaneAction action, PlayDrawerUIState playDrawer, ActiveModeState activeMode) => old;
}
