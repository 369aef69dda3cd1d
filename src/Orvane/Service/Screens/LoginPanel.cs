using Engine;
using Engine.Ui;
using static Engine.Ui.Make;

namespace Orvane;

/// <summary>The ways from the sign-in scene to the field. So far there is one: the demo.</summary>
public static class LoginPanel
{
    [SceneContent(SceneState.LoginSceneName)]
    public static SceneObject Screen() => new SceneObject("LoginPanel", new Canvas()).Holding(
        Button("Try the Demo", ButtonLook.Primary, "play").Named("DemoButton").Sends(ACTIONS.LOGIN_OPEN_DEMO).Pin(Side.Center, 0, 0, 244, 56));
}
