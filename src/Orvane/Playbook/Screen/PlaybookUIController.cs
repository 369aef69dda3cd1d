using Engine;
using Engine.Ui;
using Kelvo;

namespace Orvane;

/// <summary>Shows the playbook over the whole window, or beside the whiteboard.</summary>
[AutoGenerateComponentMethods]
public sealed partial class PlaybookUIController : OrvaneComponent<PlaybookUIController.Props>
{
    public struct Props
    {
        public ActiveModeState ActiveModeState;
        public VRState VrState;
    }

    public required SceneObject PlaybookCanvas { get; init; }
    public required UiRect MenuParentRect { get; init; }

    /// <summary>Takes the keys, unless a play is shown beside the menu.</summary>
    public required Modal MenuModal { get; init; }

    protected override void DidAwake() => MenuModal.Cancelled.Add(() => Dispatch(ACTIONS.SELECT_PLAY_MENU_CLOSE_MENU));

    protected override IReadOnlyList<Element> Render()
    {
        bool isWhiteboard = props.ActiveModeState.PlayMode == PLAY_MODE_VIEWS.WHITEBOARD && !props.VrState.UsingVR;
        MenuParentRect.SetSizeData(isWhiteboard ? PlaybookUIState.MenuRect_Whiteboard : PlaybookUIState.MenuRect_Standard);
        MenuParentRect.Object.Get<RoundedImage>()!.Color = isWhiteboard ? Theme.Ink1 : Theme.Ink0;
        bool isChoosing = props.ActiveModeState.ActiveMode == ACTIVE_MODES.SELECT_PLAY_MENU_ACTIVE;
        MenuModal.IsEnabled = isChoosing;
        PlaybookCanvas.SetActive(isChoosing || isWhiteboard);
        return NoChildren;
    }
}
