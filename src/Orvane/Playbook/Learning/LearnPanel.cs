/*
 * Builds the scene objects of the learn panel and the LearnSubPanelController that fills them
 * later. Build lays two contents over each other on one plate, the details of a play and a prompt
 * to pick one, and the controller switches between them. The three buttons come from Cell, which
 * joins a PlayProgressField on the button with a ProgressMarker on its mark; Score is the variant
 * whose mark shows a grade. Texts, options and progress stay blank until the controller is told
 * about a play.
 */
using Engine;
using Engine.Ui;
using static Engine.Ui.Make;

namespace Orvane;

static class LearnPanel
{
    /// <summary>While the playbook is refreshed, the notification tray lies here, and must not reach the buttons above.</summary>
    const float DatesHeight = 60;

    public static SceneObject Build(out LearnSubPanelController controller)
    {
        SceneObject name = Text("", Theme.PlayName with { Wraps = true, MaxLines = 4 }).Named("PlayName").Out(out Label playName).Hinted(playName);
        playName.CatchesPointer = true;
        // Starts empty: the controller adds buttons from its template as plays need them.
        SceneObject options = Box().Named("PlayOptions").With(new GridLayout { CellSize = new(56), Spacing = new(8) });
        SceneObject description = Text("", Theme.Body with { Size = 17, LineHeight = 25 }, Theme.Text2).Named("PlayDescription").Fitted()
            .Out(out Label playDescription);
        playDescription.Vertical = TextVertical.Top;
        // Two lines of 20 take 40 of the 60 units; the height is fixed so that the buttons above
        // keep their distance from the lower edge.
        SceneObject dates = Text("", new TextStyle(14, 400, Theme.Text2) { LineHeight = 20 }).Named("PlayDates").Sized(height: DatesHeight)
            .Out(out Label playDates);

        // The pill and the check go to one BoolProgressMarker, which colours the pill by progress
        // and then picks a colour for the check that suits it.
        SceneObject watchMark = Pill(Theme.Ink1).Out(out RoundedImage watched).Holding(Icon("check").Pin(Side.Center, 0, 0, 20, 20).Out(out Image check));
        SceneObject watch = Cell("watch", "Watch Play", watchMark.Pin(Side.Right, 12, 0, 36, 36),
            new BoolProgressMarker { image = watched, passedImage = check })
            .Sends(ACTIONS.LEARN_PANEL_WATCH_PLAY);
        SceneObject quiz = Score("quiz", "Play Quiz"), practice = Score("practice", "Practice").Sends(ACTIONS.LEARN_PANEL_PRACTICE);

        // A play may have more options than there is room for; they scroll with what is said about it, and the bar stands beside the words.
        SceneObject about = Column(14, new Padding(0, 0, 12, 0), options, description).Fitted();
        // The scrolling part starts from height 0 and stretches, so it takes what the other rows
        // leave over. Long descriptions therefore scroll and do not push the buttons away, which
        // need 204: three of 60 and two gaps of 12.
        SceneObject chosen = Column(14, 20, name, Scrolling(about).Stretched(down: true).Sized(height: 0),
            Column(12, default, watch, Slot(practice), Slot(quiz)), dates).Named("PlaySelected").Fill();
        SceneObject none = Box(
            Icon("playbook", Theme.Text2).Pin(Side.Center, 0, -60, 48, 48),
            Text("Pick a play", Theme.Heading with { Align = TextAlign.Center }).Pin(Side.Center, 0, -8, 260, 28),
            Text("Choose one to read about it and watch it.", Theme.Body with { Align = TextAlign.Center }, Theme.Text2)
                .Fill(new Padding(20, 84, 20, 0))).Named("NoPlaySelected").Fill();

        // The details start switched off and the prompt on, which matches having no play open. The
        // Get calls rely on Cell having put a PlayProgressField on each button.
        controller = new LearnSubPanelController
        {
            playSelectedContent = chosen.Off(),
            noPlaySelectedContent = none,
            playName = playName,
            playDescription = playDescription,
            playCreationInfo = playDates,
            playOptionsContainer = options,
            optionTemplate = new Template("PlayOption", PlayOptionButtonController.Build),
            watchPlay = watch.Get<PlayProgressField>()!,
            playQuiz = quiz.Get<PlayProgressField>()!,
            practice = practice.Get<PlayProgressField>()!,
        };
        return Plate(Theme.Ink1).Named("LearnPanel").With(controller).Holding(chosen, none);
    }

    /// <summary>Not every play has a quiz. Its place stays free, or the next press at the same spot would do something else.</summary>
    static SceneObject Slot(SceneObject cell) => Box(cell.Fill()).Sized(height: 60);

    static SceneObject Score(string icon, string caption)
    {
        // Pill and label are handed to the marker as well, which colours the pill by grade and
        // writes the number, or a dash when there is no grade.
        SceneObject mark = Pill(Theme.Ink1).Out(out RoundedImage image)
            .Holding(Text("", Theme.Compact with { Weight = 700, Align = TextAlign.Center }).Fill().Out(out Label text));
        return Cell(icon, caption, mark.Pin(Side.Right, 12, 0, 44, 36), new PercentageProgressMarker { image = image, percentageText = text });
    }

    static SceneObject Cell(string icon, string caption, SceneObject mark, ProgressMarker marker)
    {
        // The object's name is the caption without spaces, so "Watch Play" becomes "WatchPlay".
        SceneObject cell = Pressable(ButtonLook.Primary).Named(caption.Replace(" ", "")).Sized(height: 60);
        // The caption's margins keep it clear of both neighbours: the icon ends at 16 + 26 = 42,
        // before 54, and the widest mark takes 12 + 44 = 56 of the 64 on the right.
        return cell.With(new PlayProgressField { progressMark = marker }).Holding(
            Icon(icon).With(ButtonLook.Primary.ContentTint).Pin(Side.Left, 16, 0, 26, 26),
            Text(caption, Theme.Control).With(ButtonLook.Primary.ContentTint).Fill(new Padding(54, 0, 64, 0)),
            mark.Named("Mark").With(marker));
    }
}
