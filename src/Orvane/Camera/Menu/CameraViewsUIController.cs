/*
 * Lays out a panel with a grid of view buttons at the bottom and, above a dividing line, a grid of
 * presets for the current view. Build makes the fixed objects and hands them to the component, and
 * Render places them and fills both grids from the props. The controller keeps no choice of its
 * own: what is selected comes from the camera and presets states, and each button gets only an
 * action and a number to tell what was picked.
 */
using System.Numerics;
using Engine;
using Engine.Ui;
using Kelvo;
using static Engine.Ui.Make;

namespace Orvane;

/// <summary>The menu above the bottom bar that offers the views, and the places of those that are flown freely.</summary>
[AutoGenerateComponentMethods]
[MountMethod_TemplateChild]
public sealed partial class CameraViewsUIController : OrvaneComponent<CameraViewsUIController.Props>
{
    /// <summary>
    /// The panel and the cells both count on these, so that a full row fits exactly between the
    /// margins.
    /// </summary>
    const float Width = 490, Margin = 8;

    public required UiRect cameraContainersContainer { get; init; }
    public required UiRect panel { get; init; }
    public required SceneObject cameraViewsContainer { get; init; }
    public required SceneObject cameraPresetsContainer { get; init; }
    public required SceneObject divider { get; init; }

    public struct Props
    {
        public ActivePlayState ActivePlayState;
        public ActiveModeState ActiveModeState;
        public CameraPresetsState CameraPresetsState;
        public CameraState CameraState;
        public PlayDrawerUIState PlayDrawerState;
        public VRState VrState;
    }

    static string TemplatePath(Props props) => "CameraViewsMenu";

    [Template("CameraViewsMenu")]
    public static SceneObject Build()
    {
        SceneObject views = Cells("CameraViewsContainer", columns: 4), presets = Cells("CameraPresetsContainer", columns: 3)
            .With(new RoundedImage { Color = Color.Clear, Corners = Theme.ControlRadius, CatchesPointer = false });
        SceneObject divider = Line().Sized(height: 1);

        // The place is a point; the panel grows upwards from it.
        SceneObject panel = Panel().Pin(Side.Bottom, 0, 0, Width, 0)
            .With(new VerticalLayout { Padding = Margin, Spacing = Margin }).Fitted()
            // The views stay under the pointer whether the chosen one has places or not.
            .Holding(presets, divider, views);
        SceneObject place = Box(panel).Named("CameraContainersContainer");
        // Render reaches the built objects only through the references set here.
        return Box(place).With(new Canvas { Order = ScreenOrder.Choices, IsFilmed = false }).With(new CameraViewsUIController
        {
            cameraContainersContainer = place.Get<UiRect>()!,
            panel = panel.Get<UiRect>()!,
            cameraViewsContainer = views,
            cameraPresetsContainer = presets,
            divider = divider,
        });
    }

    static SceneObject Cells(string name, int columns)
    {
        const float Gap = 2;
        // What is left of the width after both margins and the gaps is shared by the columns: four
        // give (490 - 16 - 6) / 4 = 117 each, three give (490 - 16 - 4) / 3, about 156.7.
        var size = new Vector2((Width - 2 * Margin - (columns - 1) * Gap) / columns, 48);
        return new SceneObject(name, new UiRect(), new GridLayout { Columns = columns, CellSize = size, Spacing = new Vector2(Gap, 4) });
    }

    protected override IReadOnlyList<Element> Render()
    {
        // A closed menu returns before the layout is touched, so everything below has to be set
        // again on each render that shows it.
        if (!props.CameraPresetsState.CameraViewsMenuVisibility.IsVisible()) return NoChildren;

        bool isWhiteboard = props.ActiveModeState.PlayMode == PLAY_MODE_VIEWS.WHITEBOARD;
        cameraContainersContainer.SetSizeData(isWhiteboard
            ? CameraPresetsState.CameraViewsMenuWhiteboard_UiRect
            : CameraPresetsState.CameraViewsMenuStandard_UiRect);
        // Ends where the bar below it ends, before the list of plays.
        panel.AnchoredPosition = new Vector2(isWhiteboard ? -35 : 0, 0);

        CAMERA_VIEWS current = props.CameraState.CameraView;
        // Only the free and the flat view have an entry. For the others presets is null, the upper
        // grid and the line are switched off, and the list of places below comes out empty.
        bool hasPresets = props.CameraPresetsState.CameraPresetDataByView.TryGetValue(current, out CameraPresetsState.CameraPresetData? presets);
        cameraPresetsContainer.SetActive(hasPresets);
        divider.SetActive(hasPresets);

        // The number here is the enum's value, not the button's place in the row.
        IEnumerable<Element> views = CameraViewExtensions.OfferedViews(props.ActivePlayState, props.ActiveModeState, props.PlayDrawerState, props.VrState)
            .Select(view => CameraButtonComponent.Element
                .Key($"{view}_BUTTON")
                .Parent(cameraViewsContainer)
                .Action(ACTIONS.BOTTOM_MENU_CAMERA_VIEW_SELECT)
                .Index((int)view)
                .Name(view.ViewToString())
                .IsSelected(view == current));
        // Here the number is the place in the current sport's list, by which
        // CameraPresetsMiddleware looks the preset up. At a current index of -1, after the camera
        // was moved by hand, no button is selected. The lambda runs only for presets that exist,
        // so presets cannot be null inside it.
        IEnumerable<Element> places = (presets?.GetPresetsForCurrentSport() ?? [])
            .Select((preset, index) => CameraButtonComponent.Element
                // Two views may have a preset of the same name, in another place of their rows.
                .Key($"{current} {preset.Name}")
                .Parent(cameraPresetsContainer)
                .Action(ACTIONS.BOTTOM_MENU_CAMERA_PRESET_SELECT)
                .Index(index)
                .Name(preset.Name)
                .IsSelected(index == presets!.CurrentPresetIndex));
        return [.. views, .. places];
    }

    protected override void Unmount() => Object.Destroy();
}
