using Engine.Ui;
using Kelvo;

namespace Orvane;

/// <summary>What the tutorials are written with.</summary>
static class TutorialStep
{
    /// <param name="anchor">Where on the screen it hangs, as fractions.</param>
    /// <param name="min">Its lower-left corner from there, in canvas units; the paper grows out of the pivot.</param>
    public static UIRectResizeData At((float X, float Y) anchor, (float X, float Y) min, (float X, float Y) max, (float X, float Y) pivot) =>
        new(anchor, anchor, min, max, pivot);

    public static Element Request(string key, string prompt, UIRectResizeData place) => TutorialStepComponent_IntroRequestUI.Element
        .Key(key).Parent(TutorialManager.ParentCanvas).StepClearConditionMet(() => false).UiRectData(place).Prompt(prompt);

    public static TutorialStepComponent_GeneralUIElement Do(string key, string prompt, UIRectResizeData place, Func<bool> isDone, params Element[] extras) =>
        TutorialStepComponent_GeneralUI.Element.Key(key).Parent(TutorialManager.ParentCanvas)
            .StepClearConditionMet(isDone).UiRectData(place).Prompt(prompt).Skippable(true).OptionalElements(extras);

    public static Element Filled(Func<Image?> finder) =>
        HighlightImageComponent.Element.Key("Highlight").Parent(TutorialManager.ParentCanvas).ImageFinder(finder);

    public static Element Outlined(Func<Image?> finder) =>
        HighlightImageComponent.Element.Key("Highlight").Parent(TutorialManager.ParentCanvas).ImageFinder(finder).OutlineOnly(true);
}
