using System.Diagnostics;
using System.Numerics;
using Engine.Desktop.Headsets;

namespace Headset;

/// <summary>
/// A headset that nobody wears: it does what a script says, and keeps the pictures that it is given. It is as strict about the order of
/// calls as a real one.
/// </summary>
public sealed partial class PretendedHeadset(Script script)
{
    const double Rate = 72;
    const float BetweenEyes = 0.063f;
    static readonly Vector3 FirstHead = new(0, 1.65f, 0);

    readonly Queue<XrSessionState> news = new();
    readonly List<XrProjectionView> shown = [];
    readonly Stopwatch watch = new();
    long frame;
    int waited, begun;

    /// <summary>
    /// Shows so many pictures a second as a real one, and leaves out those for which a program comes too late. Otherwise a script takes no time.
    /// </summary>
    public bool KeepsTime { get; init; }

    /// <summary>The headset's seconds since the first picture.</summary>
    public double Seconds => frame / Rate;

    /// <summary>Called with the picture for both eyes side by side whenever the script asks for one.</summary>
    public event Action<string, Picture>? Seen;

    /// <summary>What the program did that a real headset would refuse.</summary>
    public List<string> Complaints { get; } = [];

    internal XrSessionState State { get; private set; }
    internal Dictionary<ulong, string> Bindings { get; } = [];
    internal bool AskedForRequirements { get; set; }

    /// <summary>The user has taken it off for a while.</summary>
    internal bool IsOff => script.Number("off", Seconds) > 0;

    /// <summary>Such a headset does not know the floor.</summary>
    internal bool IsSeated => script.Number("seated", 0) > 0;

    internal int Width => (int)script.Find("size", 0)[0];
    internal int Height => (int)script.Find("size", 0)[1];
    internal long Now => Time(frame);
    internal static long Period => (long)(1e9 / Rate);

    /// <summary>Pictures that nobody keeps are not asked for, which makes long scripts short.</summary>
    internal bool IsLooking => State is XrSessionState.Visible or XrSessionState.Focused
        && (KeepsTime || script.Pictures.Exists(each => each.Second <= Seconds));

    internal int Complain(int error, string about)
    {
        Complaints.Add(about);
        Console.Error.WriteLine("Headset: " + about);
        return error;
    }

    internal void Enter(XrSessionState state)
    {
        State = state;
        news.Enqueue(state);
    }

    internal bool Hear(out XrSessionState state)
    {
        // While it lies on the desk nobody waits for its pictures, so its time goes on with each question.
        if (State == XrSessionState.Idle && frame++ >= 0 && !IsOff) Enter(XrSessionState.Ready);
        return news.TryDequeue(out state);
    }

    internal int Wait()
    {
        if (State < XrSessionState.Ready) return Complain(Errors.NotRunning, "A frame is waited for before the session began.");
        frame++;
        waited++;
        if (KeepsTime) WaitForTurn();
        if (State == XrSessionState.Ready) Enter(XrSessionState.Synchronized);
        else if (State is XrSessionState.Synchronized or XrSessionState.Visible) Enter(State + 1);
        else if (State == XrSessionState.Focused && (IsOff || script.Number("leave", Seconds) > 0)) Enter(XrSessionState.Stopping);
        else if (State == XrSessionState.Focused && script.Number("lost", Seconds) > 0) Enter(XrSessionState.LossPending);
        return 0;
    }

    void WaitForTurn()
    {
        watch.Start();
        frame = Math.Max(frame, (long)(watch.Elapsed.TotalSeconds * Rate));
        double early = Seconds - watch.Elapsed.TotalSeconds;
        if (early > 0) Thread.Sleep(TimeSpan.FromSeconds(early));
    }

    internal int Begin()
    {
        if (waited == 0) return Complain(Errors.Order, "A frame begins that was not waited for.");
        (waited, begun) = (waited - 1, begun + 1);
        return 0;
    }

    internal int End(long time, IEnumerable<XrProjectionView> views)
    {
        if (begun == 0) return Complain(Errors.Order, "A frame ends that did not begin.");
        begun--;
        if (time != Now) return Complain(Errors.Time, "A frame is meant for another moment than the one that was foretold.");
        shown.Clear();
        shown.AddRange(views);
        if (shown.Exists(static view => Handles.Get<Swapchain>(view.Image.Swapchain).IsTaken))
            return Complain(Errors.Order, "A picture is shown that was not given back.");
        for (int i = script.Pictures.Count - 1; i >= 0; i--)
        {
            (double second, string file) = script.Pictures[i];
            if (second > Seconds || shown.Count == 0) continue;
            script.Pictures.RemoveAt(i);
            Picture picture = Look();
            if (Seen == null) picture.Write(file);
            else Seen(file, picture);
        }

        return 0;
    }

    /// <summary>What both eyes see now, side by side.</summary>
    public Picture Look() => Picture.Join([.. shown.Select(static view => Handles.Get<Swapchain>(view.Image.Swapchain).Read())]);

    /// <summary>A thing's place in a room that begins at another's.</summary>
    internal XrPose Locate(Space thing, Space room, long time)
    {
        double second = time * 1e-9;
        var (position, rotation) = Place(thing, second);
        var (from, turn) = Place(room, second);
        Quaternion back = Quaternion.Inverse(turn);
        return new XrPose { Position = Vector3.Transform(position - from, back), Rotation = back * rotation };
    }

    /// <summary>Real headsets see farther out than in, and the right eye as the left one in a mirror.</summary>
    internal static XrFieldOfView FieldOfView(int eye) => eye == 0
        ? new XrFieldOfView { Left = -0.93f, Right = 0.77f, Up = 0.8f, Down = -0.86f }
        : new XrFieldOfView { Left = -0.77f, Right = 0.93f, Up = 0.8f, Down = -0.86f };

    /// <summary>The way in which the left eye sees a point of the window, in whose middle is what lies straight ahead: to the right, up, ahead.</summary>
    /// <param name="point">From (-1, -1) in the lower-left corner to (1, 1).</param>
    /// <param name="shape">The window's width for each unit of its height.</param>
    public static Vector3 Sight(Vector2 point, float shape)
    {
        XrFieldOfView seen = FieldOfView(0);
        float right = MathF.Min(MathF.Tan(seen.Right), MathF.Tan(seen.Up) * shape);
        return new Vector3(point * new Vector2(right, right / shape), 1);
    }

    /// <summary>From the middle of the head to the left eye.</summary>
    public static Vector3 LeftEye => new(-BetweenEyes / 2, 0, 0);

    internal XrPose Eye(int eye, Space room, long time)
    {
        XrPose head = Locate(new Space("head", default), room, time);
        head.Position += Vector3.Transform(new Vector3((eye - 0.5f) * BetweenEyes, 0, 0), head.Rotation);
        return head;
    }

    /// <summary>What an action reads: the part of the controller that was bound to it for this hand.</summary>
    internal float[] Read(ulong action, string hand) =>
        Handles.Get<InputAction>(action).Parts.TryGetValue(hand, out string? part) ? script.Find($"{hand}/{part}", Seconds) : [];

    (Vector3, Quaternion) Place(Space space, double second)
    {
        var (position, rotation) = space.Thing switch
        {
            "floor" => (Vector3.Zero, Quaternion.Identity),
            "start" => (FirstHead, Quaternion.Identity),
            _ => script.Place(space.Thing, second),
        };
        return space.Offset.Rotation == default ? (position, rotation)
            : (position + Vector3.Transform(space.Offset.Position, rotation), rotation * space.Offset.Rotation);
    }

    static long Time(long frame) => frame * Period;
}
