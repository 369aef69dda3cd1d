/*
 * Gives a confirmation strip its shared body: question, explanation, a Cancel and a Send button.
 * Screen builds the object for a template, and its menu delegate creates the derived component
 * around the two buttons, so a subclass supplies the texts, the confirming action and the mark
 * that Render puts on the field. A press does two things: the button sends its own action, and the
 * handler added in DidAwake goes back one route.
 */
using Engine;
using Engine.Ui;
using Kelvo;
using static Engine.Ui.Make;

namespace Orvane;

/// <summary>
/// Asks the coach whether to send everybody to what is marked on the field. It lies over the play bar, so that no more is covered.
/// </summary>
public abstract class HostConfirm<TProps> : OrvaneComponent<TProps> where TProps : struct
{
    const float Width = 740, MarginInNarrowWindow = 20;

    public required Button confirmButton { get; init; }
    public required Button cancelButton { get; init; }

    protected static int MaxPoolSize(TProps props) => 1;

    protected static SceneObject Screen(
        string name, string question, string explanation, ACTIONS confirm, Func<Button, Button, HostConfirm<TProps>> menu)
    {
        SceneObject strip = Panel().Pin(Side.Bottom, 0, 24, Width, 72).Holding(
            Text(question, Theme.Section).At(24, 12, 364, 26),
            Text(explanation, Theme.Compact with { Weight = 400 }, Theme.Text2).At(24, 38, 364, 22),
            Button("Cancel", ButtonLook.Secondary).Named("CancelButton").Pin(Side.Right, 148, 0, 120, 48)
                .Sends(ACTIONS.CANCEL_PLAYER_MOVE).With(new EscapePresses()).Out(out Button cancelButton),
            Button("Send", ButtonLook.Primary).Named("ConfirmButton").Pin(Side.Right, 12, 0, 124, 48)
                .Sends(confirm).Out(out Button confirmButton));
        var canvas = new Canvas { Order = ScreenOrder.Menus + 1, Rooms = NarrowWindow.FieldRooms, IsFilmed = false };
        return new SceneObject(name, canvas, menu(confirmButton, cancelButton)).Holding(strip);
    }

    protected override void DidAwake()
    {
        cancelButton.Clicked.AddLasting(() => Dispatch(ACTIONS.GO_BACK_ROUTE));
        confirmButton.Clicked.AddLasting(() => Dispatch(ACTIONS.GO_BACK_ROUTE));
        // Screen holds the strip as the only child, so index 0 is the strip. A child put before it
        // would be resized in its place.
        UiRect strip = Object.Children[0].Get<UiRect>()!;
        NarrowWindow.Follow(Object, () =>
        {
            float room = Object.Get<Canvas>()!.Size.X - 2 * MarginInNarrowWindow;
            // Nothing of the bar looks out at its sides.
            float bar = Object.Get<Canvas>()!.Size.X - 2 * BottomMenuUIController.Margin;
            // When NarrowWindow holds the object, a canvas 440 wide gives a strip of 440 - 2 * 20
            // = 400. Otherwise the strip is never narrower than 740.
            strip.Size = strip.Size with { X = NarrowWindow.Holds(Object) ? room : MathF.Max(Width, bar) };
        });
    }

    protected override void Unmount() => LocalPoolManager.Free(Object);
}
