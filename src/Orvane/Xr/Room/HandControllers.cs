using Engine;

namespace Orvane;

/// <summary>What other users of a session hold in their hands. One plain controller stands for those of all headsets.</summary>
static class HandControllers
{
    [Template(VRState.HandController_A_L)]
    public static SceneObject LeftA() => Make();

    [Template(VRState.HandController_A_R)]
    public static SceneObject RightA() => Make();

    [Template(VRState.HandController_B_L)]
    public static SceneObject LeftB() => Make();

    [Template(VRState.HandController_B_R)]
    public static SceneObject RightB() => Make();

    [Template(VRState.HandController_C_L)]
    public static SceneObject LeftC() => Make();

    [Template(VRState.HandController_C_R)]
    public static SceneObject RightC() => Make();

    static SceneObject Make() => new SceneObject("Hand").Add(HandLook.Controller());
}
