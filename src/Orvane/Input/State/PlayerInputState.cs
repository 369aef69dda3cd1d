using System.Numerics;
using Kelvo;

namespace Orvane;

/// <summary>What the user wants the practising player to do.</summary>
public sealed class PlayerInputState : BaseStateContainer
{
    /// <summary>On the ground, as far as the stick is pushed.</summary>
    public Vector3 PlayerMoveBy;
    public bool SprintIsPressed;
    public bool PassIsPressed;
    public bool ShootIsPressed;
    public bool ScreenIsPressed;

    /// <summary>The facing stick is in use.</summary>
    public bool ActionJoystickActive;
    public Vector3 ActionFacing;
}
