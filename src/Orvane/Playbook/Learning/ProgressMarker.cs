using Engine;
using Engine.Ui;

namespace Orvane;

/// <summary>
/// Shows how far somebody has come, in colours from red to green: with one value for an option of a play, or with the values of
/// all its options as a bar.
/// </summary>
public abstract class ProgressMarker : Component
{
    const int FLAT = 10, FAIL = 30, MID = 60, UPPER = 85;

    protected static readonly Color NoData = Theme.Ink1, Passed = Globals.Colors.CorrectDark, Failed = new(1, 0, 0), Flatlined = new(0.5f, 0.1f, 0.1f);
    static readonly Color yellow = Color.FromRgb(0xFFEB04);

    public required Image image { get; init; }

    /// <summary>From 0 to 100.</summary>
    public static Color GetColorForGrade(int grade)
    {
        return grade switch
        {
            < 0 or > UPPER => Passed,
            <= FLAT => Flatlined,
            <= FAIL => Between(Flatlined, Failed, FLAT, FAIL),
            <= MID => Between(Failed, yellow, FAIL, MID),
            _ => Between(yellow, Passed, MID, UPPER),
        };

        Color Between(Color low, Color high, int from, int to) => Color.Lerp(low, high, (grade - from) / (float)(to - from));
    }

    protected static Color ReadableOn(Color ground) => Colors.GetOptimalTextColorForBackground(ground, 0.5f);
}
