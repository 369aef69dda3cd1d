using Engine;
using Kelvo;

namespace Orvane;

public enum DRAW_MODE { NONE, WORLD }

public enum DRAW_STATE { DRAW, PAN }

/// <summary>The drawer with the tools of a play, and the pen.</summary>
public sealed class PlayDrawerUIState : BaseStateContainer
{
    static readonly Color DarkGrey = new(0.1f, 0.1f, 0.1f), Red = new(0.8f, 0.2f, 0.2f), Blue = new(0.2f, 0.2f, 0.8f);
    static readonly Color Green = new(0.2f, 0.8f, 0.2f), Yellow = new(1, 0.9215686f, 0.0156863f);
    static readonly Color[] OnWood = [DarkGrey, Red, Blue, Green], OnGrass = [DarkGrey, Red, Blue, Yellow];

    public static readonly UIRectResizeData Drawer_Standard = new((0, 0), (0, 1), (0, 0), (400, 0), (0, 0.5f));
    public static readonly UIRectResizeData Drawer_Whiteboard = new((0, 0), (0, 1), (0, 0), (300, 0), (0, 0.5f));
    public static readonly UIRectResizeData DrawerParent_Standard = UIRectResizeData.Whole;
    public static readonly UIRectResizeData DrawerParent_Whiteboard = new((0, 0), (0.8f, 1), (0, 0), (0, 0), (0.5f, 0.5f));

    // The bar below stays free, so that a play can be watched while the switches are at hand.
    public static readonly UIRectResizeData DrawerCloseMask_Standard = new((0, 0), (1, 1), (400, 100), (0, 0), (1, 0.5f));
    public static readonly UIRectResizeData DrawerCloseMask_Whiteboard = new((0, 0), (0.8f, 1), (300, 100), (0, 0), (1, 0.5f));

    public DRAW_MODE DrawingMode = DRAW_MODE.NONE;
    public DRAW_STATE DrawingState = DRAW_STATE.PAN;
    public int ActiveColorIndex;

    /// <summary>The drawer is open.</summary>
    public bool PlayDrawerActive;

    /// <summary>The last colour stands out from the sport's ground.</summary>
    public static IReadOnlyList<Color> ColorPalette => Configurator.Sport == SPORTS.BASKETBALL ? OnWood : OnGrass;

    /// <summary>Whether a touch of the field draws.</summary>
    public bool ShouldDraw => DrawingMode != DRAW_MODE.NONE && DrawingState == DRAW_STATE.DRAW;

    public Color ActiveColor => ColorPalette[ActiveColorIndex];
}
