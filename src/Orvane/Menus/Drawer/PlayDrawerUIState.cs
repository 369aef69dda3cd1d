using Kelvo;

namespace Orvane;

/// <summary>The drawer with the tools of a play. The pen, which lies in it, is in <c>Field/Drawings/Pen.cs</c>.</summary>
public sealed partial class PlayDrawerUIState : BaseStateContainer
{
    public static readonly UIRectResizeData Drawer_Standard = new((0, 0), (0, 1), (0, 0), (400, 0), (0, 0.5f));
    public static readonly UIRectResizeData Drawer_Whiteboard = new((0, 0), (0, 1), (0, 0), (300, 0), (0, 0.5f));
    public static readonly UIRectResizeData DrawerParent_Standard = UIRectResizeData.Whole;
    public static readonly UIRectResizeData DrawerParent_Whiteboard = new((0, 0), (0.8f, 1), (0, 0), (0, 0), (0.5f, 0.5f));

    // The bar below stays free, so that a play can be watched while the switches are at hand.
    public static readonly UIRectResizeData DrawerCloseMask_Standard = new((0, 0), (1, 1), (400, 100), (0, 0), (1, 0.5f));
    public static readonly UIRectResizeData DrawerCloseMask_Whiteboard = new((0, 0), (0.8f, 1), (300, 100), (0, 0), (1, 0.5f));

    /// <summary>The drawer is open.</summary>
    public bool PlayDrawerActive;
}
