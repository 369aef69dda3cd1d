/*
 * Compares two readings of the user's controls and gives each button a state for this step. The
 * states are fixed on construction, so every step needs a new object built from the previous
 * reading and the current one. InstantDataComputer aims while pass is down and throws on its
 * release.
 */
using System.Numerics;

namespace Orvane;

/// <summary>What the practising user's buttons have done since the last step.</summary>
public sealed class PracticeModeInputs(PlayerInputState old, PlayerInputState now)
{
    /// <summary>A shorter push of the facing stick points nowhere.</summary>
    const float ON_MINIMUM = 0.05f;

    /// <summary>
    /// JUST_RELEASED holds for a single comparison; a step that is skipped then loses the throw.
    /// </summary>
    public enum BUTTON_STATE { UP, DOWN, JUST_RELEASED }

    public BUTTON_STATE SprintButton { get; } = StateOf(old.SprintIsPressed, now.SprintIsPressed);
    public BUTTON_STATE PassButton { get; } = StateOf(old.PassIsPressed, now.PassIsPressed);
    public BUTTON_STATE ShootButton { get; } = StateOf(old.ShootIsPressed, now.ShootIsPressed);
    public BUTTON_STATE ScreenButton { get; } = StateOf(old.ScreenIsPressed, now.ScreenIsPressed);
    public BUTTON_STATE ActionJoystick { get; } = StateOf(old.ActionJoystickActive, now.ActionJoystickActive);
    public Vector3 ActionDirection { get; } = now.ActionFacing;
    public float ActionJoystickValue => ActionDirection.Length();

    public bool SprintIsDown => SprintButton == BUTTON_STATE.DOWN;
    public bool PassIsDown => PassButton == BUTTON_STATE.DOWN;
    public bool ShootIsDown => ShootButton == BUTTON_STATE.DOWN;
    public bool ScreenIsDown => ScreenButton == BUTTON_STATE.DOWN;
    /// <summary>
    /// Both the active flag and a length above the minimum are needed, so a push of exactly 0.05
    /// does not count.
    /// </summary>
    public bool JoystickIsDown => ActionJoystick == BUTTON_STATE.DOWN && ActionJoystickValue > ON_MINIMUM;

    public override string ToString() =>
        $"PracticeModeInputs:\n\t Sprint: {SprintButton}\n\t Pass: {PassButton}\n\t Screen: {ScreenButton}\n\t Shoot: {ShootButton}\n";

    /// <summary>
    /// The current reading wins: a fresh press and a held button are both DOWN, and the old one
    /// matters only once the button is up.
    /// </summary>
    static BUTTON_STATE StateOf(bool old, bool now) => now ? BUTTON_STATE.DOWN : old ? BUTTON_STATE.JUST_RELEASED : BUTTON_STATE.UP;
}
