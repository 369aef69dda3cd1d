/*
 * Builds one row of the grade screen: a header with name, note, percentage and letter, above a
 * breakdown that starts hidden. Build makes the scene objects, hands them to the component and has
 * setReport fill them from grades worked out beforehand. After that the header's toggle opens and
 * closes the row through SetBreakdownVisibility.
 */
using System.Numerics;
using Engine;
using Engine.Ui;
using static Engine.Ui.Make;

namespace Orvane;

/// <summary>One row of the grade screen. It opens to tell what was early, late or out of place.</summary>
public sealed class ActionReportController : Component
{
    /// <summary>Behind the longest name of an action.</summary>
    const float NoteAt = 134;
    const float HeaderHeight = 60, LineHeight = 34;

    static readonly Color actionColorBest = Color.FromRgb(0x5BE06A), actionColorGood = Color.FromRgb(0xB9EC4E),
        actionColorBad = Color.FromRgb(0xFFB04D), actionColorWorst = Theme.Error;

    public ACTION_TYPES ActionType { get; private set; }
    public required Toggle Header { get; init; }
    public required SceneObject BreakdownSceneObject { get; init; }
    public required SceneObject headerArrow { get; init; }
    public required Label actionText { get; init; }

    /// <summary>What there is to say without opening the row.</summary>
    public required Label noteText { get; init; }
    public required Label percentGrade { get; init; }
    public required Label letterGrade { get; init; }

    public static SceneObject Build(PlayerTestPerformance.ActionSubGrades row)
    {
        // With its pivot in the middle the arrow turns in place when the row opens.
        SceneObject arrow = Icon("chevron-right").Pin(Side.Left, 14, 0, 20, 20).Set<UiRect>(place => place.Pivot = new Vector2(0.5f));
        SceneObject header = new SceneObject("Header", new UiRect(), new RoundedImage { Corners = Theme.ControlRadius }, new Toggle(),
            new StateTint(ButtonLook.Quiet.Plate), new FocusRing { Corners = Theme.ControlRadius, IsInside = true }).Out(out Toggle toggle).Holding(
            arrow,
            Text("", Theme.Section with { Weight = 500, MaxLines = 1 }).Fill(new Padding(46, 0, 140, 0)).Out(out Label action),
            Text("", Theme.Compact with { Weight = 400, Wraps = true, MaxLines = 2 }, Theme.Text2).Fill(new Padding(NoteAt, 0, 140, 0)).Out(out Label note),
            Text("", Theme.Control, Theme.Text2).Set<Label>(label => label.Align = TextAlign.Right).Pin(Side.Right, 76, 0, 70, 24).Out(out Label percent),
            Text("", Theme.PlayName with { Size = 24, Align = TextAlign.Right }).Pin(Side.Right, 20, 0, 56, 32).Out(out Label letter))
            .Sized(height: HeaderHeight);
        SceneObject breakdown = Column(0, new Padding(46, 0, 20, 14)).Named("Breakdown");
        var report = new ActionReportController
        {
            Header = toggle,
            BreakdownSceneObject = breakdown,
            headerArrow = arrow,
            actionText = action,
            noteText = note,
            percentGrade = percent,
            letterGrade = letter,
        };
        report.setReport(row);
        // The handler isn't run for the first state. A new row is closed because the breakdown is
        // switched off below and the arrow still has its first angle.
        toggle.Changed.AddLasting(report.SetBreakdownVisibility);
        return Plate(Theme.Ink3, Theme.ControlRadius).Named("ActionReport").With(new VerticalLayout()).With(report).Holding(header, breakdown.Off());
    }

    public void SetBreakdownVisibility(bool isOpen)
    {
        BreakdownSceneObject.SetActive(isOpen);
        headerArrow.Get<UiRect>()!.Angle = isOpen ? -90 : 0;
    }

    /// <summary>
    /// Fills a row once: labels would be overwritten by a second call, but setBreakdown would add
    /// its lines again below the old ones.
    /// </summary>
    void setReport(PlayerTestPerformance.ActionSubGrades row)
    {
        ActionType = row.Action;
        actionText.Text = row.Action switch
        {
            ACTION_TYPES.PASS => "Pass",
            ACTION_TYPES.SHOOT => "Shot",
            ACTION_TYPES.RECEIVE => "Receive",
            ACTION_TYPES.SCREEN => "Screen",
            ACTION_TYPES.SPRINT => "Route",
            _ => "",
        };
        // The route has to come first: its Timing is a default with a null flavorText and would
        // read as missed. Below 90 the note names the part that cost the most by weight. A pass
        // with Timing 80 and Location 60 loses 0.65 * 20 = 13 and 0.35 * 40 = 14, so it gets 73%
        // and the note tells of Location.
        noteText.Text = row.Action == ACTION_TYPES.SPRINT ? row.Location.Measure ?? ""
            : row.Timing.flavorText == null ? "missed" + row.Location.Measure
            : row.OverallGrade < PlayerTestPerformance.BEST_GRADE_CUTOFF ? row.Worst.FlavorText + row.Worst.Measure
            : row.IsDoneByPlay ? "done for you by the play" : "";
        updateOverallGrade(row.OverallGrade);
        setBreakdown(row);
    }

    void updateOverallGrade(int grade)
    {
        percentGrade.Text = $"{grade}%";
        letterGrade.Text = PracticePerformanceState.GetLetterGrade(grade);
        // Colours change at 90, 75 and 55, letters by a finer table, so they don't move together:
        // 76 is a C in the good colour, 57 an F that isn't in the worst one.
        letterGrade.Color = grade switch
        {
            >= PlayerTestPerformance.BEST_GRADE_CUTOFF => actionColorBest,
            >= PlayerTestPerformance.GOOD_GRADE_CUTOFF => actionColorGood,
            >= PlayerTestPerformance.BAD_GRADE_CUTOFF => actionColorBad,
            _ => actionColorWorst,
        };
    }

    /// <summary>A stretch of the route has nothing to open.</summary>
    void setBreakdown(PlayerTestPerformance.ActionSubGrades row)
    {
        // The route is graded by Location alone, which the header tells already, so its toggle can
        // be neither used nor focused.
        bool opens = row.Action != ACTION_TYPES.SPRINT;
        headerArrow.SetActive(opens);
        Header.IsInteractable = Header.CanHaveFocus = opens;
        if (!opens) return;
        Add("Timing", row.Timing);
        Add("Location", row.Location);
        // Other actions leave Facing and Duration at their defaults, which would show as "N/A".
        if (row.Action != ACTION_TYPES.SCREEN) return;
        Add("Facing", row.Facing);
        Add("Duration", row.Duration);
    }

    /// <summary>
    /// For a missed part Words drops the comma that leads the measure: ", due 3.2 s into the play"
    /// becomes "Due 3.2 s into the play". Without a measure it says "N/A".
    /// </summary>
    void Add(string name, PlayerTestPerformance.SubGrade grade) => BreakdownSceneObject.Add(Box(
        Text(name, Theme.Compact with { Size = 17, Weight = 400 }, Theme.Text2).Pin(Side.Left, 0, 0, 116, 24),
        Text(Words(grade), Theme.Compact with { Size = 17, Weight = 400 })
            .Fill(new Padding(120, 0, 0, 0))).Named(name).Sized(height: LineHeight));

    /// <summary>Of what was missed there is no grade to name, but often when it was due, or how far away.</summary>
    static string Words(PlayerTestPerformance.SubGrade grade) => grade is { flavorText: null, Measure: [',', ' ', var first, .. var rest] }
        ? char.ToUpperInvariant(first) + rest : grade.FlavorText + grade.Measure;
}
