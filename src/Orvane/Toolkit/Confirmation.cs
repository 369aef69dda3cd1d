using Engine;
using Engine.Ui;
using static Engine.Ui.Make;

namespace Orvane;

/// <summary>A dialog that a button opens before something is done that cannot be taken back. Escape is "no".</summary>
public sealed class Confirmation : Component
{
    /// <param name="opener">Only asks; <paramref name="yes"/> does it.</param>
    /// <returns>The dialog, to be laid over the whole screen.</returns>
    public static SceneObject Before(Button opener, string question, string text, SceneObject yes, string no)
    {
        var modal = new Modal();
        SceneObject dialog = new SceneObject("Confirmation", new UiRect(), modal, new Confirmation()).Holding(Plate(Theme.Veil).Fill(),
            Panel().With(new VerticalLayout { Padding = 24, Spacing = 12 }).Fitted(margin: 24).Pin(Side.Center, 0, 0, 480, 200).Holding(
                Text(question, Theme.Heading with { Wraps = true }),
                Text(text, Theme.Body, Theme.Text2),
                Row(12, new Padding(0, 12, 0, 0), yes.Sized(160, 48),
                    Button(no, ButtonLook.Primary).PressedByEnter().Out(out Button refusal).Sized(height: 48).Stretched())));
        opener.Clicked.AddLasting(() => dialog.SetActive(true));
        yes.Get<Button>()!.Clicked.AddLasting(Close);
        refusal.Clicked.AddLasting(Close);
        modal.Cancelled.AddLasting(Close);
        return dialog.Off();

        void Close() => dialog.SetActive(false);
    }

    /// <summary>It does not wait behind a screen that was left.</summary>
    protected override void OnDisabled() => Object.SetActive(false);
}
