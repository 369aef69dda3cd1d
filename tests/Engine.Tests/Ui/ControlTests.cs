/*
 * Uses the slider, toggle, radio group, scroll list, dropdown and text field as a user would, and
 * compares what they told. Each test puts its controls on the fixture's canvas and runs one frame
 * to lay them out, then acts through the hand, which runs a frame for each event. Listeners append
 * to one list, so an assertion covers the whole history since the start or the last clear.
 * Controls are placed from the top left of a window 720 high, while pointer positions count from
 * the bottom left.
 */
using System.Numerics;
using Engine.Testing;
using Engine.Ui;
using static Engine.Ui.Make;

namespace Engine.Tests.Ui;

public class ControlTests : CanvasFixture
{
    /// <summary>
    /// xunit makes a new instance for each test, so the list starts empty every time.
    /// </summary>
    readonly List<string> told = [];

    /// <summary>
    /// No frame runs here, so a test must step one before it reads an area or clicks.
    /// </summary>
    T Put<T>(T control, float x, float y, float width, float height, params SceneObject[] children) where T : Control
    {
        canvas.Add(Plate(Color.White).With(control).At(x, y, width, height).Holding(children));
        return control;
    }

    [Fact]
    public void ASliderFollowsPointerKeysAndRangeButTellsOnlyOfTheUser()
    {
        SceneObject knob = Plate(Color.White).Pin(Side.Left, -10, 0, 20, 20);
        Slider slider = Put(new Slider { Knob = knob.Get<UiRect>(), Max = 10, IsWhole = true }, 100, 100, 200, 40, knob);
        slider.Changed.Add(value => told.Add($"{value}"));
        world.Frames.Step();

        // The slider spans 100 to 300, so 262 stands for 8.1 of 10, rounded to 8. The knob then
        // sits at 100 + 0.8 * 200 = 260, the place of the whole value and not of the pointer.
        hand.Click(new Vector2(262, 600));
        Assert.Equal(["8"], told);
        Assert.Equal(260, Hand.MiddleOf(knob).X, 0.1f);
        // Taken beside its middle it moves with the pointer and does not jump.
        hand.Drag(new Vector2(266, 600), new Vector2(228, 500), steps: 1);
        // The knob was taken 6 to the right of its middle, so 228 puts the middle at 222, which is
        // 6.1 and rounds to 6.
        Assert.Equal(["8", "6"], told);

        // Show and the narrower range change the value to 3 and then 2 without telling. The second
        // Home adds nothing either, as the value is already 0.
        slider.Show(3);
        slider.SetRange(0, 2);
        Assert.Equal(2, slider.Value);
        world.Get<Focus>().Select(slider);
        hand.Hit(Key.Left);
        hand.Hit(Key.Home);
        hand.Hit(Key.Home);
        Assert.Equal(["8", "6", "1", "0"], told);
    }

    [Fact]
    public void TogglesAndRadioGroupsTellOfClicksAndNotOfWhatIsShown()
    {
        Toggle toggle = Put(new Toggle(), 0, 0, 50, 50);
        toggle.Changed.Add(value => told.Add($"toggle {value}"));
        SceneObject Press(float x) => Plate(Color.White).With(new Button()).At(x, 0, 50, 50);
        SceneObject row = Box(Press(0), Press(50)).At(0, 100, 100, 50);
        var group = new RadioGroup();
        group.Changed.Add(value => told.Add($"radio {value}"));
        canvas.Add(row.With(group));
        world.Frames.Step();

        // Show is silent, so the click turns the toggle off and is told first. Setting IsOn to the
        // value it already has tells nothing, but a real change does.
        toggle.Show(true);
        hand.Click(toggle.Object);
        toggle.IsOn = false;
        toggle.IsOn = true;
        group.Show(1);
        Assert.Equal(1, group.Value);
        // Show(1) has already chosen this one, yet the click on it is told.
        hand.Click(row.Children[1]);
        hand.Click(row.Children[0]);
        Assert.Equal(["toggle False", "toggle True", "radio 1", "radio 0"], told);
    }

    [Fact]
    public void AListScrollsByWheelDragAndBarAndStillTakesClicks()
    {
        SceneObject content = Box().At(0, 0, 200, 1000), handle = Plate(Color.White), bar = Plate(Color.White).At(190, 0, 10, 300).Holding(handle);
        var barControl = new ScrollBar { Handle = handle.Get<UiRect>() };
        var scroll = new ScrollView { Content = content.Get<UiRect>(), BarDown = barControl };
        for (int i = 0; i < 20; i++)
        {
            // Each closure needs its own copy, or every row would report the final value of the
            // loop variable.
            int number = i;
            var button = new Button();
            button.Clicked.Add(() => told.Add($"row {number}"));
            content.Add(Plate(Color.White).With(button).At(0, i * 50, 180, 50));
        }

        canvas.Add(Plate(Color.White).At(0, 0, 200, 300).With(new Mask()).With(scroll).Holding(content, bar.With(barControl)));
        world.Frames.Step();
        Assert.Equal(0.3f, barControl.Share);

        hand.Turn(new Vector2(50, 600), -1);
        for (int i = 0; i < 40; i++) world.Frames.Step();
        Assert.Equal(new Vector2(0, 90), scroll.Offset);
        // One below the top edge at an offset of 90 is 91 into the content, within row 1 (50 to
        // 100).
        hand.Click(new Vector2(50, 719));
        // Dragging by 100 moves the offset from 90 to about 190 and must not count as a click. The
        // list then runs on after the release, hence the range and the extra step.
        hand.Drag(new Vector2(50, 500), new Vector2(50, 600));
        Assert.Equal(["row 1"], told);
        Assert.InRange(scroll.Offset.Y, 190, 210);
        float before = scroll.Offset.Y;
        world.Frames.Step();
        Assert.True(scroll.Offset.Y > before);

        // This is 299 down a bar 300 high, so the list goes to its end: 1000 - 300 = 700.
        hand.Click(new Vector2(195, 421));
        Assert.Equal((700f, 0f), (scroll.Offset.Y, scroll.Position.Y));
        scroll.Reveal(content.Children[2].Get<UiRect>()!, margin: 0);
        Assert.Equal(100, scroll.Offset.Y);

        // In a window of any size the list keeps to the finger.
        world.Screen.Resize(new Vector2(2560, 1440), 1);
        hand.Press(new Vector2(100, 1200));
        hand.Move(new Vector2(100, 1240));
        // Read only after a first move, once the drag is under way, so that just the next 60
        // pixels are compared.
        float seen = content.Get<UiRect>()!.PixelArea.Top;
        hand.Move(new Vector2(100, 1300));
        Assert.Equal(seen + 60, content.Get<UiRect>()!.PixelArea.Top, 0.1f);
        hand.Release(new Vector2(100, 1300));
        content.Get<UiRect>()!.Height = 200;
        world.Frames.Step();
        Assert.Equal((0f, 1f), (scroll.Offset.Y, barControl.Share));
    }

    [Fact]
    public void ADropdownOpensAListThatClosesByChoiceAndByMissingIt()
    {
        var dropdown = Put(new Dropdown
        {
            List = () =>
            {
                SceneObject content = Box().Pin(Side.Top, 0, 0, 188, 0);
                return Plate(Color.Black).With(new ScrollView { Content = content.Get<UiRect>() }).Holding(content);
            },
            Row = text => Plate(Color.White).With(new Toggle()).Holding(Text(text, Theme.Control)),
        }, 100, 100, 200, 40);
        dropdown.Changed.Add(value => told.Add($"{value}"));
        dropdown.SetOptions(["A to Z", "Z to A", "New to Old"]);
        dropdown.Show(2);
        world.Frames.Step();

        hand.Click(dropdown.Object);
        dropdown.SetOptions(["A to Z", "Z to A", "New to Old"]);
        Assert.True(dropdown.IsOpen, "the same options are no reason to close the list");
        SceneObject blocker = canvas.Find("Blocker")!;
        Assert.Equal(3, blocker.GetAllBelow<Toggle>().Count());
        UiRect control = dropdown.Object.Get<UiRect>()!, list = blocker.Children[0].Get<UiRect>()!;
        // At the lower edge of the window it opens upwards.
        control.AnchoredPosition -= new Vector2(0, 500);
        // The open list is placed anew in a frame, so each move of the control needs a step before
        // the areas are compared.
        world.Frames.Step();
        Assert.Equal(control.Area.Top + dropdown.Gap, list.Area.Y);
        control.AnchoredPosition += new Vector2(50, 800);
        world.Frames.Step();
        Assert.Equal((control.Area.X, control.Area.Y - dropdown.Gap), (list.Area.X, list.Area.Top));
        hand.Click(blocker.GetAllBelow<Toggle>().First().Object);
        Assert.Equal(["0"], told);
        Assert.True(blocker.IsDestroyed && !dropdown.IsOpen);

        hand.Click(dropdown.Object);
        hand.Click(new Vector2(900, 300));
        Assert.False(dropdown.IsOpen);
        world.Get<Focus>().Select(dropdown, isShown: true);
        hand.Hit(Key.Enter);
        // Down goes from the current choice 0 to 1, and Enter takes it and gives the focus back to
        // the dropdown.
        hand.Hit(Key.Down);
        hand.Hit(Key.Enter);
        Assert.Equal(["0", "1"], told);
        Assert.True(dropdown.HasFocusRing);
        hand.Hit(Key.Enter);
        hand.Hit(Key.Escape);
        Assert.False(dropdown.IsOpen);

        // Option 1 is gone after this, but only the assignment of -1 is told.
        dropdown.SetOptions(["Only"]);
        dropdown.Value = -1;
        Assert.Equal(["0", "1", "-1"], told);
    }

    [Fact]
    public void ATextFieldIsTypedIntoSelectedAndLeft()
    {
        SceneObject place = new SceneObject("Text", new UiRect(), new TextFieldFace()).Fill(), hint = Text("Email", Theme.Control);
        var field = Put(new TextField { Face = place.Get<TextFieldFace>(), Placeholder = hint, CharacterLimit = 12 }, 0, 0, 200, 40, place, hint);
        field.Changed.Add(text => told.Add(text));
        field.Ended.Add(text => told.Add("end " + text));
        world.Frames.Step();

        hand.Type("x");
        hand.Click(field.Object);
        Assert.True(world.Get<Focus>().IsTyping);
        hand.Type("ab c");
        Assert.Equal(["a", "ab", "ab ", "ab c"], told);
        Assert.False(hint.IsActive);

        told.Clear();
        // Selects and cuts the last word, then pastes it at the start.
        hand.Hit(Key.Left, KeyModifiers.Shift | KeyModifiers.Control);
        hand.Hit(Key.X, KeyModifiers.Control);
        hand.Hit(Key.Home);
        hand.Hit(Key.V, KeyModifiers.Control);
        Assert.Equal("cab ", field.Text);
        // Sent whole, because Type would split it into single chars. One Backspace must remove the
        // thumb and its skin tone together.
        hand.Do(new InputEvent(InputKind.Text) { Text = "👍🏽" });
        Assert.Equal("c👍🏽ab ", field.Text);
        hand.Hit(Key.Backspace);
        Assert.Equal("cab ", field.Text);

        hand.Hit(Key.A, KeyModifiers.Control);
        // The line break becomes a space, and the limit of 12 characters cuts off the last word.
        world.Outside.Desktop.Clipboard = "first\nsecond line";
        hand.Hit(Key.V, KeyModifiers.Control);
        Assert.Equal("first second", field.Text);

        var texts = new List<string>();
        // Three steps back, one forward by Shift+Z, then three by Y. The last finds nothing left
        // to redo, so the text stays.
        foreach ((Key key, KeyModifiers more) in ((Key, KeyModifiers)[])
            [(Key.Z, 0), (Key.Z, 0), (Key.Z, 0), (Key.Z, KeyModifiers.Shift), (Key.Y, 0), (Key.Y, 0), (Key.Y, 0)])
        {
            hand.Hit(key, KeyModifiers.Control | more);
            texts.Add(field.Text);
        }

        Assert.Equal(["cab ", "c👍🏽ab ", "cab ", "c👍🏽ab ", "cab ", "first second", "first second"], texts);

        told.Clear();
        // Enter ends the editing, and the click elsewhere must not tell of it again.
        hand.Hit(Key.Enter);
        hand.Click(new Vector2(900, 300));
        Assert.Equal(["end first second"], told);
        Assert.False(field.HasFocus);

        field.IsPassword = true;
        Assert.Equal("••••••••••••", field.ShownText);
        hand.Hit(Key.Tab);
        hand.Hit(Key.C, KeyModifiers.Control);
        Assert.Equal("first\nsecond line", world.Outside.Desktop.Clipboard);
    }
}
