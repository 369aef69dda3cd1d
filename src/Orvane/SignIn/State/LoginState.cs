using Kelvo;

namespace Orvane;

/// <summary>The sign-in scene: its pages, forms and the agreement on show.</summary>
[AutoGenerateStateContainers]
public sealed partial class LoginState : BaseStateContainer
{
    public LoginActivePageState ActivePage;
    public LoginPanelState LoginPanel;
    public RegisterPanelState RegisterPanel;
    public LegalPanelState LegalPanel;
}
