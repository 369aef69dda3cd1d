/*
 * Offers the end of the practice and the controls page as two tall buttons in the template shared
 * with the main menu.
 */
using Kelvo;

namespace Orvane;

/// <summary>Beside a practice run in a headset.</summary>
[AutoGenerateComponentMethods]
[MountMethod_TemplateChild]
public sealed partial class VRPracticeMenu : OrvaneComponent<VRPracticeMenu.Props>
{
    VRMenuRows rows;

    public struct Props;

    static string TemplatePath(Props props) => VRMenuRows.TemplatePath;

    /// <summary>
    /// PutAside hides the low row and moves the panel to the left, so buttons here must be Tall to
    /// be seen.
    /// </summary>
    protected override void DidAwake() => (rows = new(Object)).PutAside();

    protected override IReadOnlyList<Element> Render() =>
    [
        rows.Tall("End\nPractice", SideMenu.SportIcon(), () => Dispatch(ACTIONS.TOP_MENU_PRACTICE_STOP)),
        rows.Tall("Controls", "gamepad", () => Dispatch(ACTIONS.GO_TO_ROUTE, Routes.VrControls)),
    ];

    protected override void Unmount() => Object.Destroy();
}
