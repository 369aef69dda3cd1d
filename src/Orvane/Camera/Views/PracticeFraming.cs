using System.Numerics;
using Engine;

namespace Orvane;

/// <summary>
/// Stands behind the practising player, seen along the field or across it, near enough for them to be steered. It never turns during a
/// run, since up on the stick is away from it: to have the ball in the picture too, and whoever is about to get it, it steps back.
/// </summary>
/// <param name="own">The practising player, or the one who will be.</param>
/// <param name="ghost">Where the play has them.</param>
/// <param name="target">To whom they are passing, or where they are to catch.</param>
/// <param name="soon">Ways from them to what they will have to see next.</param>
readonly struct PracticeFraming(
    CameraState camera, WorldObjectsState worldObjects, Vector3? own, Vector3? ghost, Vector3? target, List<Vector3> soon, bool isSetUp, bool usingVR)
{
    /// <summary>The camera never looks from lower than this.</summary>
    public const float PlayerHeight = AthleteMeasures.PlayerHeight;

    /// <summary>While practice is set up a panel covers the left of the picture, so the camera turns by so many degrees.</summary>
    const float BesidePanel = -12;

    /// <summary>Metres from the player to the camera while nothing else counts, and to what it looks at.</summary>
    const float Behind = 9, Ahead = 5;

    /// <summary>Degrees by which the camera of the narrowest picture looks down more than that of a wide one.</summary>
    const float TallPitch = 16;

    /// <summary>Metres on both sides of the player that are seen too.</summary>
    const float Elbowroom = 3;

    /// <summary>Metres ahead of the player up to which something lies so low in the picture that it has to keep clear of the controls.</summary>
    const float Low = 4;

    /// <summary>Metres from the way between player and ball within which others must not end up behind the camera.</summary>
    static float Company => Configurator.Sport == SPORTS.BASKETBALL ? 12 : 5;

    /// <summary>Where a view looks, in degrees: down the field or across it.</summary>
    public static float UsualHeading(CAMERA_VIEWS view) => view == CAMERA_VIEWS.BROADSIDE ? 270 : 180;

    /// <summary>Degrees by which a camera looks down that is so high.</summary>
    /// <param name="nearness">Its part of the usual distance.</param>
    public static float PitchFrom(float height, float nearness = 1) => MathF.Atan2(height - PlayerHeight / 2, (Behind + Ahead) * nearness) * Angles.ToDegrees;

    /// <summary>A tall picture looks down more: it would be sky or roof above the field, and an empty foreground.</summary>
    /// <param name="breadth">Of the picture.</param>
    public static float RunPitch(float height, float breadth) => PitchFrom(height) + Blend.Lerp(TallPitch, 0, breadth);

    public CameraPose? Pose()
    {
        if (own is not { } player) return null;
        float height = Math.Max(camera.UserInputPositionOffset.Y, PlayerHeight), usual = UsualHeading(camera.CameraView);
        var rotation = new Vector3(PitchFrom(height), usual, 0);
        if (usingVR) return new CameraPose(Back(2 * Behind), isSetUp ? rotation with { Y = usual + BesidePanel } : rotation);
        if (isSetUp)
        {
            // A player beside a hall's wall is seen from nearer, and more from above.
            Venue venue = Venue.For(Configurator.Sport);
            Vector3 eye = Vector3.Clamp(Back(Behind), venue.RoomMin, venue.RoomMax);
            return new CameraPose(eye, new Vector3(PitchFrom(eye.Y, Vector3.Distance(eye.Flat(), player.Flat()) / Behind), usual + BesidePanel, 0));
        }

        float breadth = SteadyShot.BreadthOf(camera.MainCamera);
        rotation = new Vector3(RunPitch(height, breadth), usual + PracticeDirection.TurnOf(camera), 0);
        return Shot(new SteadyShot(camera.MainCamera, rotation, height), breadth, rotation.Y, WhatMatters(player),
            worldObjects.PlayerTransformForId.Values.Where(each => each.Live() != null).Select(each => each.Position), soon).Pose;

        Vector3 Back(float metres) => (player - Angles.FromHeading(usual) * metres) with { Y = height };
    }

    /// <param name="breadth">Of the picture; one that shows little on both sides has no room for much company.</param>
    /// <param name="places">What has to be seen, the player first and the ball last.</param>
    public static (CameraPose Pose, float Size) Shot(
        SteadyShot shot, float breadth, float heading, List<Vector3> places, IEnumerable<Vector3> others, List<Vector3> soon)
    {
        Vector3 player = places[0], ahead = Angles.FromHeading(heading), aside = Angles.FromHeading(heading + 90) * (Elbowroom * breadth);
        List<Vector3> low = places.ConvertAll(place => Vector3.Lerp(player, place, Blend.Smooth(-Low, 0, Vector3.Dot(player - place, ahead))));
        return shot.Of(player, places, low,
            [player - aside, player + aside, .. Others(player, places[^1], Company * breadth, others), .. soon.Select(way => player + way)]);
    }

    /// <summary>What the user has to see, the most urgent first and the ball last.</summary>
    List<Vector3> WhatMatters(Vector3 player)
    {
        List<Vector3> places = [player];
        if (target is { } receiver) places.Add(receiver);
        if (ghost is { } there) places.Add(there);
        Transform? ball = worldObjects.BallTransformForType.GetValueOrDefault(BallType.Controllable).Live()
            ?? worldObjects.BallTransformForType.GetValueOrDefault(BallType.Autonomous).Live();
        places.Add(ball is null ? player : ball.Position with { Y = MathF.Max(ball.Position.Y - FreePicture.LabelHeight, 0) });
        return places;
    }

    /// <summary>
    /// Who is farther off counts less and less, so that nothing jumps when they come near. Room for somebody who is not in the picture
    /// would only be empty grass below the player.
    /// </summary>
    static IEnumerable<Vector3> Others(Vector3 player, Vector3 ball, float company, IEnumerable<Vector3> others) => others.Select(other =>
    {
        Vector3 way = ball - player;
        float along = way == Vector3.Zero ? 0 : Math.Clamp(Vector3.Dot(other - player, way) / way.LengthSquared(), 0, 1);
        Vector3 nearest = player + way * along;
        return Blend.Towards(nearest, other, company * (1 - Blend.Smooth(company, 2 * company, Vector3.Distance(nearest, other))));
    });
}
