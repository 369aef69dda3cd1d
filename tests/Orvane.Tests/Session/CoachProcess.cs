using System.Diagnostics;
using Engine;
using Orvane.Service;

namespace Orvane.Tests;

/// <summary>A coach in a process of their own, who hosts a session over real sockets. These tests are also the program that it runs.</summary>
sealed class CoachProcess : IDisposable
{
    public const float First = 1.5f, Answer = 2;

    readonly Process process;

    public CoachProcess(StandIn service)
    {
        string id = Participant.AccountOf(service, "Dana").Id;
        string dotnet = Environment.GetEnvironmentVariable("DOTNET_HOST_PATH") ?? "dotnet";
        process = Process.Start(new ProcessStartInfo(dotnet,
            [typeof(CoachProcess).Assembly.Location, service.Address.ToString(), id, service.Accounts.Tokens.Issue(id)])
        {
            RedirectStandardInput = true,
        })!;
    }

    /// <summary>Nobody is told.</summary>
    public void Crash()
    {
        process.Kill();
        process.WaitForExit();
    }

    public void Dispose()
    {
        Crash();
        process.Dispose();
    }

    static void Main(string[] args)
    {
        // A test that was stopped leaves no coach behind.
        _ = Task.Run(() =>
        {
            while (Console.In.Read() >= 0) { }
            Environment.Exit(1);
        });

        using var web = new WebClient();
        using var coach = new Participant(new Uri(args[0]), web, new TlsNetwork(), "Dana", args[1], args[2]);
        coach.Dispatch(ACTIONS.BOTTOM_MENU_SCRUB_SET_TIME, First);
        coach.Dispatch(ACTIONS.NETWORK_HOST_START);
        while (true)
        {
            coach.Step();
            Thread.Sleep(5);
            if (coach.State.DrawingsState.Drawings.Count > 0 && coach.Time < Answer) coach.Dispatch(ACTIONS.BOTTOM_MENU_SCRUB_SET_TIME, Answer);
        }
    }
}
