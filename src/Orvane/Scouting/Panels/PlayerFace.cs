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

    public static SceneObject Build(out WebPicture face) =>
        WebPicture.Build(Drawing("art/no-picture.svg").With(new AspectRatioFitter { Mode = AspectMode.CoverParent, Ratio = Ratio })).Out(out face);

    public static SceneObject Round(float size, out WebPicture face) =>
        Plate(Theme.Ink3, size / 2).Named("Face").With(new Mask { Corners = size / 2 }).Sized(size, size)
            .Holding(Build(out face).Pin(Side.Top, 0, 0, size * Closer, size * Closer));

    public static void Show(this WebPicture face, ScoutingReportPlayer? player) =>
        face.Address = player is { ImageReference.Length: > 0 } ? ScoutingReportGraphQLUtility.NBAPlayerImageURL(player.ImageReference) : null;
}
