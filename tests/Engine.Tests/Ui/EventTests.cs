/*
 * Checks which object a pointer event reaches and where keys move the focus, on flat canvases, on
 * a canvas in the scene and on colliders seen by a camera. Most tests put boxes with listeners in
 * the world, run a frame to lay them out, act through the hand and compare the lines that were
 * told. The lines come in the order of the events, so the assertions fix the sequence as well as
 * the receivers. Boxes and pointer positions both count from the bottom left, so their numbers
 * compare directly.
 */
using System.Numerics;
using Engine.Rendering;
using Engine.Ui;

namespace Engine.Tests.Ui;

public class EventTests : CanvasFixture
{
    /// <summary>
    /// Draws nothing, but as a Graphic it gives a box something for the pointer to hit.
    /// </summary>
    sealed class Plate : Graphic
    {
        public override void Paint(IPainter painter, Rect area) { }
    }

    /// <summary>
    /// Reports the kinds it was given and no others. A kind it does not handle is missing from the
    /// told lines, which does not mean that it did not happen.
    /// </summary>
    sealed class Listener(Action<PointerEvent> tell, params PointerKind[] kinds) : Component, IPointerHandler
    {
        public bool Handles(PointerKind kind) => kinds.Contains(kind);

        /// <summary>
        /// Keeps the point of the last Down that came with a hit; other events leave it as it is.
        /// </summary>
        public Vector3 PressedAt { get; private set; }

        public void OnPointer(in PointerEvent happened)
        {
            if (happened is { Kind: PointerKind.Down, Hit: { } hit }) PressedAt = hit.Point;
            tell(happened);
        }
    }

    readonly List<string> told = [];

    /// <summary>
    /// Both anchors lie at the lower left corner, so the offsets are plain canvas coordinates. The
    /// extra components come last and keep their order, which decides who is told first on one
    /// object.
    /// </summary>
    static SceneObject Box(string name, float x, float y, float width, float height, params Component[] more) =>
        new(name, [new UiRect { AnchorMax = Vector2.Zero, OffsetMin = new(x, y), OffsetMax = new(x + width, y + height) }, new Plate(), .. more]);

    /// <summary>
    /// A line reads name, kind, pointer number, as in "over Down 0".
    /// </summary>
    Listener Listen(string name, params PointerKind[] kinds) => new Listener(happened => told.Add($"{name} {happened.Kind} {happened.Pointer}"), kinds);

    [Fact]
    public void AClickReachesWhatLiesOnTopAndItsNearestHandler()
    {
        var button = new Button();
        button.Clicked.Add(() => told.Add("clicked"));
        SceneObject below = Box("below", 0, 0, 200, 200, Listen("below", PointerKind.Down, PointerKind.Click));
        SceneObject over = Box("over", 0, 0, 100, 100, button,
            Listen("over", PointerKind.Enter, PointerKind.Exit, PointerKind.Down, PointerKind.Up, PointerKind.Click));
        canvas.Add(below, over.Add(Box("label", 10, 10, 20, 20)));
        world.Frames.Step();

        // The label on top handles nothing, so its parent gets the events, and the box below gets
        // none. The button comes before the listener on the same object, so "clicked" precedes
        // "over Click 0".
        hand.Click(new Vector2(15, 15));
        Assert.Equal(["over Enter 0", "over Down 0", "over Up 0", "clicked", "over Click 0"], told);
        Assert.Equal(ControlState.Hovered, button.State);

        told.Clear();
        hand.Press(new Vector2(15, 15));
        Assert.Equal(ControlState.Pressed, button.State);
        // The release goes to the box that was pressed, though the pointer has left it, and makes
        // no click. The box below listens for Down and Click and rightly stays silent.
        hand.Move(new Vector2(150, 150));
        hand.Release(new Vector2(150, 150));
        Assert.Equal(["over Down 0", "over Exit 0", "over Up 0"], told);

        told.Clear();
        // A disabled button does not click but still covers what lies below it.
        button.IsInteractable = false;
        hand.Click(new Vector2(15, 15));
        Assert.DoesNotContain("clicked", told);
        Assert.DoesNotContain("below Down 0", told);

        // With BlocksPointer off the same click passes through to the box below. Only the last two
        // lines are compared, as the earlier click left its own.
        over.Add(new FadeGroup { BlocksPointer = false });
        hand.Click(new Vector2(15, 15));
        Assert.Equal(["below Down 0", "below Click 0"], told[^2..]);
    }

    [Fact]
    public void FingersAreIndependentAndAHiddenControlLetsGo()
    {
        var key = new Button();
        SceneObject a = Box("a", 0, 0, 100, 100, key, Listen("a", PointerKind.Down, PointerKind.Drag, PointerKind.Up));
        SceneObject b = Box("b", 200, 0, 100, 100, Listen("b", PointerKind.Enter, PointerKind.Down, PointerKind.Up, PointerKind.Exit));
        canvas.Add(a, b);
        world.Frames.Step();
        // A finger enters with its press and exits after its release, hence Enter before Down and
        // Up before Exit for finger 2. Finger 1 keeps dragging its own box in between.
        hand.Press(new Vector2(50, 50), 1);
        hand.Press(new Vector2(250, 50), 2);
        hand.Move(new Vector2(60, 50), 1);
        hand.Release(new Vector2(250, 50), 2);
        Assert.Equal(["a Down 1", "b Enter 2", "b Down 2", "a Drag 1", "b Up 2", "b Exit 2"], told);

        told.Clear();
        // Losing the window's focus releases the finger that is still down; finger 2 was lifted
        // before, so it tells nothing.
        hand.Do(new InputEvent(InputKind.FocusLost));
        Assert.Equal(["a Up 1"], told);

        hand.Press(new Vector2(50, 50), 1);
        // Hiding the button while it is held must drop the press, or it would come back still
        // looking pressed.
        a.SetActive(false);
        a.SetActive(true);
        Assert.Equal(ControlState.Normal, key.State);
    }

    [Fact]
    public void TheSceneAnswersWhereNoScreenIsInTheWay()
    {
        Listener listener = Listen("player", PointerKind.Enter, PointerKind.Down, PointerKind.Drag, PointerKind.Click, PointerKind.Exit);
        // The collider sits on a child and the listener on its parent, so a hit must pass up the
        // hierarchy.
        var player = new SceneObject("player", listener).Add(new SceneObject("body", new BoxCollider { Size = new Vector3(2) }) { Layer = 10 });
        player.Transform.Position = new Vector3(0, 0, 10);
        var camera = new Camera();
        world.Scenes.Permanent.Add(player);
        world.Scenes.Permanent.Add(new SceneObject("camera", camera));
        canvas.Add(Box("panel", 0, 0, 640, 720));
        world.Frames.Step();

        // The panel covers x from 0 to 640, so 600 meets the panel and 660 the scene behind it.
        hand.Click(new Vector2(600, 360));
        Assert.Empty(told);
        hand.Click(new Vector2(660, 360));
        Assert.Equal(["player Enter 0", "player Down 0", "player Click 0"], told);
        // The body is 2 deep around z = 10, so its near face is at 9.
        Assert.Equal(9, listener.PressedAt.Z, 0.01f);

        told.Clear();
        // No second Enter, as the pointer is still over the player, and no Click, as the press
        // became a drag.
        hand.Drag(new Vector2(660, 360), new Vector2(690, 380), steps: 2);
        Assert.Equal(["player Down 0", "player Drag 0", "player Drag 0"], told);

        told.Clear();
        // The body is on layer 10, which this value leaves out, so the player loses the pointer
        // and gets no press.
        camera.PointerLayers = 1;
        hand.Click(new Vector2(660, 360));
        Assert.Equal(["player Exit 0"], told);
    }

    [Fact]
    public void AControlOnACanvasInTheSceneIsUsedThroughTheCamera()
    {
        var slider = new Slider();
        slider.Changed.Add(value => told.Add($"slider {value:0.00}"));
        var panel = new SceneObject("panel", new Canvas { Space = CanvasSpace.World, WorldScale = 2 },
            new UiRect { AnchorMax = Vector2.Zero, OffsetMax = new Vector2(200, 100) }).Add(Box("slider", 50, 25, 100, 50, slider));
        // A unit is a centimetre, and so is a pixel of the window.
        panel.Transform.SetLocal(new Vector3(0, 0, 10), Quaternion.Identity, new Vector3(0.01f));
        var wall = new SceneObject("wall", new BoxCollider { Size = new Vector3(2, 2, 0.1f) }, Listen("wall", PointerKind.Down));
        wall.Transform.Position = new Vector3(0, 0, 20);
        var camera = new Camera { IsOrthographic = true, HalfHeight = 3.6f };
        world.Scenes.Permanent.Add(panel);
        world.Scenes.Permanent.Add(wall);
        world.Scenes.Permanent.Add(new SceneObject("camera", camera));
        world.Frames.Step();

        // The panel is 200 pixels wide around the middle at 640, so it starts at 540 and the
        // slider spans 590 to 690. Pressing at 640 gives 0.50 and moving to 665 gives 0.75.
        hand.Drag(new Vector2(640, 360), new Vector2(665, 360), steps: 1);
        Assert.Equal(["slider 0.50", "slider 0.75"], told);

        told.Clear();
        // Here the panel has nothing to hit, so the wall behind it answers. Once moved to z = 5
        // the wall stands before the panel and takes the press from the slider.
        hand.Click(new Vector2(560, 360));
        wall.Transform.Position = new Vector3(0, 0, 5);
        hand.Click(new Vector2(640, 360));
        Assert.Equal(["wall Down 0", "wall Down 0"], told);
    }

    [Fact]
    public void KeysMoveTheFocusAndAModalKeepsIt()
    {
        Focus focus = world.Get<Focus>();
        var buttons = new Button[5];
        for (int i = 0; i < 4; i++)
        {
            int number = i;
            buttons[i] = new Button();
            buttons[i].Clicked.Add(() => told.Add("click " + number));
            // Lays out two rows of two: 0 and 1 at the top, 2 and 3 beneath.
            canvas.Add(Box("b" + i, i % 2 * 200, 300 - i / 2 * 100, 100, 50, buttons[i]));
        }

        world.Frames.Step();
        // An arrow needs a place to start from, so it selects nothing; Tab does.
        hand.Hit(Key.Right);
        Assert.Null(focus.Selected);
        hand.Hit(Key.Tab);
        hand.Hit(Key.Tab);
        Assert.True(buttons[1].HasFocusRing);
        // From 1 these lead to 3 and then 2. Shift+Tab goes back to 1, which Enter clicks.
        hand.Hit(Key.Down);
        hand.Hit(Key.Left);
        Assert.True(buttons[2].HasFocus);
        hand.Hit(Key.Tab, KeyModifiers.Shift);
        hand.Hit(Key.Enter);
        Assert.Equal(["click 1"], told);

        var modal = new Modal();
        modal.Cancelled.Add(() => told.Add("cancelled"));
        SceneObject dialog = Box("dialog", 0, 0, 600, 600, modal).Add(Box("ok", 10, 10, 100, 50, buttons[4] = new Button()));
        canvas.Add(dialog);
        Assert.Null(focus.Selected);
        // Two Tabs stay on the only button of the dialog instead of reaching those behind it.
        hand.Hit(Key.Tab);
        hand.Hit(Key.Tab);
        Assert.True(buttons[4].HasFocus);
        world.Input.Controller = new ControllerState { IsPresent = true, East = true };
        world.Frames.Step();
        Assert.Equal("cancelled", told[^1]);
        // The focus goes back to button 1, which had it before the dialog came.
        dialog.Destroy();
        world.Frames.Step();
        Assert.False(focus.HasModal);
        Assert.True(buttons[1].HasFocusRing);
    }

    [Fact]
    public void FromAControlThatWentDeadKeysStartAnew()
    {
        Focus focus = world.Get<Focus>();
        Button[] buttons = [new(), new(), new()];
        foreach (Button each in buttons) canvas.Add(Box("button", 0, 0, 100, 50, each));
        world.Frames.Step();
        focus.Select(buttons[0]);
        buttons[0].IsInteractable = false;
        // The selected button can no longer be used, so going backwards starts from the last one.
        hand.Hit(Key.Tab, KeyModifiers.Shift);
        Assert.Equal(buttons[2], focus.Selected);
    }

    [Fact]
    public void KeysGoWhereTheEyeWouldGo()
    {
        Focus focus = world.Get<Focus>();
        SceneObject Stop(string name, float x, float y, float width) => Box(name, x, y, width, 40, new Button());
        var drawer = new SceneObject("drawer", new UiRect(), new Forefront());
        canvas.Add(Stop("wide", 0, 100, 300), Stop("left", 0, 40, 100), Stop("right", 200, 40, 100), drawer.Add(Stop("tool", 600, 0, 50)));
        world.Frames.Step();

        var reached = new List<string>();
        // The tool comes first by Tab although it was added last, because its drawer is in the
        // Forefront.
        foreach (Key key in (Key[])[Key.Tab, Key.Tab, Key.Down, Key.Right, Key.Up, Key.Right])
        {
            hand.Hit(key);
            reached.Add(focus.Selected!.Object.Name);
        }

        // The wide one above reaches further right than the left one, but it does not lie to its right.
        Assert.Equal(["tool", "wide", "left", "right", "wide", "tool"], reached);

        // The last row of a list may be shorter; it comes before what lies below the list.
        SceneObject list = Make.Scrolling(new SceneObject("rows", new UiRect { Size = new Vector2(300, 200) })
            .Add(Stop("first", 0, 100, 100), Stop("second", 200, 100, 100), Stop("last", 0, 40, 100)));
        // This button lies straight below "second", at x = 900, while "last" is off to the left.
        // Down must still choose "last", the next row inside the list.
        canvas.Add(list.At(700, 100, 300, 200), Stop("below", 900, 380, 100));
        world.Frames.Step();
        focus.Select(list.Find("second")!.Get<Button>(), isShown: true);
        hand.Hit(Key.Down);
        Assert.Equal("last", focus.Selected!.Object.Name);
    }
}
