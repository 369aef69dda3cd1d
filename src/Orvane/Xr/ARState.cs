using System.Numerics;
using Kelvo;

namespace Orvane;

/// <summary>The play laid over a camera's picture: how it is turned, sized and moved.</summary>
public sealed class ARState : BaseStateContainer
{
    public const float MinZoom = 0.4f;
    public const float MaxZoom = 50;

    public bool Active;
    public bool IntroVisible;

    /// <summary>In degrees, from 0 to 360.</summary>
    public float Rotation;
    public float Zoom = 1;

    /// <summary>Each request is a new object, so that two equal ones are told apart.</summary>
    public Unique<Vector3>? PositionUpdate;
    public Unique<Vector2>? LastScreenTap;
}
