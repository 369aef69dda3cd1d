/*
 * Shows one option of a play as a row that switches on and off as a whole. Render writes the props
 * into the switch, the labels and the colour mark. When the user flips the switch, toggle changes
 * the look at once and dispatches the new value with the option's number. The props stay the
 * authority: the next Render sets the switch and the look from IsActive again.
 */
using Engine;
using Engine.Ui;
using Kelvo;
using static Engine.Ui.Make;

namespace Orvane;

/// <summary>One option of the play, to be quizzed about or not. The whole row is the switch.</summary>
[AutoGenerateComponentMethods]
[MountMethod_TemplateChild]
public sealed partial class QuizOptionToggle : OrvaneComponent<QuizOptionToggle.Props>
{
    public const float Height = 56;

    public struct Props
    {
        public PlayTimingData PlayTiming;
        public int OptionNumber;
        public bool IsActive;
    }

    public required Toggle control { get; init; }
    public required FadeGroup fade { get; init; }
    public required RoundedImage plate { get; init; }
    public required Image colorImage { get; init; }
    public required Label optionShortName { get; init; }

    /// <summary>The option's name, with a check while it is chosen.</summary>
    public required Label isOnText { get; init; }
    public required Label isOffText { get; init; }

    /// <summary>
    /// Written by each Render and read by toggle, so that the handler, which is attached just once,
    /// reports the option that the row shows now.
    /// </summary>
    int cachedOptionNumber;

    static string TemplatePath(Props props) => "QuizOptionToggle";

    [Template("QuizOptionToggle")]
    public static SceneObject Build()
    {
        // The switch, the plate, the tint and the fade all sit on the row's own object, which is
        // why the whole row reacts and dims together. The check is a child of the bold label and
        // so comes and goes with it.
        SceneObject row = new SceneObject("QuizOptionToggle", new UiRect(), new RoundedImage { Corners = Theme.ControlRadius }, new Toggle(),
            new StateTint(ButtonLook.Secondary.Plate), new FadeGroup(), new FocusRing { Corners = Theme.ControlRadius, IsInside = true })
                .Sized(height: Height).Holding(
                Pill(Color.White).Pin(Side.Left, 14, 0, 8, 32).Out(out RoundedImage color),
                Text("", Theme.Control with { Weight = 700 }).Pin(Side.Left, 36, 0, 44, 24).Out(out Label shortName),
                Name(700).Out(out Label on).Holding(Icon("check").Pin(Side.Right, -32, 0, 20, 20)),
                Name(400).Out(out Label off));
        return row.With(new QuizOptionToggle
        {
            control = row.Get<Toggle>()!,
            fade = row.Get<FadeGroup>()!,
            plate = row.Get<RoundedImage>()!,
            colorImage = color,
            optionShortName = shortName,
            isOnText = on,
            isOffText = off,
        });
    }

    /// <summary>
    /// The left padding of 84 clears the colour mark and the short name, which ends at 36 + 44 =
    /// 80; the 50 on the right keep room for the check.
    /// </summary>
    static SceneObject Name(int weight) => Make.Name("", Theme.Control with { Weight = weight }).Fill(new Padding(84, 0, 50, 0));

    /// <summary>
    /// Attached here and not in Render, which would add one more handler each time and dispatch a
    /// single tap repeatedly.
    /// </summary>
    protected override void DidAwake() => control.Changed.AddLasting(toggle);

    protected override IReadOnlyList<Element> Render()
    {
        control.Show(props.IsActive);
        updateVisual(props.IsActive);
        // Both labels get the name because they differ only in weight and in the check;
        // updateVisual shows one of them at a time.
        isOnText.Text = isOffText.Text = props.PlayTiming.optionName;
        optionShortName.Text = props.PlayTiming.optionShortName;
        colorImage.Color = PlayOptionButtonController.ColorOf(props.PlayTiming.optionColor);
        cachedOptionNumber = props.OptionNumber;
        return NoChildren;
    }

    protected override void Unmount() => Object.Destroy();

    /// <summary>
    /// Called by Render and by toggle, so that a tap and a change from outside lead to the same
    /// look. An option that is off is drawn at half opacity and without a rim.
    /// </summary>
    void updateVisual(bool isOn)
    {
        fade.Opacity = isOn ? 1 : 0.5f;
        plate.Rim = isOn ? new Rim(2, Color.White) : default;
        isOnText.Object.SetActive(isOn);
        isOffText.Object.SetActive(!isOn);
    }

    void toggle(bool isOn)
    {
        updateVisual(isOn);
        Dispatch(ACTIONS.OPTION_QUIZ_TOGGLE_OPTION, (isOn, cachedOptionNumber));
    }
}
