using System.Numerics;
using Kelvo;

namespace Orvane;

public enum VR_CONTROLS { TOUCH, GAMEPAD }

/// <summary>Whether the program runs in a headset, and where the user is about to jump to.</summary>
public sealed class VRState : BaseStateContainer
{
    public static readonly Vector3 VrLoginScenePosition = new(-7.6f, 0, 9);

    public const string HandController_A_L = "HandController_A_L";
    public const string HandController_A_R = "HandController_A_R";
    public const string HandController_B_L = "HandController_B_L";
    public const string HandController_B_R = "HandController_B_R";
    public const string HandController_C_L = "HandController_C_L";
    public const string HandController_C_R = "HandController_C_R";

    public const float PointerYOffset = -0.004f;

    /// <summary>Beyond these a trigger counts as pressed and a stick as pushed.</summary>
    public const float TriggerMinVal = 0.2f;
    public const float JoystickMinVal = 0.3f;
    public const float JoystickTeleportMinValSq = JoystickMinVal * JoystickMinVal;

    public bool UsingVR;
    public VR_CONTROLS Controls = VR_CONTROLS.GAMEPAD;
    public TeleportationObject CurrentTeleport;

    /// <summary>The model of the controller that comes with a headset.</summary>
    public static string GetTemplateModelName(string headset, HAND hand)
    {
        bool Has(string part) => headset.Contains(part, StringComparison.Ordinal);
        (string left, string right) = Has("Rift") && Has("CV1") ? (HandController_A_L, HandController_A_R)
            : Has("Quest") && Has("2") ? (HandController_B_L, HandController_B_R)
            : Has("Quest") || Has("Rift") && Has("S") ? (HandController_C_L, HandController_C_R)
            : (HandController_A_L, HandController_A_R);
        return hand == HAND.LEFT ? left : right;
    }
}

/// <summary>A jump that is being aimed, or the last one. The facing is in degrees.</summary>
public readonly record struct TeleportationObject(bool Teleporting, bool Cancelled, HAND Hand, Vector3 Destination, Vector3 Facing)
{
    public TeleportationObject(HAND hand) : this(true, false, hand, Vector3.Zero, Vector3.Zero) { }
}
