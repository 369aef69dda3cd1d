using System.Numerics;
using Engine;

namespace Orvane;

/// <summary>
/// Stands behind the practising player, seen along the field or across it, near enough for them to be steered. It steps back as far as
/// it takes to have the ball in the picture too, and whoever is about to get it.
/// </summary>
/// <param name="own">The practising player, or the one who will be.</param>
/// <param name="ghost">Where the play has them.</param>
/// <param name="target">To whom they are passing.</param>
readonly struct PracticeFraming(CameraState camera, WorldObjectsState worldObjects, Vector3? own, Vector3? ghost, Vector3? target, bool isSetUp, bool usingVR)
{
    /// <summary>The camera never looks from lower than this.</summary>
    public const float PlayerHeight = AthleteMeasures.PlayerHeight;

    /// <summary>While practice is set up a panel covers the left of the picture, so the camera turns by so many degrees.</summary>
    const float BesidePanel = -12;

    /// <summary>Metres from the player to the camera at least, and to what lies in the middle of the picture.</summary>
    const float Behind = 9, Ahead = 8;

    /// <summary>From further away the player would be too small to be steered: a ball farther behind has to come nearer first.</summary>
    const float FarthestBall = 24;

    /// <summary>Metres on both sides of the player that are seen too: in the lower corners lie the controls.</summary>
    const float Elbowroom = 3;

    /// <summary>How much higher the camera goes for each metre that something lies behind the player, to look over what is between.</summary>
    const float Rise = 0.4f;

    /// <summary>Metres from the way between player and ball within which others must not end up behind the camera.</summary>
    static float Company => Configurator.Sport == SPORTS.BASKETBALL ? 12 : 7;

    /// <summary>From behind the play, down the field.</summary>
    public CameraPose? Drive() => Look(180);

    /// <summary>From beside the field, across it.</summary>
    public CameraPose? Broadside() => Look(270);

    CameraPose? Look(float heading)
    {
        if (own is not { } player) return null;
        float height = Math.Max(camera.UserInputPositionOffset.Y, PlayerHeight), back = usingVR ? 2 * Behind : Behind;
        Vector3 ahead = Angles.FromHeading(heading), right = Angles.FromHeading(heading + 90);
        if (isSetUp) return new CameraPose((player - ahead * back) with { Y = height }, new Vector3(Down(height, back + Ahead), heading + BesidePanel, 0));

        List<Vector3> places = [player - right * Elbowroom, player + right * Elbowroom, .. WhatMatters(player)];
        (float left, float far) = Extent(places, player, right);
        places.AddRange(Others(player, places[^1]));
        float depth = Extent(places, player, -ahead).To;
        height += Rise * depth;
        var rotation = new Vector3(Down(height, back + depth / 2 + Ahead), heading, 0);
        Vector3 eye = (player - ahead * (back + depth) + right * ((left + far) / 2)) with { Y = height };
        eye = new FreePicture(camera.MainCamera, camera.FieldOfView).StepBack(eye, rotation, places);
        Venue venue = Venue.For(Configurator.Sport);
        return new CameraPose(Vector3.Clamp(eye, venue.RoomMin, venue.RoomMax), rotation);
    }

    /// <summary>The pitch for looking at somebody's middle from so high and so far.</summary>
    static float Down(float height, float distance) => MathF.Atan2(height - PlayerHeight / 2, distance) * Angles.ToDegrees;

    static (float From, float To) Extent(List<Vector3> places, Vector3 from, Vector3 direction) =>
        (places.Min(place => Vector3.Dot(place - from, direction)), places.Max(place => Vector3.Dot(place - from, direction)));

    /// <summary>What the user has to see; the ball comes last.</summary>
    List<Vector3> WhatMatters(Vector3 player)
    {
        List<Vector3> places = [player];
        if (ghost is { } there) places.Add(there);
        if (target is { } receiver) places.Add(receiver);
        Transform? ball = worldObjects.BallTransformForType.GetValueOrDefault(BallType.Controllable).Live()
            ?? worldObjects.BallTransformForType.GetValueOrDefault(BallType.Autonomous).Live();
        places.Add(ball == null ? player : Blend.Towards(player, ball.Position.Flat(), FarthestBall));
        return places;
    }

    /// <summary>Of players farther off only the way to them counts, so that nothing jumps when they come near.</summary>
    IEnumerable<Vector3> Others(Vector3 player, Vector3 ball)
    {
        foreach (Transform? each in worldObjects.PlayerTransformForId.Values)
        {
            if (each.Live() is not { } other) continue;
            Vector3 way = ball - player;
            float along = way == Vector3.Zero ? 0 : Math.Clamp(Vector3.Dot(other.Position - player, way) / way.LengthSquared(), 0, 1);
            yield return Blend.Towards(player + way * along, other.Position, Company);
        }
    }
}
