/*
 * Builds the notification tray and the template for its entries. Build makes the frame that
 * NotificationTrayUIController shows, moves and fills; Entry makes one line with a text, a
 * percentage and a bar, which NotificationTrayElement keeps up to date.
 */
using System.Numerics;
using Engine;
using Engine.Ui;
using static Engine.Ui.Make;

namespace Orvane;

static class NotificationTray
{
    /// <summary>
    /// The place given here is only a first one, as the controller sets it for the current mode.
    /// The inner canvas starts off until there is a job to show.
    /// </summary>
    [SceneContent(SceneState.GameSharedSceneName, order: 70)]
    public static SceneObject Build()
    {
        SceneObject tray = Glass().Named("Tray").With(new VerticalLayout { Padding = new Padding(16, 4, 16, 4) })
            .At(20, 100, NotificationTrayUIController.TRAY_WIDTH, 60).Fitted().Out(out UiRect rect);
        SceneObject canvas = Box(tray).Named("TrayCanvas").Fill().Off();
        return new SceneObject("NotificationTray", new Canvas { IsFilmed = false }, new NotificationTrayUIController { trayCanvas = canvas, tray = rect }).Holding(canvas);
    }

    [Template("NotificationTrayElement")]
    public static SceneObject Entry()
    {
        SceneObject line = Row(0, default, Text("", Theme.Compact with { MaxLines = 1 }).Stretched().Out(out Label text)
            .Set<Label>(label => label.SmallestSize = Theme.Caption.Size)).Out(out LayoutGroup group);
        SceneObject percent = RichText("", Theme.Compact with { Align = TextAlign.Right }).Pin(Side.TopRight, 0, 10, 70, 20).Out(out Label percentText);
        // The width of 248 is the tray's 280 less its padding of 16 on both sides, so a change of
        // TRAY_WIDTH needs one here.
        SceneObject bar = Pill(Theme.Ink4).Pin(Side.TopLeft, 0, 40, 248, 6);
        bar.Add(Pill(Theme.Text1).Fill().Out(out UiRect fill));
        // The slider only displays progress: it takes neither input nor focus.
        var slider = new Slider { Fill = fill, IsInteractable = false, CanHaveFocus = false };
        // Offsets of -30 and -10 give the text a height of 20, like the percentage beside it.
        UiRect lineRect = line.Get<UiRect>()!;
        (lineRect.AnchorMin, lineRect.OffsetMin, lineRect.OffsetMax) = (new Vector2(0, 1), new Vector2(0, -30), new Vector2(0, -10));
        return new SceneObject("NotificationTrayElement", new UiRect(), new LayoutElement { PreferredHeight = 60 }, new NotificationTrayElement
        {
            text = text,
            layoutGroup = group,
            progressBarObject = bar.With(slider),
            progressBarSlider = slider,
            progressBarText = percentText,
        }).Holding(line, percent, bar);
    }
}
