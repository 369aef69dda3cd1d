using System.Numerics;
using Engine;
using Engine.Ui;

namespace Orvane;

/// <summary>Opens an address in the user's browser when its button is clicked.</summary>
public sealed class WebLinkButton : Component
{
    public required string LinkUrl { get; init; }

    protected override void OnCreated() => Object.Get<Button>()?.Clicked.AddLasting(() => Browser.Open(World, LinkUrl));
}

/// <summary>Opens the web links in a label's text.</summary>
public sealed class RichTextWebLinkHandler : Component, IPointerHandler
{
    public required Label Label { get; init; }

    public bool Handles(PointerKind kind) => kind == PointerKind.Click;

    public void OnPointer(in PointerEvent happened)
    {
        UiRect rect = Label.Object.Get<UiRect>()!;
        Vector2 point = happened.Position / (Canvas.Above(Label.Object)?.Scale ?? 1);
        if (Label.LinkAt(point, rect.Area) is { } link) Browser.Open(World, link);
    }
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
