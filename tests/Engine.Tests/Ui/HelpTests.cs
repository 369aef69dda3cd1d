/*
 * Checks the aids around the controls: the mouse cursor, tooltips, the size of a dialog in small
 * windows, and the selection and caret keys of text fields. Each test fills the fixture's canvas,
 * moves or waits through the hand and reads what the world then shows. Tooltips depend on time, so
 * those tests let it pass before they look. Places count from the top, but pointer heights from
 * the bottom of a window 720 high.
 */
using System.Numerics;
using Engine.Testing;
using Engine.Ui;
using static Engine.Ui.Make;

namespace Engine.Tests.Ui;

/// <summary>What tells a user what lies under the mouse.</summary>
public sealed class HelpTests : CanvasFixture
{
    [Fact]
    public void TheMouseShowsWhatItCanDoThere()
    {
        canvas.Add(
            Button("Save", ButtonLook.Primary).At(0, 0, 100, 50).Out(out Button save),
            TextField("Name").At(0, 100, 100, 50),
            Text("Title", Theme.Body).At(0, 200, 100, 50));
        world.Frames.Step();
        Assert.Equal(MouseCursor.Hand, At(25));
        Assert.Equal(MouseCursor.Text, At(125));
        Assert.Equal(MouseCursor.Arrow, At(225));
        save.IsInteractable = false;
        Assert.Equal(MouseCursor.Arrow, At(25));

        // Takes a distance from the top and turns it into a pointer height. The move runs a frame,
        // so the cursor read afterwards belongs to the new place.
        MouseCursor At(float down)
        {
            hand.Move(new Vector2(50, 720 - down));
            return world.Get<Pointers>().Cursor;
        }
    }

    [Fact]
    public void AHintComesToAMouseThatRestsAndToTheFocusAndStaysInTheWindow()
    {
        canvas.Add(
            IconButton("close", ButtonLook.Quiet).Hinted("Close this play and go back to the playbook").Named("Close").Pin(Side.TopRight, 0, 0, 50, 50),
            Button("Other", ButtonLook.Quiet).At(0, 0, 100, 50));
        world.Frames.Step();
        hand.Move(new Vector2(1260, 700));
        // After 0.3 seconds there is no hint yet; at 0.7 in all there is.
        hand.Wait(0.3f);
        Assert.False(hand.Sees("Tooltip"));
        hand.Wait(0.4f);
        Rect box = hand.Find("Tooltip").Children[0].Get<UiRect>()!.PixelArea;
        // The button fills the top right corner down to 670. The hint must lie beneath it and may
        // not pass the right edge at 1280.
        Assert.InRange(box.Right, 1000, 1280);
        Assert.InRange(box.Top, 600, 670);

        // The click sends the hint away, and resting on the same spot does not bring it back. The
        // focus does, and it goes as the focus moves on.
        hand.Click("Close");
        hand.Wait(1);
        Assert.False(hand.Sees("Tooltip"));
        hand.Hit(Key.Tab);
        hand.Wait(1);
        Assert.True(hand.Sees("Tooltip"));
        hand.Hit(Key.Tab);
        hand.Wait(0.1f);
        Assert.False(hand.Sees("Tooltip"));
    }

    [Fact]
    public void OnlyANameThatIsCutShortIsWrittenOut()
    {
        canvas.Add(Card("Shell", 0), Card("Shell against the zone, with a late switch", 100));
        world.Frames.Step();
        hand.Move(new Vector2(50, 700));
        hand.Wait(1);
        Assert.False(hand.Sees("Tooltip"));
        hand.Move(new Vector2(50, 600));
        hand.Wait(1);
        Assert.Equal("Shell against the zone, with a late switch", hand.Find("Tooltip").GetBelow<Label>()!.Text);

        // The hint is the label itself, limited to one line. "Shell" fits into the width of 100
        // and needs no hint; the long name is cut and does.
        static SceneObject Card(string name, float down)
        {
            SceneObject text = Text(name, Theme.Body with { MaxLines = 1 }).Fill().Out(out Label label);
            return Pressable(ButtonLook.Quiet).Hinted(label).At(0, down, 100, 50).Holding(text);
        }
    }

    [Fact]
    public void ADialogIsDrawnLargerInASmallWindowThatHasRoomForIt()
    {
        SceneObject dialog = new SceneObject("Dialog", new Canvas { Order = 1, Rooms = [new Vector2(500, 300)] })
            .Holding(Button("Yes", ButtonLook.Primary).Pin(Side.Center, 0, 0, 400, 48));
        canvas.Add(Button("Behind", ButtonLook.Primary).Pin(Side.Center, 0, 200, 400, 48));
        world.Scenes.Permanent.Add(dialog);
        int pressed = 0;
        hand.Find("Yes").Get<Button>()!.Clicked.Add(() => pressed++);
        // Each row gives a window and the expected scale of the dialog and of the canvas behind.
        // At a width of 300 the room of 500 allows 300 / 500 = 0.6, while the canvas shrinks to
        // 300 / 1280. At 400 the dialog stays at 0.75, though its room would allow 0.8.
        foreach ((Vector2 window, float dialogUnit, float screenUnit) in ((Vector2, float, float)[])
            [(new(1280, 720), 1, 1), (new(640, 360), 0.75f, 0.5f), (new(400, 720), 0.75f, 0.3125f), (new(300, 720), 0.6f, 300f / 1280)])
        {
            world.Screen.Resize(window, 1);
            world.Frames.Step();
            Rect yes = hand.Find("Yes").Get<UiRect>()!.PixelArea;
            Assert.Equal(48 * dialogUnit, yes.Height, 0.01f);
            Assert.Equal(48 * screenUnit, hand.Find("Behind").Get<UiRect>()!.PixelArea.Height, 0.01f);
            Assert.True(Vector2.Distance(window / 2, yes.Center) < 0.01f);
            // One pixel inside the corner must press and one outside must not, so four windows
            // give four presses. This shows that hits follow the drawn scale.
            hand.Click(yes.Min + Vector2.One);
            hand.Click(yes.Min - Vector2.One);
        }

        Assert.Equal(4, pressed);
    }

    [Fact]
    public void ShiftAndAClickSelectUpToThere()
    {
        canvas.Add(TextField("Name").At(0, 0, 300, 50).Out(out TextField name));
        name.Text = "Kwame Oduvale";
        world.Frames.Step();
        hand.Click(new Vector2(16 + 9 * 2, 700));
        // Built by hand because Press takes no modifiers. The text starts 16 in and the test
        // counts 9 for each letter, so the clicks fall at 2 and 5. Shift keeps the anchor at the
        // first.
        hand.Do(new InputEvent(InputKind.PointerDown) { Position = new Vector2(16 + 9 * 5, 700), Modifiers = KeyModifiers.Shift });
        Assert.Equal((2, 5), (name.SelectionAnchor, name.Caret));
    }
    /// <summary>
    /// Caret 0 is in the empty first line, where both keys stay at 0. Caret 3 is in "next", which
    /// starts at 1, after the first break, and ends at 5, before the second.
    /// </summary>
    [Theory]
    [InlineData(0, 0, 0)]
    [InlineData(3, 1, 5)]
    public void HomeAndEndStayInTheirLine(int caret, int start, int end)
    {
        canvas.Add(TextField("Notes", hasLines: true).At(0, 0, 300, 200).Out(out TextField notes));
        notes.Text = "\nnext\nlast";
        world.Get<Focus>().Select(notes);
        notes.Select(caret, caret);
        hand.Hit(Key.Home);
        Assert.Equal(start, notes.Caret);
        hand.Hit(Key.End);
        Assert.Equal(end, notes.Caret);
    }
}
