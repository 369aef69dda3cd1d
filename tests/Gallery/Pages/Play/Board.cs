using System.Numerics;
using Engine;
using Engine.Ui;
using Orvane;
using Color = Engine.Color;

namespace Gallery.Pages;

/// <summary>
/// A play from above at one moment, as the program plays it: athletes with their headings, the ball with its height in metres,
/// and where everybody goes until a later moment.
/// </summary>
sealed class Board : Graphic
{
    static readonly Color ground = Color.FromRgb(0x2B4034), line = Color.White.WithAlpha(0.45f), ballColor = Color.FromRgb(0xFFF3B0);

    readonly PlayData play;
    readonly Dictionary<string, InstantTimeline> timelines;
    readonly Rect view;

    public Board(PlayData play)
    {
        this.play = play;
        timelines = PlayerInstants.BuildTimelines(play.PlayTiming);
        view = ViewOf(play.PlayTiming, timelines);
    }

    /// <summary>The moment that is shown, and how many seconds of running lie ahead of the athletes.</summary>
    public float Time { get; set => Show(ref field, value); }
    public float Ahead { get; set => Show(ref field, value); } = 1.5f;

    public float Length => play.PlayTiming.PlayDuration;
    public float Ratio => view.Width / view.Height;

    public override void Paint(IPainter painter, Rect area)
    {
        var moment = new Moment(play, timelines, Time);
        var pen = new Pen(painter, World.Find<ITextShaper>()!, area, view);
        painter.Push(area, 6, 1);
        painter.Fill(area, default, ground);
        foreach (Vector2[] points in FieldLines.All()) pen.Line(points, 1.5f, line);
        foreach (CourtItemInstantData item in moment.Items) PaintDrawing(pen, item);
        foreach (LookInstantData look in moment.Looks) pen.Line([Flat(look.FromLocation), Flat(look.ToLocation)], 8, Color.White.WithAlpha(0.2f));

        IEnumerable<PlayerData> inOrder = play.Players.GetPlayersForTeamSide(offense: false).Concat(play.Players.GetPlayersForTeamSide(offense: true));
        foreach (PlayerData player in inOrder) PaintWay(pen, player);
        PaintFlights(pen);
        foreach (PlayerData player in inOrder) PaintAthlete(pen, player, moment);
        if (moment.BallPlace is { } ball)
        {
            pen.Dot(Flat(ball), 4.5f, Color.Black);
            pen.Dot(Flat(ball), 3.5f, ballColor);
            if (moment.Holder == null) pen.Text($"{ball.Y:0.0} m", Flat(ball), new Vector2(0, 14), 12, ballColor);
        }

        foreach (CourtItemInstantData item in moment.Items)
            if (item.Type == CourtItemTimingData.TYPES.TEXT) PaintWords(pen, item, moment);
        painter.Pop();
    }

    void PaintWay(Pen pen, PlayerData player)
    {
        float end = Math.Min(Time + Ahead, play.PlayTiming.PlayDuration);
        Vector2[] way = [.. Steps(Time, end).Select(time => Flat(timelines[player.Id].GetLocationAtTime(time)!.Location))];
        if (way.Length > 1 && Vector2.Distance(way[0], way[^1]) > 0.5f) pen.Arrow(way, player.TeamIsOffense ? 2.5f : 1.2f, player.JerseyColor.WithAlpha(0.85f));
    }

    /// <summary>The passes that are under way or begin before the athletes' ways end.</summary>
    void PaintFlights(Pen pen)
    {
        foreach (BallPassFlightTimingData flight in play.PlayTiming.BallTimings.ballTimings.OfType<BallPassFlightTimingData>())
        {
            if (flight.EndTime() <= Time || flight.StartTime >= Time + Ahead) continue;
            pen.Arrow([.. Steps(0, 1).Select(part => Flat(PlayPath.At(flight.FromLocation, flight.ToLocation, flight.Control, part)))], 1.5f, ballColor);
        }
    }

    static void PaintAthlete(Pen pen, PlayerData player, Moment moment)
    {
        Vector2 place = Flat(moment.Place(player.Id)), nose = Flat(Angles.FromHeading(moment.Headings[player.Id]));
        bool hasBall = moment.Holder == player.Id;
        float radius = pen.AthleteRadius;
        if (hasBall) pen.Dot(place, radius + 3, ballColor);
        pen.Line([place, place + nose * (radius + 5) / pen.Scale], 2.5f, Color.White);
        pen.Dot(place, radius, player.JerseyColor);
        pen.Text(player.Label, place, Vector2.Zero, radius * 1.05f, player.TeamIsOffense ? Color.White : Color.Black);
    }

    static void PaintWords(Pen pen, CourtItemInstantData item, Moment moment)
    {
        Vector3 place = item.Focus.Length > 0 ? moment.Place(item.Focus) : item.Location;
        pen.Text($"\"{item.Text}\"", Flat(place), new Vector2(0, pen.AthleteRadius + 12), 13, Color.White);
    }

    static void PaintDrawing(Pen pen, CourtItemInstantData item)
    {
        Color color = Colors.UnparsedHexStringToColor(item.FillColor);
        Vector2 place = Flat(item.Location);
        switch (item.Type)
        {
            case CourtItemTimingData.TYPES.CONE: pen.Dot(place, 4, color); break;
            case CourtItemTimingData.TYPES.CIRCLE: pen.Dot(place, item.Width / 2 * pen.Scale, color.WithAlpha(0.25f)); break;
            case CourtItemTimingData.TYPES.RECTANGLE: pen.Box(place, new Vector2(item.Width, item.Height), color.WithAlpha(0.25f)); break;
        }
    }

    static IEnumerable<float> Steps(float from, float to) => Enumerable.Range(0, 25).Select(step => float.Lerp(from, to, step / 24f));

    /// <summary>The stretch of field in which anybody ever is, a little more, and not too narrow.</summary>
    static Rect ViewOf(PlayTimingData option, Dictionary<string, InstantTimeline> timelines)
    {
        Rect used = default;
        foreach (float time in Steps(0, option.PlayDuration))
            foreach (InstantTimeline timeline in timelines.Values)
                if (timeline.GetLocationAtTime(time) is { } there) used = used.Union(new Rect(Flat(there.Location).X, Flat(there.Location).Y, 0.01f, 0.01f));
        float from = Math.Max(used.Y - 2, -2), to = Math.Min(used.Top + 2, FieldLines.Size.Y + 2);
        return new Rect(-1.5f, from, FieldLines.Size.X + 3, Math.Max(to - from, FieldLines.Size.X * 0.6f));
    }

    /// <summary>As a coach draws it.</summary>
    static Vector2 Flat(Vector3 point) => new(-point.X, point.Z);

    void Show(ref float field, float value)
    {
        if (field == value) return;
        field = value;
        if (HasObject) Repaint();
    }
}
