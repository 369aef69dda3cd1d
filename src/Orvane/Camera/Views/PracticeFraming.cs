using System.Numerics;
using Engine;

namespace Orvane;

/// <summary>
/// Stands behind the practising player, seen along the field or across it, near enough for them to be steered. It steps back as far as
/// it takes to have the ball in the picture too, and whoever is about to get it.
/// </summary>
/// <param name="own">The practising player, or the one who will be.</param>
/// <param name="ghost">Where the play has them.</param>
/// <param name="target">To whom they are passing, or where they are to catch.</param>
readonly struct PracticeFraming(CameraState camera, WorldObjectsState worldObjects, Vector3? own, Vector3? ghost, Vector3? target, bool isSetUp, bool usingVR)
{
    /// <summary>The camera never looks from lower than this.</summary>
    public const float PlayerHeight = AthleteMeasures.PlayerHeight;

    /// <summary>While practice is set up a panel covers the left of the picture, so the camera turns by so many degrees.</summary>
    const float BesidePanel = -12;

    /// <summary>Metres from the player to the camera while nothing else counts, and to what it looks at.</summary>
    const float Behind = 9, Ahead = 8;

    /// <summary>The player's height as a part of the picture's, and how low the feet are below its middle as a part of half of it.</summary>
    const float Size = 0.19f, Feet = 0.64f;

    /// <summary>
    /// Degrees. Seen from behind a far ball the player would be tiny; from further off still, and with a longer lens, both are about as
    /// large. The widest is for places where a wall or the trees leave no room to step back.
    /// </summary>
    const float UsualLens = 50, LongestLens = 26, WidestLens = 78;

    /// <summary>Metres between the player and what lies behind them from which on the lens is the longest.</summary>
    const float DepthOfLongestLens = 10;

    /// <summary>A ball farther away has to come nearer first.</summary>
    const float FarthestBall = 24;

    /// <summary>Metres on both sides of the player that are seen too: in the lower corners lie the controls.</summary>
    const float Elbowroom = 3;

    /// <summary>Metres from the way between player and ball within which others must not end up behind the camera.</summary>
    static float Company => Configurator.Sport == SPORTS.BASKETBALL ? 12 : 5;

    /// <summary>Degrees by which a tall window looks down more steeply: it has no room beside the player, but much above.</summary>
    const float TallerLooksDown = 6;

    /// <summary>From behind the play, down the field.</summary>
    public CameraPose? Drive() => Look(180);

    /// <summary>From beside the field, across it.</summary>
    public CameraPose? Broadside() => Look(270);

    CameraPose? Look(float heading)
    {
        if (own is not { } player) return null;
        float height = Math.Max(camera.UserInputPositionOffset.Y, PlayerHeight);
        Vector3 ahead = Angles.FromHeading(heading), aside = Angles.FromHeading(heading + 90) * Elbowroom;
        var rotation = new Vector3(MathF.Atan2(height - PlayerHeight / 2, Behind + Ahead) * Angles.ToDegrees, heading, 0);
        if (isSetUp || usingVR)
        {
            Vector3 eye = (player - ahead * (usingVR ? 2 * Behind : Behind)) with { Y = height };
            return new CameraPose(eye, isSetUp ? rotation with { Y = heading + BesidePanel } : rotation);
        }

        float breadth = Breadth;
        rotation.X += TallerLooksDown * (1 - breadth);
        List<Vector3> places = [player - aside, player + aside, .. WhatMatters(player)];
        places.AddRange(Others(player, places[^1], Company * breadth));
        float depth = places.Max(place => Vector3.Dot(player - place, ahead));
        return Fit(player, height, rotation, Blend.Lerp(UsualLens, LongestLens, Blend.Smooth(0, DepthOfLongestLens, depth)), places);
    }

    /// <summary>Where there is no room to step back the lens gets wider; if that is not enough, what is far away counts less.</summary>
    CameraPose Fit(Vector3 player, float height, Vector3 rotation, float lens, List<Vector3> places)
    {
        const int Steps = 7;
        const float Hardly = 0.01f;
        (CameraPose pose, float excess) = Stand(player, height, rotation, lens, places);
        if (excess < Hardly) return pose;
        float kept = 0, given = 1;
        for (int i = 0; i < Steps; i++)
        {
            float between = (kept + given) / 2;
            List<Vector3> nearer = between <= 0.5f ? places : places.ConvertAll(place => Vector3.Lerp(place, player, 2 * between - 1));
            (CameraPose next, excess) = Stand(player, height, rotation, Blend.Lerp(lens, WidestLens, 2 * between), nearer);
            if (excess < Hardly) (pose, given) = (next, between);
            else kept = between;
        }

        return pose;
    }

    /// <summary>The nearest place for a lens, and how far something sticks out of the picture there.</summary>
    (CameraPose Pose, float Excess) Stand(Vector3 player, float height, Vector3 rotation, float lens, List<Vector3> places)
    {
        float wide = HalfView(CameraState.WideLens), half = HalfView(lens);
        Quaternion turn = Angles.FromEuler(rotation);
        Vector3 up = Vector3.Transform(Vector3.UnitY, turn), ahead = Vector3.Transform(Vector3.UnitZ, turn);
        // A camera that the user has raised is as high as they want it with the usual lens.
        float feet = Feet * MathF.Sqrt(Breadth), asHigh = height / (up.Y * feet * wide - ahead.Y);
        float distance = MathF.Max(PlayerHeight / (2 * Size * wide), asHigh) * wide / half;
        var picture = FreePicture.WithoutBar(camera.MainCamera, lens);
        Vector3 eye = default;
        // Stepping back alone would lift the player towards the middle of the picture.
        for (int i = 0; i < 3; i++)
        {
            eye = picture.StepBack(player + distance * (feet * half * up - ahead), rotation, places);
            distance = Vector3.Dot(player - eye, ahead);
        }

        Venue venue = Venue.For(Configurator.Sport);
        eye = Vector3.Clamp(eye, venue.RoomMin, venue.RoomMax);
        return (new CameraPose(eye, rotation) { Lens = lens }, picture.Excess(eye, rotation, places));
    }

    /// <summary>1 for a picture as wide as usual, less for a narrower one.</summary>
    float Breadth => camera.MainCamera.Live() is { PictureSize: { Y: > 0 } size } ? MathF.Min(size.X / size.Y / (16 / 9f), 1) : 1;

    static float HalfView(float lens) => MathF.Tan(lens / 2 * Angles.ToRadians);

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
    IEnumerable<Vector3> Others(Vector3 player, Vector3 ball, float company)
    {
        foreach (Transform? each in worldObjects.PlayerTransformForId.Values)
        {
            if (each.Live() is not { } other) continue;
            Vector3 way = ball - player;
            float along = way == Vector3.Zero ? 0 : Math.Clamp(Vector3.Dot(other.Position - player, way) / way.LengthSquared(), 0, 1);
            yield return Blend.Towards(player + way * along, other.Position, company);
        }
    }
}
