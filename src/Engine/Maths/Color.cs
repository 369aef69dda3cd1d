using System.Numerics;

namespace Engine;

/// <summary>Red, green, blue and opacity from 0 to 1, as shown on a screen.</summary>
public readonly record struct Color(float R, float G, float B, float A = 1)
{
    public static readonly Color White = new(1, 1, 1);
    public static readonly Color Black = new(0, 0, 0);
    public static readonly Color Clear = new(0, 0, 0, 0);

    /// <summary>From 0xRRGGBB.</summary>
    public static Color FromRgb(uint rgb, float alpha = 1) =>
        new((rgb >> 16 & 255) / 255f, (rgb >> 8 & 255) / 255f, (rgb & 255) / 255f, alpha);

    /// <summary>How light it looks, from 0 to 1: green counts most, and blue least.</summary>
    public float Lightness => 0.299f * R + 0.587f * G + 0.114f * B;

    public Color WithAlpha(float alpha) => this with { A = alpha };

    /// <summary>Nearer to white by a fraction; the opacity stays.</summary>
    public Color Lighten(float fraction) => Lerp(this, White, fraction) with { A = A };

    /// <summary>Nearer to black by a fraction; the opacity stays.</summary>
    public Color Darken(float fraction) => Lerp(this, Black, fraction) with { A = A };

    public Vector4 ToVector() => new(R, G, B, A);

    /// <summary>The amount of light that the shown value stands for, as the shaders need it.</summary>
    public Vector4 ToLinear() => new(Linear(R), Linear(G), Linear(B), A);

    /// <summary>The colour as shown for an amount of light: the way back from <see cref="ToLinear"/>.</summary>
    public static Color FromLinear(Vector4 light) => new(Shown(light.X), Shown(light.Y), Shown(light.Z), light.W);

    public static Color Lerp(Color from, Color to, float factor)
    {
        Vector4 v = Vector4.Lerp(from.ToVector(), to.ToVector(), Math.Clamp(factor, 0, 1));
        return new Color(v.X, v.Y, v.Z, v.W);
    }

    static float Linear(float shown) =>
        shown <= 0.04045f ? shown / 12.92f : MathF.Pow((shown + 0.055f) / 1.055f, 2.4f);

    static float Shown(float light) =>
        light <= 0.0031308f ? light * 12.92f : 1.055f * MathF.Pow(light, 1 / 2.4f) - 0.055f;
}
