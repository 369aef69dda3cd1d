using Engine;
using Engine.Rendering;
using Engine.Ui;
using Kelvo;

namespace Orvane;

/// <summary>A user who watches the play: a head in their colour where they are, and a camera that shows the coach what they see.</summary>
[AutoGenerateComponentMethods]
[MountMethod_PooledTemplate]
public sealed partial class NetworkedClientAvatar : OrvaneComponent<NetworkedClientAvatar.Props>
{
    static readonly Material Visor = new() { Color = Theme.Ink0, IsOneSided = true };
    static readonly Material Eyes = new() { Color = Color.White, IsOneSided = true, Emission = Color.White.Darken(0.4f) };

    public struct Props
    {
        public OrvaneNetworkedPlayerData NetworkedPlayerData;
        public bool Spectating;
    }

    /// <summary>In seconds. A head that players run past would flicker.</summary>
    const double Hiding = 1;

    /// <summary>Until when the head is hidden from this device's user, and from the one whom the coach watches.</summary>
    double hiddenUntil, coveredUntil;

    public required MeshVisual mesh { get; init; }
    public required Camera renderTextureCamera { get; init; }

    static string TemplatePath(Props props) => "NetworkedClientAvatar";
    static int MaxPoolSize(Props props) => 5;

    [Template("NetworkedClientAvatar")]
    public static SceneObject Build()
    {
        var mesh = new MeshVisual { Mesh = HeadMesh.Head, ThrowsShadow = true };
        var camera = new Camera { IsEnabled = false };
        return new SceneObject("NetworkedClientAvatar", new NetworkedClientAvatar { mesh = mesh, renderTextureCamera = camera }).Add(
            new SceneObject("Head", mesh), new SceneObject("Eyes", camera));
    }

    protected override void DidAwake()
    {
        // Users who have not moved yet are all in one place, and look out of each other's heads.
        mesh.Materials = [new Material { IsOneSided = true }, new Material { IsOneSided = true }, Visor, Eyes];
        renderTextureCamera.Target = ObservedPicture.Of(World);
        // Their own head is not in their way.
        renderTextureCamera.VisibleLayers = ~SceneLayers.Mask(SceneLayers.ObservedHead);
        renderTextureCamera.PointerLayers = 0;
    }

    protected override IReadOnlyList<Element> Render()
    {
        OrvaneNetworkedPlayerData user = props.NetworkedPlayerData;
        (Transform.Position, Transform.Rotation) = (user.Position, Angles.FromEuler(user.EulerRotation));
        mesh.Materials[(int)HeadMesh.Slot.Head].Color = user.IdentifierColor;
        mesh.Materials[(int)HeadMesh.Slot.Ears].Color = user.IdentifierColor.Darken(0.45f);
        renderTextureCamera.IsEnabled = props.Spectating;
        renderTextureCamera.IsOrthographic = user.FieldOfView == 0;
        if (user.FieldOfView > 0) renderTextureCamera.FieldOfView = user.FieldOfView;
        else renderTextureCamera.HalfHeight = MathF.Max(user.Position.Y, 1);
        if (!user.HandTracking || user.VrDeviceName is not { Length: > 0 } headset) return NoChildren;
        return
        [
            TemplateComponent.Element.Key("NetworkedPlayerModel_LeftHand").TemplatePath(VRState.GetTemplateModelName(headset, HAND.LEFT))
                .Position(user.LeftHandPosition).EulerRotation(user.LeftHandEuler),
            TemplateComponent.Element.Key("NetworkedPlayerModel_RightHand").TemplatePath(VRState.GetTemplateModelName(headset, HAND.RIGHT))
                .Position(user.RightHandPosition).EulerRotation(user.RightHandEuler),
        ];
    }

    protected override void OnAfterFrame()
    {
        if (World.Get<CameraSet>() is not { OfWindow: { } window } cameras) return;
        OrvaneState state = GetStore().appState;
        WorldObjectsState objects = state.WorldObjectsState;
        double now = World.Clock.RealSeconds;
        if (Sight.IsBlocked(window, Transform.Position, objects)) hiddenUntil = now + Hiding;
        // On a whiteboard it would be a speck beside the players. Of whoever looks from straight above, only a shadow would be seen.
        bool isOnField = props.NetworkedPlayerData.FieldOfView > 0 && state.ActiveModeState.PlayMode != PLAY_MODE_VIEWS.WHITEBOARD;
        mesh.Object.SetActive(now >= hiddenUntil && isOnField);

        Camera? watched = cameras.All.FirstOrDefault(camera => camera.IsEnabled && camera.Target == renderTextureCamera.Target);
        if (watched != null && (props.Spectating || Sight.IsBlocked(watched, Transform.Position, objects))) coveredUntil = now + Hiding;
        mesh.Object.Layer = now < coveredUntil ? SceneLayers.ObservedHead : SceneLayers.Default;
    }

    protected override void Unmount()
    {
        hiddenUntil = coveredUntil = 0;
        renderTextureCamera.IsEnabled = false;
        LocalPoolManager.Free(Object);
    }
}

/// <summary>The picture that the camera of an observed user draws and the coach's window shows. There is one at a time.</summary>
public sealed class ObservedPicture
{
    public RenderTarget Target { get; } = new(1110, 624);

    public static RenderTarget Of(World world) => world.Get<ObservedPicture>().Target;
}
