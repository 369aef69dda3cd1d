/*
 * Draws one card of the store page and moves it as its props change. A row renders cards by key; a
 * new card slides up and fades in, a card with a new place slides there, and an unmounted one
 * fades out before PutAway is called. The two subclasses share all of this and differ in where
 * their object comes from and where it goes: back to a pool, or destroyed.
 */
using System.Numerics;
using Engine;
using Engine.Ui;
using Kelvo;
using Orvane;
using static Engine.Ui.Make;

namespace Gallery.Pages.Store;

/// <summary>Slides in from below, to its place in the row, and out again before it is put away.</summary>
public abstract class Card : CardComponent<Card.Props>
{
    const float Width = 150, Spacing = 16;

    public struct Props
    {
        public string Caption;
        public int Place;
    }

    /// <summary>
    /// The count goes up only when an object is built, so the number on a card tells whether its
    /// object is new or used again.
    /// </summary>
    protected static SceneObject Build() => Plate(Theme.Ink3, Theme.PanelRadius, Theme.Low).At(0, 0, Width, 160).With(new FadeGroup()).Holding(
        Text("", Theme.Title).Named("Caption").Fill().Set<Label>(label => label.Align = TextAlign.Center),
        Text($"object {++CardStore.Instance.CardsMade}", Theme.Caption, Theme.Text2).Pin(Side.Bottom, 0, 12, Width, 18).Set<Label>(label => label.Align = TextAlign.Center));

    protected override IReadOnlyList<Element> Render()
    {
        Object.Find("Caption")!.Get<Label>()!.Text = props.Caption;
        if (IsFirstRender)
        {
            Move(Goal - new Vector2(0, 60), Goal);
            Fade(reverse: false);
        }
        else if (props.Place != oldProps.Place) Move(Object.Get<UiRect>()!.AnchoredPosition, Goal);

        return NoChildren;
    }

    protected override void Unmount() => Fade(reverse: true);

    /// <summary>
    /// Called when the fade reaches Off, not at unmount, so the object must stay alive until then.
    /// </summary>
    protected abstract void PutAway();

    /// <summary>
    /// A card and its gap take 166, so place 2 lies at x = 332.
    /// </summary>
    Vector2 Goal => new(props.Place * (Width + Spacing), 0);

    /// <summary>
    /// Both ends are fixed when the move starts. A change of place starts from the present
    /// position, so a card caught in mid-slide doesn't jump.
    /// </summary>
    void Move(Vector2 from, Vector2 to) => new TransitionDriver(this, 0, 1, Theme.PanelTime, timingCurve: TimingCurves.EaseOut)
    {
        OnUpdate = way => Object.Get<UiRect>()!.AnchoredPosition = Vector2.Lerp(from, to, way),
    }.Run();

    /// <summary>
    /// Runs opacity between 0 and 1, backwards when reverse is set.
    /// </summary>
    void Fade(bool reverse) => new TransitionDriver(this, 0, 1, Theme.FadeTime, reverse)
    {
        OnUpdate = opacity => Object.Get<FadeGroup>()!.Opacity = opacity,
        OnStateChange = state => { if (state == TransitionState.Off) PutAway(); },
    }.Run();
}

[AutoGenerateComponentMethods]
[MountMethod_PooledTemplate]
sealed partial class PooledCard : Card
{
    static string TemplatePath(Props props) => "PooledCard";

    /// <summary>
    /// Four is also the largest number of cards that a step of CardsState names.
    /// </summary>
    static int MaxPoolSize(Props props) => 4;

    [Template("PooledCard")]
    internal static SceneObject BuildPooled() => Build();

    /// <summary>
    /// The object lives on with its number, and a later card can show it again.
    /// </summary>
    protected override void PutAway() => LocalPoolManager.Free(Object);
}

[AutoGenerateComponentMethods]
[MountMethod_TemplateChild]
sealed partial class FreshCard : Card
{
    static string TemplatePath(Props props) => "FreshCard";

    [Template("FreshCard")]
    internal static SceneObject BuildFresh() => Build();

    protected override void PutAway() => Object.Destroy();
}
