using Engine;
using Engine.Ui;
using static Engine.Ui.Make;

namespace Orvane;

static class GridTemplates
{
    /// <summary>The bar stands clear of the outline around a chosen card in the last column.</summary>
    [Template("Scrollview_VerticalGrid_Recycling")]
    public static SceneObject ScrollingGrid() => Scrolling(Box().Named("Content"), barInset: 5);
}
