using Engine;
using Engine.Paint;
using Engine.Ui;
using static Engine.Ui.Make;

namespace Orvane.Tests;

public sealed class LinkTests : StoreFixture
{
    [Fact]
    public void A_link_in_a_text_opens_by_mouse_and_by_keys_and_what_is_no_web_address_does_not()
    {
        Paintbox.Install(world);
        const string text = "Read the <link=https://example.org/terms>terms of use</link>, the <link=https://example.org/privacy>privacy policy</link> or <link=file:///etc>this</link>.";
        world.Scenes.Permanent.Add(new SceneObject("canvas", new Canvas()).Holding(RichText(text, Theme.Body).Named("Terms").With(new RichTextWebLinkHandler()).At(100, 100, 200, 200)));
        hand.Wait(0.1f);
        Uri[] Opened() => [.. ((NoDesktop)world.Outside.Desktop).Opened];

        hand.Click(hand.Find("Terms").GetAllBelow<Button>().First().Object);
        Assert.Equal("https://example.org/terms", Assert.Single(Opened()).AbsoluteUri);
        hand.Hit(Key.Tab);
        hand.Hit(Key.Tab);
        hand.Hit(Key.Enter);
        Assert.Equal("https://example.org/privacy", Opened()[^1].AbsoluteUri);
        hand.Hit(Key.Tab);
        hand.Hit(Key.Enter);
        Assert.Equal(2, Opened().Length);
    }
}
