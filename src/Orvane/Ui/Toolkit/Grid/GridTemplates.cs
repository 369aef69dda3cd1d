/*
 * Builds a vertically scrolling area in code: a clear plate that holds a masked viewport with the
 * content inside, and a scroll bar track with its handle. The parts are made from the inside out,
 * because ScrollBar and ScrollView take the rects of parts that must exist first.
 */
using System.Numerics;
using Engine;
using Engine.Ui;
using static Engine.Ui.Make;

namespace Orvane;

static class GridTemplates
{
    [Template("Scrollview_VerticalGrid_Recycling")]
    public static SceneObject ScrollingGrid()
    {
        SceneObject content = Box().Named("Content").Fill().Out(out UiRect contentRect);
        contentRect.Pivot = new Vector2(0.5f, 1);
        SceneObject viewport = Box(content).Named("Viewport").Fill().With(new Mask()).Out(out UiRect viewportRect);
        SceneObject handle = Pill(Theme.Ink5).Out(out UiRect handleRect);
        var bar = new ScrollBar { Handle = handleRect };
        SceneObject track = new SceneObject("ScrollBar", new UiRect(), new Image { Color = Color.Clear, Reach = 9 }, bar).Holding(handle).Out(out UiRect trackRect);
        (trackRect.AnchorMin, trackRect.OffsetMin, trackRect.OffsetMax) = (Vector2.UnitX, new Vector2(-18, 12), new Vector2(-12, -12));
        return Plate(Color.Clear).Fill()
            .With(new ScrollView { Viewport = viewportRect, Content = contentRect, BarDown = bar })
            .Holding(viewport, track);
    }
}
