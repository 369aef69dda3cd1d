namespace Engine;

/// <summary>Connects worlds of one process without threads and sockets, so that a test runs a whole session frame by frame.</summary>
public sealed class MemoryNetwork : INetwork
{
    readonly List<Door> doors = [];
    readonly List<Line> lines = [];

    /// <summary>Nothing gets through, and nobody hears that; what was sent arrives when it works again.</summary>
    public bool IsCut { get; set; }

    /// <summary>Where nobody may listen, hosting fails.</summary>
    public bool CanOpen { get; set; } = true;

    /// <summary>Both ends of every connection find it dead.</summary>
    public void Break() => lines.ForEach(line => line.Dispose());

    public IDoor Open(Task<RelayAccess?> relay)
    {
        if (!CanOpen) throw new IOException("The port is taken.");
        doors.Add(new Door(this, new Invitation($"key {doors.Count}", "", [new NetworkAddress("memory", doors.Count + 1)])));
        return doors[^1];
    }

    public ILine Call(Invitation invitation)
    {
        Line here = new(this, "host"), there = new(this, "guest");
        (here.Other, there.Other) = (there, here);
        lines.Add(here);
        if (doors.Find(each => each.Matches(invitation)) is { } door) door.Waiting.Enqueue(there);
        else there.Dispose();
        return here;
    }

    sealed class Door(MemoryNetwork network, Invitation invitation) : IDoor
    {
        bool isOpen = true;

        public Queue<Line> Waiting { get; } = [];
        public Invitation? Invitation => invitation;
        public string? Trouble => null;

        public bool Matches(Invitation shown) =>
            isOpen && shown.Key == invitation.Key && shown.Addresses.Intersect(invitation.Addresses).Any();

        public ILine? Next()
        {
            if (network.IsCut || !Waiting.TryDequeue(out Line? line)) return null;
            line.Open();
            return line;
        }

        public void Dispose()
        {
            isOpen = false;
            foreach (Line line in Waiting) line.Dispose();
        }
    }

    sealed class Line(MemoryNetwork network, string address) : ILine
    {
        readonly Mailbox messages = new();

        public Line Other { get; set; } = null!; // both ends are made together
        public string Address => address;
        public LineState State { get; private set; }
        public string? Trouble => State == LineState.Closed ? "The other device left." : null;
        public void Open() => State = Other.State = LineState.Open;
        public void Send(ReadOnlyMemory<byte> message, int topic = 0) => Other.messages.Put(message, topic);
        public void Dispose() => State = Other.State = LineState.Closed;

        public bool TryRead(out ReadOnlyMemory<byte> message)
        {
            message = default;
            return !network.IsCut && messages.TryTake(out message, out _);
        }
    }
}
