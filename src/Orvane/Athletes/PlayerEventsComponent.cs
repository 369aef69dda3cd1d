/*
 * Passes hovering over a player to an optional callback and turns a tap into a dispatched click
 * action with the player's id.
 */
using Engine.Ui;
using Kelvo;

namespace Orvane;

/// <summary>Tells the program which player was tapped. In a headset the press counts, everywhere else the click.</summary>
[AutoGenerateComponentMethods]
[MountMethod_AttachBehaviour]
public sealed partial class PlayerEventsComponent : OrvaneComponent<PlayerEventsComponent.Props>, IPointerHandler
{
    public struct Props
    {
        public string PlayerId;
        public Action<bool>? OnPointerOver;
        public VRState VrState;
    }

    /// <summary>
    /// Down and Click never both pass, or one tap could dispatch twice; OnPointer relies on this,
    /// taking whatever is not hovering for a tap.
    /// </summary>
    public bool Handles(PointerKind kind) =>
        kind is PointerKind.Enter or PointerKind.Exit || kind == (props.VrState.UsingVR ? PointerKind.Down : PointerKind.Click);

    public void OnPointer(in PointerEvent happened)
    {
        switch (happened.Kind)
        {
            // The callback gets true on entering, false on leaving.
            case PointerKind.Enter or PointerKind.Exit: props.OnPointerOver?.Invoke(happened.Kind == PointerKind.Enter); break;
            default: Dispatch(ACTIONS.INPUT_PLAYER_CLICK, props.PlayerId); break;
        }
    }

    protected override void Unmount() => Remove();
}
