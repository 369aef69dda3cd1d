/*
 * Carries one pass's values to the shaders: FieldPainter copies the struct byte for byte into a
 * uniform buffer, so the order and size of its fields must match the block.
 */
using System.Numerics;
using System.Runtime.InteropServices;

namespace Engine.Desktop.Graphics;

/// <summary>The uniform block of the same name in the shaders, field by field.</summary>
[StructLayout(LayoutKind.Sequential)]
struct FrameValues
{
    /// <summary>
    /// The shadow pass sets only this field and leaves the others zero.
    /// </summary>
    public Matrix4x4 View;
    public Matrix4x4 ToWorld;
    public Matrix4x4 ToShadow;
    /// <summary>
    /// Takes 12 bytes from 192 on; the float after it fills the 16, so SunDirection starts at 208.
    /// </summary>
    public Vector3 Eye;
    public float Exposure;
    public Vector3 SunDirection;
    public float ShadowSoftness;
    public Vector3 SunColor;
    public float HazeStart;
    public Vector3 SkyLight;
    public float HazeDensity;
    public Vector3 GroundLight;
    public float MowingBand;
    public Vector3 HazeNear;
    public float Clouds;
    public Vector3 HazeFar;
    public float Drift;
    public Vector4 Zenith;
    public Vector4 Horizon;
    public Vector4 SunGlow;
    public Vector4 GroundDark;
    public Vector4 GroundBright;
    public Vector4 Windows;
    public Vector4 Beam;
    public Vector4 Panes;
    public Vector4 Pixel;
}
