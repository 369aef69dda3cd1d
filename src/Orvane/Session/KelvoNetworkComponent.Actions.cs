using Engine;

namespace Orvane;

public sealed partial class KelvoNetworkComponent
{
    /// <summary>From the host to all players, or to one.</summary>
    /// <returns>The action as the players get it. The one that was given may be a control's own, which it sends again and again.</returns>
    public OrvaneAction SendHostAction(OrvaneAction action, int? only = null)
    {
        OrvaneAction sent = action.NetworkingId != NetworkState.SelfNetworkingId
            ? action : new(action.Action, action.Data, NetworkState.HostNetworkingId);
        Note("Host sending action", sent);
        // Nobody needs to see themselves.
        networkManager.SendToGuests(Write(sent), TopicOf(sent), except: sent.NetworkingId, only);
        return sent;
    }

    /// <summary>From one player, by way of the host, to the others.</summary>
    public void HostForwardClientAction(OrvaneAction action) =>
        networkManager.SendToGuests(Write(action), TopicOf(action), except: action.NetworkingId);

    /// <summary>From a player to the host. What came from another device is never sent back.</summary>
    public void SendClientAction(OrvaneAction action)
    {
        if (action.NetworkingId != NetworkState.SelfNetworkingId) return;
        Note("Client sending action", action);
        networkManager.SendToHost(Write(action), action.Action == ACTIONS.NETWORKED_PLAYER_AVATAR_UPDATE ? 1 : 0);
    }

    /// <summary>A line for the log of every player.</summary>
    public void SendHostMessage(string text)
    {
        if (!networkManager.IsHosting)
        {
            World.Log.Error("Network server inactive, unable to send message");
            return;
        }

        World.Log.Message($"Sending message to all clients: {text}");
        networkManager.SendToGuests(Write(new(ACTIONS.NONE, text)));
    }

    /// <summary>A line for the host's log.</summary>
    public void SendClientMessage(string text)
    {
        World.Log.Message($"Sending message to server: {text}");
        networkManager.SendToHost(Write(new(ACTIONS.NONE, text)));
    }

    /// <summary>
    /// Players draw, move, and ask for all that the coach shows, which they get with the next clock: nobody keeps the coach busy by asking.
    /// Nothing else of what they send counts.
    /// </summary>
    void onServerActionReceived(NetworkConnection sender, ReadOnlyMemory<byte> message)
    {
        if (Read(message) is not { } action || IsText("Server", action)) return;
        if (action.Action == ACTIONS.NETWORK_CLIENT_START)
        {
            asking.Add(sender.Id);
            return;
        }

        if (action.Action is not (ACTIONS.DRAWING_DRAW_START or ACTIONS.DRAWING_DRAW_CONTINUE or ACTIONS.DRAWING_DRAW_END
            or ACTIONS.NETWORKED_PLAYER_AVATAR_UPDATE))
        {
            World.Log.Warning($"{sender.Address} may not send {action.Action}.");
            return;
        }

        action.NetworkingId = sender.Id;
        Dispatch(ACTIONS.NETWORK_RECEIVED_ACTION, action);
    }

    void onClientActionReceived(ReadOnlyMemory<byte> message)
    {
        if (Read(message) is not { } action || IsText("Client", action)) return;
        if (action.Action is ACTIONS.NETWORK_CLIENT_EXIT or ACTIONS.NETWORK_HOST_STOP)
        {
            // The line may be closed before this device has noticed that it was open.
            networkManager.StopClient();
            Dispatch(ACTIONS.NETWORK_CLIENT_EXIT);
            Dispatch(ACTIONS.TOAST_POST_MESSAGE,
                action.Action == ACTIONS.NETWORK_HOST_STOP ? "Your coach has ended the session" : "This session is full");
            return;
        }

        NetworkState network = OrvaneStore.Instance.appState.NetworkState;
        if (network.Status != NetworkState.NetworkStatus.IS_CONNECTED_CLIENT) return;
        if (!HostCheck.IsSound(action, network))
        {
            World.Log.Warning($"No coach sends {action}.");
            return;
        }

        Note("Client action received", action);
        Dispatch(ACTIONS.NETWORK_RECEIVED_ACTION, action);
    }

    /// <summary>Such a message is read by people, and changes nothing.</summary>
    bool IsText(string receiver, OrvaneAction action)
    {
        if (action.Action != ACTIONS.NONE) return false;
        World.Log.Message($"{receiver} Message received: {action.Data}");
        return true;
    }

    OrvaneAction? Read(ReadOnlyMemory<byte> message)
    {
        try
        {
            return StrokeSide.Turn(new MessageReader(message).ReadOrvaneAction());
        }
        catch (Exception exception) when (exception is InvalidDataException or NotSupportedException)
        {
            World.Log.Warning($"A message of another device cannot be read: {exception.Message}");
            return null;
        }
    }

    static ReadOnlyMemory<byte> Write(OrvaneAction action)
    {
        var writer = new MessageWriter();
        writer.WriteOrvaneAction(StrokeSide.Turn(action));
        return writer.Message;
    }

    /// <summary>Of where a user is only the newest news counts.</summary>
    static int TopicOf(OrvaneAction action) => action.Action == ACTIONS.NETWORKED_PLAYER_AVATAR_UPDATE ? action.NetworkingId : 0;

    /// <summary>Everybody moves in every frame, which no log can hold.</summary>
    static void Note(string what, OrvaneAction action)
    {
        if (action.Action != ACTIONS.NETWORKED_PLAYER_AVATAR_UPDATE) Logger.Log("{0}: {1}", what, action);
    }
}
