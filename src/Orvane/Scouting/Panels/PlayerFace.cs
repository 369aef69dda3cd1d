using Engine;
using Engine.Ui;
using static Engine.Ui.Make;

namespace Orvane;

/// <summary>The picture of an opponent's player, or a grey one of nobody.</summary>
static class PlayerFace
{
    /// <summary>Width divided by height.</summary>
    public const float Ratio = 4f / 3;

    /// <summary>Brings a face closer, so that it can be told in a small circle.</summary>
    const float Closer = 1.4f;

    public static SceneObject Build(out WebPicture face, Corners corners = default)
    {
        SceneObject nobody = Drawing("art/no-picture.svg").With(new AspectRatioFitter { Mode = AspectMode.CoverParent, Ratio = Ratio });
        return WebPicture.Build(nobody, corners).Out(out face);
    }

    /// <summary>For a picture at the top of a card.</summary>
    public static Corners RoundAbove(float radius) => new(radius, radius, 0, 0);

    public static SceneObject Round(float size, out WebPicture face) =>
        Plate(Theme.Ink3, size / 2).Named("Face").With(new Mask { Corners = size / 2 }).Sized(size, size)
            .Holding(Build(out face).Pin(Side.Top, 0, 0, size * Closer, size * Closer));

    public static void Show(this WebPicture face, ScoutingReportPlayer? player) => face.Address = AddressOf(player);

    /// <summary>Null when there is no picture.</summary>
    public static string? AddressOf(ScoutingReportPlayer? player) =>
        player is { ImageReference: { Length: > 0 } reference } ? ScoutingReportGraphQLUtility.NBAPlayerImageURL(reference) : null;
}
