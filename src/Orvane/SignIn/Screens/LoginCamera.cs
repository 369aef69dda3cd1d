using Engine;
using Engine.Rendering;

namespace Orvane;

/// <summary>There is no field to look at here, but the screens follow the shape of the main camera's picture.</summary>
public sealed class LoginCamera : ProplessComponent
{
    [SceneContent(SceneState.LoginSceneName, order: -110)]
    public static SceneObject Camera() => new("LoginCamera", new Camera { IsEnabled = false }, new LoginCamera());

    protected override void OnCreated() => Dispatch(ACTIONS.CAMERA_MAIN, Object.Get<Camera>());
}
