/*
 * Drives text links, a dropdown and a text notice through a simulated hand in a world without a
 * real desktop. Links count as opened when their address arrives in the desktop's Opened list. The
 * dropdown test builds its own list and rows, so it can count how often the list is made. The
 * notice test compares rectangles after layout, which is why it waits first.
 */
using Engine;
using Engine.Paint;
using Engine.Ui;
using static Engine.Ui.Make;

namespace Orvane.Tests;

public sealed class LinkTests() : StoreFixture(new Outside { Assets = DiskFiles.Shipped })
{
    [Fact]
    public void A_link_in_a_text_opens_by_mouse_and_by_keys_and_what_is_no_web_address_does_not()
    {
        Paintbox.Install(world);
        const string text = "Read the <link=https://example.org/terms>terms of use</link>, the <link=https://example.org/privacy>privacy policy</link> or <link=file:///etc>this</link>.";
        world.Scenes.Permanent.Add(new SceneObject("canvas", new Canvas()).Holding(RichText(text, Theme.Body).Named("Terms").With(new RichTextWebLinkHandler()).At(100, 100, 200, 200)));
        hand.Wait(0.1f);
        Uri[] Opened() => [.. ((NoDesktop)world.Outside.Desktop).Opened];

        // Each link carries a Button of its own below the text, so the first one found is the
        // terms link.
        hand.Click(hand.Find("Terms").GetAllBelow<Button>().First().Object);
        Assert.Equal("https://example.org/terms", Assert.Single(Opened()).AbsoluteUri);
        hand.Hit(Key.Tab);
        hand.Hit(Key.Tab);
        hand.Hit(Key.Enter);
        Assert.Equal("https://example.org/privacy", Opened()[^1].AbsoluteUri);
        // One more Tab and Enter open nothing further: the count stays at two, so the file address
        // was not passed on.
        hand.Hit(Key.Tab);
        hand.Hit(Key.Enter);
        Assert.Equal(2, Opened().Length);
    }

    [Fact]
    public void A_dropdown_can_keep_its_list()
    {
        int made = 0;
        var dropdown = new RichTextDropdownNonDestructive
        {
            List = () =>
            {
                made++;
                SceneObject rows = Box().Out(out UiRect content);
                return Plate(Theme.Ink3).With(new ScrollView { Content = content }).Holding(rows);
            },
            Row = text => Plate(Theme.Ink1).Named(text).With(new Toggle()),
        };
        SceneObject canvas = world.Scenes.Permanent.Add(new SceneObject("canvas", new Canvas()).Holding(Plate(Theme.Ink3).Named("Choice").With(dropdown).At(100, 100, 200, 50)));
        dropdown.SetOptions(["A", "B"]);
        for (int i = 0; i < 3; i++)
        {
            hand.Click(hand.Find("Choice"));
            // Two options give two toggles in each round; rows left over from an earlier opening
            // would raise the count.
            Assert.Equal(2, canvas.GetAllBelow<Toggle>().Count());
            hand.Click(hand.Find("B"));
            Assert.False(dropdown.IsOpen);
            Assert.Null(canvas.GetBelow<ScrollView>());
        }

        // Three openings made the list once, and choosing "B" left its index, 1, as the value.
        Assert.Equal((1, 1), (made, dropdown.Value));
        dropdown.Open();
        dropdown.Object.SetActive(false);
        Assert.Null(canvas.GetBelow<ScrollView>());
        dropdown.Object.SetActive(true);
        dropdown.Open();
        dropdown.Object.DestroyNow();
        // Inactive objects are searched too, because a list that was merely hidden would escape
        // the plain search.
        Assert.Null(canvas.GetBelow<ScrollView>(alsoInactive: true));
    }

    [Fact]
    public void A_text_file_lies_on_a_plate_as_large_as_it_needs()
    {
        Paintbox.Install(world);
        world.Scenes.Permanent.Add(new SceneObject("notice", new GUILabelFromText
        {
            textFile = "legal/privacy-policy.txt", textBackground = Sprite.Icon("check"), position = new(30, 20),
        }));
        hand.Wait(0.1f);
        UiRect text = hand.Find("GUILabel").GetBelow<Label>()!.Object.Get<UiRect>()!, plate = text.Object.Parent!.Get<UiRect>()!;
        // Y grows upwards here, so a text that begins 10 below the plate's upper edge has a Top
        // smaller by 10.
        Assert.Equal((30, plate.Area.X + 10, plate.Area.Top - 10), (plate.Area.X, text.Area.X, text.Area.Top));
        Assert.Equal((text.Width + 20, text.Height + 20), (plate.Width, plate.Height));
    }
}
