namespace Headset;

/// <summary>
/// What kinds of controllers have, as OpenXR names it. A program that asks one kind for a part it lacks loses all of that controller,
/// and nobody notices who does not own one.
/// </summary>
static class ControllerParts
{
    const string Poses = " grip/pose aim/pose ", Stick = " thumbstick thumbstick/x thumbstick/y thumbstick/click ";

    static readonly Dictionary<string, (string Both, string Left, string Right)> kinds = new()
    {
        ["khr/simple_controller"] = (Poses + "select/click menu/click", "", ""),
        ["oculus/touch_controller"] = (
            Poses + Stick + "squeeze/value trigger/value trigger/touch thumbstick/touch",
            "x/click x/touch y/click y/touch menu/click", "a/click a/touch b/click b/touch system/click"),
        ["valve/index_controller"] = (
            Poses + Stick + "system/click a/click a/touch b/click b/touch squeeze/value squeeze/force trigger/click trigger/value trigger/touch "
            + "thumbstick/touch trackpad trackpad/x trackpad/y trackpad/force trackpad/touch", "", ""),
        ["microsoft/motion_controller"] = (
            Poses + Stick + "menu/click squeeze/click trigger/value trackpad trackpad/x trackpad/y trackpad/click trackpad/touch", "", ""),
    };

    /// <summary>Of kinds that are not listed here everything is believed.</summary>
    public static bool Has(string profile, string hand, string part)
    {
        if (!kinds.TryGetValue(profile.Replace("/interaction_profiles/", ""), out var kind)) return true;
        return $"{kind.Both} {(hand == "left" ? kind.Left : kind.Right)}".Split(' ').Contains(part) || part == "haptic";
    }
}
