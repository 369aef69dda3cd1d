using System.Reflection;
using System.Runtime.ExceptionServices;
using System.Text.RegularExpressions;
using Engine;
using Engine.Paint;
using Engine.Testing;
using Orvane;

namespace Suites;

/// <summary>
/// A set of scenarios that use the whole program as a person does. Each has a world of its own, which begins on the sign-in
/// page of a fresh installation, with a web service behind it.
/// </summary>
public abstract class BaseTestSuite : IDisposable
{
    readonly World.Scope scope;
    readonly List<LogEntry> problems = [];
    readonly List<string> expected = [];

    protected BaseTestSuite()
    {
        world = new World(new Outside
        {
            Web = Accounts.Connect(),
            Assets = DiskFiles.Shipped,
            Device = new DeviceFacts { IsDevelopment = true },
        });
        scope = world.Enter();
        hand = new Hand(world);
        Paintbox.Install(world);
        BrandContent.Read(world.Outside.Assets, Configurator.BuiltForBrand).PutOn(world);
        world.Log.Written += entry =>
        {
            if (entry.Kind >= LogKind.Error) problems.Add(entry);
        };
        // The plays that the scenarios know are those of basketball.
        Configurator.Sport = SPORTS.BASKETBALL;
        Mocks.IsTesting = true;
        world.Get<Addresses>().Service = Accounts.Service.Address;
        world.Get<StartOptions>().OpensDemoPlay = false;
        Content.Register(world);
    }

    public World world { get; }
    protected Hand hand { get; }
    protected OrvaneState appState => OrvaneStore.Instance.appState;

    /// <summary>Whether the menu for new users comes after the sign-in.</summary>
    protected virtual bool showStartupMenu => false;

    /// <summary>Whether the program may offer its tutorials.</summary>
    protected virtual bool showTutorials => false;

    protected void dispatch(ACTIONS type, object? data = null) => OrvaneStore.Instance.Dispatch(type, data);

    /// <summary>Runs a scenario from its set-up to its end. When it fails, there is a picture of the moment.</summary>
    public void Run(MethodInfo scenario)
    {
        try
        {
            BeforeEachTest();
            try { scenario.Invoke(this, null); }
            catch (TargetInvocationException wrapped) { ExceptionDispatchInfo.Throw(wrapped.InnerException!); }
            if (JudgeLog() is { } problem) throw new InvalidOperationException(problem);
        }
        catch (Exception exception)
        {
            FailurePicture.Keep(world, $"{GetType().Name}.{scenario.Name}");
            // What the scenario missed often comes from there.
            if (JudgeLog() is { } problem && problem != exception.Message) throw new InvalidOperationException($"{exception.Message}\n{problem}", exception);
            throw;
        }
    }

    /// <summary>What a suite does before each of its scenarios comes after this.</summary>
    protected virtual void BeforeEachTest()
    {
        OrvaneStore.ResetStore();
        StorageManager.ClearAllOrvaneSettings();
        dispatch(ACTIONS.SETTINGS_SET_BOOL, (SETTINGS.SHOW_STARTUP_MENU, showStartupMenu));
        if (!showTutorials) dispatch(ACTIONS.TUTORIAL_USER_STOP_SHOWING);
        world.Scenes.LoadNow(SceneState.InitialSceneName);
        AcceptAgreements();
    }

    protected virtual void AcceptAgreements() => TestingHelpers.AcceptAgreements();

    /// <summary>Names an error that has to stand in the log, in this order, and so is no fault. It may stand there already.</summary>
    protected void ExpectLog(string pattern) => expected.Add(pattern);

    /// <summary>Waits for what is remembered of a play, and looks at its first option.</summary>
    protected void AssertProgress(string playId, bool isWatched = false, int? quizScore = null, bool hasPractised = false)
    {
        PlayProgressionData progress = Wait.ForObject(() => appState.ConfigState.PlayProgressionsById.GetValueOrDefault(playId));
        Assert.Equal((isWatched, quizScore, hasPractised), (progress.Watched[0], progress.QuizScore[0], progress.PracticeScore[0] != null));
    }

    string? JudgeLog()
    {
        int next = 0;
        foreach (LogEntry entry in problems)
        {
            if (next < expected.Count && Regex.IsMatch(entry.Text, expected[next])) next++;
            else return $"The program's log has an unexpected error: {entry.Text}";
        }

        return next < expected.Count ? $"The program's log lacks an error like \"{expected[next]}\"." : null;
    }

    public void Dispose()
    {
        scope.Dispose();
        world.Dispose();
        GC.SuppressFinalize(this);
    }
}
