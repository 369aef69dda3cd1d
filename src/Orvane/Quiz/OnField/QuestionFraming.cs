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

    /// <summary>Degrees downwards at most, and from one try to the next.</summary>
    const float Steepest = 70, Step = 5;

    /// <summary>The part of the distance that a degree more has to save.</summary>
    const float Reluctance = 0.01f;

    /// <summary>In metres. Above the field there is no edge that a camera could leave the place by.</summary>
    const float Highest = 80;

    /// <summary>In parts of half the picture's height: so little out of place, nobody notices.</summary>
    const float Tolerance = 0.02f;

    /// <summary>Players further than this from the ball have no part in what is asked; a panel full of answers leaves room for fewer.</summary>
    const float Company = 32, CloseCompany = 12;

    /// <summary>What stands over a player's head in the picture, in canvas units: the label, and the pointer that marks who was tapped.</summary>
    const float Label = 24, Pointer = 44;

    /// <param name="panel">In pixels.</param>
    public static CameraShift.Pose ShiftFor(OrvaneState state, QuestionData question, Rect panel)
    {
        if (state.CameraState is not { CameraView: CAMERA_VIEWS.FREE, MainCamera: { IsDestroyed: false } camera }) return default;
        bool isText = question.ChoiceType == CHOICE_TYPE.TEXT;
        CanvasSet canvases = World.Current.Get<CanvasSet>();
        float unit = canvases.Scale, bottom = unit * (isText ? Bar : BarAndKeys), top = canvases.FieldScale * (isText ? Label : Pointer);
        Rect window = camera.PixelRect;
        var free = new Rect(window.X + Sides * unit, window.Y + bottom, window.Width - 2 * Sides * unit, panel.Y - top - window.Y - bottom);

        // Looking up brings the middle of the picture down to the middle of what is free.
        float down = (window.Center.Y - free.Center.Y) / (window.Height / 2) * MathF.Tan(CameraState.WideLens / 2 * Angles.ToRadians);
        float tilt = MathF.Atan(down) * Angles.ToDegrees;
        var picture = new FreePicture(camera, CameraState.WideLens, free);
        List<Vector3> places = PlacesOf(state, question);
        return places.Count == 0 ? default : Fit(state.CameraState, picture, tilt, places);
    }

    static CameraShift.Pose Fit(CameraState camera, FreePicture picture, float tilt, List<Vector3> places)
    {
        Vector3 eye = camera.UserInputPositionOffset, rotation = camera.UserInputRotationOffset;
        Venue venue = Venue.For(Configurator.Sport);
        (CameraShift.Pose best, float least) = (default, float.MaxValue);
        // In a high window, and where there is no room to step back, everybody is seen larger from higher up.
        for (float steeper = 0; rotation.X - tilt + steeper <= Steepest || steeper == 0; steeper += Step)
        {
            Vector3 tilted = rotation with { X = rotation.X - tilt + steeper };
            // Who chose a place to look from leaves it only as far as it takes.
            Vector3 back = camera.IsFramed ? picture.Approach(eye, tilted, places) : picture.StepBack(eye, tilted, places);
            back = Vector3.Clamp(back, venue.RoomMin, venue.RoomMax with { Y = Highest });
            float excess = picture.Excess(back, tilted, places), furthest = places.Max(place => Vector3.Distance(place, back));
            float cost = furthest * (1 + steeper * Reluctance) + (excess > Tolerance ? 1000 * (1 + excess) : 0);
            if (cost < least) (best, least) = (new(back - eye, tilt - steeper), cost);
            if (!camera.IsFramed && excess <= Tolerance) break;
        }

        return best;
    }

    /// <summary>What the question is about, and who else is to be seen with it.</summary>
    static List<Vector3> PlacesOf(OrvaneState state, QuestionData question)
    {
        string text = string.Join('\n', question.Choices.OfType<TextChoice>().Select(choice => choice.Text).Prepend(question.Prompt));
        HashSet<string> words = [.. Word().Matches(text).Select(word => word.Value)];
        HashSet<string> answers = [.. question.Choices.OfType<PlayerChoice>().SelectMany(choice => choice.PlayerIDs)];
        List<Vector3> asked = [.. question.Choices.OfType<RegionChoice>().SelectMany(region => region.Data.Corners())], around = [];
        Vector3? ball = null;
        foreach (PlayerData player in state.ActivePlayState.ActivePlay!.Players.GetPlayers())
        {
            if (state.WorldObjectsState.PlayerTransformForId.GetValueOrDefault(player.Id).Live()?.Position is not { } place) continue;
            bool hasBall = state.BallTimeBasedState.IsPlayerCarrier(player.Id);
            if (hasBall) ball = place;
            (hasBall || answers.Contains(player.Id) || question.ChoiceType == CHOICE_TYPE.TEXT && words.Contains(player.Label) ? asked : around).Add(place);
        }

        float company = question.ChoiceType == CHOICE_TYPE.TEXT ? CloseCompany : Company;
        around.RemoveAll(place => ball != null && Vector3.Distance(place, ball.Value) > company);
        return [.. asked, .. around];
    }

    [GeneratedRegex(@"\w+")]
    private static partial Regex Word();
}
