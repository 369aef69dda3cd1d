/*
 * Fills one gallery page with links, hints, a long text and a dialog, then brings it into the
 * state that is to be looked at. Open adds the whole tree to the active scene first, because the
 * later steps act on objects in it. It then opens the dialog, sets the field's text, runs one
 * frame, and last selects a link and moves the pointer.
 */
using System.Numerics;
using Engine;
using Engine.Ui;
using Orvane;
using static Engine.Ui.Make;

namespace Gallery.Pages;

/// <summary>Links, hints, long texts and dialogs that scroll.</summary>
sealed class Controls4 : Page
{
    public override IEnumerable<string> Names => ["controls-4"];
    public override bool HasField => false;

    public override void Open(World world, string name)
    {
        // Gives twelve lines, from "1." to "12.", so that the field of height 160 has more text
        // than room.
        string lines = string.Join('\n', Enumerable.Range(1, 12).Select(number => $"{number}. Cut hard, then look back."));
        SceneObject room = Plate(Theme.Ink2).At(650, 90, 590, 610), yes = Button("Delete", ButtonLook.Secondary);
        Button opener = new();
        world.Scenes.Active.Add(new SceneObject("Page", new Canvas()).Holding(
            Plate(Theme.Ink0).Fill(),
            Text("Links, hints and long texts", Theme.Heading).At(40, 20, 600, 28),
            Note("Links, the second with the focus", 40, 64),
            RichText("Read the <link=https://example.org/a>terms of use</link> and what we do with <link=https://example.org/b>what we learn about you, which is little</link> first.", Theme.Body)
                .Named("Terms").With(new RichTextWebLinkHandler()).At(40, 90, 300, 110),
            Note("A hint under the mouse", 380, 64),
            IconButton("tools", ButtonLook.OnField).Named("Tools").Hinted("Play tools: mirror, labels, paths").At(440, 90, 56, 56),
            Note("A field with more lines than it shows", 40, 230),
            TextField("Notes", hasLines: true).At(40, 256, 300, 160).Out(out TextField notes),
            Note("Figures in cells of one width", 380, 230),
            RichText("<mono=0.65em>2/3\n7/9\n1/1", Theme.Title with { Wraps = true }).At(380, 256, 200, 110),
            Note("A dialog with less room than it wants", 650, 64),
            room, new SceneObject("Opener", new UiRect(), opener)));
        room.Add(Confirmation.Before(opener, "Delete this play?", "It is gone for everybody in the team, with its drawings and its questions.", yes, no: "Keep It"));
        // The confirmation has to be tied to the opener and held by the room before this click.
        opener.Click();
        notes.Text = lines;
        world.Frames.Step();
        // ElementAt counts from zero, so 1 is the second link; with fewer than two buttons below
        // "Terms" it throws.
        world.Get<Focus>().Select(world.Scenes.Objects().First(each => each.Name == "Terms").GetAllBelow<Button>().ElementAt(1), isShown: true);
        world.Input.Post(new InputEvent(InputKind.PointerMove) { Position = new Vector2(470, 600) });
    }

    static SceneObject Note(string text, float x, float y) => Text(text, Theme.Caption, Theme.Text2).At(x, y, 590, 18);
}
