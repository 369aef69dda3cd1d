using Engine;

namespace Orvane;

/// <summary>What a sport needs to be recognised in a small picture: lengths in metres, larger than life.</summary>
/// <param name="BorderX">The frame on either side, in pixels.</param>
/// <param name="Outline">The black ring around discs, in pixels.</param>
sealed record PreviewStyle(
    int BorderX, float PlayerRadius, float BallRadius, float BallOffset, float PathThickness, float Arrowhead, float Outline, Color Ball)
{
    static readonly PreviewStyle Basketball = new(40, 0.5f, 0.35f, 0.25f, 0.3f, 0.45f, 2, Color.FromRgb(0xFE7336));
    static readonly PreviewStyle Ultimate = new(80, 0.8f, 0.6f, 0.55f, 0.55f, 0.75f, 1, Color.FromRgb(0x969696));
    static readonly PreviewStyle Soccer = new(40, 1.4f, 1, 2, 1, 1.5f, 2, Color.FromRgb(0xE1E1E1));

    public static PreviewStyle For(SPORTS sport) => sport switch
    {
        SPORTS.BASKETBALL => Basketball,
        SPORTS.SOCCER => Soccer,
        _ => Ultimate,
    };
}
