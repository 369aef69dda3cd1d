using Engine;

namespace Orvane;

/// <summary>A player's device, as the host knows it. Its id is never used twice.</summary>
public sealed record NetworkConnection(int Id, ILine Line)
{
    public string Address => Line.Address;
}

/// <summary>
/// Who is in the session, as host or as player, and in which order that is told. A role is given up before anybody hears of it, so
/// whoever ends the session from within a callback finds nothing left to end.
/// </summary>
public sealed class KelvoNetworkManager(INetwork network)
{
    /// <summary>
    /// No player can hold up the coach's picture by sending a lot. The coach sends a whole field of strokes when somebody joins.
    /// </summary>
    const int MostFromGuestInOneFrame = 20, MostFromHostInOneFrame = 1000;

    readonly List<NetworkConnection> guests = [];
    int lastId;
    IDoor? door;
    ILine? host;
    bool isConnected;

    public event Action? OnHostStart, OnServerStart, OnHostStop, OnServerStop, OnClientStart, OnClientStop;

    /// <summary>All ways to this host are known.</summary>
    public event Action<Invitation>? OnServerIsPrepared;

    /// <summary>There is no room for another player. What is sent to them now still arrives.</summary>
    public event Action<ILine>? OnServerIsFull;
    public event Action<NetworkConnection>? OnServer_ClientConnectToServer, OnServer_ClientDisconnectFromServer;
    public event Action<ILine>? OnClient_ClientConnectToServer;

    /// <summary>With it comes whether the connection was lost. Otherwise this device has left.</summary>
    public event Action<ILine, bool>? OnClient_ClientDisconnectFromServer;
    public event Action<NetworkConnection, ReadOnlyMemory<byte>>? OnServerMessage;
    public event Action<ReadOnlyMemory<byte>>? OnClientMessage;

    public bool IsHosting => door != null;

    /// <summary>Calls a host or is connected to one.</summary>
    public bool IsClientActive => host != null;

    public IReadOnlyList<NetworkConnection> Guests => guests;

    public Invitation? Invitation { get; private set; }

    /// <summary>False when this device cannot listen.</summary>
    public bool StartHost(Task<RelayAccess?> relay)
    {
        StopHost();
        StopClient();
        try
        {
            door = network.Open(relay);
        }
        catch (Exception exception) when (exception is IOException or System.Net.Sockets.SocketException)
        {
            World.Current.Log.Warning($"This device cannot host: {exception.Message}");
            return false;
        }

        OnHostStart?.Invoke();
        OnServerStart?.Invoke();
        return true;
    }

    public void StopHost()
    {
        if (door == null) return;
        IDoor left = door;
        NetworkConnection[] gone = [.. guests];
        (door, Invitation) = (null, null);
        guests.Clear();
        foreach (NetworkConnection guest in gone) guest.Line.Dispose();
        left.Dispose();
        OnHostStop?.Invoke();
        OnServerStop?.Invoke();
    }

    public void StartClient(Invitation invitation)
    {
        StopClient();
        (host, isConnected) = (network.Call(invitation), false);
        OnClientStart?.Invoke();
    }

    public void StopClient() => StopClient(isLost: false);

    void StopClient(bool isLost)
    {
        if (host is not { } left) return;
        bool wasConnected = isConnected;
        (host, isConnected) = (null, false);
        left.Dispose();
        if (wasConnected) OnClient_ClientDisconnectFromServer?.Invoke(left, isLost);
        OnClientStop?.Invoke();
    }

    /// <summary>Hands the same bytes to all players but one, or to one alone.</summary>
    public void SendToGuests(ReadOnlyMemory<byte> message, int topic = 0, int except = 0, int? only = null)
    {
        foreach (NetworkConnection guest in guests)
            if (guest.Id != except && (only ?? guest.Id) == guest.Id) guest.Line.Send(message, topic);
    }

    public void SendToHost(ReadOnlyMemory<byte> message, int topic = 0)
    {
        if (isConnected) host!.Send(message, topic);
    }

    /// <summary>Once a frame: tells what happened since.</summary>
    public void Step()
    {
        if (door is { Invitation: { } invitation } && invitation != Invitation)
        {
            Invitation = invitation;
            if (door.Trouble is { } trouble) World.Current.Log.Warning($"Only players nearby can join: {trouble}");
            OnServerIsPrepared?.Invoke(invitation);
        }

        while (door?.Next() is { } line) Welcome(line);
        foreach (NetworkConnection guest in guests.ToArray())
        {
            if (ReadToEnd(guest.Line, guest) && guests.Remove(guest)) OnServer_ClientDisconnectFromServer?.Invoke(guest);
        }

        if (host is { } called) StepClient(called);
    }

    void Welcome(ILine line)
    {
        if (guests.Count >= Matchmaker.MostClients)
        {
            OnServerIsFull?.Invoke(line);
            line.Dispose();
            return;
        }

        var guest = new NetworkConnection(++lastId, line);
        guests.Add(guest);
        OnServer_ClientConnectToServer?.Invoke(guest);
    }

    void StepClient(ILine line)
    {
        if (!isConnected && line.State == LineState.Open)
        {
            isConnected = true;
            OnClient_ClientConnectToServer?.Invoke(line);
        }

        if (!ReadToEnd(line, null)) return;
        if (line.Trouble is { } trouble) World.Current.Log.Message($"The host is gone: {trouble}");
        StopClient(isLost: true);
    }

    /// <summary>Hands out what came. True when the line has closed and nothing is left of it.</summary>
    /// <param name="guest">None: the line leads to the host.</param>
    bool ReadToEnd(ILine line, NetworkConnection? guest)
    {
        bool isClosed = line.State == LineState.Closed;
        for (int i = 0; i < (guest == null ? MostFromHostInOneFrame : MostFromGuestInOneFrame); i++)
        {
            // Whatever was told before may have ended the session.
            if (guest == null ? host != line : !guests.Contains(guest)) return false;
            if (!line.TryRead(out ReadOnlyMemory<byte> message)) return isClosed;
            if (guest == null) OnClientMessage?.Invoke(message);
            else OnServerMessage?.Invoke(guest, message);
        }

        return false;
    }
}
