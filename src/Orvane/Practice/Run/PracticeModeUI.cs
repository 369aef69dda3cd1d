/*
 * Builds the scene objects that lie over the field in a practice run and hands them to a
 * PracticeModeUIController, which later switches and fills them. Build makes the start hints
 * first, because GradeResults creates the controller and must give it those objects along with its
 * own labels. The hints and the grades have separate canvases, the grades among the dialogs and
 * with a Modal. Both start switched off below a root that carries the controller.
 */
using System.Numerics;
using Engine;
using Engine.Ui;
using static Engine.Ui.Make;

namespace Orvane;

/// <summary>What lies over the field in a practice run: the word to start, and the grades after it.</summary>
static class PracticeModeUI
{
    /// <summary>Between a control on the screen and the line round it.</summary>
    const float Air = 8, LineWidth = 6;

    /// <summary>The line that says what to do next keeps between the controls and below the player.</summary>
    public const float HintAt = 16, HintWidth = 560, HintHeight = 46;

    /// <summary>Beside its text.</summary>
    const float HintAir = 24;

    /// <summary>Beside the rows, where the bar shows that there are more of them.</summary>
    const float BarRoom = 14;

    [Template(nameof(PracticeModeUI))]
    public static SceneObject Build()
    {
        // A corner radius of 98 is half of 196, which makes this outline a circle.
        SceneObject stick = Outline(Theme.Guide, LineWidth, 98).Named("JoystickOutline").Pin(Side.BottomLeft, 37, 37, 196, 196);
        // The box of the keys grown by Air on each side: 20 and 36 become 12 and 28, and 190 by
        // 124 becomes 206 by 140. The radius grows by the same amount, so the corners run parallel
        // to those of the keys.
        SceneObject keys = Outline(Theme.Guide, LineWidth, Theme.ControlRadius + Air).Named("KeysOutline")
            .Pin(Side.BottomLeft, 20 - Air, 36 - Air, 190 + 2 * Air, 124 + 2 * Air);
        // They go along with the controls.
        foreach (SceneObject outline in (ReadOnlySpan<SceneObject>)[stick, keys]) outline.Add(InputControls.AboveTheBar());
        // Left empty because the wording depends on the run; the controller sets it and then calls
        // Fit.
        SceneObject startHint = StartHint("");
        // With both outlines inside, switching this one object off hides them too, whatever their
        // own switches say. The headset's hint stays outside, as it is shown without them.
        SceneObject start = Box(stick, keys, startHint).Named("PracticeModeStartMenu").Fill();
        SceneObject startInHeadset = StartHint("Push the left stick to start").Named("VRStartHint");
        SceneObject grades = GradeResults(out PracticeModeUIController controller, start, startInHeadset, stick, keys);
        SceneObject hints = new SceneObject("StartHints", new Canvas { Order = ScreenOrder.Menus, Rooms = NarrowWindow.FieldRooms })
            .Holding(start.Off(), startInHeadset.Off());
        return new SceneObject(nameof(PracticeModeUI), controller).Add(hints, grades.Off());
    }

    /// <summary>
    /// Starts at the full width, which the headset's hint keeps. Fit narrows the other one: a text
    /// 300 wide gives a plate of 348, and from 512 upwards the limit of 560 holds.
    /// </summary>
    static SceneObject StartHint(string text) => Pill(Theme.Glass, Theme.Low).Pin(Side.Bottom, 0, HintAt, HintWidth, HintHeight)
        .Holding(Text(text, Theme.Heading with { Align = TextAlign.Center }).Fill());

    /// <summary>The plate covers no more of the field than its text needs.</summary>
    public static void Fit(SceneObject hint, Label line) =>
        hint.Pin(Side.Bottom, 0, HintAt, MathF.Min(line.WishWidth().Preferred + 2 * HintAir, HintWidth), HintHeight);

    static SceneObject GradeResults(out PracticeModeUIController controller, SceneObject start, SceneObject startInHeadset, SceneObject stick, SceneObject keys)
    {
        SceneObject rows = Column(10, new Padding(0, 0, BarRoom, 0)).Named("Rows").Fitted();
        SceneObject newOption = Button("New Option", ButtonLook.Secondary, "option").Sends(ACTIONS.PRACTICE_MODE_GRADE_NEW_OPTION);
        // The controller switches this container, not the button in it.
        SceneObject another = Box(newOption.Fill()).Named("NewOptionButtonContainer").Stretched().Sized(width: 0);
        SceneObject list = Scrolling(rows), buttons = Row(12, default,
            Button("Set Up", ButtonLook.Secondary, "tools").Sends(ACTIONS.PRACTICE_MODE_GRADE_SET_UP).Stretched().Sized(width: 0), another,
            Button("Retry", ButtonLook.Primary, "restart").Sends(ACTIONS.PRACTICE_MODE_GRADE_RETRY).PressedByEnter().Stretched().Sized(width: 0));
        // The labels are empty until a grade is shown. The flavor text may take three lines, at
        // most 3 * 28 = 84 with the controller's styles, which fits the 90 that Arrange gives it.
        SceneObject dialog = Panel().Holding(
            Name("", Theme.Heading).Out(out Label playName),
            IconButton("close", ButtonLook.Quiet).Named("ExitButton").Sends(ACTIONS.PRACTICE_MODE_GRADE_QUIT).Pin(Side.TopRight, 12, 12, 56, 56),
            Text("", new TextStyle(128, 900, Theme.Text1) { Align = TextAlign.Center }).Out(out Label letter),
            Text("", new TextStyle(30, 500, Theme.Text2) { Align = TextAlign.Center }).Out(out Label value),
            Text("", Theme.Body with { Align = TextAlign.Center, MaxLines = 3 }).Set<Label>(label => label.Vertical = TextVertical.Top).Out(out Label flavor),
            list, buttons);
        // Arrange uses the dialog, its labels, the list and the buttons, so they must all exist
        // before it is passed on here. The veil comes first so that the dialog lies over it.
        SceneObject results = new SceneObject(
            "GradeResults", new Canvas { Order = ScreenOrder.Dialogs, Rooms = NarrowWindow.FieldRooms }, new Modal(), new ArrangedByWindow(Arrange))
            .Holding(Plate(Theme.Veil).Fill(), dialog);
        // StartText is looked up below the start menu, so that menu must already hold its hint by
        // now.
        controller = new PracticeModeUIController
        {
            ControlGradedResultsUI = results,
            PracticeModeStartMenu = start,
            StartText = start.GetBelow<Label>(alsoInactive: true)!,
            VRStartHint = startInHeadset,
            JoystickOutline = stick,
            KeysOutline = keys,
            PlayNameText = playName,
            GradeLetterText = letter,
            GradeValueText = value,
            FlavorText = flavor,
            ScrollviewContent = rows,
            NewOptionButtonContainer = another,
        };
        return results;

        // In a narrow window the rows lie below the grade.
        void Arrange(bool isNarrow)
        {
            dialog.Pin(Side.Center, 0, 0, isNarrow ? 660 : 900, isNarrow ? 900 : 552);
            // Ends 20 short of the close button in both layouts: 32 + 540 = 572 against 592, and
            // 812 against 832.
            playName.Object.At(32, 12, isNarrow ? 540 : 780, 56);
            letter.Object.At(32, isNarrow ? 76 : 122, 268, 128);
            value.Object.At(32, isNarrow ? 210 : 256, 268, 40);
            // Narrow, it stands to the right of the letter; wide, it lies under the value and
            // shares its middle, 42 + 124 = 32 + 134 = 166.
            flavor.Object.At(isNarrow ? 340 : 42, isNarrow ? 130 : 318, 248, 90);
            (float left, float width) = isNarrow ? (32, 596) : (332, 536);
            // The list is wider by the BarRoom that the rows leave free as padding, so rows and
            // buttons end at the same edge. Below it are 16 to the buttons, and below those 24 to
            // the dialog's edge: wide 80 + 376 = 456, 472 + 56 = 528 of 552; narrow 804, 820 and
            // 876 of 900.
            list.At(left, isNarrow ? 280 : 80, width + BarRoom, isNarrow ? 524 : 376);
            buttons.At(left, isNarrow ? 820 : 472, width, 56);
        }
    }
}
