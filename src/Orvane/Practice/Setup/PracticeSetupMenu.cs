/*
 * Builds the practice setup screen as a tree of scene objects: the panel, the advanced settings
 * that open beside it, and a hint. The helpers make the parts and hand out those that change
 * later, which Screen passes to PracticeModeSetupUIController to be filled from the state. What
 * the user does goes the other way, as actions sent by the handlers on the controls. The advanced
 * window is the exception, as its button also opens and closes it directly.
 */
using System.Numerics;
using Engine;
using Engine.Ui;
using static Engine.Ui.Make;

namespace Orvane;

static class PracticeSetupMenu
{
    /// <summary>On the left and right of everything in the panel.</summary>
    const float Edge = 24;

    /// <summary>The names of views are short, and those of options need the rest of the row.</summary>
    const float Views = 160;

    /// <summary>What the difficulty changes, in the order of the rows.</summary>
    static readonly string[] Effects = ["Speed", "Pass Assist", "Ghost Player", "Player Routes", "Action Buttons"];

    [SceneContent(SceneState.GameSharedSceneName, order: 30)]
    public static SceneObject Screen()
    {
        SceneObject options = Dropdown(ButtonLook.Secondary).With(new UIDropdownHandler { DropdownActionType = ACTIONS.PRACTICE_MODE_SET_OPTION })
            .Out(out Dropdown option);
        // Has no UIDropdownHandler, unlike the options: the controller listens to this dropdown
        // itself, because the index must be turned into a view before it is dispatched.
        SceneObject views = Dropdown(ButtonLook.Secondary).Out(out Dropdown view);
        SceneObject defense = Switch("Defense", ACTIONS.PRACTICE_MODE_TOGGLE_SHOW_DEFENSE, out UIToggleHandler showDefense);
        SceneObject mirror = Switch("Mirror Play", ACTIONS.PRACTICE_MODE_TOGGLE_MIRROR_PLAY, out UIToggleHandler mirrorPlay);
        SceneObject effects = AdvancedSettings(out Label tier, out Label[] values);

        SceneObject panel = Plate(Theme.Ink1, default, Theme.Side).Named("PracticeSetupPanel").With(new Forefront())
            .Out(out RoundedImage body).Holding(
            Column(0, new Padding(Edge, 0, Edge, Edge),
                TitleBar().Sized(height: 80),
                Caption("Your player"), Players(), Gap(),
                Pair(Caption("Option"), Caption("Camera"), Views).Sized(height: 26),
                Pair(options.Named("OptionDropdown"), Box(views.Fill()).Named("CameraViewDropdownContainer"), Views).Sized(height: 56), Gap(),
                Pair(defense.Named("DefenseToggleContainer"), mirror.Named("MirrorPlayToggleContainer")).Sized(height: 40), Gap(),
                Row(0, default, Caption("Difficulty").Stretched(), AdvancedButton(effects)).Sized(height: 52),
                Slider(1, 4, 1, isWhole: true).Named("TierSlider").Sized(height: 52)
                    .With(new UISliderHandler { ActionType = ACTIONS.PRACTICE_MODE_TIER_SELECT, SliderValueType = UISliderHandler.SLIDER_RETURN_TYPES.INT })
                    .Out(out UISliderHandler tiers),
                Numbers(out Label[] numbers).Sized(height: 20), Gap(),
                Button("GO", ButtonLook.Primary).Named("GoButton").Sends(ACTIONS.PRACTICE_MODE_MENU_CONFIRM).PressedByEnter()
                    .Set<Label>(label => label.Style = Theme.Heading with { Align = TextAlign.Center }).Sized(height: 64)).Fill(),
            effects);
        SceneObject hint = Hint(out Label title, out Label description);
        SceneObject all = Box(panel, hint).Named("PracticeModeSetupCanvas").Fill();
        // The controller sits on the outer object and only the canvas below it starts switched
        // off. On the canvas itself it would be switched off too, and could not show the panel
        // again.
        return new SceneObject("PracticeModeSetup", new Canvas { Rooms = [NarrowWindow.Room] }, new PracticeModeSetupUIController
        {
            PracticeModeSetupCanvas = all,
            MenuParent = panel.Get<UiRect>()!,
            MenuBody = body,
            TierSlider = tiers,
            TierNumbers = numbers,
            TierTitle = tier,
            TierStatusTexts = values,
            CameraViewDropdown = view,
            OptionsDropdown = option,
            ShowDefenseToggle = showDefense,
            MirrorPlayToggle = mirrorPlay,
            ActionButtonHelperTextContainer = hint,
            ActionButtonTitleText = title,
            ActionButtonDescriptionText = description,
        }).Holding(all.Off());
    }

    /// <summary>
    /// The title ends 56 before the right edge, the width of the close button pinned there, so that
    /// the two do not overlap.
    /// </summary>
    static SceneObject TitleBar() => Box(
        Text("Practice Mode", Theme.Heading).Fill(new Padding(0, 0, 56, 0)),
        IconButton("close", ButtonLook.Quiet).Named("ExitButton").Sends(ACTIONS.PRACTICE_MODE_CLOSE_MENU).With(new EscapePresses())
            .Pin(Side.Right, -15, 0, 56, 56));

    static SceneObject Players()
    {
        SceneObject offense = TeamRow.Build(SideMenu.SportIcon()).Named("PlayerSelectContainerOffense").Out(out TeamRow attackers);
        SceneObject defense = TeamRow.Build("defense").Named("PlayerSelectContainerDefense").Out(out TeamRow defenders);
        // The 8 between the rows returns in the height, which is two rings and that gap; change
        // both together.
        return Column(8, default, offense, defense).Named("PlayerSelectSubContainer").With(new PlayerPicker { Offense = attackers, Defense = defenders })
            // The rows below stay where they are when the defence is hidden.
            .Sized(height: 2 * PlayerSelectButton.Ring + 8);
    }

    /// <summary>
    /// Gets the window passed in because the window is a child of the panel, outside the column
    /// that holds this button.
    /// </summary>
    static SceneObject AdvancedButton(SceneObject window)
    {
        SceneObject button = Pressable(ButtonLook.Quiet).Sends(ACTIONS.PRACTICE_MODE_TOGGLE_SETTINGS_WINDOW).Out(out Button advanced).Holding(
            Text("Advanced", Theme.Compact).Pin(Side.Left, 8, 0, 80, 20), Icon("chevron-right").Pin(Side.Right, 0, 0, 20, 20)).Sized(112, 52);
        // Flips the window's own flag: it is built switched off, so the first click opens it and
        // the second closes it.
        advanced.Clicked.AddLasting(() => window.SetActive(!window.IsActiveSelf));
        return button;
    }

    /// <summary>Opens beside the panel.</summary>
    static SceneObject AdvancedSettings(out Label title, out Label[] values)
    {
        SceneObject rows = Column(0, new Padding(20, 14, 20, 12), Text("", Theme.Control with { Weight = 700 }).Out(out title).Sized(height: 38));
        values = new Label[Effects.Length];
        // Makes a row for each of Effects, in that order. The controller writes its texts into
        // these labels by the same index, so a row added or removed here needs the same change in
        // its list; with fewer labels than texts it would run past the end.
        for (int i = 0; i < Effects.Length; i++)
        {
            rows.Add(Box(
                Text(Effects[i], Theme.Compact with { Weight = 400 }, Theme.Text2).Fill(),
                Text("", Theme.Compact with { Weight = 700, Align = TextAlign.Right }).Out(out values[i]).Fill()).Sized(height: 40));
        }

        SceneObject window = Glass().Named("AdvancedSettings").Holding(rows.Fill()).Off();
        // Both anchors lie on the panel's right edge, so the offsets from 20 to 320 give a window
        // 300 wide that starts 20 outside the panel. The height of 264 is that of the rows: 14 and
        // 12 of padding, 38 for the title and five times 40. A sixth effect would need 40 more.
        UiRect place = window.Get<UiRect>()!;
        (place.AnchorMin, place.AnchorMax, place.Pivot) = (Vector2.UnitX, Vector2.UnitX, Vector2.Zero);
        (place.OffsetMin, place.OffsetMax) = (new Vector2(20, Edge), new Vector2(320, Edge + 264));
        return window;
    }

    /// <summary>Under the steps of the slider.</summary>
    static SceneObject Numbers(out Label[] labels)
    {
        const float KnobRadius = 13;
        SceneObject row = Box();
        // One label for each step of the slider, which runs from 1 to 4; the 3 that divides below
        // is the number of gaps between them.
        labels = new Label[4];
        for (int i = 0; i < labels.Length; i++)
        {
            SceneObject number = Text($"{i + 1}", Theme.Compact with { Align = TextAlign.Center }).Out(out labels[i]);
            UiRect place = number.Get<UiRect>()!;
            // Puts each number under the place where the knob stops. The knob's centre stays one
            // radius inside either end, so the anchors at 0, 1/3, 2/3 and 1 of the width are
            // shifted by 13, 4.33, -4.33 and -13. The label reaches 20 to both sides of that
            // point.
            float share = i / 3f, middle = KnobRadius * (1 - 2 * share);
            (place.AnchorMin, place.AnchorMax) = (new Vector2(share, 0), new Vector2(share, 1));
            (place.OffsetMin, place.OffsetMax) = (new Vector2(middle - 20, 0), new Vector2(middle + 20, 0));
            row.Add(number);
        }

        return row;
    }

    /// <summary>Tells what a button of the run does while it is tried out.</summary>
    static SceneObject Hint(out Label title, out Label description) => Glass().Named("ActionButtonHelperText")
        .Pin(Side.TopRight, 25, 20, 420, 84).Off().Holding(
        Text("", Theme.Control with { Weight = 700 }).Out(out title).At(20, 14, 380, 26),
        Text("", Theme.Compact with { Weight = 400 }, Theme.Text2).Out(out description).At(20, 44, 380, 22));

    /// <summary>
    /// The 70 kept free of text is the toggle's width of 64 and its distance of 6 from the edge.
    /// </summary>
    static SceneObject Switch(string text, ACTIONS action, out UIToggleHandler handler) => Box(
        Text(text, Theme.Body with { Wraps = false }).Fill(new Padding(0, 0, 70, 0)),
        Toggle().With(new UIToggleHandler { MyButtonActionType = action }).Out(out handler).Pin(Side.Right, 6, 0, 64, 32));

    static SceneObject Caption(string text) => Text(text, Theme.Caption, Theme.Text2).Sized(height: 26);

    /// <summary>
    /// Both sides start from a width of 0 and stretch alike, so the row is halved whatever the
    /// contents would take by themselves.
    /// </summary>
    static SceneObject Pair(SceneObject left, SceneObject right) => Row(12, default, left.Stretched().Sized(width: 0), right.Stretched().Sized(width: 0));

    /// <summary>
    /// Only the left side stretches. Rows given the same right width line up, as the captions do
    /// with the dropdowns below them.
    /// </summary>
    static SceneObject Pair(SceneObject left, SceneObject right, float rightWidth) =>
        Row(12, default, left.Stretched().Sized(width: 0), right.Sized(width: rightWidth));

    /// <summary>A tall panel has more air.</summary>
    static SceneObject Gap() => Box().Stretched(down: true).Sized(height: 4);
}
