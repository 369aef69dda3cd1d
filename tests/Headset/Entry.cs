/*
 * Answers a program's OpenXR calls as a runtime would, with no device behind them. The program
 * gets Find from Connect or Negotiate, asks it for the other functions by name and calls them
 * through unmanaged pointers. Handles turns the numbers it passes back into headset, space,
 * swapchain or action. 0 means success; most calls out of order go to Complain with an error code.
 * The order is instance, graphics requirements, session, begin, frames, and an end once the state
 * is Stopping.
 */
using System.Numerics;
using System.Runtime.InteropServices;
using Engine.Desktop.Headsets;

namespace Headset;

/// <summary>The functions that programs call. Handles stand for our objects.</summary>
public sealed unsafe partial class PretendedHeadset
{
    /// <summary>
    /// Known sets the four lowest flags, which in OpenXR say that orientation and position are both
    /// valid and tracked. They mean the same for spaces and for views.
    /// </summary>
    const ulong System = 1, Known = 15;
    const string Controller = "/interaction_profiles/oculus/touch_controller";

    /// <summary>
    /// Hands a headset from Connect to the next CreateInstance on the same thread. Being per
    /// thread, it lets several programs run side by side without taking each other's headset.
    /// </summary>
    [ThreadStatic] static PretendedHeadset? coming;

    /// <summary>
    /// Some functions serve two entries: Free drops the handles of instances and spaces, and
    /// GetNumber answers for buttons and for analogue values.
    /// </summary>
    static readonly XrFunctions Functions = new()
    {
        GetInstanceProcAddr = &Find,
        EnumerateInstanceExtensionProperties = &ListExtensions,
        CreateInstance = &CreateInstance,
        DestroyInstance = &Free,
        GetInstanceProperties = &DescribeInstance,
        PollEvent = &PollEvent,
        GetSystem = &GetSystem,
        GetSystemProperties = &DescribeSystem,
        EnumerateViewConfigurationViews = &ListViews,
        GetOpenGLGraphicsRequirementsKHR = &GetRequirements,
        CreateSession = &CreateSession,
        DestroySession = &Leave,
        BeginSession = &BeginSession,
        EndSession = &EndSession,
        RequestExitSession = &RequestExit,
        CreateReferenceSpace = &CreateReferenceSpace,
        CreateActionSpace = &CreateActionSpace,
        LocateSpace = &LocateSpace,
        DestroySpace = &Free,
        EnumerateSwapchainFormats = &ListFormats,
        CreateSwapchain = &CreateSwapchain,
        DestroySwapchain = &DestroySwapchain,
        EnumerateSwapchainImages = &ListImages,
        AcquireSwapchainImage = &AcquireImage,
        WaitSwapchainImage = &WaitImage,
        ReleaseSwapchainImage = &ReleaseImage,
        WaitFrame = &WaitFrame,
        BeginFrame = &BeginFrame,
        EndFrame = &EndFrame,
        LocateViews = &LocateViews,
        StringToPath = &StringToPath,
        CreateActionSet = &CreateActionSet,
        CreateAction = &CreateAction,
        SuggestInteractionProfileBindings = &SuggestBindings,
        AttachSessionActionSets = &AttachSets,
        SyncActions = &SyncActions,
        GetActionStateBoolean = &GetNumber,
        GetActionStateFloat = &GetNumber,
        GetActionStateVector2f = &GetPair,
    };

    /// <summary>
    /// A path's number is its index here. The first entry takes up 0, which OpenXR keeps for "no
    /// path", so the first path a program names becomes 1.
    /// </summary>
    readonly List<string> paths = [""];
    /// <summary>
    /// Kept because PollEvent has to name the session in its events but is only given the instance.
    /// </summary>
    ulong session;
    bool isAttached;

    /// <summary>The first function for a program on this thread that will wear this headset.</summary>
    public nint Connect()
    {
        coming = this;
        return (nint)Functions.GetInstanceProcAddr;
    }

    /// <summary>The system's library for headsets asks this of the library that the manifest names.</summary>
    [UnmanagedCallersOnly(EntryPoint = "xrNegotiateLoaderRuntimeInterface")]
    static int Negotiate(XrLoaderInfo* loader, XrRuntimeRequest* request)
    {
        (request->Interface, request->Api, request->Find) = (1, 1UL << 48, (nint)Functions.GetInstanceProcAddr);
        return 0;
    }

    /// <summary>
    /// Instances, sessions and action sets all have handles that lead to a headset, so this works
    /// for each of them.
    /// </summary>
    static PretendedHeadset Of(ulong handle) => Handles.Get<PretendedHeadset>(handle);

    /// <summary>
    /// A null pointer is read as an empty text.
    /// </summary>
    static string Read(byte* text) => Marshal.PtrToStringUTF8((nint)text) ?? "";

    /// <summary>
    /// Writes one byte a character and a closing zero, so the text has to be ASCII and the target
    /// needs room for its length plus one.
    /// </summary>
    static void Write(string text, byte* into)
    {
        for (int i = 0; i < text.Length; i++) into[i] = (byte)text[i];
        into[text.Length] = 0;
    }

    [UnmanagedCallersOnly]
    static int Find(ulong instance, byte* name, nint* function)
    {
        // A local copy, since Addresses takes its argument by reference and a static readonly
        // field cannot be passed that way.
        XrFunctions functions = Functions;
        // The index in Names is used in Addresses, so both must keep the same order. Names not
        // found there go to Others, and only a function that is missing there too gives an error.
        int place = Array.IndexOf(XrFunctions.Names, Read(name));
        *function = place < 0 ? Others.Find(Read(name)) : XrFunctions.Addresses(ref functions)[place];
        return *function == 0 ? Errors.Unsupported : 0;
    }

    /// <summary>
    /// Programs call this twice: with a capacity of 0 to learn the count, then with room for the
    /// entries. The count is set both times.
    /// </summary>
    [UnmanagedCallersOnly]
    static int ListExtensions(byte* layer, uint capacity, uint* count, XrExtensionProperties* all)
    {
        string[] names = ["XR_KHR_opengl_enable", "XR_MNDX_egl_enable"];
        *count = (uint)names.Length;
        for (int i = 0; i < Math.Min(capacity, names.Length); i++)
        {
            Write(names[i], all[i].Name);
            all[i].Version = 9;
        }

        return 0;
    }

    [UnmanagedCallersOnly]
    static int CreateInstance(XrInstanceCreateInfo* info, ulong* instance)
    {
        // The script matters only if no headset waits from Connect, as when the system's loader
        // has brought the program here. Such a headset also gets KeepsTime.
        string? file = Environment.GetEnvironmentVariable("HEADSET_SCRIPT");
        *instance = Handles.Make(coming ?? new PretendedHeadset(new Script(file == null ? "" : File.ReadAllText(file))) { KeepsTime = true });
        // Otherwise a second instance on this thread would get the same headset again.
        coming = null;
        return 0;
    }

    [UnmanagedCallersOnly]
    static int Free(ulong handle)
    {
        Handles.Free(handle);
        return 0;
    }

    [UnmanagedCallersOnly]
    static int DescribeInstance(ulong instance, XrInstanceProperties* properties)
    {
        properties->Version = 1;
        Write("Pretended headset", properties->Name);
        return 0;
    }

    /// <summary>
    /// Gives one change of state a call, so a program asks until it hears that there is nothing
    /// more.
    /// </summary>
    [UnmanagedCallersOnly]
    static int PollEvent(ulong instance, XrEvent* happened)
    {
        // OpenXR's code for an empty queue. It is positive and so no error.
        const int Nothing = 4;
        PretendedHeadset headset = Of(instance);
        if (!headset.Hear(out XrSessionState state)) return Nothing;
        *(XrSessionStateChanged*)happened =
            new XrSessionStateChanged { Type = XrType.SessionStateChanged, Session = headset.session, State = state, Time = headset.Now };
        return 0;
    }

    [UnmanagedCallersOnly]
    static int GetSystem(ulong instance, XrSystemGetInfo* info, ulong* system)
    {
        *system = System;
        return 0;
    }

    [UnmanagedCallersOnly]
    static int DescribeSystem(ulong instance, ulong system, XrSystemProperties* properties)
    {
        (properties->System, properties->MaxWidth, properties->MaxHeight, properties->MaxLayers) = (System, 4096, 4096, 16);
        (properties->TracksPosition, properties->TracksRotation) = (1, 1);
        Write("Pretended headset", properties->Name);
        return 0;
    }

    /// <summary>
    /// The count is 2, one view for each eye. With a capacity of 0 the loop does nothing and the
    /// program learns only the count.
    /// </summary>
    [UnmanagedCallersOnly]
    static int ListViews(ulong instance, ulong system, int kind, uint capacity, uint* count, XrViewConfigurationView* views)
    {
        *count = 2;
        for (int i = 0; i < capacity; i++)
        {
            (views[i].Width, views[i].Height) = ((uint)Of(instance).Width, (uint)Of(instance).Height);
            (views[i].MaxWidth, views[i].MaxHeight, views[i].Samples, views[i].MaxSamples) = (4096, 4096, 1, 1);
        }

        return 0;
    }

    /// <summary>
    /// OpenXR packs a version with the major number from bit 48 and the minor from bit 32, so this
    /// asks for at least 3.3 and at most 4.6.
    /// </summary>
    [UnmanagedCallersOnly]
    static int GetRequirements(ulong instance, ulong system, XrOpenGLRequirements* requirements)
    {
        (requirements->Least, requirements->Most) = (3UL << 48 | 3UL << 32, 4UL << 48 | 6UL << 32);
        // CreateSession refuses to work until this is set, as OpenXR demands the question first.
        Of(instance).AskedForRequirements = true;
        return 0;
    }

    /// <summary>There is one session with a headset, so both are the same object.</summary>
    [UnmanagedCallersOnly]
    static int CreateSession(ulong instance, XrSessionCreateInfo* info, ulong* session)
    {
        PretendedHeadset headset = Of(instance);
        if (!headset.AskedForRequirements)
            return headset.Complain(Errors.RequirementsMissing, "A session begins without a question for the OpenGL that it needs.");
        // The graphics context comes in the chain that starts at Next, so null means that there is
        // none.
        if (info->Next == null) return headset.Complain(Errors.NotReady, "A session begins without a graphics context.");
        *session = headset.session = Handles.Make(headset);
        // Ready is the only state in which BeginSession succeeds, and it is entered right here,
        // after Idle.
        headset.Enter(XrSessionState.Idle);
        headset.Enter(XrSessionState.Ready);
        return 0;
    }

    /// <summary>
    /// Drops only the session's handle; the instance has its own and still leads to the headset.
    /// </summary>
    [UnmanagedCallersOnly]
    static int Leave(ulong session)
    {
        Handles.Free(session);
        return 0;
    }

    /// <summary>
    /// Checks the state but does not change it.
    /// </summary>
    [UnmanagedCallersOnly]
    static int BeginSession(ulong session, XrSessionBeginInfo* info) =>
        Of(session).State == XrSessionState.Ready ? 0 : Of(session).Complain(Errors.NotReady, "A session begins before the headset is ready.");

    [UnmanagedCallersOnly]
    static int EndSession(ulong session)
    {
        PretendedHeadset headset = Of(session);
        // A program may not end a session on its own: it asks with RequestExit or waits until the
        // state is Stopping.
        if (headset.State != XrSessionState.Stopping) return headset.Complain(Errors.Order, "A session ends that the headset did not stop.");
        headset.Enter(XrSessionState.Idle);
        // Exiting tells the program to quit. If the headset is off, the session stays Idle
        // instead.
        if (!headset.IsOff) headset.Enter(XrSessionState.Exiting);
        return 0;
    }

    /// <summary>
    /// Only changes the state; the program still has to call EndSession.
    /// </summary>
    [UnmanagedCallersOnly]
    static int RequestExit(ulong session)
    {
        Of(session).Enter(XrSessionState.Stopping);
        return 0;
    }

    [UnmanagedCallersOnly]
    static int CreateReferenceSpace(ulong session, XrReferenceSpaceCreateInfo* info, ulong* space)
    {
        // Someone seated has no stage. This is an ordinary answer and no complaint, so a program
        // can try another space.
        if (info->Space == XrSpaceType.Stage && Of(session).IsSeated) return Errors.NoSuchSpace;
        // The name says which thing Locate has to find; what is neither view nor local counts as
        // the floor.
        string thing = info->Space switch { XrSpaceType.View => "head", XrSpaceType.Local => "start", _ => "floor" };
        *space = Handles.Make(new Space(thing, info->Pose) { Headset = Of(session) });
        return 0;
    }

    [UnmanagedCallersOnly]
    static int CreateActionSpace(ulong session, XrActionSpaceCreateInfo* info, ulong* space)
    {
        // "/user/hand/left" gives "left", the name under which the space is located.
        string hand = Of(session).paths[(int)info->Hand].Split('/')[^1];
        *space = Handles.Make(new Space(hand, info->Pose) { Headset = Of(session) });
        return 0;
    }

    [UnmanagedCallersOnly]
    static int LocateSpace(ulong space, ulong room, long time, XrSpaceLocation* location)
    {
        // The pose is that of the first space as seen from the second, at the time asked for.
        Space thing = Handles.Get<Space>(space);
        (location->Flags, location->Pose) = (Known, thing.Headset!.Locate(thing, Handles.Get<Space>(room), time));
        return 0;
    }

    [UnmanagedCallersOnly]
    static int ListFormats(ulong session, uint capacity, uint* count, long* formats)
    {
        *count = 2;
        // Writes both formats or none. OpenXR lists them by preference, so ScreenColors comes
        // first.
        if (capacity >= 2) (formats[0], formats[1]) = (OpenGL.ScreenColors, OpenGL.Linear);
        return 0;
    }

    [UnmanagedCallersOnly]
    static int CreateSwapchain(ulong session, XrSwapchainCreateInfo* info, ulong* chain)
    {
        if (info->Format is not (OpenGL.ScreenColors or OpenGL.Linear))
            return Of(session).Complain(Errors.Format, "Pictures have a format that was not offered.");
        *chain = Handles.Make(new Swapchain((int)info->Width, (int)info->Height, info->Format));
        return 0;
    }

    [UnmanagedCallersOnly]
    static int DestroySwapchain(ulong chain)
    {
        // The swapchain frees its own things first, because without its handle it could no longer
        // be found.
        Handles.Get<Swapchain>(chain).Free();
        Handles.Free(chain);
        return 0;
    }

    [UnmanagedCallersOnly]
    static int ListImages(ulong chain, uint capacity, uint* count, XrOpenGLImage* images)
    {
        ReadOnlySpan<uint> textures = Handles.Get<Swapchain>(chain).Textures;
        *count = (uint)textures.Length;
        for (int i = 0; i < Math.Min(capacity, textures.Length); i++) images[i].Texture = textures[i];
        return 0;
    }

    /// <summary>
    /// These three pass on the swapchain's own result code, so it is the swapchain that judges
    /// their order.
    /// </summary>
    [UnmanagedCallersOnly] static int AcquireImage(ulong chain, XrHeader* info, uint* index) => Handles.Get<Swapchain>(chain).Take(out *index);
    [UnmanagedCallersOnly] static int WaitImage(ulong chain, XrImageWaitInfo* info) => Handles.Get<Swapchain>(chain).Wait();
    [UnmanagedCallersOnly] static int ReleaseImage(ulong chain, XrHeader* info) => Handles.Get<Swapchain>(chain).GiveBack();

    [UnmanagedCallersOnly]
    static int WaitFrame(ulong session, XrHeader* info, XrFrameState* frame)
    {
        PretendedHeadset headset = Of(session);
        // Waits before the time is read, so that Now is the time after the wait. The frame is
        // filled in even if the result is an error.
        int result = headset.Wait();
        (frame->DisplayTime, frame->Period, frame->ShouldRender) = (headset.Now, Period, headset.IsLooking ? 1u : 0);
        return result;
    }

    [UnmanagedCallersOnly] static int BeginFrame(ulong session, XrHeader* info) => Of(session).Begin();

    [UnmanagedCallersOnly]
    static int EndFrame(ulong session, XrFrameEndInfo* info)
    {
        var views = new List<XrProjectionView>();
        for (int i = 0; i < info->LayerCount; i++)
        {
            // The layers are pointers to structs of several kinds with a common header. Only after
            // the type is checked may one be read as a projection.
            if (info->Layers[i]->Type != XrType.ProjectionLayer) continue;
            var layer = (XrProjectionLayer*)info->Layers[i];
            for (int view = 0; view < layer->ViewCount; view++) views.Add(layer->Views[view]);
        }

        // A frame without projection layers is handed on too, with an empty list.
        return Of(session).End(info->DisplayTime, views);
    }

    [UnmanagedCallersOnly]
    static int LocateViews(ulong session, XrViewLocateInfo* info, XrViewState* state, uint capacity, uint* count, XrView* views)
    {
        (state->Flags, *count) = (Known, 2);
        // Each eye gets its pose relative to the space that the program names, for the time it
        // asks about.
        for (int i = 0; i < capacity; i++)
            (views[i].Pose, views[i].FieldOfView) = (Of(session).Eye(i, Handles.Get<Space>(info->Space), info->Time), FieldOfView(i));
        return 0;
    }

    [UnmanagedCallersOnly]
    static int StringToPath(ulong instance, byte* text, ulong* path)
    {
        List<string> paths = Of(instance).paths;
        string wanted = Read(text);
        // The same text gets the same number each time, which lets programs compare paths as
        // numbers.
        if (!paths.Contains(wanted)) paths.Add(wanted);
        *path = (ulong)paths.IndexOf(wanted);
        return 0;
    }

    /// <summary>
    /// A set has no object of its own; its handle leads back to the headset.
    /// </summary>
    [UnmanagedCallersOnly]
    static int CreateActionSet(ulong instance, XrActionSetCreateInfo* info, ulong* set)
    {
        *set = Handles.Make(Of(instance));
        return 0;
    }

    /// <summary>
    /// Starts without parts; SuggestBindings fills them in, one for each hand.
    /// </summary>
    [UnmanagedCallersOnly]
    static int CreateAction(ulong set, XrActionCreateInfo* info, ulong* action)
    {
        *action = Handles.Make(new InputAction());
        return 0;
    }

    /// <summary>Of all kinds of controllers that a program knows, the user holds this one.</summary>
    [UnmanagedCallersOnly]
    static int SuggestBindings(ulong instance, XrSuggestedBindings* suggested)
    {
        List<string> paths = Of(instance).paths;
        string profile = paths[(int)suggested->Profile];
        for (int i = 0; i < suggested->Count; i++)
        {
            string path = paths[(int)suggested->Bindings[i].Path];
            // "/user/hand/left/input/trigger/value" falls into six pieces, the first one empty.
            // parts[3] is then "left" and parts[5] "trigger/value", with its slash kept by the
            // limit of 6.
            string[] parts = path.Split('/', 6);
            // Each suggested profile is checked, also those of controllers that the user does not
            // hold. The first part that is lacking ends the call.
            if (!ControllerParts.Has(profile, parts[3], parts[^1])) return Of(instance).Complain(Errors.NoSuchPath, $"{profile} has no {path}.");
            // Only the held controller's bindings are kept. A later binding of the same action and
            // hand replaces the earlier one.
            if (profile == Controller) Handles.Get<InputAction>(suggested->Bindings[i].Action).Parts[parts[3]] = parts[5];
        }

        return 0;
    }

    [UnmanagedCallersOnly]
    static int AttachSets(ulong session, XrActionSetsAttachInfo* info)
    {
        Of(session).isAttached = true;
        return 0;
    }

    [UnmanagedCallersOnly]
    static int SyncActions(ulong session, XrActionsSyncInfo* info)
    {
        // OpenXR's code for a session without focus, positive and so no error.
        const int NotFocused = 8;
        PretendedHeadset headset = Of(session);
        if (!headset.isAttached) return headset.Complain(Errors.NotAttached, "Controllers are asked for news before their actions were attached.");
        return headset.State == XrSessionState.Focused ? 0 : NotFocused;
    }

    /// <summary>
    /// The program sets state-&gt;Type before the call, and it decides how the bits are read: 0.7
    /// becomes 1 for a button but stays 0.7 as a float. A button counts as pressed only above 0.5.
    /// </summary>
    [UnmanagedCallersOnly]
    static int GetNumber(ulong session, XrActionStateGetInfo* info, XrActionState* state)
    {
        float[] numbers = Of(session).Read(info->Action, info->Hand);
        // No numbers at all, as without focus, count as 0.
        float number = numbers is [var first, ..] ? first : 0;
        state->IsActive = 1;
        state->Bits = state->Type == XrType.ActionStateBoolean ? number > 0.5f ? 1u : 0 : BitConverter.SingleToUInt32Bits(number);
        return 0;
    }

    [UnmanagedCallersOnly]
    static int GetPair(ulong session, XrActionStateGetInfo* info, XrActionStateVector2* state)
    {
        state->IsActive = 1;
        // Fewer than two numbers give a stick at rest.
        state->Value = Of(session).Read(info->Action, info->Hand) is [var x, var y, ..] ? new Vector2(x, y) : default;
        return 0;
    }

    /// <summary>
    /// Without focus nothing is read, so buttons seem released and sticks centred. The path's last
    /// piece, such as "right", names the hand.
    /// </summary>
    float[] Read(ulong action, ulong hand) => State == XrSessionState.Focused ? Read(action, paths[(int)hand].Split('/')[^1]) : [];
}
