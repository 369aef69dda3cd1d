using Engine;
using Engine.Ui;
using static Engine.Ui.Make;

namespace Orvane;

static class GridTemplates
{
    [Template("Scrollview_VerticalGrid_Recycling")]
    public static SceneObject ScrollingGrid() => Scrolling(Box().Named("Content"), barInset: 12);
}
