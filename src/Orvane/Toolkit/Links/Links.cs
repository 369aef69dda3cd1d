using Engine;
using Engine.Ui;

namespace Orvane;

/// <summary>Opens an address in the user's browser when its button is clicked.</summary>
public sealed class WebLinkButton : Component
{
    public required string LinkUrl { get; init; }

    protected override void OnCreated() => Object.Get<Button>()?.Clicked.AddLasting(() => Browser.Open(World, LinkUrl));
}

/// <summary>
/// Opens the web links in a label's text: <c>RichText("Read the &lt;link=https://...&gt;terms&lt;/link&gt;", style).With(new RichTextWebLinkHandler())</c>.
/// </summary>
public sealed class RichTextWebLinkHandler : Component
{
    /// <summary>The one on its own object unless another is given.</summary>
    public Label? Label { get; init; }

    protected override void OnCreated() => (Label?.Object ?? Object).GetOrAdd<TextLinks>().Followed.Add(link => Browser.Open(World, link));
}

static class Browser
{
    /// <summary>Links that are no whole web address mean something inside the program, or nothing.</summary>
    public static void Open(World world, string link)
    {
        if (Uri.TryCreate(link, UriKind.Absolute, out Uri? address) && (address.Scheme == Uri.UriSchemeHttp || address.Scheme == Uri.UriSchemeHttps))
            world.Outside.Desktop.OpenAddress(address);
    }
}
