using Engine.Ui;
using Kelvo;

namespace Orvane;

/// <summary>One of the panels about an opponent: it scrolls below the bar, and tells it how far.</summary>
public abstract class ReportPanel : OrvaneComponent<ReportPanel.Props>
{
    public struct Props
    {
        public Action<UiRect, float>? HeaderUpdateFunc;
        public ConfigState ConfigState;
        public PlaybookUIState PlaybookUIState;
    }

    protected override void DidAwake() => Object.GetBelow<ScrollView>()!.Reports(props.HeaderUpdateFunc);

    protected override void Unmount() => Object.Destroy();
}

/// <summary>A panel of tables. Who derives from it says of what.</summary>
public abstract class TablesPanel : ReportPanel
{
    protected override IReadOnlyList<Element> Render()
    {
        Object.Get<StatTables>()!.Show(props.ConfigState.ActiveScoutingReport, props.PlaybookUIState.QuizView, TablesOf);
        return NoChildren;
    }

    protected abstract IEnumerable<StatTableContent> TablesOf(ScoutingReportOpponent opponent);
}
