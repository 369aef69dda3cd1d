/*
 * Exercises the screen on which tier, camera view, side and player are chosen before a practice
 * run. BeforeEachTest brings each scenario there through the demo and watch mode, and none of them
 * starts the run itself. ChooseTier and ChooseView change a control and assert the store straight
 * away, so a scenario may use them simply as steps. What tier and view mean for the user is then
 * read from the captions and from the action buttons on screen.
 */
using Engine;
using Engine.Ui;
using Orvane;

namespace Suites;

/// <summary>What can be chosen before a practice run. Every scenario begins on that screen.</summary>
public sealed class PracticeModeSetupTests : BaseTestSuite
{
    /// <summary>
    /// AssertShown compares in the order given here, and sees no other controls than these.
    /// </summary>
    static readonly string[] actionButtons = ["ShootButton", "PassButton", "SprintButton", "UITouchJoystick"];

    protected override void BeforeEachTest()
    {
        base.BeforeEachTest();
        OpenDemoAndPlay("Shell Drill", WATCH_PLAY);
        // The button must be usable, not merely present, before it is pressed.
        Assert.True(Find.ButtonWithName("PracticeModeButtonPlay")!.IsUsable);
        Press("PracticeModeButtonPlay");
        Assert.Equal(ACTIVE_MODES.PRACTICE_MODE_SETUP, appState.ActiveModeState.ActiveMode);
        Wait.Until(() => Find.LabelWithText("Practice Mode") != null);
    }

    [Scenario]
    public void AdvancedSettings()
    {
        PressText("Advanced");
        SceneObject window = Wait.ForObject(() => Find.SceneObjectWithName("AdvancedSettings"));
        Assert.All((string[])["Speed", "Pass Assist", "Ghost Player", "Player Routes", "Action Buttons"], caption => Wait.ForObject(() => Find.LabelWithText(caption)));
        // 1.1 settles on tier 1 and 1.9 on tier 2, and the caption has to follow from 50% to 65%.
        ChooseTier(1.1f, 1);
        Wait.ForObject(() => Find.LabelWithText("50%"));
        ChooseTier(1.9f, 2);
        Wait.ForObject(() => Find.LabelWithText("65%"));
        PressText("Advanced");
        // Asked through the reference taken while the window was open: closing deactivates the
        // window, and a plain lookup by name is not meant for inactive objects.
        Assert.False(window.IsActive);
        Press("ExitButton");
    }

    [Scenario]
    public void ActionButtons()
    {
        // Three combinations are told apart: tier 2 from the broadside shows all four controls,
        // tier 1 just the sprint button in either view, and tier 2 in first person all but
        // UITouchJoystick.
        ChooseTier(2, 2);
        ChooseView(1, CAMERA_VIEWS.BROADSIDE);
        AssertShown("ShootButton", "PassButton", "SprintButton", "UITouchJoystick");
        HoldActionButtons();
        // The stick only shows where the finger on the button below it aims.
        MoveAndHold(Find.SceneObjectWithName("PassButton")!, 0.5f, new(1, 0));

        ChooseTier(1, 1);
        AssertShown("SprintButton");
        ChooseView(2, CAMERA_VIEWS.PRACTICE_FIRST);
        AssertShown("SprintButton");
        ChooseTier(2, 2);
        AssertShown("ShootButton", "PassButton", "SprintButton");
        HoldActionButtons();
        // In the first-person view the right-hand controls are used as well, by stick or arrow
        // keys.
        RightControlsMove();
        Press("ExitButton");
    }

    [Scenario]
    public void HideDefenseAndPlayerContainer()
    {
        SceneObject players = Wait.ForObject(() => Find.SceneObjectWithName("PlayerSelectSubContainer"));
        SceneObject offense = players.Find("PlayerSelectContainerOffense")!, defense = players.Find("PlayerSelectContainerDefense")!;
        Toggle showDefense = ToggleIn("DefenseToggleContainer");
        Assert.True(offense.IsActive && defense.IsActive);
        // Off and on again while no defender is chosen: the defence must come back along with its
        // container.
        Click(showDefense);
        Assert.Equal((false, false), (showDefense.IsOn, appState.ActivePlayState.ShowDefense));
        Click(showDefense);
        Assert.True(appState.ActivePlayState.ShowDefense && offense.IsActive && defense.IsActive);

        // Choosing a defender first makes hiding the defence a harder case, as the active player
        // is then one of those hidden. Afterwards the active player must no longer be a defender,
        // and only the offence container remains.
        FindAndClick(() => defense.Find("DefensePlayerButton (PF)")?.GetBelow<Button>());
        Assert.Equal("PF", appState.ActivePlayState.ActivePlayerLabel);
        Assert.True(IsDefender());
        Click(showDefense);
        Assert.False(appState.ActivePlayState.ShowDefense || IsDefender());
        Assert.Equal((true, false), (offense.IsActive, defense.IsActive));
        Press("ExitButton");

        bool IsDefender() => appState.ActivePlayState.ActivePlay!.Players.IsDefensivePlayer(appState.ActivePlayState.ActivePlayerId);
    }

    [Scenario]
    public void SetupMenuSettingsVerify()
    {
        // Defence begins switched on and mirroring switched off, so one click on each gives off
        // and on. Both toggle and store are compared, since either could change without the other.
        ChooseTier(4, 4);
        ChooseView(1, CAMERA_VIEWS.BROADSIDE);
        Toggle defense = ToggleIn("DefenseToggleContainer"), mirror = ToggleIn("MirrorPlayToggleContainer");
        Click(defense);
        Assert.Equal((false, false), (defense.IsOn, appState.ActivePlayState.ShowDefense));
        Click(mirror);
        Assert.Equal((true, true), (mirror.IsOn, appState.ActivePlayState.MirrorPlay));
        Press("ExitButton");
    }

    /// <param name="place">Between two steps the knob goes to the nearer one.</param>
    void ChooseTier(float place, int tier)
    {
        SetSlider(Wait.ForObject(() => Find.SliderWithName("TierSlider")), place);
        Assert.Equal(tier, appState.PracticeModeState.DifficultyTier);
    }

    /// <summary>
    /// The option is the place in the dropdown and the view what it should select; a changed order
    /// of options shows up in the assertion.
    /// </summary>
    void ChooseView(int option, CAMERA_VIEWS view)
    {
        Choose(Wait.ForObject(() => Find.SceneObjectWithName("CameraViewDropdownContainer")?.GetBelow<Dropdown>()), option);
        Assert.Equal(view, appState.CameraState.CameraView);
    }

    /// <summary>
    /// The buttons are held one after the other, so each must be on screen when its turn comes.
    /// </summary>
    static void HoldActionButtons()
    {
        foreach (string name in (string[])["ShootButton", "SprintButton", "PassButton"]) PointerDownAndUp(Wait.ForObject(() => Find.SceneObjectWithName(name)), 0.5f);
    }

    /// <summary>
    /// The match is exact: with "SprintButton" alone, a visible "PassButton" fails too. Intersect
    /// keeps the order of actionButtons, so the order of names does not matter, but they must be
    /// taken from that array.
    /// </summary>
    static void AssertShown(params string[] names) => Assert.Equal(actionButtons.Intersect(names), actionButtons.Where(name => Find.SceneObjectWithName(name) != null));

    static Toggle ToggleIn(string name) => Wait.ForObject(() => Find.SceneObjectWithName(name)?.GetBelow<Toggle>());
}
