using System.Numerics;

namespace Engine.Rendering;

/// <summary>An eye in the scene. It looks along its object's +z.</summary>
public sealed class Camera : Component
{
    /// <summary>The whole vertical angle, in degrees.</summary>
    public float FieldOfView { get; set; } = 60;
    public bool IsOrthographic { get; set; }

    /// <summary>Half of the visible height in metres, for a flat view.</summary>
    public float HalfHeight { get; set; } = 10;

    public float Near { get; set; } = 0.1f;
    public float Far { get; set; } = 1500;

    /// <summary>The part of the window that the picture fills, as fractions from the lower left.</summary>
    public Rect Viewport { get; set; } = Rect.Unit;

    /// <summary>Layers that are drawn, as bits.</summary>
    public uint VisibleLayers { get; set; } = uint.MaxValue;

    /// <summary>Layers whose shapes answer to pointers, as bits; 0 = none.</summary>
    public uint PointerLayers { get; set; } = uint.MaxValue;

    /// <summary>Fills the picture before anything is drawn; without one the sky does.</summary>
    public Color? Background { get; set; }

    /// <summary>Draws into this picture instead of the window.</summary>
    public RenderTarget? Target { get; set; }

    /// <summary>With a headset the user looks around from here; the object's tilt does not tilt the room.</summary>
    public HeadOrigin Head { get; set; }

    /// <summary>Lower ones are drawn first.</summary>
    public int Order { get; set; }

    public Vector2 FullSize => Target?.Size ?? World.Screen.Size;

    /// <summary>Where in the window the picture lies, in pixels from the lower left.</summary>
    public Rect PixelRect
    {
        get
        {
            Vector2 size = FullSize;
            return new Rect(Viewport.X * size.X, Viewport.Y * size.Y, Viewport.Width * size.X, Viewport.Height * size.Y);
        }
    }

    public Vector2 PictureSize => new(PixelRect.Width, PixelRect.Height);

    public Matrix4x4 View
    {
        get
        {
            Quaternion back = Quaternion.Inverse(Transform.Rotation);
            Matrix4x4 view = Matrix4x4.CreateFromQuaternion(back);
            view.Translation = Vector3.Transform(-Transform.Position, back);
            return view;
        }
    }

    /// <summary>Left-handed, with depth from 0 to 1.</summary>
    public Matrix4x4 Projection
    {
        get
        {
            Rect area = PixelRect;
            float aspect = area.Width / MathF.Max(area.Height, 1);
            return IsOrthographic
                ? Matrix4x4.CreateOrthographicLeftHanded(2 * HalfHeight * aspect, 2 * HalfHeight, Near, Far)
                : Matrix4x4.CreatePerspectiveFieldOfViewLeftHanded(Math.Clamp(FieldOfView, 1, 179) * Angles.ToRadians, aspect, Near, Far);
        }
    }

    /// <summary>How large a thing of one metre looks at this distance along the line of sight.</summary>
    public float PixelsPerMetre(float depth) =>
        PixelRect.Height / (2 * (IsOrthographic ? HalfHeight : MathF.Max(depth, Near) * MathF.Tan(FieldOfView / 2 * Angles.ToRadians)));

    /// <summary>The line of sight through a point of the window.</summary>
    public Ray RayThrough(Vector2 pixel)
    {
        Rect area = PixelRect;
        float x = (pixel.X - area.X) / area.Width * 2 - 1, y = (pixel.Y - area.Y) / area.Height * 2 - 1;
        float aspect = area.Width / area.Height;
        if (IsOrthographic)
            return new Ray(Transform.PointToWorld(new Vector3(x * aspect * HalfHeight, y * HalfHeight, Near)), Transform.Forward);

        float tangent = MathF.Tan(FieldOfView / 2 * Angles.ToRadians);
        Vector3 direction = Transform.DirectionToWorld(new Vector3(x * aspect * tangent, y * tangent, 1));
        return new Ray(Transform.Position, Vector3.Normalize(direction));
    }

    /// <summary>The point of the window at which a place is seen; z is its distance along the line of sight, negative behind the eye.</summary>
    public Vector3 ToScreen(Vector3 place)
    {
        Vector4 clip = Vector4.Transform(Vector4.Transform(new Vector4(place, 1), View), Projection);
        float depth = Vector3.Dot(place - Transform.Position, Transform.Forward);
        float w = MathF.Abs(clip.W) < 1e-6f ? 1e-6f : clip.W;
        Rect area = PixelRect;
        return new Vector3(area.X + (clip.X / w + 1) / 2 * area.Width, area.Y + (clip.Y / w + 1) / 2 * area.Height, depth);
    }

    protected override void OnEnabled() => World.Get<CameraSet>().Add(this);
    protected override void OnDisabled() => World.Get<CameraSet>().Remove(this);
}

/// <summary>What of the user's room lies where a camera stands.</summary>
public enum HeadOrigin
{
    /// <summary>The camera is none of a headset's.</summary>
    None,
    /// <summary>The place where the head was at first.</summary>
    Head,
    /// <summary>The floor.</summary>
    Floor,
}

/// <summary>A picture that a camera draws into and a control or a material shows.</summary>
public sealed class RenderTarget(int width, int height)
{
    public Vector2 Size { get; } = new(width, height);
}
