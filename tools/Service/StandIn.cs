using System.Net;
using Engine;
using Microsoft.AspNetCore.Builder;
using Microsoft.AspNetCore.Hosting;
using Microsoft.AspNetCore.Hosting.Server;
using Microsoft.AspNetCore.Hosting.Server.Features;
using Microsoft.AspNetCore.Http;
using Microsoft.Extensions.DependencyInjection;
using Microsoft.Extensions.Hosting;

namespace Orvane.Service;

/// <summary>
/// Takes the place of the web service while the program is developed and tested: accounts, a playbook for each team, and the
/// reports that came in. A test holds one of its own: <c>using var service = new StandIn();</c>
/// </summary>
public sealed class StandIn : IDisposable
{
    readonly WebApplication application;

    /// <param name="files">Where accounts, playbooks and reports lie; without them in memory.</param>
    /// <param name="port">On this machine only; 0 takes any that is free.</param>
    public StandIn(IFileStore? files = null, int port = 0)
    {
        Store = new Store(files ?? new MemoryFiles());
        Looks = new TeamLooks(Store);
        Accounts = new Accounts(Store, Looks);
        Playbooks = new Playbooks(Store, Accounts, Mishaps);
        Reports = new Reports(Store);
        Scouting = new Scouting(Playbooks);
        Matches = new Matches(Store, Accounts);
        Statistics = new Statistics(Store);

        WebApplicationBuilder builder = WebApplication.CreateEmptyBuilder(new());
        builder.WebHost.UseKestrelCore().ConfigureKestrel(server =>
        {
            if (port == 0) server.Listen(IPAddress.Loopback, 0);
            else server.ListenLocalhost(port);
        });
        builder.Services.AddRoutingCore();
        application = builder.Build();
        application.Use(Mishaps.Befall);
        application.UseRouting();
        var graphQl = new GraphQl(Accounts, Reports.Take, Scouting.Take);
        foreach (ISubject subject in (ISubject[])[Mishaps, Accounts, Looks, Playbooks, Scouting, Matches, Statistics, graphQl]) subject.Answer(application);
        // Tests that run side by side hold a thread each while they wait for answers, which need some too.
        ThreadPool.GetMinThreads(out int workers, out int ports);
        ThreadPool.SetMinThreads(Math.Max(workers, 64), ports);
        // A test's own thread waits here and could not run what follows.
        Task.Run(() => application.StartAsync()).GetAwaiter().GetResult();
        Address = new Uri(application.Services.GetRequiredService<IServer>().Features.Get<IServerAddressesFeature>()!.Addresses.First());
        Network = new TestNetwork(this);
    }

    public Uri Address { get; }
    public Store Store { get; }
    public Accounts Accounts { get; }
    public TeamLooks Looks { get; }
    public Playbooks Playbooks { get; }
    public Reports Reports { get; }
    public Scouting Scouting { get; }
    public Matches Matches { get; }
    public Statistics Statistics { get; }
    public Mishaps Mishaps { get; } = new();

    /// <summary>For the world of a test that talks to this service.</summary>
    public TestNetwork Network { get; }

    /// <summary>Answers until somebody ends the process.</summary>
    public void WaitForShutdown() => application.WaitForShutdown();

    public void Dispose()
    {
        Network.Dispose();
        Task.Run(async () => await application.DisposeAsync()).GetAwaiter().GetResult();
    }
}

/// <summary>Something that the service can be asked about. A new subject gets a file of its own and a place in the list above.</summary>
public interface ISubject
{
    void Answer(WebApplication application);
}
