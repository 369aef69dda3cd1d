using System.Numerics;

namespace Orvane;

/// <summary>
/// Where the field lies and how far cameras may go, for the sport of this world. In metres; the field's first corner is the origin and it
/// reaches to -x and +z.
/// </summary>
public static class CameraReferences
{
    /// <summary>How high above a player's feet a camera looks.</summary>
    public const float PlayerCameraTarget = AthleteMeasures.ChestHeight;

    /// <summary>Metres of flat movement for each unit of input and metre of height.</summary>
    public const float OrthographicScalar = 4f / 19;

    public static readonly Vector3 PracSetupFirstPersonLookAtOffset = new(0.8f, -0.3f, 0);

    /// <summary>Azimuth, distance and angle from the vertical.</summary>
    public static readonly Vector3 PracSetupInitialFirstCameraAngle = new(90, 3, 70);

    public static Vector3 PlayingFieldMinDimensions => Venue.For(Configurator.Sport).PlayingMin;
    public static Vector3 PlayingFieldMaxDimensions => Venue.For(Configurator.Sport).PlayingMax;

    /// <summary>The middle of the field; its x is the line about which plays are mirrored.</summary>
    public static Vector3 CourtCenterAxes => Venue.For(Configurator.Sport).Center;

    public static float PracticeDriveCameraMaxHeight => Of(10f, 16, 14);
    public static float PracticeBroadsideCameraMaxHeight => Of(14f, 18, 14);

    static T Of<T>(T basketball, T ultimate, T soccer) => Configurator.Sport switch
    {
        SPORTS.BASKETBALL => basketball,
        SPORTS.ULTIMATE => ultimate,
        _ => soccer,
    };
}
