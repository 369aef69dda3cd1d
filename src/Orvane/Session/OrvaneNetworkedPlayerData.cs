using System.Numerics;
using Engine;

namespace Orvane;

/// <summary>Where a user of the session stands and looks. Every device sends its own.</summary>
public readonly record struct OrvaneNetworkedPlayerData
{
    public string? PlayerName { get; init; }
    public bool HasCourtAvatar { get; init; }
    public Vector3 Position { get; init; }

    /// <summary>In degrees, like all rotations here.</summary>
    public Vector3 EulerRotation { get; init; }
    public Color IdentifierColor { get; init; }

    /// <summary>What is told of the hands means something.</summary>
    public bool HandTracking { get; init; }
    public string? VrDeviceName { get; init; }
    public Vector3 LeftHandPosition { get; init; }
    public Vector3 RightHandPosition { get; init; }
    public Vector3 LeftHandEuler { get; init; }
    public Vector3 RightHandEuler { get; init; }

    /// <summary>From the lower to the upper edge of what the user sees. 0 in the flat view, half of which is as high as the camera.</summary>
    public float FieldOfView { get; init; }

    /// <summary>The play's player through whose eyes the user looks, and whose head is in nobody's way there.</summary>
    public string? SeenThrough { get; init; }
}
