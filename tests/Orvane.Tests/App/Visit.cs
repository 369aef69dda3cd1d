/*
 * Lets a test use the program as a person would, by finding things by name, clicking, typing and
 * reading. The constructor builds a world on the service's network and the device's files, starts
 * the program at the sign-in and waits until it is at rest. Most actions end in Settle, so the
 * next one meets a finished page. Disposing ends the program but leaves service and device to the
 * caller, who can hand them to another visit.
 */
using Engine;
using Engine.Testing;
using Engine.Ui;
using Orvane.Service;
using Xunit;

namespace Orvane.Tests;

/// <summary>
/// The whole program from its start to its end, with a service to talk to. A second visit with the same device finds what the
/// first one left there.
/// </summary>
sealed class Visit : IDisposable
{
    readonly World world;
    readonly World.Scope scope;

    public Visit(StandIn service, Device device)
    {
        world = new World(new Outside
        {
            Web = service.Network,
            Data = device.Data,
            Cache = device.Cache,
            Secrets = device.Secrets,
            Assets = DiskFiles.Shipped,
        });
        scope = world.Enter();
        Hand = new Hand(world);
        world.Log.Written += entry => Log.Add(entry);
        // Address and options must be in place before the first scene is loaded, since the start
        // already uses them.
        world.Get<Addresses>().Service = service.Address;
        world.Get<StartOptions>().OpensDemoPlay = false;
        Tutored.Begin();
        Content.Register(world);
        world.Scenes.LoadNow(SceneState.InitialSceneName);
        Settle();
    }

    public Hand Hand { get; }
    public List<LogEntry> Log { get; } = [];
    public OrvaneState State => OrvaneStore.Instance.appState;
    public LOGIN_PAGES Page => State.LoginState.ActivePage.ActivePage;
    public bool IsOnField => State.SceneState.ActiveScene == SCENES.SPORT;

    /// <summary>
    /// There may be several agreements in a row; each press settles, so the loop sees the next one
    /// or NONE.
    /// </summary>
    public void Accept()
    {
        while (State.LoginState.LegalPanel.ActiveLegalPage != LEGAL_PAGE.NONE) Press("AcceptAgreement");
    }

    public void LogIn(string email, string password)
    {
        Accept();
        Type("Email", email);
        Type("Password", password);
        Press("LogInButton");
    }

    /// <summary>
    /// Without waiting, the caller gets the program in the middle of its work and has to step it
    /// on.
    /// </summary>
    public void Press(string button, bool waits = true)
    {
        Hand.Click(Find(button));
        if (waits) Settle();
    }

    public void Type(string field, string text)
    {
        Hand.Click(Find(field));
        // Selects the old text, so that typing replaces it instead of adding to it.
        Hand.Hit(Key.A, KeyModifiers.Control);
        Hand.Type(text);
    }

    /// <summary>What the user sees, or has typed.</summary>
    public string Read(string name) => Find(name) is var found && found.Get<TextField>() is { } field ? field.Text : found.GetBelow<Label>()!.Text;

    public bool CanPress(string button) => Find(button).Get<Button>()!.IsUsable;

    public void Settle()
    {
        // Work may begin only some frames after a click; without these steps the condition could
        // hold before it has.
        for (int i = 0; i < 10; i++) world.Frames.Step();
        Assert.True(world.Frames.StepUntil(() =>
            !State.LoadingState.IsLoading && !world.Jobs.IsBusy && State.ConfigState.ConfigStatus != CONFIG_STATUS.LOADING));
    }

    public bool StepUntil(Func<bool> condition) => world.Frames.StepUntil(condition);

    public void Wait(float seconds)
    {
        // Counts by the world's clock, not by real time.
        for (double end = world.Clock.Seconds + seconds; world.Clock.Seconds < end;) world.Frames.Step();
    }

    public void Dispose()
    {
        scope.Dispose();
        world.Dispose();
    }

    /// <summary>
    /// Inactive objects don't count, as the user couldn't see them. A missing one throws with its
    /// name.
    /// </summary>
    SceneObject Find(string name) => world.Scenes.Objects().FirstOrDefault(each => each.Name == name && each.IsActive)
        ?? throw new InvalidOperationException($"There is no {name} to be seen.");
}

/// <summary>What outlives the program on a computer.</summary>
sealed record Device
{
    public MemoryFiles Data { get; } = new();
    public MemoryFiles Cache { get; } = new();
    public ISecrets Secrets { get; init; } = new MemorySecrets();
}
