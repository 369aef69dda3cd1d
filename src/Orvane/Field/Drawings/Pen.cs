using Engine;

namespace Orvane;

public enum DRAW_MODE { NONE, WORLD }

public enum DRAW_STATE { DRAW, PAN }

/// <summary>The pen. It belongs to the drawer's slice, since taking it closes the drawer.</summary>
public sealed partial class PlayDrawerUIState
{
    static readonly Color DarkGrey = new(0.1f, 0.1f, 0.1f), Red = new(0.8f, 0.2f, 0.2f), Blue = new(0.2f, 0.2f, 0.8f);
    static readonly Color Green = new(0.2f, 0.8f, 0.2f), Yellow = new(1, 0.9215686f, 0.0156863f);
    static readonly Color[] OnWood = [DarkGrey, Red, Blue, Green], OnGrass = [DarkGrey, Red, Blue, Yellow];

    public DRAW_MODE DrawingMode = DRAW_MODE.NONE;
    public DRAW_STATE DrawingState = DRAW_STATE.PAN;
    public int ActiveColorIndex;

    /// <summary>The last colour stands out from the sport's ground.</summary>
    public static IReadOnlyList<Color> ColorPalette => Configurator.Sport == SPORTS.BASKETBALL ? OnWood : OnGrass;

    /// <summary>Whether a touch of the field draws.</summary>
    public bool ShouldDraw => DrawingMode != DRAW_MODE.NONE && DrawingState == DRAW_STATE.DRAW;

    /// <summary>In a quiz nobody draws, and the palette would lie over players that a question is about.</summary>
    public bool HasPalette(ActivePlayState play) => DrawingMode != DRAW_MODE.NONE && !play.ShowQuestions;

    public Color ActiveColor => ColorPalette[ActiveColorIndex];
}
