/*
 * Builds the session dialog: a heading with a status line, a row of buttons, and below it either a
 * scrolling list or a notice that there are no sessions. Texts that depend on the state start
 * empty here. NetworkingMenuUIController gets the created parts as its properties, and from then
 * on fills the labels, switches parts on and off, puts entries into the list and sets the height
 * of the panel.
 */
using Engine;
using Engine.Ui;
using static Engine.Ui.Make;

namespace Orvane;

static class NetworkingMenu
{
    /// <summary>
    /// The panel's 400 less 24 on either side. The list reaches the same edges in two steps, 18 + 6
    /// on the left and 8 + 16 on the right, so a change to one of its paddings needs the opposite
    /// change in the other.
    /// </summary>
    const float Inner = 352;

    /// <summary>Where the window has that much and room for a toast below.</summary>
    public const float Height = 576, Margin = 40;

    [Template("NetworkingMenu")]
    public static SceneObject Build()
    {
        SceneObject close = IconButton("close", ButtonLook.Quiet).Named("ExitButton")
            .Pin(Side.TopRight, 9, 12, 56, 56).Out(out Button exit);
        SceneObject title = Text("Session", Theme.Heading).At(24, 26, 280, 28);
        SceneObject status = Text("", Theme.Body, Theme.Text2).Named("Status").At(24, 57, 304, 26).Out(out Label statusText);

        // The three buttons share one row, and the controller decides by the network status which
        // of them are active. Host and Stop Hosting are never active together.
        SceneObject host = Button("Host a Session", ButtonLook.Secondary, "coach").Named("StartHostButton")
            .Stretched().Sized(height: 48).Out(out Button startHost);
        SceneObject end = Button("Stop Hosting", ButtonLook.Secondary, "stop").Named("StopHostButton")
            .Stretched().Sized(height: 48).Out(out Button stopHost);
        SceneObject leave = Button("Leave", ButtonLook.Secondary).Named("StopClientButton").Sized(120, 48).Out(out Button stopClient);

        // Room for the frame around the entry that keys have reached.
        SceneObject entries = Column(12, new Padding(6, 6, 16, 4)).Named("Entries").Fitted().Out(out UiRect content);
        // Lies over the same area as the caption and the list, so it starts switched off. The
        // controller shows it only while a search has found nothing, when the caption is empty and
        // the list has no entries.
        SceneObject nobody = Box(
            Icon("network", Theme.Text2).Pin(Side.Center, 0, -52, 48, 48),
            Text("No sessions yet", Theme.Heading with { Align = TextAlign.Center }).Pin(Side.Center, 0, 2, Inner, 28),
            Text("", Theme.Body with { Align = TextAlign.Center }, Theme.Text2)
                .Pin(Side.Center, 0, 49, 300, 54).Out(out Label explanation));

        SceneObject panel = Panel().Pin(Side.Center, 0, 0, 400, Height).Holding(
            title, status, close,
            Row(12, default, host, end, leave).At(24, 104, Inner, 48),
            Text("", Theme.Caption, Theme.Text2).Named("ListCaption").At(24, 176, Inner, 18).Out(out Label caption),
            nobody.Fill(new Padding(24, 176, 24, 24)).Off(),
            Scrolling(entries).Named("List").Fill(new Padding(18, 198, 8, 16)).Out(out SceneObject list));

        var canvas = new Canvas { Order = ScreenOrder.Dialogs, Rooms = [new(440, 480)], IsFilmed = false };
        return new SceneObject("NetworkingMenu", canvas, new Modal(), new NetworkingMenuUIController
        {
            exit_button = exit,
            startHost_button = startHost,
            stopHost_button = stopHost,
            stopClient_button = stopClient,
            scrollview = list,
            scrollviewContent_uiRect = content,
            status_text = statusText,
            ListCaption = caption,
            Nobody = nobody,
            Explanation = explanation,
            PanelRect = panel.Get<UiRect>()!,
        }).Holding(Plate(Theme.Veil).Fill(), panel);
    }
}
