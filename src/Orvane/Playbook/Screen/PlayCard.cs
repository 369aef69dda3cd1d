/*
 * Builds the scene objects of one cell of the playbook's grid and hands them to a
 * PlaySelectSubController. Build runs without knowing a play: texts start empty, and the
 * controller fills in names, pictures, colours and places each time the cell is used for an entry.
 * So every part that changes later is caught in a local here and passed on at the end.
 */
using System.Numerics;
using Engine;
using Engine.Ui;
using static Engine.Ui.Make;

namespace Orvane;

/// <summary>The cell of the playbook's grid.</summary>
static class PlayCard
{
    public static SceneObject Build()
    {
        // Negative padding lets the outline reach 6 units past the card on the left and right and
        // 3 above and below.
        SceneObject outline = Plate(Theme.Ink2, Theme.PanelRadius).Named("Selected").Fill(new Padding(-6, -3, -6, -3));
        outline.Get<RoundedImage>()!.Rim = new Rim(3, Color.White);

        // The sport picks the frame when the card is built, so a card keeps its frame however
        // often it is used again.
        SceneObject border = Drawing($"art/preview-frame-{Globals.GetURLSportKey()}.svg").Named("Border").Fill();
        var fitter = new AspectRatioFitter { Mode = AspectMode.CoverParent };
        // The frame is a child of the picture, so the scale that the controller gives the picture
        // enlarges both alike.
        SceneObject picture = new SceneObject("Picture", new UiRect(), new Image { CatchesPointer = false }, fitter).Holding(border);
        SceneObject preview = Plate(Color.White, Theme.ControlRadius).Named("Preview").Set<RoundedImage>(plate => plate.CatchesPointer = false)
            .With(new Mask { Corners = Theme.ControlRadius }).Holding(picture);

        // Three markers of 58 units take 174, which leaves 26 for gaps in the 200 that the list
        // layout gives this row (-345 to -145).
        SceneObject progression = Row(10, default,
                Marker("watch", bar => new BoolProgressMarker { image = bar }).Out(out BoolProgressMarker watched),
                Marker("quiz", bar => new PercentageProgressMarker { image = bar }).Out(out PercentageProgressMarker quiz),
                Marker("practice", bar => new PercentageProgressMarker { image = bar }).Out(out PercentageProgressMarker practice))
            .Named("Progress").Set<HorizontalLayout>(row => row.Align = TextAlign.Center)
            .Set<UiRect>(row => row.SetSizeData(PlaylistsPanelState.Progressions_grid));

        SceneObject badge = Plate(Theme.Accent, new Corners(0, Theme.ControlRadius, 0, Theme.ControlRadius))
            .With(new HorizontalLayout { Padding = new Padding(10, 0, 10, 0) })
            .Holding(Text("", Theme.Caption, Theme.OnAccent).Out(out Label badgeText));
        SceneObject notification = Row(0, default, badge).Named("Badge").Set<HorizontalLayout>(row => row.Align = TextAlign.Right)
            .Set<UiRect>(row => row.SetSizeData(PlaylistsPanelState.Notifications_grid));

        SceneObject name = Text("", Theme.Control).Named("Name").Out(out Label nameText);
        SceneObject data = Text("", new TextStyle(26, 400, Theme.Text1) { Align = TextAlign.Center, MaxLines = 1 }).Named("Data").Out(out Label dataText);

        SceneObject card = Pressable(ButtonLook.Quiet).FocusedFirst().Out(out Button button).Out(out StateTint background).Out(out FirstFocus firstFocus);
        card.Get<RoundedImage>()!.Corners = Theme.PanelRadius;
        // The outline of the selected play would cover a ring that lies behind it.
        card.Get<FocusRing>()!.IsEnabled = false;
        // This ring is the card's last child, after the outline, where the card's own ring would
        // lie behind.
        SceneObject ring = Box().Named("Focus").With(new FocusRing { Corners = Theme.PanelRadius, IsInside = true }).Fill();
        return card.Hinted(nameText).Holding(outline, preview, progression, notification, name, data, ring).With(new PlaySelectSubController
        {
            button = button,
            buttonBackground = background,
            firstFocus = firstFocus,
            playSelectedOutline = outline,
            nameText = nameText,
            dataText = dataText,
            notification = notification,
            notificationText = badgeText,
            previewMask = preview.Get<Mask>()!,
            previewImage = picture.Get<Image>()!,
            imageAspectRatioFitter = fitter,
            previewBorderImage = border,
            progression = progression,
            watchPlayIndicator = watched,
            playQuizIndicator = quiz,
            practiceIndicator = practice,
        });
    }

    /// <summary>
    /// The marker comes from a function because it needs the bar's fill image, which exists only
    /// once the bar is built in here.
    /// </summary>
    static SceneObject Marker(string icon, Func<Image, ProgressMarker> marker)
    {
        // The icon's 14 units, a gap of 3 and the bar's 41 make up the width of 58.
        SceneObject bar = Bar(Color.White, Theme.Ink4, out Image fill).Pin(Side.Right, 0, 0, 41, 6);
        return Box(Icon(icon, Theme.Text2).Pin(Side.Left, 0, 0, 14, 14), bar).Named(icon).With(marker(fill)).Sized(58, 14);
    }
}
