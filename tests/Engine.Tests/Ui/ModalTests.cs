/*
 * Checks which control gets the keys when dialogs open, cover each other and go away. Buttons and
 * fields write what happened to them into told, so one list shows both which of them answered and
 * in what order. The first test follows Enter through a single dialog, the second through two
 * canvases stacked over a text field.
 */
using Engine.Ui;
using static Engine.Ui.Make;

namespace Engine.Tests.Ui;

public sealed class ModalTests : CanvasFixture
{
    readonly List<string> told = [];

    [Fact]
    public void ADialogStartsWhereItWantsAndEnterPressesItsDefaultButton()
    {
        Focus focus = world.Get<Focus>();
        SceneObject Press(string name, Action pressed) =>
            Button(name, ButtonLook.Primary).Named(name).Set<Button>(button => button.Clicked.Add(pressed)).Sized(height: 40);
        SceneObject dialog = Column(0).With(new Modal()).Fill().Holding(
            Press("Behind", () => told.Add("other")),
            TextField("Name").FocusedFirst().Out(out TextField name),
            TextField("Notes", hasLines: true).Out(out TextField notes),
            Press("Save", () => told.Add("save")).PressedByEnter().Out(out Button save));
        // Ended and Submitted are told apart, because leaving a field ends it without submitting
        // it.
        name.Ended.Add(text => told.Add("end " + text));
        name.Submitted.Add(text => told.Add("submit " + text));
        canvas.Add(Press("Open", () => dialog.SetActive(true)).PressedByEnter().At(0, 0, 100, 40), dialog.Off());
        world.Frames.Step();

        // The Enter that opens it is still held.
        hand.Hit(Key.Tab);
        hand.Do(new InputEvent(InputKind.KeyDown) { Key = Key.Enter });
        // The key went down once and only repeats; if the repeat counted as a press, the field
        // would submit and Save would be pressed.
        hand.Do(new InputEvent(InputKind.KeyDown) { Key = Key.Enter, IsRepeat = true });
        Assert.True(name.HasFocusRing);
        Assert.Empty(told);

        hand.Type("Mo");
        hand.Hit(Key.Enter);
        // Enter in a field of one line ends it, submits it and only then presses the default
        // button.
        Assert.Equal(["end Mo", "submit Mo", "save"], told);
        hand.Type("a");
        hand.Hit(Key.Tab);
        hand.Hit(Key.Enter);
        // Tab ends the name without submitting, and the Enter after it goes to the notes, which
        // take it as a new line instead of pressing Save.
        Assert.Equal(["end Mo", "submit Mo", "save", "end Moa"], told);
        Assert.Equal("\n", notes.Text);

        // A disabled one does not pass the key on to what lies behind the dialog.
        save.IsInteractable = false;
        focus.Select(name);
        hand.Hit(Key.Enter);
        // The field still submits, but no "save" follows it.
        Assert.Equal("submit Moa", told[^1]);
    }

    [Fact]
    public void WhatLiesOnTopHasTheKeysAndTypingGoesOnWhenItIsGone()
    {
        SceneObject Cover(int order, Modal modal) => new SceneObject("Cover", new Canvas { Order = order }, modal)
            .Holding(Button("OK", ButtonLook.Primary).PressedByEnter().Set<Button>(ok => ok.Clicked.Add(() => told.Add($"answer {order}"))).At(0, 0, 100, 40));
        canvas.Add(TextField("Name").At(0, 100, 200, 40).Out(out TextField name));
        world.Frames.Step();
        hand.Hit(Key.Tab);
        hand.Type("Jo");

        // The higher order is added first, so it is the order that decides who is on top.
        SceneObject alert = world.Scenes.Permanent.Add(Cover(40, new Modal())), veil = world.Scenes.Permanent.Add(Cover(30, new Modal()));
        hand.Type("x");
        hand.Hit(Key.Enter);
        Assert.Equal(["answer 40"], told);
        // This one is gone at once, so the next Enter reaches the veil without a step; Destroy
        // below is followed by one.
        alert.DestroyNow();
        hand.Hit(Key.Enter);
        Assert.Equal(["answer 40", "answer 30"], told);
        veil.Destroy();
        world.Frames.Step();
        hand.Type("e");
        // The x typed under the covers is lost, and typing goes on behind "Jo" without selecting
        // the field again.
        Assert.Equal("Joe", name.Text);
    }
}
