/*
 * Builds a still picture of the program's answers, messages and dialogs from the toolkit's parts.
 * The page is a single expression: each helper returns a piece without a position of its own, and
 * Open gives it place and size. The pieces lay out their content with fixed numbers that suit
 * those sizes, so a size changed in Open has to be followed in its helper. No handlers are
 * attached here, and the states come from the arguments alone.
 */
using Engine;
using Engine.Ui;
using static Engine.Ui.Make;

namespace Gallery.Pages;

/// <summary>Answers, messages and dialogs.</summary>
sealed class Controls2 : Page
{
    static readonly TextStyle Answer = Theme.Control with { Size = 19, Weight = 700 };

    public override IEnumerable<string> Names => ["controls-2"];
    public override bool HasField => false;

    public override void Open(World world, string name) => world.Scenes.Active.Add(new SceneObject("Page", new Canvas()).Holding(
        Plate(Theme.Ink0).Fill(),
        Text("Answers, messages and dialogs", Theme.Heading).At(40, 20, 600, 28),
        Note("Text answer: the five states, with the grade badge", 40, 64),
        Answers().At(40, 96, 330, 328),
        Note("Alert", 420, 64),
        Alert().At(420, 92, 420, 332),
        Note("Leave the quiz?", 880, 64),
        LeaveQuiz().At(880, 92, 360, 206),
        Note("Toast", 880, 318),
        Pill(Theme.Glass, Theme.Low).At(880, 342, 220, 44).Holding(Text("Awesome job!", Theme.Control with { Align = TextAlign.Center }).Fill()),
        Note("Tutorial step", 40, 456),
        TutorialStep("Drag the timeline to any moment of the play.").At(40, 482, 270, 100),
        TutorialStep("Press to change the speed.").At(40, 590, 270, 80),
        Note("Tutorial: exit choices (340 wide)", 350, 456),
        ExitChoices().At(350, 482, 340, 212),
        Note("Option-quiz menu", 730, 456),
        OptionQuiz().At(730, 482, 510, 214)));

    /// <summary>
    /// Five plates of 56 with four gaps of 12 are 328 high, just the height given in Open. The last
    /// plate joins a rim in the colour of success with the badge for wrong: the right answer, which
    /// wasn't picked.
    /// </summary>
    static SceneObject Answers() => Column(12, default,
        AnswerPlate("Selected", Theme.Text1, Theme.TextPaper),
        AnswerPlate("Not selected", Theme.Ink3, Theme.Text1, new Rim(2, Theme.Outline)),
        AnswerPlate("Picked and wrong", Theme.Wrong, Color.White).Holding(GradeBadge(isRight: false)),
        AnswerPlate("Picked and right", Theme.Success, Theme.TextPaper).Holding(GradeBadge(isRight: true)),
        AnswerPlate("Right, but missed", Theme.Ink3, Theme.Text1, new Rim(2, Theme.Success)).Holding(GradeBadge(isRight: false)));

    /// <summary>
    /// Without a rim argument the plate gets the default one, which has no width. Only the height
    /// is fixed here, and the width is left to the column.
    /// </summary>
    static SceneObject AnswerPlate(string text, Color color, Color textColor, Rim rim = default) =>
        Plate(color, Theme.ControlRadius).Set<RoundedImage>(plate => plate.Rim = rim).Sized(height: 56)
            .Holding(Text(text, Answer, textColor).Fill(new Padding(18, 0, 18, 0)));

    /// <summary>
    /// One colour serves the rim, the icon and, at half opacity, the glow. The negative offsets
    /// push the badge out over the top right corner of its plate.
    /// </summary>
    static SceneObject GradeBadge(bool isRight)
    {
        Color color = isRight ? Theme.Success : Theme.Wrong;
        return Pill(Theme.Ink1, new Shadow(0, 0, 10, color.WithAlpha(0.5f))).Set<RoundedImage>(disc => disc.Rim = new Rim(3, color))
            .Pin(Side.TopRight, -10, -12, 36, 36).Holding(Icon(isRight ? "check" : "cross", color).Pin(Side.Center, 0, 0, 20, 20));
    }

    /// <summary>
    /// Drawn for a width of 420: a margin of 24 on both sides leaves the 372 used by the texts, the
    /// plate and the button. The details are shown unfolded.
    /// </summary>
    static SceneObject Alert() => Panel().Holding(
        Text("Recording Saved", Theme.Heading).At(24, 23, 372, 28),
        Text("Screen recording saved to your device. See details for additional information.", Theme.Body, Theme.Text2).At(24, 62, 372, 52),
        Icon("chevron-down").At(24, 134, 20, 24),
        Text("Details", Theme.Compact).At(52, 136, 200, 20),
        Plate(Theme.Ink0, Theme.ControlRadius).At(24, 170, 372, 66)
            .Holding(Text("save location: /Movies/break-side-flood.mp4", Theme.Body with { Size = 15 }, Theme.Text2).At(14, 9, 344, 26)),
        Button("Continue", ButtonLook.Primary).At(24, 256, 372, 48));

    /// <summary>
    /// Drawn for a width of 360. The buttons span 24 to 174 and 186 to 336, which leaves 12 between
    /// them and the same margin of 24 at the right.
    /// </summary>
    static SceneObject LeaveQuiz() => Panel().Holding(
        Text("Leave this quiz?", Theme.Heading).At(24, 23, 312, 28),
        Text("Questions of this play that you have not answered count as wrong.", Theme.Body, Theme.Text2).At(24, 62, 312, 52),
        Button("End Quiz", ButtonLook.Secondary).At(24, 136, 150, 48),
        Button("Keep Going", ButtonLook.Primary).At(186, 136, 150, 48));

    /// <summary>
    /// The right padding of 100 keeps wrapped text clear of the icons: the farther one reaches 90
    /// in from the right edge, so 10 remain free.
    /// </summary>
    static SceneObject TutorialStep(string text) => Plate(Theme.Paper, Theme.PanelRadius, Theme.High).Holding(
        Text(text, Theme.Control with { Wraps = true }, Theme.TextPaper).Fill(new Padding(18, 0, 100, 0)),
        Icon("next", Theme.Accent).Pin(Side.Right, 66, 0, 24, 24),
        Icon("close", Theme.TextPaper2).Pin(Side.Right, 19, 0, 22, 22));

    /// <summary>
    /// Drawn for 340 by 212; the choices are added in a loop after the title.
    /// </summary>
    static SceneObject ExitChoices()
    {
        SceneObject menu = Plate(Theme.Paper, Theme.PanelRadius, Theme.High).Holding(
            Text("Skip play controls tutorial?", Theme.Control with { Weight = 700 }, Theme.TextPaper).At(18, 16, 270, 24),
            Icon("back", Theme.Accent).At(300, 16, 24, 24));
        string[] choices = ["Show me later", "Skip this section", "Stop showing these"];
        for (int i = 0; i < choices.Length; i++)
        {
            // The rows start at 52, 104 and 156. Each is 46 high, so 6 lie between them, and the
            // last ends at 202 of 212. A fourth choice would need a higher menu.
            menu.Add(Pressable(ButtonLook.OnPaper).At(12, 52 + 52 * i, 316, 46)
                .Holding(Text(choices[i], Theme.Control with { Size = 17 }, Theme.TextPaper).Fill(new Padding(14, 0, 14, 0))));
        }

        return menu;
    }

    /// <summary>
    /// Drawn for a width of 510. The options start at 20, 180 and 340 and are 150 wide, so the last
    /// ends at 490; the toggle and the start button end there too, which keeps a margin of 20.
    /// </summary>
    static SceneObject OptionQuiz() => Panel().Holding(
        Text("Which options?", Theme.Section).At(20, 21, 300, 26),
        Text("All", Theme.Compact with { Weight = 400 }).At(396, 23, 30, 20),
        Toggle().At(426, 18, 64, 32),
        Option("RZ", "Red Zone", 0x2196F3, true).At(20, 66, 150, 56),
        Option("WS", "Weak Side", 0x9C27B0, true).At(180, 66, 150, 56),
        Option("St", "Standard", 0x4CAF50, false).At(340, 66, 150, 56),
        Button("Cancel", ButtonLook.Secondary).At(20, 138, 150, 48),
        Button("Start Quiz", ButtonLook.Primary).At(182, 138, 308, 48));

    /// <summary>
    /// One flag sets three marks together: a chosen option has a rim of 2, full opacity and bold
    /// text, and the others have no rim width, half opacity and normal weight. The FadeGroup sits
    /// on the option itself, so the colour strip and both texts fade with the plate.
    /// </summary>
    static SceneObject Option(string label, string name, uint color, bool isChosen) => Pressable(ButtonLook.Secondary)
        .Set<RoundedImage>(plate => plate.Rim = new Rim(isChosen ? 2 : 0, Theme.Text1))
        .With(new FadeGroup { Opacity = isChosen ? 1 : 0.5f })
        .Holding(Row(10, new Padding(10, 0, 8, 0),
            Plate(Color.FromRgb(color), 4).Sized(8, 32),
            Text(label, Theme.Compact with { Weight = 700 }),
            Text(name, Theme.Compact with { Size = 15, Weight = isChosen ? 700 : 400 }))
            .Set<HorizontalLayout>(row => row.FillsAcross = false).Fill());

    static SceneObject Note(string text, float x, float y) => Text(text, Theme.Caption, Theme.Text2).At(x, y, 400, 18);
}
