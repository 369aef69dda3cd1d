/*
 * Builds the two templates of tutorial notes, the step and the request to start. Both lay out
 * their own contents and pass them to Paper, which wraps them in a plate and makes the
 * TutorialNote that moves it. The parts that change at run time are caught with Out while the tree
 * is built and handed to the step's component, which is attached last.
 */
using System.Numerics;
using Engine;
using Engine.Ui;
using static Engine.Ui.Make;

namespace Orvane;

/// <summary>How the notes of the tutorials look.</summary>
static class TutorialNotes
{
    /// <summary>On paper a button without a plate.</summary>
    static readonly ButtonLook Quiet = ButtonLook.OnPaper with { Plate = ButtonLook.OnPaper.Plate with { Normal = Color.Clear, Disabled = Color.Clear } };

    [Template("TutorialStep_GeneralUI")]
    public static SceneObject Step()
    {
        // EscapePresses is added switched off, so it has no effect until something enables it. The
        // button itself sends no action here, unlike exit and the choices.
        SceneObject next = Pressable(Quiet).Named("TutorialNextButton").Sized(44, 44).With(new EscapePresses { IsEnabled = false }).Out(out Button nextButton)
            .Holding(Icon("next", Theme.AccentOnPaper).Pin(Side.Center, 0, 0, 24, 24).Out(out UiRect nextIcon));
        SceneObject exit = Pressable(Quiet).Named("TutorialExitButton").Sized(44, 44).Sends(ACTIONS.TUTORIAL_USER_EXIT).Out(out Button exitButton)
            .Holding(Icon("close", Theme.TextPaper2).Pin(Side.Center, 0, 0, 22, 22));
        // The width of 0 leaves the prompt's column to take its size from stretching, so it gets
        // what the two 44-wide buttons and the padding leave over in the row.
        SceneObject words = Column(0, new Padding(0, 10, 0, 10),
            Text("", Theme.Control with { Wraps = true }, Theme.TextPaper).Out(out Label prompt)).Stretched().Sized(width: 0);
        SceneObject head = Row(0, new Padding(18, 4, 4, 4), words, next, exit).Set<HorizontalLayout>(row => row.FillsAcross = false);
        SceneObject choices = Column(6, new Padding(12, 0, 12, 12),
            Choice(TutorialStepComponent_GeneralUI.ShowTutorialLater, ACTIONS.TUTORIAL_USER_SHOW_LATER),
            Choice(TutorialStepComponent_GeneralUI.SkipTutorial, ACTIONS.TUTORIAL_USER_SKIP),
            Choice(TutorialStepComponent_GeneralUI.StopAllTutorials, ACTIONS.TUTORIAL_USER_STOP_SHOWING));

        SceneObject step = Paper("TutorialStep_GeneralUI", out TutorialNote note, head, choices);
        // Who is asked to swipe may begin on the very note that asks.
        note.Paper.Object.Get<Image>()!.CatchesPointer = false;
        // The component gets the very objects built above, so it need not search for them by name.
        // Whoever replaces a part of the layout must keep its Out, or the matching property has
        // nothing to hold.
        return step.With(new TutorialStepComponent_GeneralUI
        {
            Note = note,
            prompt = prompt,
            exit_Button = exitButton,
            next_Button = nextButton,
            next_Icon = nextIcon,
            Choices = choices,
        });
    }

    [Template("TutorialStep_IntroRequestUI")]
    public static SceneObject Request()
    {
        // Both buttons start at width 0 and stretch, so they share the row. Not Now sends an
        // action by itself, while Sure is only handed to the component as showTutorial_Button.
        SceneObject buttons = Row(12, default,
            Button("Not Now", ButtonLook.OnPaper).Sends(ACTIONS.TUTORIAL_USER_SHOW_LATER).With(new EscapePresses()).Sized(0, 48).Stretched(),
            Button("Sure", ButtonLook.Primary).Sized(0, 48).Stretched().Out(out Button sure));
        SceneObject words = Column(20, 24,
            Text("", Theme.Control with { Size = 20, LineHeight = 26, Weight = 700, Wraps = true }, Theme.TextPaper).Out(out Label prompt), buttons);
        return Paper("TutorialStep_IntroRequestUI", out TutorialNote note, words)
            .With(new TutorialStepComponent_IntroRequestUI { Note = note, prompt = prompt, showTutorial_Button = sure });
    }

    static SceneObject Choice(string text, ACTIONS action) => Pressable(ButtonLook.OnPaper).Sized(height: 46).Sends(action)
        .Holding(Text(text, Theme.Control with { Size = 17 }, Theme.TextPaper).Fill(new Padding(14, 0, 14, 0)));

    /// <summary>A point on the screen, with the paper that grows out of it.</summary>
    static SceneObject Paper(string name, out TutorialNote note, params ReadOnlySpan<SceneObject> parts)
    {
        // Contents and plate are separate objects because TutorialNote treats them apart: on
        // closing it first fades Content through this FadeGroup, and then shrinks Paper by its
        // scale.
        SceneObject content = Column(0, default, parts).With(new FadeGroup()).Out(out FadeGroup fade);
        SceneObject paper = Plate(Theme.Paper, Theme.PanelRadius, Theme.High).Named("Paper").With(new VerticalLayout()).With(new Forefront())
            .Fitted().Holding(content);
        note = new TutorialNote { Paper = paper.Get<UiRect>()!, Content = fade };
        // The outer object has a rectangle but no picture. TutorialNote.Place puts this rectangle
        // in position and pins the paper to its pivot, so growing starts from that point.
        return new SceneObject(name, new UiRect(), note).Holding(paper);
    }
}
