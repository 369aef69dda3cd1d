/*
 * Groups the states of the sign-in scene's pages into one container, which creates them and names
 * them as its children.
 */
using Kelvo;

namespace Orvane;

/// <summary>The sign-in scene: its pages, forms and the agreement on show.</summary>
public sealed class LoginState(bool initStateContainers) : BaseStateContainer(initStateContainers)
{
    public LoginActivePageState ActivePage = null!;
    public LoginPanelState LoginPanel = null!;
    public RegisterPanelState RegisterPanel = null!;
    public LegalPanelState LegalPanel = null!;

    public LoginState() : this(true) { }

    /// <summary>
    /// A further child state has to be added here and in getChildBaseStateContainers, or it stays
    /// null or is missing from the children.
    /// </summary>
    protected override void initializeStateContainers() =>
        (ActivePage, LoginPanel, RegisterPanel, LegalPanel) = (new(), new(), new(), new());

    protected override IReadOnlyList<BaseStateContainer> getChildBaseStateContainers() => [ActivePage, LoginPanel, RegisterPanel, LegalPanel];
}
