using Engine.Rendering;

namespace Engine.Ui;

/// <summary>What an <see cref="Image"/> shows.</summary>
public abstract record Sprite
{
    /// <summary>A one-coloured drawing from the icon folder; it takes the image's colour.</summary>
    public static Sprite Icon(string name) => new IconSprite(name);

    /// <summary>An SVG drawing in its own colours, by its address among the assets.</summary>
    public static Sprite Drawing(string address) => new DrawingSprite(address);

    public static implicit operator Sprite(PixelImage picture) => new PictureSprite(picture);
}

public sealed record IconSprite(string Name) : Sprite;

public sealed record DrawingSprite(string Address) : Sprite;

public sealed record PictureSprite(PixelImage Picture) : Sprite;

/// <summary>What a camera sees. The screen is left clear there, and the renderer fills the hole.</summary>
public sealed record CameraSprite(RenderTarget Picture) : Sprite;
