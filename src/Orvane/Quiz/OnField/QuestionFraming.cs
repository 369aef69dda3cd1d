using System.Numerics;
using System.Text.RegularExpressions;
using Engine;
using Engine.Rendering;
using Engine.Ui;

namespace Orvane;

/// <summary>Finds out how far the camera has to step back so that the panel with the question hides nothing that it is about.</summary>
static partial class QuestionFraming
{
    /// <summary>What controls take of the window, in canvas units: on both sides, and below. Who is to be tapped must be clear of the keys too.</summary>
    const float Sides = 96, Bar = 104, BarAndKeys = 168;

    /// <summary>Players further than this from the ball have no part in what is asked.</summary>
    const float Company = 32;

    /// <summary>What stands over a player's head in the picture, in canvas units: the label, and the pointer that marks who was tapped.</summary>
    const float Label = 24, Pointer = 44;

    /// <param name="panel">In pixels.</param>
    public static CameraShift.Pose ShiftFor(OrvaneState state, QuestionData question, Rect panel)
    {
        if (state.CameraState is not { CameraView: CAMERA_VIEWS.FREE, MainCamera: { IsDestroyed: false } camera }) return default;
        List<Vector3> places = [.. PlacesOf(state, question)];
        if (places.Count == 0) return default;

        bool isText = question.ChoiceType == CHOICE_TYPE.TEXT;
        float unit = World.Current.Get<CanvasSet>().Scale, bottom = unit * (isText ? Bar : BarAndKeys), top = unit * (isText ? Label : Pointer);
        Rect window = camera.PixelRect;
        var free = new Rect(window.X + Sides * unit, window.Y + bottom, window.Width - 2 * Sides * unit, panel.Y - top - window.Y - bottom);

        // Looking up brings the middle of the picture down to the middle of what is free.
        float down = (window.Center.Y - free.Center.Y) / (window.Height / 2) * MathF.Tan(CameraState.WideLens / 2 * Angles.ToRadians);
        float tilt = MathF.Atan(down) * Angles.ToDegrees;
        Vector3 eye = state.CameraState.UserInputPositionOffset, rotation = state.CameraState.UserInputRotationOffset;
        var picture = new FreePicture(camera, CameraState.WideLens, free);
        Vector3 tilted = rotation with { X = rotation.X - tilt };
        // Who chose a place to look from leaves it only as far as it takes.
        Vector3 back = state.CameraState.IsFramed ? picture.Approach(eye, tilted, places) : picture.StepBack(eye, tilted, places);
        Venue venue = Venue.For(Configurator.Sport);
        return new(Vector3.Clamp(back, venue.RoomMin, venue.RoomMax) - eye, tilt);
    }

    static IEnumerable<Vector3> PlacesOf(OrvaneState state, QuestionData question)
    {
        PlayerData[] players = [.. state.ActivePlayState.ActivePlay!.Players.GetPlayers()];
        if (question.ChoiceType != CHOICE_TYPE.PLAYER)
        {
            string text = string.Join('\n', question.Choices.OfType<TextChoice>().Select(choice => choice.Text).Prepend(question.Prompt));
            HashSet<string> words = [.. Word().Matches(text).Select(word => word.Value)];
            PlayerData[] named = [.. players.Where(player => words.Contains(player.Label) || state.BallTimeBasedState.IsPlayerCarrier(player.Id))];
            if (named.Length > 0) players = named;
        }

        Vector3? ball = players.Where(player => state.BallTimeBasedState.IsPlayerCarrier(player.Id)).Select(PlaceOf).FirstOrDefault();
        IEnumerable<Vector3> near = players.Select(PlaceOf).OfType<Vector3>().Where(place => ball == null || Vector3.Distance(place, ball.Value) < Company);
        return near.Concat(question.Choices.OfType<RegionChoice>().SelectMany(region => Corners(region.Data)));

        Vector3? PlaceOf(PlayerData player) => state.WorldObjectsState.PlayerTransformForId.GetValueOrDefault(player.Id).Live()?.Position;
    }

    static IEnumerable<Vector3> Corners(RegionData region) =>
        from x in (float[])[-0.5f, 0.5f] from z in (float[])[-0.5f, 0.5f] select region.Position + new Vector3(x * region.Width, 0, z * region.Height);

    [GeneratedRegex(@"\w+")]
    private static partial Regex Word();
}
