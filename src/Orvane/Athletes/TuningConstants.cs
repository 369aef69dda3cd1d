using Engine;

namespace Orvane;

/// <summary>Curves and colours that were tried out by eye.</summary>
public static class TuningConstants
{
    // Over one touch of the ball, from hand to hand: 1 is at the hand, 0 on the floor, near which it falls and rises ever faster.
    public static readonly Curve BasketballDribbleBallPositioning = new(new CurveKey(0, 1), new CurveKey(0.5f, 0, -4, 4), new CurveKey(1, 1));

    /// <summary>How firmly the hand goes with the ball.</summary>
    public static readonly Curve BasketballDribbleHandPositioningWeight =
        new(new CurveKey(0, 1), new CurveKey(0.25f, 1), new CurveKey(0.5f, 0), new CurveKey(0.62f, 0), new CurveKey(0.85f, 1), new CurveKey(1, 1));

    /// <summary>Over one touch: how far the ball has rolled ahead before the player catches up with it.</summary>
    public static readonly Curve SoccerDribbleBallPositioning = new(new CurveKey(0, 0, 0, 3.5f), new CurveKey(0.45f, 1), new CurveKey(1, 0));

    public static readonly IReadOnlyList<Color> HairColorsLightSkin = Colors(0x2A1D16, 0x4A3222, 0x6B4A2F, 0x8A6B42, 0xB8935A, 0x1C1512);
    public static readonly IReadOnlyList<Color> HairColorsDarkSkin = Colors(0x14100E, 0x1C1512, 0x2A1D16, 0x0F0D0D);
    public static readonly IReadOnlyList<Color> HairColorsRare = Colors(0x9A4A24, 0xD8C08A, 0x8C8C8C);

    static Color[] Colors(params uint[] values) => [.. values.Select(value => Color.FromRgb(value))];
}
