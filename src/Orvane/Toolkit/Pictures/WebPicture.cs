using Engine;
using Engine.Rendering;
using Engine.Ui;
using static Engine.Ui.Make;

namespace Orvane;

/// <summary>Shows a picture from the web. Until it is there, and for good when it does not come, its placeholder is seen.</summary>
/// <example><c>WebPicture.Build(Icon("player"), corners: 28).Sized(56, 56).Out(out WebPicture face)</c>, then <c>face.Address = player.Picture</c>.</example>
public sealed class WebPicture : Component
{
    string? address;

    public required SceneObject Placeholder { get; init; }
    public required Image Picture { get; init; }

    /// <summary>Null or empty for none.</summary>
    public string? Address
    {
        get => address;
        set
        {
            if (address == value) return;
            address = value;
            Show(null);
            if (IsRunning) Fetch();
        }
    }

    /// <summary>The picture covers its place and keeps its shape; what hangs over is cut.</summary>
    public static SceneObject Build(SceneObject placeholder, Corners corners = default)
    {
        SceneObject picture = new SceneObject("Picture", new UiRect(), new AspectRatioFitter { Mode = AspectMode.CoverParent },
            new Image { CatchesPointer = false }).Out(out Image image);
        return Plate(Theme.Ink3, corners).Named("WebPicture").With(new Mask { Corners = corners })
            .With(new WebPicture { Placeholder = placeholder, Picture = image }).Holding(placeholder, picture.Off());
    }

    /// <summary>What failed is tried again when its screen opens again.</summary>
    protected override void OnEnabled()
    {
        if (Picture.Sprite == null) Fetch();
    }

    void Fetch()
    {
        if (!string.IsNullOrEmpty(address)) World.Jobs.Forget(Load(address), "picture");
    }

    async Task Load(string wanted)
    {
        PixelImage? picture = await World.Get<WebPictures>().Get(wanted);
        // By now a reused row may show somebody else.
        if (!IsDestroyed && wanted == address) Show(picture);
    }

    void Show(PixelImage? picture)
    {
        if (picture != null) Picture.Object.Get<AspectRatioFitter>()!.Ratio = (float)picture.Width / picture.Height;
        Picture.Sprite = picture == null ? null : (Sprite)picture;
        Picture.Object.SetActive(picture != null);
        Placeholder.SetActive(picture == null);
    }
}
