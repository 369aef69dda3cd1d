/*
 * Shows one tall button that leaves the quiz early for the playbook menu, in the template shared
 * with the main menu.
 */
using Kelvo;

namespace Orvane;

/// <summary>Beside the questions of a quiz in a headset.</summary>
[AutoGenerateComponentMethods]
[MountMethod_TemplateChild]
public sealed partial class VRQuizMenu : OrvaneComponent<VRQuizMenu.Props>
{
    VRMenuRows rows;

    public struct Props;

    static string TemplatePath(Props props) => VRMenuRows.TemplatePath;

    /// <summary>
    /// Keeps the rows for Render, then hides the low one and clears the middle.
    /// </summary>
    protected override void DidAwake() => (rows = new(Object)).PutAside();

    protected override IReadOnlyList<Element> Render() =>
        [rows.Tall("End\nQuiz", "timer", () => Dispatch(ACTIONS.QUIZ_EARLY_EXIT, QuestionsUIState.EARLY_EXIT_DESTINATION.PLAYBOOK_MENU))];

    protected override void Unmount() => Object.Destroy();
}
