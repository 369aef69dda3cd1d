/*
 * Builds the bar over the field as three groups, left, center and right, and hands their parts to
 * a TopMenuUIController on the same root. The groups start switched off, and the controller's
 * Render shows them and fills in the names as TopMenuUIState says. Most buttons send a fixed
 * action from here, while the playbook and network buttons get their handlers in the controller's
 * DidAwake. The controller's Dress later changes the looks and the place of the names, so sizes
 * here and there belong together.
 */
using System.Numerics;
using Engine;
using Engine.Ui;
using static Engine.Ui.Make;

namespace Orvane;

static class TopMenu
{
    /// <summary>A black sign needs a light plate, and a light plate on paper an edge.</summary>
    public static readonly ButtonLook DrawerOnBoard = ButtonLook.OnBoard with
    {
        Plate = new StateColors(Color.White, Theme.Paper2, Color.FromRgb(0xDAD9DD), Color.White),
        Content = new StateColors(Color.Black, Theme.TextOff),
        Shadow = default,
        Rim = new Rim(2, Color.FromRgb(0xDAD9DD)),
    };

    [SceneContent(SceneState.GameSharedSceneName, order: 10)]
    public static SceneObject Build()
    {
        // Buttons 56 wide stand 12 apart: 20 + 56 + 12 = 88, and 88 + 56 + 12 = 156, where the
        // demo sign starts. The session box gets no place here, as Render sets it anew each time.
        // Its sign is 104 wide and starts at -24, so that its middle, 28, is the middle of the
        // button above it.
        SceneObject left = Box(
            IconButton("playbook", ButtonLook.OnField).Named("SelectPlaybookButton").Hinted("Playbook").At(20, 20, 56, 56).Out(out Button playbook),
            IconButton("tools", ButtonLook.OnField).Named("ExpandDrawerButton").Hinted("Play Tools").At(88, 20, 56, 56)
                .Sends(ACTIONS.TOP_MENU_PLAY_DRAWER_OPEN).Out(out Button drawer),
            DemoSign.Build().Out(out SceneObject demo),
            Box(
                IconButton("network", ButtonLook.OnField).Named("NetworkingButton").Hinted("Play Together").Fill().Out(out Button network),
                SessionSign.Build().At(-24, 59, 104, 22)).Off().Out(out SceneObject session)).Fill();

        SceneObject center = Row(0, default,
            Glass().Named("NamePlate").With(new VerticalLayout { Padding = new Padding(20, 1, 20, 3) }).Out(out RoundedImage namePlate).Holding(
                Text("", Theme.Control with { Align = TextAlign.Center, MaxLines = 1 }).Named("PlaylistText").Out(out Label playlistText),
                Text("", Theme.PlayName with { Align = TextAlign.Center, MaxLines = 1 }).Named("PlayText").Out(out Label playText)));
        (playlistText.SmallestSize, playText.SmallestSize) = (14, 16);
        center.Get<HorizontalLayout>()!.Align = TextAlign.Center;
        // A film names its play, but has none of the buttons beside the name.
        center.Add(new Canvas { Order = ScreenOrder.Menus });
        // The names take the middle half of the width, in a band from 18 to 78 below the upper
        // edge. That is the height of 60 around -48 which Dress sets for the field, so the two
        // must change together.
        UiRect names = center.Get<UiRect>()!;
        (names.AnchorMin, names.AnchorMax) = (new Vector2(0.25f, 1), new Vector2(0.75f, 1));
        (names.OffsetMin, names.OffsetMax) = (new Vector2(0, -78), new Vector2(0, -18));

        // Practice and Stop share one place, and Render shows one or the other by Practicing.
        // Their inset of 93 is the settings button's 25 + 56 and a gap of 12. They end at 93 + 144
        // = 237, within the 245 that Dress keeps free on this side in a narrow window.
        SceneObject right = Box(
            Button("Practice", ButtonLook.OnField, "practice").Named("PracticeModeButtonPlay").Pin(Side.TopRight, 93, 20, 144, 56)
                .Sends(ACTIONS.TOP_MENU_PRACTICE_START).Out(out Button practice),
            Button("Stop", ButtonLook.OnField, "stop").Named("PracticeModeButtonStop").Pin(Side.TopRight, 93, 20, 144, 56)
                .Sends(ACTIONS.TOP_MENU_PRACTICE_STOP).With(new EscapePresses()).Off().Out(out Button stop),
            IconButton("settings", ButtonLook.OnField).Named("SettingsButton").Hinted("Settings").Pin(Side.TopRight, 25, 20, 56, 56)
                .Sends(ACTIONS.TOP_MENU_SETTINGS_SELECT).Out(out Button settings)).Fill();

        return new SceneObject("TopMenu", new Canvas { Rooms = NarrowWindow.FieldRooms, IsFilmed = false }, new TopMenuUIController
        {
            TopLeftMenu = left.Off(),
            TopCenterMenu = center.Off(),
            TopRightMenu = right.Off(),
            NamePlate = namePlate,
            DemoModeLabel = demo,
            PlaylistText = playlistText,
            PlayText = playText,
            PlaybookButton = playbook,
            PlayDrawerButton = drawer,
            PracticeModePlay = practice,
            PracticeModeStop = stop,
            SettingsButton = settings,
            NetworkingButton = network,
            Session = session,
        }).Holding(left, center, right);
    }
}
