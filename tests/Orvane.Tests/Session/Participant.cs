/*
 * Runs a whole program inside the test process, in a World of its own, so that several people can
 * meet in one test. The constructor loads the scenes and signs the person in; after that the
 * program moves only when Step is called. Dispatch, Use and Do enter the World before they act,
 * since statics such as OrvaneStore.Instance have to mean this person's program.
 */
using Engine;
using Engine.Testing;
using Orvane.Service;

namespace Orvane.Tests;

/// <summary>One person of a team with a device of their own: a whole program in its own world, with the demo plays.</summary>
sealed class Participant : IDisposable
{
    readonly World world;
    readonly Hand hand;

    /// <summary>
    /// Two participants with the same name share one account, like one person with two devices.
    /// </summary>
    public Participant(StandIn service, INetwork network, string name)
        : this(service.Address, service.Network, network, name, AccountOf(service, name).Id, service.Accounts.Tokens.Issue(AccountOf(service, name).Id)) { }

    public Participant(Uri service, IWebClient web, INetwork network, string name, string id, string token)
    {
        // The seed comes from the name, so people of different names draw different numbers. .NET
        // salts string hashes for each process, so another run draws others.
        world = new World(new Outside
        {
            Web = web,
            Network = network,
            Random = new Random(name.GetHashCode(StringComparison.Ordinal)),
            Assets = DiskFiles.Shipped,
        });
        hand = new Hand(world);
        world.Log.Written += entry => Log.Add(entry);
        using World.Scope scope = world.Enter();
        world.Get<Addresses>().Service = service;
        world.Get<StartOptions>().OffersSessions = true;
        Tutored.Begin();
        Content.Register(world);
        world.Scenes.LoadNow(SceneState.InitialSceneName);
        // The store is used right below, so the frames run until the shared scene is there.
        world.Frames.StepUntil(() => world.Scenes.Find(SceneState.GameSharedSceneName) is { IsLoaded: true });

        // An empty message leaves the last text in place, so a test can still read it after the
        // toast is gone.
        OrvaneStore.Instance.OnStoreUpdate += (_, now, _) => Toast = now.UIState.ToastMessageState.ToastMessage is { Length: > 0 } text ? text : Toast;
        Globals.SetAuthToken(token);
        Dispatch(ACTIONS.STORE_USER_DATA, new UserData { Id = id, Attributes = new() { DisplayFirst = name, DisplayLast = $"{name} Reed" } });
    }

    public List<LogEntry> Log { get; } = [];
    public OrvaneState State => world.Find<OrvaneStore>()!.appState;
    public NetworkState Network => State.NetworkState;
    public NetworkState.NetworkStatus Status => Network.Status;
    public PlayData? Play => State.ActivePlayState.ActivePlay;
    public float Time => State.TimeState.AnimationTime;
    public bool KeepsScreenOn => world.Outside.Desktop.KeepsScreenOn;
    public bool IsBusy => world.Jobs.IsBusy;
    public string Route => State.RouteState.CurrentRoute.Id;

    /// <summary>The last one; it is shown for a moment only.</summary>
    public string? Toast { get; private set; }
    /// <summary>
    /// Sorted, so that tests can compare with a fixed list whatever the order of joining.
    /// </summary>
    public string[] Names => [.. Network.ConnectedPlayersByNetId.Values.Select(user => user.PlayerName!).Order()];

    public static Account AccountOf(StandIn service, string name) =>
        service.Accounts.Find($"{name}@reds.example") ?? service.Accounts.Add($"{name}@reds.example", "quietharvest", "reds", name, $"{name} Reed");

    public void Step()
    {
        // Gives background jobs real time; otherwise a wait that is counted in frames could run
        // out before they finish.
        if (world.Jobs.IsBusy) Thread.Sleep(1);
        world.Frames.Step();
    }

    public void Dispatch(ACTIONS type, object? data = null) => Do(() => OrvaneStore.Instance.Dispatch(type, data));

    public void Use(Action<Hand> use) => Do(() => use(hand));

    public T Use<T>(Func<Hand, T> use)
    {
        using World.Scope scope = world.Enter();
        return use(hand);
    }

    public void Do(Action action)
    {
        using World.Scope scope = world.Enter();
        action();
    }

    /// <summary>
    /// The World is still entered while it shuts down, so code that runs then finds its own
    /// program.
    /// </summary>
    public void Dispose()
    {
        using World.Scope scope = world.Enter();
        world.Dispose();
    }
}
