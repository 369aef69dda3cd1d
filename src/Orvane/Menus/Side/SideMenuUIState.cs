/*
 * Keeps whether the player panel stands expanded; it starts closed.
 */
using Kelvo;

namespace Orvane;

public sealed class SideMenuUIState : BaseStateContainer
{
    public bool ExpandedPlayerSelectPanelVisible;
}
