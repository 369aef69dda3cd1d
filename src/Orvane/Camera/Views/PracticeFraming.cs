using System.Numerics;
using Engine;

namespace Orvane;

/// <summary>
/// Stands behind the practising player, seen along the field or across it, near enough for them to be steered. It steps back a little
/// and turns as far as it takes to have the ball in the picture too, and whoever is about to get it.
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

    /// <summary>Where the two views look, in degrees.</summary>
    const float AlongField = 180, AcrossField = 270;

    /// <summary>While practice is set up a panel covers the left of the picture, so the camera turns by so many degrees.</summary>
    const float BesidePanel = -12;

    /// <summary>Metres from the player to the camera while nothing else counts, and to what it looks at.</summary>
    const float Behind = 9, Ahead = 5;

    /// <summary>The player's height as a part of the picture's, and how low the feet are below its middle as a part of half of it.</summary>
    const float Size = 0.19f, Feet = 0.52f;

    /// <summary>
    /// Degrees. Seen from behind a far ball the player would be tiny; from further off still, and with a longer lens, both are about as
    /// large. The widest is for places where a wall or the trees leave no room to step back.
    /// </summary>
    const float LongestLens = 26, WidestLens = 78;
    float UsualLens => Blend.Lerp(70, 50, Breadth);

    /// <summary>Degrees by which a tall window looks down more steeply there: the camera can still rise.</summary>
    float Steeper => 25 * (1 - Breadth);

    /// <summary>Metres between the player and what lies behind them from which on the lens is the longest.</summary>
    const float DepthOfLongestLens = 10;

    /// <summary>Metres on both sides of the player that are seen too.</summary>
    float Elbowroom => Blend.Lerp(0, 3, Breadth);

    /// <summary>The part of the lens that is free above the line of sight.</summary>
    const float AboveSight = 0.36f;

    /// <summary>Metres ahead of the player up to which something lies so low in the picture that it has to keep clear of the controls.</summary>
    const float Low = 4;

    /// <summary>Metres from the way between player and ball within which others must not end up behind the camera.</summary>
    static float Company => Configurator.Sport == SPORTS.BASKETBALL ? 12 : 5;

    /// <summary>Degrees by which the picture is turned from its view's direction. The sticks turn along: up is away from the camera.</summary>
    public static float TurnOf(CameraState camera, bool usingVR) =>
        usingVR || UsualHeading(camera.CameraView) is not { } usual || camera.MainCamera.Live() is not { } live
            ? 0
            : Angles.Difference(usual, Angles.Heading(live.Transform.Forward));

    static float? UsualHeading(CAMERA_VIEWS view) => view switch
    {
        CAMERA_VIEWS.DRIVE => AlongField,
        CAMERA_VIEWS.BROADSIDE => AcrossField,
        _ => null,
    };

    /// <summary>From behind the play, down the field.</summary>
    public CameraPose? Drive() => Look(AlongField);

    /// <summary>From beside the field, across it.</summary>
    public CameraPose? Broadside() => Look(AcrossField);

    CameraPose? Look(float usual)
    {
        if (own is not { } player) return null;
        float height = Math.Max(camera.UserInputPositionOffset.Y, PlayerHeight);
        var rotation = new Vector3(MathF.Atan2(height - PlayerHeight / 2, Behind + Ahead) * Angles.ToDegrees, usual, 0);
        if (isSetUp || usingVR)
        {
            Vector3 eye = (player - Angles.FromHeading(usual) * (usingVR ? 2 * Behind : Behind)) with { Y = height };
            return new CameraPose(eye, isSetUp ? rotation with { Y = usual + BesidePanel } : rotation);
        }

        List<Vector3> places = WhatMatters(player);
        var direction = new PracticeHeading(player, usual, FreePicture.WithoutBar(camera.MainCamera, UsualLens));
        rotation.Y = direction.From(usual + TurnOf(camera, usingVR), [.. places.Select(place => place - player), .. soon]);
        Vector3 ahead = Angles.FromHeading(rotation.Y), aside = Angles.FromHeading(rotation.Y + 90) * Elbowroom;
        for (int i = 0; i < places.Count; i++) places[i] = player + direction.Within(places[i] - player, rotation.Y);

        // The far end of the field lies right below the horizon.
        float farthest = places.Max(place => Vector3.Dot(place - player, ahead));
        rotation.X = MathF.Min(rotation.X, AboveSight * UsualLens + MathF.Atan2(height - FreePicture.LabelHeight, Behind + farthest) * Angles.ToDegrees);
        List<Vector3> low = places.ConvertAll(place => Vector3.Lerp(player, place, Blend.Smooth(-Low, 0, Vector3.Dot(player - place, ahead))));
        places.AddRange([player - aside, player + aside, .. Others(player, places[^1], Company * Breadth)]);
        float depth = places.Max(place => Vector3.Dot(player - place, ahead));
        return Fit(player, height, rotation, Blend.Lerp(UsualLens, LongestLens, Blend.Smooth(0, DepthOfLongestLens, depth)), places, low);
    }

    /// <summary>Where there is no room to step back the lens gets wider and the camera rises; if that is not enough, what is far away counts less.</summary>
    CameraPose Fit(Vector3 player, float height, Vector3 rotation, float lens, List<Vector3> places, List<Vector3> low)
    {
        const int Steps = 7;
        const float Hardly = 0.01f;
        (CameraPose pose, float excess) = Stand(player, height, rotation, lens, places, low);
        if (excess < Hardly) return pose;
        float kept = 0, given = 1;
        for (int i = 0; i < Steps; i++)
        {
            float between = (kept + given) / 2;
            Vector3 steeper = rotation with { X = rotation.X + Steeper * MathF.Min(2 * between, 1) };
            (CameraPose next, excess) = Stand(player, height, steeper, Blend.Lerp(lens, WidestLens, 2 * between), Nearer(places), Nearer(low));
            if (excess < Hardly) (pose, given) = (next, between);
            else kept = between;

            List<Vector3> Nearer(List<Vector3> all) => between <= 0.5f ? all : all.ConvertAll(place => Vector3.Lerp(place, player, 2 * between - 1));
        }

        return pose;
    }

    /// <summary>The nearest place for a lens, and how far something sticks out of the picture there.</summary>
    (CameraPose Pose, float Excess) Stand(Vector3 player, float height, Vector3 rotation, float lens, List<Vector3> places, List<Vector3> low)
    {
        float wide = HalfView(CameraState.WideLens), half = HalfView(lens);
        Quaternion turn = Angles.FromEuler(rotation);
        Vector3 up = Vector3.Transform(Vector3.UnitY, turn), ahead = Vector3.Transform(Vector3.UnitZ, turn);
        // A camera that the user has raised is as high as they want it with the usual lens.
        float feet = Feet * MathF.Sqrt(Breadth), asHigh = height / (up.Y * feet * wide - ahead.Y);
        float distance = MathF.Max(PlayerHeight / (2 * Size * wide), asHigh) * wide / half;
        FreePicture picture = FreePicture.WithoutBar(camera.MainCamera, lens);
        Vector3 eye = default;
        // Stepping back alone would lift the player towards the middle of the picture.
        for (int i = 0; i < 3; i++)
        {
            eye = picture.StepBack(player + distance * (feet * half * up - ahead), rotation, places, low);
            distance = Vector3.Dot(player - eye, ahead);
        }

        Venue venue = Venue.For(Configurator.Sport);
        eye = Vector3.Clamp(eye, venue.RoomMin, venue.RoomMax);
        return (new CameraPose(eye, rotation) { Lens = lens }, picture.Excess(eye, rotation, places));
    }

    /// <summary>1 for a picture as wide as usual, less for a narrower one.</summary>
    float Breadth => camera.MainCamera.Live() is { PictureSize: { Y: > 0 } size } ? MathF.Min(size.X / size.Y / (16 / 9f), 1) : 1;

    static float HalfView(float lens) => MathF.Tan(lens / 2 * Angles.ToRadians);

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
