using Engine;

namespace Orvane;

/// <summary>What the user holds, and others in a session. One plain controller stands for those of all headsets.</summary>
static class HandControllers
{
    [Template(VRState.HandController_A_L)]
    public static SceneObject LeftA() => Make(HAND.LEFT);

    [Template(VRState.HandController_A_R)]
    public static SceneObject RightA() => Make(HAND.RIGHT);

    [Template(VRState.HandController_B_L)]
    public static SceneObject LeftB() => Make(HAND.LEFT);

    [Template(VRState.HandController_B_R)]
    public static SceneObject RightB() => Make(HAND.RIGHT);

    [Template(VRState.HandController_C_L)]
    public static SceneObject LeftC() => Make(HAND.LEFT);

    [Template(VRState.HandController_C_R)]
    public static SceneObject RightC() => Make(HAND.RIGHT);

    static SceneObject Make(HAND hand) => new SceneObject("Hand").Add(HandLook.Controller(hand));
}
