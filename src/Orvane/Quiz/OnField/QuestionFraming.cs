using System.Numerics;
using System.Text.RegularExpressions;
using Engine;
using Engine.Rendering;
using Engine.Ui;

namespace Orvane;

/// <summary>Finds out how far the camera has to step back so that the panel with the question hides nothing that it is about.</summary>
static partial class QuestionFraming
{
    /// <summary>
    /// What controls take of the window, in canvas units: on both sides, and below. Who is to be tapped must be clear of the keys too, and in a
    /// narrow window, where these stand over the bar, everybody.
    /// </summary>
    const float Sides = 96, Bar = 104, BarAndKeys = 168, KeysOverBar = 250;

    /// <summary>The part of the window's height that has to be free. In less, players would be too small to tell apart.</summary>
    const float LeastFree = 0.12f;

    /// <summary>Degrees downwards, and from one try to the next.</summary>
    const float Flattest = 24, Steepest = 70, Step = 5;

    /// <summary>The part of the distance that a degree more has to save.</summary>
    const float Reluctance = 0.01f;

    /// <summary>After so many tries the labels have as much room as they will get.</summary>
    const int Rounds = 4;

    /// <summary>From further away labels stand closer together, and climb again.</summary>
    const float Pace = 1.5f;

    /// <summary>In canvas units, between a label and the panel.</summary>
    const float Air = 10;

    /// <summary>In metres. Above the field there is no edge that a camera could leave the place by.</summary>
    const float Highest = 80;

    /// <summary>In parts of half the picture's height: so little out of place, nobody notices.</summary>
    const float Tolerance = 0.02f;

    /// <summary>
    /// Players further than this from the ball have no part in what is asked. Where not all of them fit into the picture, a smaller circle
    /// has to do; a panel full of answers leaves room for no more from the start.
    /// </summary>
    static readonly float[] Company = [32, 22, 12, WithBall], CloseCompany = [12, InAnswers, WithBall];

    /// <summary>Whoever only an answer names counts as this far away at most: further than who has the ball, and nearer than all others.</summary>
    const float WithBall = 2, InAnswers = 3;

    /// <summary>What stands over a player's head in the picture, in canvas units: the label, and the pointer that marks who was tapped.</summary>
    const float Label = 24, Pointer = 44;

    /// <param name="panel">In pixels.</param>
    /// <param name="hasAnswers">The panel is full of answers, so that nothing on the field is to be tapped.</param>
    public static CameraShift.Pose ShiftFor(OrvaneState state, QuestionData question, Rect panel, bool hasAnswers)
    {
        if (state.CameraState is not { CameraView: CAMERA_VIEWS.FREE, MainCamera: { IsDestroyed: false } camera }) return default;
        CanvasSet canvases = World.Current.Get<CanvasSet>();
        float unit = canvases.Scale * canvases.GrowthFor(NarrowWindow.FieldRooms);
        float bottom = unit * (Covered.SizeOf(camera).X < NarrowWindow.Widest ? KeysOverBar : hasAnswers ? Bar : BarAndKeys);
        float top = panel.Y - canvases.FieldScale * (hasAnswers ? Label : Pointer);
        Rect window = camera.PixelRect;
        var free = new Rect(window.X + Sides * unit, window.Y + bottom, window.Width - 2 * Sides * unit, top - window.Y - bottom);
        if (free.Height < LeastFree * window.Height) return default;

        (List<(Vector3 Place, float FromBall)> subjects, List<FieldLabel> named) = Subjects(state, question);
        List<Vector3> places = [];
        foreach (float company in hasAnswers ? CloseCompany : Company)
        {
            places = [.. from subject in subjects where subject.FromBall <= company select subject.Place];
            if (places.Count == 0 || Fit(state.CameraState, free, places).Excess <= Tolerance) break;
        }

        if (places.Count == 0) return default;
        (CameraShift.Pose best, float least) = (default, float.MaxValue);
        // Where players stand behind each other their labels climb, and need more room.
        for (int round = 0; round < Rounds && least > 0 && free.Height > 0; round++)
        {
            CameraShift.Pose shift = Fit(state.CameraState, free, places).Shift;
            float hidden = LabelSpacing.HighestTop(TrialCamera(state.CameraState, shift), named) - panel.Y + Air * canvases.FieldScale;
            if (hidden < least) (best, least) = (shift, hidden);
            free = free with { Height = free.Height - hidden * Pace };
        }

        return best;
    }

    /// <param name="free">What is left of the window, in pixels.</param>
    static (CameraShift.Pose Shift, float Excess) Fit(CameraState camera, Rect free, List<Vector3> places)
    {
        (Vector3 eye, Vector3 rotation) = (camera.UserInputPositionOffset, camera.UserInputRotationOffset);
        float ceiling = Venue.For(Configurator.Sport).RoomMax.Y;
        (CameraShift.Pose Shift, float Excess) own = Fit(camera, free, places, new CameraPose(eye, rotation), camera.IsFramed, Highest);
        if (camera.IsFramed || eye.Y + own.Shift.Move.Y <= ceiling) return own;
        // From over the roof everybody is small. Along a hall there is more room to step back than across it.
        var along = new Vector3(Flattest, MathF.Cos(rotation.Y * Angles.ToRadians) > 0 ? 0 : 180, 0);
        (CameraShift.Pose Shift, float Excess) inside =
            Fit(camera, free, places, new CameraPose(eye with { X = PlayFraming.Middle(places).X }, along), isNear: true, ceiling);
        return inside.Excess <= Tolerance ? inside : own;
    }

    /// <param name="isNear">Otherwise the camera leaves its place, which the user has chosen, only as far as it takes.</param>
    static (CameraShift.Pose Shift, float Excess) Fit(CameraState camera, Rect free, List<Vector3> places, CameraPose from, bool isNear, float highest)
    {
        // Looking up brings the middle of the picture down to the middle of what is free.
        Rect window = camera.MainCamera!.PixelRect;
        float down = (window.Center.Y - free.Center.Y) / (window.Height / 2) * MathF.Tan(CameraState.WideLens / 2 * Angles.ToRadians);
        float tilt = MathF.Atan(down) * Angles.ToDegrees;
        var picture = new FreePicture(camera.MainCamera, CameraState.WideLens, free);
        (Vector3 eye, Vector3 rotation) = (from.Position, from.Rotation);
        (Vector3 ownPlace, Vector3 ownRotation) = (camera.UserInputPositionOffset, camera.UserInputRotationOffset);
        Venue venue = Venue.For(Configurator.Sport);
        (CameraShift.Pose best, float bestExcess, float least) = (default, 0, float.MaxValue);
        // In a high window, and where there is no room to step back, everybody is seen larger from higher up.
        for (float steeper = 0; rotation.X - tilt + steeper <= Steepest || steeper == 0; steeper += Step)
        {
            Vector3 tilted = rotation with { X = rotation.X - tilt + steeper };
            Vector3 back = isNear ? picture.Approach(eye, tilted, places) : picture.StepBack(eye, tilted, places);
            back = Vector3.Clamp(back, venue.RoomMin, venue.RoomMax with { Y = highest });
            float excess = picture.Excess(back, tilted, places), furthest = places.Max(place => Vector3.Distance(place, back));
            float cost = furthest * (1 + steeper * Reluctance) + (excess > Tolerance ? 1000 * (1 + excess) : 0);
            if (cost < least) (best, bestExcess, least) = (new(back - ownPlace, ownRotation.X - tilted.X, Angles.Difference(ownRotation.Y, tilted.Y)), excess, cost);
            if (!isNear && excess <= Tolerance) break;
        }

        return (best, bestExcess);
    }

    /// <summary>Sees what the scene's camera is going to see.</summary>
    static Camera TrialCamera(CameraState camera, CameraShift.Pose shift)
    {
        var trial = new Camera { FieldOfView = CameraState.WideLens, Viewport = camera.MainCamera!.Viewport };
        Transform place = new SceneObject("Trial", trial).Transform;
        place.Position = camera.UserInputPositionOffset + shift.Move;
        place.Rotation = Angles.FromEuler(camera.UserInputRotationOffset + new Vector3(-shift.Tilt, shift.Turn, 0));
        return trial;
    }

    /// <summary>What the question is about, with no distance, and all players with theirs; and the labels of those whom it names.</summary>
    static (List<(Vector3 Place, float FromBall)> Places, List<FieldLabel> Named) Subjects(OrvaneState state, QuestionData question)
    {
        List<(PlayerData Data, Transform Place)> players = [];
        foreach (PlayerData player in state.ActivePlayState.ActivePlay!.Players.GetPlayers())
            if (state.WorldObjectsState.PlayerTransformForId.GetValueOrDefault(player.Id).Live() is { } place) players.Add((player, place));

        Vector3? ball = BallContainer.GetAutonomousBall()?.Transform.Position.Flat();
        Dictionary<Transform, float> named = [];
        Find(question.Prompt, 0);
        foreach (TextChoice choice in question.Choices.OfType<TextChoice>()) Find(choice.Text, InAnswers);

        HashSet<string> answers = [.. question.Choices.OfType<PlayerChoice>().SelectMany(choice => choice.PlayerIDs)];
        List<(Vector3, float)> places = [.. question.Choices.OfType<RegionChoice>().SelectMany(region => region.Data.Corners()).Select(corner => (corner, 0f))];
        foreach ((PlayerData data, Transform place) in players)
            places.Add((place.Position, answers.Contains(data.Id) ? 0 : MathF.Min(FromBall(place), named.GetValueOrDefault(place, float.MaxValue))));
        bool isShot = question.Choices.OfType<TextChoice>().Any(choice => Shot().IsMatch(choice.Text));
        if (isShot && ball is { } from) places.Add((Goals.ClosestTo(from).Flat(), InAnswers));
        return (places, [.. named.Keys.Select(player => player.Object.GetBelow<FieldLabel>()).OfType<FieldLabel>()]);

        float FromBall(Transform player) => ball is { } place ? Vector3.Distance(player.Position.Flat(), place) : 0;

        void Find(string text, float distance)
        {
            foreach (Match match in Name().Matches(text))
            {
                // Both teams may have somebody of that name.
                bool isOpponent = match.Groups["their"].Success;
                var namesakes = players.Where(player => player.Data.Label == match.Groups["name"].Value)
                    .OrderByDescending(player => isOpponent || player.Data.TeamIsOffense).ThenBy(player => FromBall(player.Place));
                if (namesakes.FirstOrDefault().Place is { } meant) named.TryAdd(meant, distance);
            }
        }
    }

    [GeneratedRegex(@"(?<their>\b[Tt]heir )?\b(?<name>\w+)")]
    private static partial Regex Name();

    /// <summary>Whoever may choose a shot has to see the goal.</summary>
    [GeneratedRegex(@"\b(shoot|shot)\b", RegexOptions.IgnoreCase)]
    private static partial Regex Shot();
}
