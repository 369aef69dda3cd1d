namespace Engine;

/// <summary>Carries messages between devices, whole and in order. It never calls back: the frame loop asks.</summary>
public interface INetwork
{
    /// <summary>Lets in whoever has the door's invitation. Fails when this device cannot listen.</summary>
    /// <param name="relay">Gives a way in to those whom this device's router keeps out; nothing when there is no relay.</param>
    IDoor Open(Task<RelayAccess?> relay);

    /// <summary>Returns at once; the line tells when the host has answered.</summary>
    ILine Call(Invitation invitation);
}

/// <summary>What a device needs to join a host. It opens the door, so only those who may come in get it.</summary>
/// <param name="Certificate">The fingerprint by which the host is known; somebody in between has another one.</param>
/// <param name="Addresses">All under which the host may be reached, from near to far.</param>
public sealed record Invitation(string Key, string Certificate, IReadOnlyList<NetworkAddress> Addresses)
{
    /// <summary>May stand in a log.</summary>
    public override string ToString() => $"Invitation to {string.Join(" or ", Addresses)}";
}

public readonly record struct NetworkAddress(string Host, int Port)
{
    public override string ToString() => $"{Host}:{Port}";
}

/// <summary>A relay, and a login for it that holds for one session.</summary>
public sealed record RelayAccess(NetworkAddress Address, string User, string Password)
{
    /// <summary>May stand in a log.</summary>
    public override string ToString() => $"Relay {Address}";
}

public interface IDoor : IDisposable
{
    /// <summary>Nothing until all ways to this device are known.</summary>
    Invitation? Invitation { get; }

    /// <summary>Why there is no way in through the relay, in words for the log.</summary>
    string? Trouble { get; }

    /// <summary>The next device that came in, or null.</summary>
    ILine? Next();
}

public enum LineState { Calling, Open, Closed }

/// <summary>A connection to one other device.</summary>
public interface ILine : IDisposable
{
    string Address { get; }

    /// <summary>Ask for it before reading: what came before the end can still be read.</summary>
    LineState State { get; }

    /// <summary>Why the line closed, in words for the log.</summary>
    string? Trouble { get; }

    /// <summary>
    /// Never waits. The bytes must not change afterwards, so one message can go to many lines. Of a topic other than 0 only the newest
    /// message counts: it takes the place of an older one that still waits.
    /// </summary>
    void Send(ReadOnlyMemory<byte> message, int topic = 0);

    bool TryRead(out ReadOnlyMemory<byte> message);
}
