/*
 * Mirrors the C structures, enumerations and functions of OpenXR, so that pointers to them can go
 * straight to the runtime. Field order, field width and natural alignment are the contract: moving
 * or resizing a field makes the runtime read or write the wrong bytes. Its booleans are 32 bits
 * wide and so appear as uint, while handles, paths and flags are ulong. Where a structure begins
 * with Type and Next, Type must be set before the call, even if the runtime fills in the rest.
 * XrFunctions ties the entry points to their names, and OpenXr fills it.
 */
using System.Numerics;
using System.Runtime.InteropServices;

// The structures of OpenXR 1.0 that this program uses, in the order in which they lie in memory.
namespace Engine.Desktop.Headsets;

/// <summary>
/// The numbers are fixed by the standard. A wrong one makes the runtime reject the structure or
/// take it for another.
/// </summary>
enum XrType
{
    InstanceCreateInfo = 3, SystemGetInfo = 4, SystemProperties = 5, ViewLocateInfo = 6, View = 7, SessionCreateInfo = 8, SwapchainCreateInfo = 9,
    SessionBeginInfo = 10, ViewState = 11, FrameEndInfo = 12, EventDataBuffer = 16, InstanceLossPending = 17, SessionStateChanged = 18,
    ActionStateBoolean = 23, ActionStateFloat = 24, ActionStateVector2 = 25, ActionSetCreateInfo = 28, ActionCreateInfo = 29, ProjectionLayer = 35,
    ReferenceSpaceCreateInfo = 37, ActionSpaceCreateInfo = 38, ViewConfigurationView = 41, SpaceLocation = 42, FrameState = 44, ProjectionView = 48,
    SuggestedBindings = 51, ImageWaitInfo = 56, ActionStateGetInfo = 58, ActionSetsAttachInfo = 60, ActionsSyncInfo = 61,
    /// <summary>
    /// Extensions number their types as 1000000000 + (extension number - 1) * 1000 + offset, so the
    /// four OpenGL ones share the stem 1000023 and EGL's has its own.
    /// </summary>
    OpenGLWindows = 1000023000, OpenGLXlib = 1000023001, OpenGLImage = 1000023004, OpenGLRequirements = 1000023005, OpenGLEgl = 1000048004,
}

/// <summary>
/// Values count up from 0 in this order, as the runtime sends them, so a name put in the middle
/// would shift those after it.
/// </summary>
enum XrSessionState { Unknown, Idle, Ready, Synchronized, Visible, Focused, Stopping, LossPending, Exiting }

/// <summary>
/// View moves with the head, Local starts from a fixed origin near the user, and Stage has its
/// origin on the floor of the play area.
/// </summary>
enum XrSpaceType { View = 1, Local = 2, Stage = 3 }

enum XrActionType { Boolean = 1, Float = 2, Vector2 = 3, Pose = 4 }

/// <summary>Right-handed: +x right, +y up, -z ahead.</summary>
struct XrPose
{
    /// <summary>
    /// Rotation comes first. Quaternion lies in memory as X, Y, Z, W, the order OpenXR uses, and
    /// the whole pose takes 16 + 12 = 28 bytes.
    /// </summary>
    public Quaternion Rotation;
    public Vector3 Position;
}

/// <summary>Angles in radians from the line of sight; those to the left and down are negative.</summary>
struct XrFieldOfView { public float Left, Right, Up, Down; }

/// <summary>What all structures begin with.</summary>
unsafe struct XrHeader
{
    public XrType Type;
    /// <summary>
    /// Leads to a further structure, such as a graphics binding; null ends the chain. In a 64-bit
    /// process it lies at offset 8, after 4 bytes of padding.
    /// </summary>
    public void* Next;
}

unsafe struct XrExtensionProperties
{
    public XrType Type;
    public void* Next;
    public fixed byte Name[128];
    public uint Version;
}

unsafe struct XrInstanceCreateInfo
{
    public XrType Type;
    public void* Next;
    public ulong Flags;
    /// <summary>
    /// OpenXR nests the five fields from here to ApiVersion in a structure of their own. Written
    /// flat they keep their places: 128 + 4 + 128 + 4 = 264 is a multiple of 8, so no padding slips
    /// in before ApiVersion.
    /// </summary>
    public fixed byte ProgramName[128];
    public uint ProgramVersion;
    public fixed byte EngineName[128];
    public uint EngineVersion;
    public ulong ApiVersion;
    public uint LayerCount;
    public byte** Layers;
    public uint ExtensionCount;
    public byte** Extensions;
}

unsafe struct XrInstanceProperties
{
    public XrType Type;
    public void* Next;
    public ulong Version;
    public fixed byte Name[128];
}

unsafe struct XrSystemGetInfo
{
    public XrType Type;
    public void* Next;
    public int FormFactor;
}

unsafe struct XrSystemProperties
{
    public XrType Type;
    public void* Next;
    public ulong System;
    public uint Vendor;
    public fixed byte Name[256];
    /// <summary>
    /// Height comes before width here, unlike in XrViewConfigurationView.
    /// </summary>
    public uint MaxHeight, MaxWidth, MaxLayers;
    public uint TracksRotation, TracksPosition;
}

unsafe struct XrViewConfigurationProperties
{
    public XrType Type;
    public void* Next;
    public int Views;
    public uint IsMutable;
}

unsafe struct XrViewConfigurationView
{
    public XrType Type;
    public void* Next;
    /// <summary>
    /// Each recommended value is followed by its maximum, so Width and Height are not neighbours.
    /// </summary>
    public uint Width, MaxWidth, Height, MaxHeight, Samples, MaxSamples;
}

unsafe struct XrOpenGLRequirements
{
    public XrType Type;
    public void* Next;
    /// <summary>
    /// Packed like OpenXr.Version: OpenGL 4.0 would be 4UL &lt;&lt; 48.
    /// </summary>
    public ulong Least, Most;
}

unsafe struct XrOpenGLWindows
{
    public XrType Type;
    public void* Next;
    public nint Device, Context;
}

unsafe struct XrOpenGLXlib
{
    public XrType Type;
    public void* Next;
    public nint Display;
    /// <summary>
    /// A 32-bit id between pointer-sized fields; in a 64-bit process 4 bytes of padding follow it.
    /// </summary>
    public uint Visual;
    public nint Config, Drawable, Context;
}

unsafe struct XrOpenGLEgl
{
    public XrType Type;
    public void* Next;
    public nint GetProcAddress, Display, Config, Context;
}

/// <summary>
/// Has no field for graphics; OpenGLBinding attaches the context through Next.
/// </summary>
unsafe struct XrSessionCreateInfo
{
    public XrType Type;
    public void* Next;
    public ulong Flags, System;
}

unsafe struct XrSessionBeginInfo
{
    public XrType Type;
    public void* Next;
    public int Views;
}

/// <summary>
/// An XrEvent whose Type is SessionStateChanged holds these bytes, so a pointer to it can be read
/// as a pointer to this.
/// </summary>
unsafe struct XrSessionStateChanged
{
    public XrType Type;
    public void* Next;
    public ulong Session;
    public XrSessionState State;
    public long Time;
}

/// <summary>
/// Room for whichever event comes. Polling overwrites Type with the event's own, so it must be set
/// back to EventDataBuffer before the next poll.
/// </summary>
unsafe struct XrEvent
{
    public XrType Type;
    public void* Next;
    public fixed byte Data[4000];
}

unsafe struct XrSwapchainCreateInfo
{
    public XrType Type;
    public void* Next;
    public ulong Flags, Usage;
    public long Format;
    public uint Samples, Width, Height, Faces, Layers, Levels;
}

/// <summary>
/// The runtime fills an array of these, and each element needs its Type set beforehand.
/// </summary>
unsafe struct XrOpenGLImage
{
    public XrType Type;
    public void* Next;
    public uint Texture;
}

unsafe struct XrImageWaitInfo
{
    public XrType Type;
    public void* Next;
    /// <summary>
    /// Nanoseconds; long.MaxValue waits without limit.
    /// </summary>
    public long Patience;
}

unsafe struct XrFrameState
{
    public XrType Type;
    public void* Next;
    /// <summary>
    /// DisplayTime is when the coming picture is expected to be seen. Poses should be located for
    /// that time, and the same value goes back in XrFrameEndInfo.
    /// </summary>
    public long DisplayTime, Period;
    public uint ShouldRender;
}

unsafe struct XrFrameEndInfo
{
    public XrType Type;
    public void* Next;
    public long DisplayTime;
    public int BlendMode;
    public uint LayerCount;
    /// <summary>
    /// An array of pointers, not of structures, because layers of different kinds differ in size;
    /// each begins with an XrHeader.
    /// </summary>
    public XrHeader** Layers;
}

/// <summary>
/// The rectangle is nested in OpenXR and written flat here. The fields take 28 bytes, and the
/// ulong's alignment rounds the size up to 32.
/// </summary>
struct XrSubImage
{
    public ulong Swapchain;
    public int X, Y, Width, Height;
    public uint Layer;
}

unsafe struct XrProjectionView
{
    public XrType Type;
    public void* Next;
    public XrPose Pose;
    public XrFieldOfView FieldOfView;
    /// <summary>
    /// Pose and FieldOfView end at 16 + 28 + 16 = 60 in a 64-bit process; the ulong inside Image
    /// moves it to 64.
    /// </summary>
    public XrSubImage Image;
}

unsafe struct XrProjectionLayer
{
    public XrType Type;
    public void* Next;
    public ulong Flags, Space;
    public uint ViewCount;
    public XrProjectionView* Views;
}

unsafe struct XrReferenceSpaceCreateInfo
{
    public XrType Type;
    public void* Next;
    public XrSpaceType Space;
    /// <summary>
    /// A pose left at its default has a quaternion of zeros, which is no rotation; Places.Here
    /// supplies the identity.
    /// </summary>
    public XrPose Pose;
}

unsafe struct XrActionSpaceCreateInfo
{
    public XrType Type;
    public void* Next;
    /// <summary>
    /// A path that narrows the action to one hand; 0 means no narrowing.
    /// </summary>
    public ulong Action, Hand;
    public XrPose Pose;
}

unsafe struct XrSpaceLocation
{
    public XrType Type;
    public void* Next;
    /// <summary>
    /// Says which parts of Pose hold. Places.Locate wants both low bits, 1 for rotation and 2 for
    /// position, before using it.
    /// </summary>
    public ulong Flags;
    public XrPose Pose;
}

unsafe struct XrViewLocateInfo
{
    public XrType Type;
    public void* Next;
    public int Views;
    public long Time;
    public ulong Space;
}

unsafe struct XrViewState
{
    public XrType Type;
    public void* Next;
    public ulong Flags;
}

unsafe struct XrView
{
    public XrType Type;
    public void* Next;
    public XrPose Pose;
    public XrFieldOfView FieldOfView;
}

unsafe struct XrActionSetCreateInfo
{
    public XrType Type;
    public void* Next;
    /// <summary>
    /// The sizes of this and Shown include the terminating zero, so 63 and 127 bytes of text fit.
    /// </summary>
    public fixed byte Name[64];
    public fixed byte Shown[128];
    public uint Priority;
}

unsafe struct XrActionCreateInfo
{
    public XrType Type;
    public void* Next;
    public fixed byte Name[64];
    public XrActionType Kind;
    public uint HandCount;
    public ulong* Hands;
    public fixed byte Shown[128];
}

struct XrBinding { public ulong Action, Path; }

unsafe struct XrSuggestedBindings
{
    public XrType Type;
    public void* Next;
    public ulong Profile;
    public uint Count;
    public XrBinding* Bindings;
}

unsafe struct XrActionSetsAttachInfo
{
    public XrType Type;
    public void* Next;
    public uint Count;
    public ulong* Sets;
}

struct XrActiveSet { public ulong Set, Hand; }

unsafe struct XrActionsSyncInfo
{
    public XrType Type;
    public void* Next;
    public uint Count;
    public XrActiveSet* Sets;
}

unsafe struct XrActionStateGetInfo
{
    public XrType Type;
    public void* Next;
    public ulong Action, Hand;
}

/// <summary>A boolean or a number, whichever was asked for.</summary>
unsafe struct XrActionState
{
    public XrType Type;
    public void* Next;
    /// <summary>
    /// Boolean and float states differ only in these four bytes. A boolean is 0 or 1; a float must
    /// be reinterpreted, not converted: 0x3F800000 is 1.0.
    /// </summary>
    public uint Bits;
    public uint HasChanged;
    public long ChangedAt;
    public uint IsActive;
}

unsafe struct XrActionStateVector2
{
    public XrType Type;
    public void* Next;
    /// <summary>
    /// Takes eight bytes, which moves the fields behind it, so XrActionState cannot stand in for
    /// this.
    /// </summary>
    public Vector2 Value;
    public uint HasChanged;
    public long ChangedAt;
    public uint IsActive;
}

/// <summary>What a loader tells the library of a headset about itself.</summary>
struct XrLoaderInfo
{
    public int Type, Version;
    public nint Size;
    public uint LeastInterface, MostInterface;
    public ulong LeastApi, MostApi;

    /// <summary>
    /// Size lets the other side check that both mean the same layout. The accepted versions run
    /// from 1.0.0 up to the last value below 2.0.0.
    /// </summary>
    public static unsafe XrLoaderInfo Ours =>
        new() { Type = 1, Version = 1, Size = sizeof(XrLoaderInfo), LeastInterface = 1, MostInterface = 1, LeastApi = 1UL << 48, MostApi = (2UL << 48) - 1 };
}

/// <summary>What the library of a headset answers a loader.</summary>
struct XrRuntimeRequest
{
    public int Type, Version;
    public nint Size;
    public uint Interface;
    public ulong Api;
    public nint Find;

    /// <summary>
    /// The first three fields identify the structure; the rest stay zero for the library to fill
    /// in. OpenXrLibrary.Open takes Find from it once the negotiation has succeeded.
    /// </summary>
    public static unsafe XrRuntimeRequest Empty => new() { Type = 3, Version = 1, Size = sizeof(XrRuntimeRequest) };
}

/// <summary>
/// The functions of OpenXR 1.0 that this program uses; "xr" before a field's name makes the function's.
/// Each returns 0 or more when it worked.
/// </summary>
[StructLayout(LayoutKind.Sequential)]
unsafe struct XrFunctions
{
    /// <summary>How many of the first ones are there before an instance is.</summary>
    public const int Early = 3;

    /// <summary>
    /// The first three fields must stay first, since OpenXr looks up that many before it has an
    /// instance. A field's name must match the function's exactly after "xr", and nothing checks
    /// its signature against the library.
    /// </summary>
    public delegate* unmanaged<ulong, byte*, nint*, int> GetInstanceProcAddr;
    public delegate* unmanaged<byte*, uint, uint*, XrExtensionProperties*, int> EnumerateInstanceExtensionProperties;
    public delegate* unmanaged<XrInstanceCreateInfo*, ulong*, int> CreateInstance;
    public delegate* unmanaged<ulong, int> DestroyInstance;
    public delegate* unmanaged<ulong, XrInstanceProperties*, int> GetInstanceProperties;
    public delegate* unmanaged<ulong, XrEvent*, int> PollEvent;
    public delegate* unmanaged<ulong, XrSystemGetInfo*, ulong*, int> GetSystem;
    public delegate* unmanaged<ulong, ulong, XrSystemProperties*, int> GetSystemProperties;
    public delegate* unmanaged<ulong, ulong, int, uint, uint*, XrViewConfigurationView*, int> EnumerateViewConfigurationViews;
    public delegate* unmanaged<ulong, ulong, XrOpenGLRequirements*, int> GetOpenGLGraphicsRequirementsKHR;
    public delegate* unmanaged<ulong, XrSessionCreateInfo*, ulong*, int> CreateSession;
    public delegate* unmanaged<ulong, int> DestroySession;
    public delegate* unmanaged<ulong, XrSessionBeginInfo*, int> BeginSession;
    public delegate* unmanaged<ulong, int> EndSession;
    public delegate* unmanaged<ulong, int> RequestExitSession;
    public delegate* unmanaged<ulong, XrReferenceSpaceCreateInfo*, ulong*, int> CreateReferenceSpace;
    public delegate* unmanaged<ulong, XrActionSpaceCreateInfo*, ulong*, int> CreateActionSpace;
    public delegate* unmanaged<ulong, ulong, long, XrSpaceLocation*, int> LocateSpace;
    public delegate* unmanaged<ulong, int> DestroySpace;
    /// <summary>
    /// The functions with a capacity and a count pointer can be called with capacity 0 to learn the
    /// count, then again with an array of that length.
    /// </summary>
    public delegate* unmanaged<ulong, uint, uint*, long*, int> EnumerateSwapchainFormats;
    public delegate* unmanaged<ulong, XrSwapchainCreateInfo*, ulong*, int> CreateSwapchain;
    public delegate* unmanaged<ulong, int> DestroySwapchain;
    public delegate* unmanaged<ulong, uint, uint*, XrOpenGLImage*, int> EnumerateSwapchainImages;
    /// <summary>
    /// An image goes through acquire, wait and release in that order, and may be drawn to only
    /// between the last two.
    /// </summary>
    public delegate* unmanaged<ulong, XrHeader*, uint*, int> AcquireSwapchainImage;
    public delegate* unmanaged<ulong, XrImageWaitInfo*, int> WaitSwapchainImage;
    public delegate* unmanaged<ulong, XrHeader*, int> ReleaseSwapchainImage;
    /// <summary>
    /// Each frame goes through wait, begin and end in that order.
    /// </summary>
    public delegate* unmanaged<ulong, XrHeader*, XrFrameState*, int> WaitFrame;
    public delegate* unmanaged<ulong, XrHeader*, int> BeginFrame;
    public delegate* unmanaged<ulong, XrFrameEndInfo*, int> EndFrame;
    public delegate* unmanaged<ulong, XrViewLocateInfo*, XrViewState*, uint, uint*, XrView*, int> LocateViews;
    public delegate* unmanaged<ulong, byte*, ulong*, int> StringToPath;
    public delegate* unmanaged<ulong, XrActionSetCreateInfo*, ulong*, int> CreateActionSet;
    public delegate* unmanaged<ulong, XrActionCreateInfo*, ulong*, int> CreateAction;
    public delegate* unmanaged<ulong, XrSuggestedBindings*, int> SuggestInteractionProfileBindings;
    /// <summary>
    /// Bindings must be suggested before this call; a session's action sets can be attached only
    /// once.
    /// </summary>
    public delegate* unmanaged<ulong, XrActionSetsAttachInfo*, int> AttachSessionActionSets;
    public delegate* unmanaged<ulong, XrActionsSyncInfo*, int> SyncActions;
    public delegate* unmanaged<ulong, XrActionStateGetInfo*, XrActionState*, int> GetActionStateBoolean;
    public delegate* unmanaged<ulong, XrActionStateGetInfo*, XrActionState*, int> GetActionStateFloat;
    public delegate* unmanaged<ulong, XrActionStateGetInfo*, XrActionStateVector2*, int> GetActionStateVector2f;

    /// <summary>The functions' names, in the order of the fields.</summary>
    public static string[] Names { get; } = [.. typeof(XrFunctions).GetFields().Where(static field => !field.IsStatic)
        .OrderBy(static field => Marshal.OffsetOf<XrFunctions>(field.Name)).Select(static field => "xr" + field.Name)];

    /// <summary>
    /// Views the structure itself as slots, so writing to the span sets the fields. This works
    /// because each instance field is one function pointer: slot i belongs to Names[i], and a field
    /// of another kind or size would break that match.
    /// </summary>
    public static Span<nint> Addresses(ref XrFunctions functions) => MemoryMarshal.Cast<XrFunctions, nint>(new Span<XrFunctions>(ref functions));
}
