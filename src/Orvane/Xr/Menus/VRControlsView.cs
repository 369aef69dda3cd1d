/*
 * Builds one panel with two pages that lie over each other, one for watching and one for
 * practising, and shows the page that fits the active mode. Build draws both at once through
 * Controller and Hint and hands them to the component; Render then just switches them. Leaving
 * goes through the exit button, which sends the action to go back a route.
 */
using Engine;
using Engine.Ui;
using Kelvo;
using static Engine.Ui.Make;

namespace Orvane;

/// <summary>Shows what the controllers in both hands do, for watching a play and for practising one.</summary>
[AutoGenerateComponentMethods]
[MountMethod_TemplateChild]
public sealed partial class VRControlsView : OrvaneComponent<VRControlsView.Props>
{
    public struct Props
    {
        public ActiveModeState ModeState;
    }

    /// <summary>Where the parts of a controller lie in its drawing, from the outer edge and from above.</summary>
    static readonly (float X, float Y) Trigger = (88, 30), Buttons = (112, 76), Stick = (62, 112), Menu = (94, 152), Grip = (57, 206);

    const float DrawingWidth = 174, DrawingHeight = 340, LabelWidth = 210, Gap = 96, HintHeight = 52;

    /// <summary>
    /// Render switches these two, so Build must pass the same objects that it puts into the panel.
    /// </summary>
    public required SceneObject vrTouchImage { get; init; }
    public required SceneObject vrTouchPracticeImage { get; init; }

    static string TemplatePath(Props props) => nameof(VRControlsView);

    [Template(nameof(VRControlsView))]
    internal static SceneObject Build()
    {
        SceneObject watching = Box(
            Controller(isLeft: true, (Trigger, "Select"), (Buttons, "Speed"), (Stick, "Jump and turn"), (Menu, "Menu"), (Grip, "Rewind")),
            Controller(isLeft: false, (Trigger, "Select"), (Buttons, "Play and pause"), (Stick, "Jump and turn"), (Grip, "Forward")),
            Hint("To jump, put the menu away, push a stick up, aim and let go.\n"
                + "In the Free Camera the left stick moves you, the right one turns you, and the triggers lift and lower you."));
        // Read while the template is built, not in Render. Without shots some meanings become
        // empty, and Controller leaves those parts unlabelled.
        bool hasShots = Configurator.Sport != SPORTS.ULTIMATE;
        SceneObject practising = Box(
            Controller(isLeft: true, (Trigger, "Pass"), (Buttons, hasShots ? "Screen" : ""), (Stick, "Run"), (Menu, "Menu")),
            Controller(isLeft: false, (Trigger, hasShots ? "Shoot" : ""), (Buttons, "Sprint"), (Stick, "Face")),
            Hint("You run where you look, and steps in your own room count too.\n"
                + $"At difficulty 1 {(hasShots ? "passes, shots and screens" : "passes")} happen by themselves."));
        // Width is two controllers with labels, the gap and 32 of padding on either side: 768 + 96
        // + 64 = 928. Height is 340 + 112 + 52 = 504; the 112 holds the padding of 76 and 24 and
        // leaves 12 between drawing and hint.
        SceneObject panel = Panel().Pin(Side.Center, 0, 0, 2 * (LabelWidth + DrawingWidth) + Gap + 64, DrawingHeight + 112 + HintHeight).Holding(
            Text("Controls", Theme.Heading).At(32, 26, 400, 28),
            IconButton("close", ButtonLook.Quiet).Named("ExitButton").Sends(ACTIONS.GO_BACK_ROUTE).With(new EscapePresses()).Pin(Side.TopRight, 12, 12, 56, 56),
            watching.Named("Watching").Fill(new Padding(32, 76, 32, 24)),
            practising.Named("Practising").Fill(new Padding(32, 76, 32, 24)));
        return new SceneObject(nameof(VRControlsView), new Canvas { Order = ScreenOrder.Menus },
            new VRControlsView { vrTouchImage = watching, vrTouchPracticeImage = practising }).Holding(panel);
    }

    protected override IReadOnlyList<Element> Render()
    {
        // Setting up a practice counts as practising; in other modes the watching page shows. The
        // two calls below take opposite values, so the pages never overlap.
        bool practises = props.ModeState.ActiveMode is ACTIVE_MODES.PRACTICE_MODE_SETUP or ACTIVE_MODES.PRACTICE_MODE;
        vrTouchImage.SetActive(!practises);
        vrTouchPracticeImage.SetActive(practises);
        return NoChildren;
    }

    protected override void Unmount() => Object.Destroy();

    static SceneObject Hint(string text) =>
        Text(text, Theme.Body with { Align = TextAlign.Center }, Theme.Text2).Pin(Side.Bottom, 0, 0, 2 * (LabelWidth + DrawingWidth) + Gap, HintHeight);

    /// <summary>A drawing with a line from each part that means something to what it does, on the outer side.</summary>
    static SceneObject Controller(bool isLeft, params ReadOnlySpan<((float X, float Y) Part, string Meaning)> parts)
    {
        // Distances count from the outer edge, so pinning to the other side mirrors the layout and
        // one set of coordinates serves both hands.
        Side side = isLeft ? Side.TopLeft : Side.TopRight;
        SceneObject all = Box(Drawing($"art/controller-{(isLeft ? "left" : "right")}.svg").Pin(side, LabelWidth, 0, DrawingWidth, DrawingHeight))
            .Pin(side, 0, 0, LabelWidth + DrawingWidth, DrawingHeight);
        // Text is aligned towards the drawing, so that it ends, or begins, next to its line.
        TextStyle style = Theme.Control with { Align = isLeft ? TextAlign.Right : TextAlign.Left, MaxLines = 1 };
        foreach (((float x, float y), string meaning) in parts)
        {
            const float Air = 10, Dot = 8;
            if (meaning.Length == 0) continue;
            // For the trigger (88, 30) the text takes 0 to 176, then come 10 of air, and the line
            // runs from 186 for 112 to 298. That is LabelWidth + x, the middle of the dot, which
            // spans 294 to 302. Text, line and dot are each moved up by half their height to
            // centre on y.
            all.Holding(
                Text(meaning, style).Pin(side, 0, y - 13, LabelWidth - 24 - Air, 26),
                Line(Theme.AccentLine).Pin(side, LabelWidth - 24, y - 1, x + 24, 2),
                Pill(Theme.AccentLine).Pin(side, LabelWidth + x - Dot / 2, y - Dot / 2, Dot, Dot));
        }

        return all;
    }
}
