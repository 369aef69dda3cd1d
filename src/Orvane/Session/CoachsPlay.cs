using Engine;

namespace Orvane;

/// <summary>
/// Opens the play that the coach shows on a player's device. Who lacks it, or has another version, gets it from the service first and
/// then joins in.
/// </summary>
sealed class CoachsPlay
{
    /// <summary>In seconds.</summary>
    const float Pause = 0.3f;

    /// <summary>What was asked for last. The service has only the newest version, which may not be the coach's either.</summary>
    PlayVersion? asked;
    CancellationTokenSource fetching = new();
    Task fetch = Task.CompletedTask;

    static OrvaneState State => OrvaneStore.Instance.appState;

    public void Show(PlayVersion shown, Action<OrvaneAction> dispatch)
    {
        PlayData? own = State.ConfigState.Config.GetPlayWithId(shown.Id);
        if (string.IsNullOrEmpty(shown.Id) || own?.LastModified == shown.LastModified)
        {
            Leave();
            Open(own, dispatch);
        }
        else if (asked != shown)
        {
            fetching.Cancel();
            (asked, fetching) = (shown, new CancellationTokenSource());
            fetch = Fetch(shown, dispatch, fetching.Token);
            World.Current.Jobs.Forget(fetch, "the coach's play");
        }
        // The field was cleared since, and the service has nothing better.
        else if (fetch.IsCompleted)
        {
            Open(own, dispatch);
        }
    }

    /// <summary>In the next session the service may have another version, or there may be another user.</summary>
    public void Leave()
    {
        fetching.Cancel();
        asked = null;
    }

    /// <summary>The one that is open already stays as it is: nobody loses their place.</summary>
    static void Open(PlayData? play, Action<OrvaneAction> dispatch)
    {
        if (play != State.ActivePlayState.ActivePlay) dispatch(new(ACTIONS.SYSTEM_LOAD_PLAY, play?.Id, NetworkState.HostNetworkingId));
    }

    async Task Fetch(PlayVersion shown, Action<OrvaneAction> dispatch, CancellationToken cancel)
    {
        // Another play would run to the coach's clock meanwhile.
        Open(null, dispatch);
        // Who leafs through the playbook shows each play for a moment only.
        await World.Current.Jobs.Seconds(Pause);
        cancel.ThrowIfCancellationRequested();
        await new PlaybookUpdate(isOffline: false, dispatch, cancel).Fetch(shown.Id!, "Getting your coach’s play");
        if (cancel.IsCancellationRequested || State.NetworkState.Status != NetworkState.NetworkStatus.IS_CONNECTED_CLIENT) return;

        PlayData? own = State.ConfigState.Config.GetPlayWithId(shown.Id);
        if (own == null) Tell("The coach's play is not on this device");
        else if (own.LastModified != shown.LastModified) Tell("This is not the coach's version of the play");
        Open(own, dispatch);
        KelvoNetworkComponent.Instance!.SendClientAction(new(ACTIONS.NETWORK_CLIENT_START));

        void Tell(string text) => dispatch(new(ACTIONS.TOAST_POST_MESSAGE, text));
    }
}
