/*
 * Runs one OpenXR session: follows its state, paces the pictures, reads head and hands, and lends
 * out buffers for both eyes. The caller polls Listen and, while IsRunning holds, goes through
 * WaitForFrame, ReadDevices and Show for each picture. WaitForFrame sets DisplayTime, and the
 * device poses, the eye views and the finished picture refer to that moment. Each wait needs its
 * Show, even with nothing to draw, because OpenXR holds up the next wait until the frame was
 * begun.
 */
using System.Numerics;
using Engine.Desktop.Graphics;
using Engine.Rendering;
using Silk.NET.OpenGL;

namespace Engine.Desktop.Headsets;

/// <summary>
/// The left eye comes first. Both buffers are lent for this call alone, so whatever draws into them
/// or reads them has to do so before it returns.
/// </summary>
delegate void DrawEyes(ReadOnlySpan<EyePicture> eyes);

/// <summary>The time with one headset, from the first picture to the last.</summary>
sealed unsafe class HeadsetSession : IDisposable
{
    /// <summary>
    /// Stereo names a kind of view setup in OpenXR, not the number of eyes, though both are 2.
    /// </summary>
    const int Stereo = 2, Opaque = 1;

    /// <summary>Metres from the floor to the eyes, for headsets that do not know where the floor is.</summary>
    const float EyeHeight = 1.65f;

    readonly OpenXr xr;
    readonly ulong session, head, fromHead, fromFloor;
    readonly EyePictures[] pictures;
    readonly HandControllers hands;
    /// <summary>
    /// Draw fills this and Show submits it. When Draw returns false, older poses are still in here,
    /// and Show sends no layer.
    /// </summary>
    readonly XrProjectionView[] shown = new XrProjectionView[2];
    readonly EyePicture[] eyes = new EyePicture[2];

    public HeadsetSession(OpenXr xr, GL gl)
    {
        this.xr = xr;
        var requirements = new XrOpenGLRequirements { Type = XrType.OpenGLRequirements };
        // OpenXR refuses to create a session before this was asked, even though the answer isn't
        // used here.
        OpenXr.Check(xr.Call.GetOpenGLGraphicsRequirementsKHR(xr.Instance, xr.System, &requirements));
        ulong made;
        OpenXr.Check(OpenGLBinding.CreateSession(xr, &made));
        session = made;

        head = MakeSpace(XrSpaceType.View);
        fromHead = MakeSpace(XrSpaceType.Local);
        // Local has its origin near the height at which the head started. With the new origin 1.65
        // below that, a head at local height 0 gets the height 0 - (-1.65) = 1.65.
        if (!TryMakeSpace(XrSpaceType.Stage, 0, out fromFloor)) TryMakeSpace(XrSpaceType.Local, -EyeHeight, out fromFloor);
        hands = new HandControllers(xr, session);
        XrViewConfigurationView* views = stackalloc XrViewConfigurationView[2];
        for (int i = 0; i < 2; i++) views[i] = new XrViewConfigurationView { Type = XrType.ViewConfigurationView };
        uint count;
        OpenXr.Check(xr.Call.EnumerateViewConfigurationViews(xr.Instance, xr.System, Stereo, 2, &count, views));
        pictures = [Pictures(views[0]), Pictures(views[1])];

        EyePictures Pictures(in XrViewConfigurationView view) => new(xr, gl, session, (int)view.Width, (int)view.Height);
    }

    /// <summary>The headset wants frames; it does not while nobody wears it.</summary>
    public bool IsRunning { get; private set; }

    /// <summary>The user or the system has ended it.</summary>
    public bool IsOver { get; private set; }

    /// <summary>When the next picture will be seen, in nanoseconds of the headset's own clock.</summary>
    public long DisplayTime { get; private set; }

    /// <summary>Nanoseconds from one picture to the next, as long as none is late.</summary>
    public long Period { get; private set; }

    /// <summary>Follows what the headset says about itself.</summary>
    /// <exception cref="NoHeadsetException">It is gone: its battery, its cable, or the program behind it.</exception>
    public void Listen()
    {
        var happened = new XrEvent { Type = XrType.EventDataBuffer };
        // Zero means that an event was taken. An empty queue gives a positive result, which ends
        // the loop.
        while (xr.Call.PollEvent(xr.Instance, &happened) == 0)
        {
            if (happened.Type == XrType.InstanceLossPending) throw Gone;
            else if (happened.Type == XrType.SessionStateChanged) Follow(((XrSessionStateChanged*)&happened)->State);
            // Polling overwrites the type, and OpenXR wants it set to this again before the next
            // call.
            happened = new XrEvent { Type = XrType.EventDataBuffer };
        }
    }

    /// <summary>Waits until it is time for the next picture; true when it will be seen.</summary>
    public bool WaitForFrame()
    {
        var frame = new XrFrameState { Type = XrType.FrameState };
        OpenXr.Check(xr.Call.WaitFrame(session, null, &frame));
        (DisplayTime, Period) = (frame.DisplayTime, frame.Period);
        return frame.ShouldRender != 0;
    }

    /// <summary>Where head and hands will be when the next picture is seen.</summary>
    public HeadsetState ReadDevices(HeadOrigin origin)
    {
        ulong room = RoomOf(origin);
        hands.Refresh();
        bool isKnown = Places.Locate(xr, head, room, DisplayTime, out Vector3 position, out Quaternion rotation);
        var worn = new TrackedDevice
        {
            IsPresent = isKnown,
            Name = xr.Name,
            Position = position,
            Rotation = rotation,
            AimPosition = position,
            AimRotation = rotation,
        };
        return new HeadsetState(worn, hands.Read(0, room, DisplayTime), hands.Read(1, room, DisplayTime));
    }

    /// <summary>Shows the next picture; without <paramref name="draw"/> the headset stays dark.</summary>
    public void Show(HeadOrigin origin, DrawEyes? draw)
    {
        ulong room = RoomOf(origin);
        OpenXr.Check(xr.Call.BeginFrame(session, null));
        bool isDrawn = draw != null && Draw(room, draw);
        fixed (XrProjectionView* views = shown)
        {
            // The poses in shown were measured in this room, so the layer has to name the same
            // one.
            var layer = new XrProjectionLayer { Type = XrType.ProjectionLayer, Space = room, ViewCount = 2, Views = views };
            var first = (XrHeader*)&layer;
            var end = new XrFrameEndInfo
            {
                Type = XrType.FrameEndInfo,
                DisplayTime = DisplayTime,
                BlendMode = Opaque,
                LayerCount = isDrawn ? 1u : 0,
                Layers = &first,
            };
            OpenXr.Check(xr.Call.EndFrame(session, &end));
        }
    }

    public void Dispose()
    {
        // The swapchains belong to the session and go before it; its spaces end with it.
        foreach (EyePictures each in pictures) each.Dispose();
        xr.Call.DestroySession(session);
    }

    bool Draw(ulong room, DrawEyes draw)
    {
        // One bit says that the orientation is valid, the other that the position is, and both are
        // needed. With flags of 1, 1 & 3 is 1 and not 3, so the method returns before it acquires
        // a buffer.
        const ulong Known = 3;
        XrView* views = stackalloc XrView[2];
        for (int i = 0; i < 2; i++) views[i] = new XrView { Type = XrType.View };
        var locate = new XrViewLocateInfo { Type = XrType.ViewLocateInfo, Views = Stereo, Time = DisplayTime, Space = room };
        var state = new XrViewState { Type = XrType.ViewState };
        uint count;
        OpenXr.Check(xr.Call.LocateViews(session, &locate, &state, 2, &count, views));
        if ((state.Flags & Known) != Known) return false;
        for (int i = 0; i < 2; i++)
        {
            EyePictures into = pictures[i];
            eyes[i] = new EyePicture(Places.ToEye(views[i]), into.Acquire(), into.Width, into.Height);
            // This has to be the pose that the eye is drawn with: the headset uses it to shift the
            // picture to where the head is by then.
            shown[i] = new XrProjectionView { Type = XrType.ProjectionView, Pose = views[i].Pose, FieldOfView = views[i].FieldOfView, Image = into.Whole };
        }

        draw(eyes);
        // OpenXR wants the pictures back before EndFrame, which Show calls next.
        foreach (EyePictures each in pictures) each.Release();
        return true;
    }

    void Follow(XrSessionState state)
    {
        // OpenXR accepts BeginSession only in the state Ready and EndSession only in Stopping.
        // Stopping isn't final: Ready may follow when the headset is put on again, while Exiting
        // sets IsOver for good.
        if (state == XrSessionState.Ready)
        {
            var begin = new XrSessionBeginInfo { Type = XrType.SessionBeginInfo, Views = Stereo };
            OpenXr.Check(xr.Call.BeginSession(session, &begin));
            IsRunning = true;
        }
        else if (state == XrSessionState.Stopping)
        {
            IsRunning = false;
            OpenXr.Check(xr.Call.EndSession(session));
        }
        else if (state == XrSessionState.LossPending) throw Gone;
        else if (state == XrSessionState.Exiting)
        {
            IsRunning = false;
            IsOver = true;
        }
    }

    static NoHeadsetException Gone => new("The headset was switched off or lost its connection.");

    /// <summary>
    /// HeadOrigin.None gets the head's room, too, so that Show can still end a frame when no camera
    /// follows the head.
    /// </summary>
    ulong RoomOf(HeadOrigin origin) => origin == HeadOrigin.Floor ? fromFloor : fromHead;

    ulong MakeSpace(XrSpaceType type) => TryMakeSpace(type, 0, out ulong space) ? space : throw new NoHeadsetException("The headset does not say where it is.");

    bool TryMakeSpace(XrSpaceType type, float height, out ulong space)
    {
        XrPose origin = Places.Here with { Position = new Vector3(0, height, 0) };
        var info = new XrReferenceSpaceCreateInfo { Type = XrType.ReferenceSpaceCreateInfo, Space = type, Pose = origin };
        // Negative results are errors in OpenXR; zero and positive ones are successes.
        fixed (ulong* made = &space) return xr.Call.CreateReferenceSpace(session, &info, made) >= 0;
    }
}
