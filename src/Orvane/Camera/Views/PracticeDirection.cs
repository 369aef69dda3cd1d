using System.Numerics;
using Engine;
using Engine.Rendering;

namespace Orvane;

/// <summary>
/// By how much the camera of a practice run is turned from its view's own direction: not at all, if the player can be seen well from
/// there, and the ball too. It is chosen once for a role, from its whole play, so that each run of it needs the same keys.
/// </summary>
static class PracticeDirection
{
    /// <summary>Degrees from one direction that is tried to the next, and to the last.</summary>
    const int Step = 15, Last = 75;

    /// <summary>Seconds from one look at the play to the next.</summary>
    const float Pace = 0.5f;

    /// <summary>A player who is this part of the picture's height is large enough.</summary>
    const float LargeEnough = 0.06f;

    /// <summary>What a turn is worth that shows the player who is hidden at the start, where the user stands and reads.</summary>
    const float HiddenAtStart = 0.1f;

    /// <summary>
    /// By how much a turn has to be better than a smaller one, and a look from the other side of the field than one from this: about the
    /// share of the time in which something is missing.
    /// </summary>
    const float Worthwhile = 0.02f, OtherSide = 0.05f;

    /// <summary>Azimuth of a camera that looks where its view usually does.</summary>
    static float UsualAzimuth(CAMERA_VIEWS view) => view == CAMERA_VIEWS.BROADSIDE ? 180 : 270;

    /// <summary>In degrees.</summary>
    public static float TurnOf(CameraState camera) =>
        camera.CameraView is CAMERA_VIEWS.DRIVE or CAMERA_VIEWS.BROADSIDE ? UsualAzimuth(camera.CameraView) - camera.UserInputRotationOffset.X : 0;

    /// <summary>For a run that begins.</summary>
    public static void Choose(CameraState camera, ActivePlayState activePlay, bool usingVR)
    {
        CAMERA_VIEWS view = camera.CameraView;
        if (view is CAMERA_VIEWS.DRIVE or CAMERA_VIEWS.BROADSIDE)
            camera.SetRotation(view, new Vector3(UsualAzimuth(view) - (usingVR ? 0 : BestTurn(camera.MainCamera, view, activePlay)), 0, 0));
    }

    static float BestTurn(Camera? camera, CAMERA_VIEWS view, ActivePlayState activePlay)
    {
        if (camera.Live() == null || activePlay.ActivePlay is not { } play) return 0;
        List<List<Vector3>> moments = [];
        for (float time = 0; time <= play.PlayTiming.PlayDuration; time += Pace)
            if (new PlayAhead(activePlay, activePlay.ActivePlayerId, time).PlacesAt(time) is { Count: > 0 } places) moments.Add(places);
        if (moments.Count == 0) return 0;
        var start = new PlayAhead(activePlay, activePlay.ActivePlayerId, 0);
        List<Vector3> others = start.Others(), soon = start.Ways();
        float breadth = SteadyShot.BreadthOf(camera);

        // However high the user has the camera, the direction stays.
        float height = CameraState.DefaultPosition(view).Y;
        (float best, float least) = (0, Shortfall(0));
        foreach ((int side, float worthwhile) in (ReadOnlySpan<(int, float)>)[(0, Worthwhile), (180, OtherSide)])
            for (int turn = 0; turn <= Last && least > Worthwhile; turn += Step)
                foreach (int each in (ReadOnlySpan<int>)[side + turn, side - turn])
                    if (Shortfall(each) is var shortfall && shortfall < least - worthwhile) (best, least) = (each, shortfall);
        return best;

        float Shortfall(float turn)
        {
            float heading = PracticeFraming.UsualHeading(view) + turn;
            var shot = new SteadyShot(camera, new Vector3(PracticeFraming.RunPitch(height, breadth), heading, 0), height);
            Vector3 first = PracticeFraming.Shot(shot, breadth, heading, moments[0], others, soon).Pose.Position;
            return moments.Average(places => MathF.Max(1 - shot.Of(places[0], places, [places[0]], []).Size / LargeEnough, 0))
                + (others.Exists(other => Hides(other, moments[0][0], first)) ? HiddenAtStart : 0);
        }
    }

    /// <summary>Whether somebody stands before most of a player.</summary>
    static bool Hides(Vector3 other, Vector3 player, Vector3 eye)
    {
        const float Breadth = 0.5f;
        Vector3 way = player with { Y = PracticeFraming.PlayerHeight / 2 } - eye;
        float share = Vector3.Dot((other - eye).Flat(), way.Flat()) / way.Flat().LengthSquared();
        Vector3 passing = eye + way * share;
        return share is > 0 and < 1 && Vector3.Distance(passing.Flat(), other) < Breadth && passing.Y < PracticeFraming.PlayerHeight;
    }
}
