using System.Runtime.InteropServices;
using Engine.Desktop.Headsets;

namespace Headset;

static class Errors
{
    public const int Unsupported = -7, NotRunning = -16, NoSuchPath = -22, NoSuchSpace = -31, Format = -26, NotReady = -28, Time = -30, Order = -37,
        NotAttached = -46, RequirementsMissing = -50;
}

/// <summary>What a program gets in place of our objects.</summary>
static class Handles
{
    public static ulong Make(object thing) => (ulong)GCHandle.ToIntPtr(GCHandle.Alloc(thing));
    public static T Get<T>(ulong handle) => (T)GCHandle.FromIntPtr((nint)handle).Target!;
    public static void Free(ulong handle) => GCHandle.FromIntPtr((nint)handle).Free();
}

/// <summary>The coordinates of a thing in the room: "floor", "start", "head", "left" or "right".</summary>
sealed record Space(string Thing, XrPose Offset)
{
    public PretendedHeadset? Headset { get; init; }
}

/// <summary>Which part of a controller an action reads, for each hand.</summary>
sealed class InputAction
{
    public Dictionary<string, string> Parts { get; } = [];
}

/// <summary>The pictures that a program draws for one eye.</summary>
sealed class Swapchain
{
    const int Count = 3;

    readonly uint[] textures;
    int last = -1;
    bool isWaitedFor;

    public Swapchain(int width, int height, long format)
    {
        (Width, Height, Format) = (width, height, format);
        textures = [.. Enumerable.Range(0, Count).Select(_ => OpenGL.MakeTexture(width, height, (int)format))];
    }

    public int Width { get; }
    public int Height { get; }
    public long Format { get; }
    public ReadOnlySpan<uint> Textures => textures;
    public bool IsTaken { get; private set; }

    public int Take(out uint index)
    {
        index = (uint)((last + 1) % Count);
        if (IsTaken) return Errors.Order;
        (IsTaken, isWaitedFor, last) = (true, false, (int)index);
        return 0;
    }

    public int Wait()
    {
        if (!IsTaken || isWaitedFor) return Errors.Order;
        isWaitedFor = true;
        return 0;
    }

    public int GiveBack()
    {
        if (!IsTaken || !isWaitedFor) return Errors.Order;
        IsTaken = false;
        return 0;
    }

    /// <summary>As the user sees it: a headset takes colours without a curve for light and makes them brighter.</summary>
    public Picture Read()
    {
        var picture = new Picture(Width, Height);
        OpenGL.Read(textures[last], picture.Pixels);
        if (Format == OpenGL.Linear) picture.Brighten();
        return picture;
    }

    public void Free() => OpenGL.Delete(textures);
}
