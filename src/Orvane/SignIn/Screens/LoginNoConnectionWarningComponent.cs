/*
 * Chooses between the two warnings that NoConnectionTemplate builds, by the connection status, and
 * copies the error message into the label below them.
 */
using Engine;
using Engine.Ui;
using Kelvo;

namespace Orvane;

/// <summary>Tells a device without a connection from a service that is down.</summary>
[AutoGenerateComponentMethods]
public sealed partial class LoginNoConnectionWarningComponent : OrvaneComponent<LoginNoConnectionWarningComponent.Props>
{
    public required SceneObject NoInternetWarning { get; init; }
    public required SceneObject OrvaneServiceDownWarning { get; init; }
    public required Label ErrorMessageText { get; init; }

    public struct Props
    {
        public LoginPanelState LoginPanelState;
    }

    protected override IReadOnlyList<Element> Render()
    {
        LoginPanelState panel = props.LoginPanelState;
        ErrorMessageText.Text = panel.ErrorMessage ?? "";
        // Once connected, both warnings are left as they are, so the panel does not go blank if it
        // is still in view for a moment.
        if (panel.ConnectionStatus == CONNECTION_TYPES.CONNECTED) return NoChildren;
        NoInternetWarning.SetActive(panel.ConnectionStatus == CONNECTION_TYPES.NO_INTERNET);
        OrvaneServiceDownWarning.SetActive(panel.ConnectionStatus == CONNECTION_TYPES.ORVANE_DOWN);
        return NoChildren;
    }
}
