using System.Numerics;
using Engine;
using Engine.Rendering;
using Kelvo;

namespace Orvane;

/// <summary>Gives a player the colours of team, skin and hair, the number, and how much of all that can be seen.</summary>
[AutoGenerateComponentMethods]
[MountMethod_EnableBehaviour]
public sealed partial class PlayerColorizer : OrvaneComponent<PlayerColorizer.Props>
{
    public struct Props
    {
        public PlayerData PlayerData;
        public PlayerDisplaySettings Display;
        public bool IsWhiteboard;
        public bool IsGhost;
        public float Alpha;
        public SettingsState SettingsState;
        public TeamConfigurationState TeamConfigState;
    }

    /// <summary>A white number on a white jersey would be none. A red one on a blue jersey is the club's choice, and its edge sets it off.</summary>
    const float LeastDifference = 0.2f;

    /// <summary>Metres from a head to a camera that would see the inside of the face.</summary>
    const float InFace = 0.5f;

    static readonly string[] numbers = ["number_back_1", "number_back_2", "number_front_1", "number_front_2"];

    /// <summary>Black throws back no light: what it glows with is the same on skin, shoes and cloth.</summary>
    readonly Material flatMaterial = new() { Name = "FlatMat", Color = Color.Black };
    readonly Material ghostMaterial = GhostMaterial.New();

    Figure figure = null!;
    Transform head = null!;

    /// <summary>The figure is left out meanwhile.</summary>
    bool isInFace;

    protected override void DidAwake()
    {
        figure = Object.Get<Figure>()!;
        head = figure.Animator.Bones.ObjectOf("head").Transform;
    }

    protected override IReadOnlyList<Element> Render()
    {
        PlayerData player = props.PlayerData;
        bool isNew = IsFirstRender || player != oldProps.PlayerData;
        bool hasOtherMaterials = IsFirstRender || props.IsWhiteboard != oldProps.IsWhiteboard || props.IsGhost != oldProps.IsGhost;
        if (hasOtherMaterials) UpdateMeshMaterials();
        if (IsFirstRender || props.Display.ShowMeshes != oldProps.Display.ShowMeshes) UpdateMeshVisibility();
        if (isNew)
        {
            figure.MaterialOf("hair").Color = player.HairColor;
            figure.MaterialOf("skin").Color = Color.FromLinear(new Vector4(player.SkinTone, player.SkinTone, player.SkinTone, 1));
            figure.MaterialOf("face_mask").Color = player.JerseyColor;
            flatMaterial.Emission = PlayerDisplaySettings.OnPaper(player.TeamJerseyColor);
            Object.Get<JerseyTextAssembler>()?.AssignJerseyNumbers(player.Label);
        }

        SetJerseyColors(player);
        if (isNew || hasOtherMaterials || props.Alpha != oldProps.Alpha) GhostMaterial.Fade(ghostMaterial, props.Alpha, glow: props.Alpha);
        figure.ShowMask(props.SettingsState.GetSetting<bool>(SETTINGS.TOGGLE_FACE_MASKS) && props.Display.ShowMeshes);
        return NoChildren;
    }

    protected override void Unmount() => IsEnabled = false;

    /// <summary>On the whiteboard a player is a flat shape in the team's colour with the number on it, as a ghost a pale one without.</summary>
    void UpdateMeshMaterials()
    {
        Material? coat = props.IsWhiteboard ? flatMaterial : props.IsGhost ? ghostMaterial : null;
        figure.Cover(coat == null ? null : own => numbers.Contains(own.Name) ? own : coat);
        figure.ThrowsShadow = !props.IsGhost;
        // Marks that were drawn after a ghost would have holes where it stands.
        foreach (SkinVisual mesh in figure.Meshes) mesh.SortingOrder = props.IsGhost ? (int)Marks.Order.Ghost : 0;
    }

    protected override void OnAfterFrame()
    {
        bool isNear = GetStore().appState.CameraState.MainCamera.Live() is { Object.IsActive: true } camera
            && Vector3.Distance(camera.Transform.Position, head.Position) < InFace;
        if (isNear == isInFace) return;
        isInFace = isNear;
        UpdateMeshVisibility();
    }

    void UpdateMeshVisibility()
    {
        foreach (SkinVisual mesh in figure.Meshes) mesh.IsEnabled = props.Display.ShowMeshes && !isInFace;
    }

    /// <summary>The play's own colour for one player comes before the jersey that the user has chosen for the team.</summary>
    void SetJerseyColors(PlayerData player)
    {
        TeamConfigurationState teams = props.TeamConfigState;
        TeamConfigurationState.Jersey? chosen = player.ColorOverridden ? null : player.TeamIsOffense ? teams.ActiveOffenseJersey : teams.ActiveDefenseJersey;
        figure.MaterialOf("clothes").Color = chosen?.JerseyColors.Primary ?? player.JerseyColor;
        figure.MaterialOf("clothes2").Color = chosen?.JerseyColors.Secondary ?? player.JerseyColorSecondary;
        Color cloth = figure.MaterialOf("clothes").Color, fill = chosen?.JerseyColors.NumberFill ?? player.JerseyColorNumberFill;
        if (Vector4.Distance(fill.ToVector(), cloth.ToVector()) < LeastDifference) fill = Colors.GetOptimalTextColorForBackground(cloth, 0.5f);
        foreach (string number in numbers) figure.MaterialOf(number).Color = fill.WithAlpha(props.IsGhost ? 0 : 1);
    }
}
