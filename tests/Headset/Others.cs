/*
 * Answers a handful of OpenXR calls with fixed replies that depend on no session or handle. Find
 * turns a call's name into a native function pointer, through which the program then enters the
 * methods below directly. The listings share List, and every reply returns 0, which is success in
 * OpenXR.
 */
using System.Runtime.InteropServices;
using Engine.Desktop.Headsets;

namespace Headset;

/// <summary>What other programs ask for and ours does not: with it their pictures show whether this headset is like others.</summary>
static unsafe class Others
{
    /// <summary>
    /// An unknown name gives 0, so the caller must test for it before calling. The compiler checks
    /// each pointer type against its method, but not against the native signature, so change both
    /// together.
    /// </summary>
    public static nint Find(string name) => name switch
    {
        "xrEnumerateViewConfigurations" => (nint)(delegate* unmanaged<ulong, ulong, uint, uint*, int*, int>)&ListViewKinds,
        "xrEnumerateEnvironmentBlendModes" => (nint)(delegate* unmanaged<ulong, ulong, int, uint, uint*, int*, int>)&ListBlendModes,
        "xrEnumerateReferenceSpaces" => (nint)(delegate* unmanaged<ulong, uint, uint*, int*, int>)&ListSpaces,
        "xrGetViewConfigurationProperties" => (nint)(delegate* unmanaged<ulong, ulong, int, XrViewConfigurationProperties*, int>)&DescribeViews,
        "xrGetActionStatePose" => (nint)(delegate* unmanaged<ulong, XrActionStateGetInfo*, XrSpaceLocation*, int>)&IsHeld,
        "xrEnumerateBoundSourcesForAction" => (nint)(delegate* unmanaged<ulong, void*, uint, uint*, ulong*, int>)&ListSources,
        "xrApplyHapticFeedback" => (nint)(delegate* unmanaged<ulong, void*, void*, int>)&Shake,
        "xrDestroyActionSet" or "xrDestroyAction" => (nint)(delegate* unmanaged<ulong, int>)&Forget,
        _ => 0,
    };

    [UnmanagedCallersOnly] static int ListViewKinds(ulong instance, ulong system, uint capacity, uint* count, int* kinds) => List(capacity, count, kinds, 2);
    [UnmanagedCallersOnly]
    static int ListBlendModes(ulong instance, ulong system, int views, uint capacity, uint* count, int* modes) => List(capacity, count, modes, 1);
    [UnmanagedCallersOnly] static int ListSpaces(ulong session, uint capacity, uint* count, int* spaces) => List(capacity, count, spaces, 1, 2, 3);
    /// <summary>
    /// Nothing is listed, so the count becomes 0 and the null target is never written to.
    /// </summary>
    [UnmanagedCallersOnly] static int ListSources(ulong session, void* info, uint capacity, uint* count, ulong* sources) => List(capacity, count, null);
    [UnmanagedCallersOnly] static int Shake(ulong session, void* info, void* feedback) => 0;
    [UnmanagedCallersOnly] static int Forget(ulong handle) => 0;

    /// <summary>
    /// Repeats the kind of views that was asked about, whichever it is, and says that the field of
    /// view cannot be changed.
    /// </summary>
    [UnmanagedCallersOnly]
    static int DescribeViews(ulong instance, ulong system, int views, XrViewConfigurationProperties* properties)
    {
        (properties->Views, properties->IsMutable) = (views, 0);
        return 0;
    }

    /// <summary>The answer is one number after the head of a structure.</summary>
    [UnmanagedCallersOnly]
    static int IsHeld(ulong session, XrActionStateGetInfo* info, XrSpaceLocation* state)
    {
        *(uint*)&state->Flags = 1;
        // Just four bytes were written; the rest of the caller's structure stays as it was.
        return 0;
    }

    /// <summary>
    /// Serves the usual pair of calls: ListSpaces with capacity 0 only sets the count to 3, and
    /// with capacity 3 also writes 1, 2, 3. The count is written in both cases, so its pointer must
    /// be valid.
    /// </summary>
    static int List(uint capacity, uint* count, int* into, params ReadOnlySpan<int> all)
    {
        *count = (uint)all.Length;
        if (capacity >= all.Length) all.CopyTo(new Span<int>(into, (int)capacity));
        return 0;
    }
}
