using System.Numerics;
using Engine;
using Engine.Rendering;

namespace Orvane;

/// <summary>
/// Draws a play from above as it begins: who stands where, where they run first and who has the ball. That is the first option as the
/// coach drew it, whatever the open play shows meanwhile. It takes what it needs from the play when it is made, on the frame loop;
/// <see cref="Draw"/> may then run anywhere.
/// </summary>
public sealed class PlayPreviewImage
{
    public const int IMAGE_WIDTH = FileUtility.PreviewWidth, IMAGE_HEIGHT = FileUtility.PreviewHeight, BORDER_Y = 20;
    const int PATH_POINTS = 50;

    static readonly Color Background = Color.FromRgb(0xCCCCCC);

    readonly DrawingBlueprint picture = new(IMAGE_WIDTH, IMAGE_HEIGHT), court;
    readonly PreviewStyle style = PreviewStyle.For(Configurator.Sport);
    readonly Vector2 size = Globals.GetFieldDimensionsBySport();
    readonly int courtWidth, courtHeight, offset;

    /// <summary>The part of the field that is shown, in metres from its far end.</summary>
    readonly float from, to;
    readonly List<(Vector2 Place, Color Color)> players = [];
    readonly List<(Vector2 Start, Vector2 Control, Vector2 End, Color Color)> runs = [];
    readonly Vector2? ball;

    public PlayPreviewImage(PlayData play, PixelImage courtImage)
    {
        PlayTimingData first = play.PlayOptions[0];
        bool isTurned = play is { IsMirrored: true, PlayOption: 0 };
        court = new DrawingBlueprint(courtImage);
        courtWidth = IMAGE_WIDTH - 2 * style.BorderX;
        courtHeight = (int)(courtWidth / (size.X / size.Y));
        float shown = size.X * (IMAGE_HEIGHT - 2 * BORDER_Y) / courtWidth, ballAt = first.FindPlayCenterPoint(0).Z;
        // Near an end the whole end is shown, or as much of it as leaves the ball well inside the picture.
        float middle = ballAt > size.Y - shown ? size.Y - shown / 2 : ballAt < shown ? shown / 2 : ballAt;
        middle = Math.Clamp(middle, ballAt - shown * 0.4f, ballAt + shown * 0.4f);
        Dictionary<string, PlayerTimingSet> starts = first.PlayerTimings.GetPlayerTimingsByIdAtTime(0);
        // It moves on for those who would be cut off, if there is room for everybody.
        float[] depths = [ballAt, .. starts.Values.Select(each => each.PlayerLocationTiming?.GetMoveLocation().Z ?? ballAt)];
        float nearest = depths.Min() - 3 * style.PlayerRadius, farthest = depths.Max() + 3 * style.PlayerRadius;
        if (farthest - nearest <= shown) middle = Math.Max(Math.Min(middle, nearest + shown / 2), farthest - shown / 2);
        (from, to) = (size.Y - middle - shown / 2, size.Y - middle + shown / 2);
        offset = (int)MathF.Round(from / size.Y * courtHeight);

        string? carrier = first.BallTimings.GetMostRecentCarrier(0);
        foreach ((string id, PlayerTimingSet timings) in starts)
        {
            if (play.Players.GetPlayerWithId(id) is not { } player || timings.PlayerLocationTiming is not { } start) continue;
            Vector2 place = Drawn(start.GetMoveLocation());
            players.Add((place, player.TeamJerseyColor));
            if (id == carrier) ball = place + new Vector2(1, -1) * ToPixels(style.BallOffset);
            if (start is not PlayerMoveTimingData move) continue;
            Vector3 control = move.Control ?? (move.FromLocation + move.ToLocation) / 2;
            runs.Add((place, Drawn(control), Drawn(move.ToLocation), player.TeamJerseyColor.WithAlpha(125 / 255f)));
        }

        Vector2 Drawn(Vector3 place) => ToPixels(isTurned ? place with { X = 2 * CameraReferences.CourtCenterAxes.X - place.X } : place);
    }

    public PixelImage Draw(CancellationToken cancel = default)
    {
        DrawCourt();
        cancel.ThrowIfCancellationRequested();
        foreach ((Vector2 start, Vector2 control, Vector2 end, Color color) in runs) DrawRun(start, control, end, color);
        foreach ((Vector2 at, Color color) in players) DrawDisc(at, style.PlayerRadius, color);
        if (ball is { } place) DrawDisc(place, style.BallRadius, style.Ball);
        return picture.Image;
    }

    void DrawCourt()
    {
        // The court's picture ends with its lines; behind them the ground goes on as in its corners.
        Color ground = court.GetPixelBilinear(0.03f, 0.99f);
        for (int y = 0; y < IMAGE_HEIGHT; y++)
        {
            float v = (from + (to - from) * (y - BORDER_Y) / (IMAGE_HEIGHT - 2 * BORDER_Y)) / size.Y;
            for (int x = 0; x < IMAGE_WIDTH; x++)
            {
                bool isFrame = x < style.BorderX || x > IMAGE_WIDTH - style.BorderX || y < BORDER_Y || y > IMAGE_HEIGHT - BORDER_Y;
                picture.Set(x, y, isFrame ? Background : v is < 0 or > 1 ? ground : court.GetPixelBilinear((x - style.BorderX) / (float)courtWidth, v));
            }
        }
    }

    void DrawRun(Vector2 start, Vector2 control, Vector2 end, Color color)
    {
        picture.Set(Shapes.DrawBezier(start, control, end, PATH_POINTS, ToPixels(style.PathThickness)), color);

        Vector2 way = end - ParameterizedBezier.QuadraticBezierCurve(start, end, control, 0.9f);
        if (way == Vector2.Zero) return;
        Vector2 ahead = Vector2.Normalize(way) * ToPixels(style.Arrowhead), aside = new(-ahead.Y, ahead.X);
        picture.Set(Shapes.FillPolygon([end - ahead + aside, end + ahead, end - ahead - aside]), color);
    }

    void DrawDisc(Vector2 center, float radius, Color color)
    {
        picture.Set(Shapes.FillCircle(center, (int)MathF.Round(ToPixels(radius) + style.Outline)), Color.Black);
        picture.Set(Shapes.FillCircle(center, ToPixels(radius)), color);
    }

    int ToPixels(float metres) => (int)MathF.Round(metres / size.X * courtWidth);

    /// <summary>The field lies with x from 0 to its negative width, and its far end is the picture's lower edge.</summary>
    Vector2 ToPixels(Vector3 place) => new(
        (int)(style.BorderX - place.X / size.X * courtWidth),
        (int)(courtHeight - courtHeight * place.Z / size.Y + BORDER_Y - offset));
}
