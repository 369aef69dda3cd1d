/*
 * Builds the scene objects for messages to the user: the toast, the notification tray and the
 * template of one tray entry. Each method makes the visible parts first and catches references to
 * them with Out, then hands these to the component that works with them. No message is written
 * here; the labels start empty.
 */
using System.Numerics;
using Engine;
using Engine.Ui;
using static Engine.Ui.Make;

namespace Orvane;

static class Notices
{
    [SceneContent(SceneState.GameSharedSceneName, order: 80)]
    public static SceneObject Toast()
    {
        SceneObject pill = Pill(Theme.Glass).Named("Toast").With(new HorizontalLayout { Padding = new Padding(24, 0, 24, 0) })
            .Pin(Side.Top, 0, 96, 200, 44).Fitted(width: true, height: false).Out(out RoundedImage plate)
            .Holding(Text("", Theme.Control with { Align = TextAlign.Center }).Out(out Label text));
        // Lets the pointer through the pill to what lies below it.
        plate.CatchesPointer = false;
        var message = new ToastMessage { ToastText = text, Background = plate };
        SceneObject canvas = Box(pill.With(message)).Named("ToastCanvas").Fill();
        return new SceneObject("Toasts", new Canvas(), new ToastMessageUIController { ToastMessageCanvas = canvas, AlertMessage = message })
            .Holding(canvas);
    }

    [SceneContent(SceneState.GameSharedSceneName, order: 70)]
    public static SceneObject NotificationTray()
    {
        SceneObject tray = Glass().Named("Tray").With(new VerticalLayout { Padding = new Padding(16, 4, 16, 4) })
            .At(20, 100, NotificationTrayUIController.TRAY_WIDTH, 60).Fitted().Out(out UiRect rect);
        // The tray starts switched off; its controller is given the canvas as trayCanvas.
        SceneObject canvas = Box(tray).Named("TrayCanvas").Fill().Off();
        return new SceneObject("NotificationTray", new Canvas(), new NotificationTrayUIController { trayCanvas = canvas, tray = rect }).Holding(canvas);
    }

    [Template("NotificationTrayElement")]
    public static SceneObject TrayEntry()
    {
        SceneObject line = Row(0, default, Text("", Theme.Compact with { MaxLines = 1 }).Stretched().Out(out Label text)).Out(out LayoutGroup group);
        SceneObject percent = Text("", Theme.Compact with { Align = TextAlign.Right }).Pin(Side.TopRight, 0, 10, 70, 20).Out(out Label percentText);
        SceneObject bar = Pill(Theme.Ink4).Pin(Side.TopLeft, 0, 40, 248, 6);
        bar.Add(Pill(Theme.Text1).Fill().Out(out UiRect fill));
        // Only displays progress: the user can neither drag nor focus it.
        var slider = new Slider { Fill = fill, IsInteractable = false, CanHaveFocus = false };
        // The text gets a strip 20 high, from 10 to 30 below the entry's top, level with the
        // percent label, which also starts 10 down and is 20 high. The bar follows at 40 and ends
        // at 46 of the entry's 60 units.
        UiRect lineRect = line.Get<UiRect>()!;
        (lineRect.AnchorMin, lineRect.OffsetMin, lineRect.OffsetMax) = (new Vector2(0, 1), new Vector2(0, -30), new Vector2(0, -10));
        return new SceneObject("NotificationTrayElement", new UiRect(), new LayoutElement { PreferredHeight = 60 }, new NotificationTrayElement
        {
            text = text, layoutGroup = group, progressBarObject = bar.With(slider), progressBarSlider = slider, progressBarText = percentText,
        }).Holding(line, percent, bar);
    }
}
