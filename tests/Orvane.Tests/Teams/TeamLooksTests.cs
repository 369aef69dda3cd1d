using Engine;
using Engine.Paint;
using Orvane.Service;
using Xunit;

namespace Orvane.Tests;

/// <summary>A team's own colours, from the service to the field.</summary>
public sealed class TeamLooksTests : IDisposable
{
    const string Kim = "kim@reds.example", Lou = "lou@blues.example", Password = "quietharvest";
    const string Lines = """<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 15 28"><path d="M0 0h15v28H0z" fill="red"/></svg>""";

    /// <summary>
    /// The null entry and the one with an empty teamId are dropped, so two teams remain. Reds mixes
    /// good and bad parts: a logo that the service does not have, a picture without a drawing, and
    /// an empty court. A bad part must not cost the team its other looks.
    /// </summary>
    const string Looks = """
        [null, {"data":{"teamId":"","data":{}}}, {"data":{"teamId":"Reds","data":{
          "primaryColor":"#FF0000", "courtOutlineColor":"#00FF00", "courtUrl":"/looks/lines.svg", "logoSvgUrl":"/looks/missing.svg",
          "availableCourts":[{"label":"B","url":"/looks/lines.svg"}, {"url":"/looks/no-drawing.svg"}, {}, {"outlineColor":"#FF0000"}],
          "availableJerseys":[{"label":"Home","colorPrimary":"#FF0000","colorSecondary":"#FFFFFF","colorNumberFill":"#000000"}]}}},
          {"data":{"teamId":"Seniors","data":{}}}]
        """;

    /// <summary>
    /// xUnit builds the class anew for each test, so what one test saves on the device or sets on
    /// the service does not reach the next.
    /// </summary>
    readonly StandIn service = new();
    readonly Device device = new();

    public TeamLooksTests()
    {
        service.Accounts.Add(Kim, Password, "reds");
        service.Accounts.Add(Lou, Password, "blues");
        service.Looks.Set("reds", Looks);
        service.Looks.SetPicture("lines.svg", Lines);
        service.Looks.SetPicture("no-drawing.svg", "<html></html>");
    }

    public void Dispose() => service.Dispose();

    [Fact]
    public void A_teams_court_and_jerseys_come_with_its_user_and_go_with_them()
    {
        using (Visit visit = Open())
        {
            visit.LogIn(Kim, Password);
            TeamConfigurationState teams = visit.State.TeamConfigState;
            // The other team has no pictures to wait for.
            Assert.Equal(["Reds", "Seniors"], teams.Teams.Select(each => each.Id));
            TeamConfigurationState.Team team = teams.Teams[0];
            Assert.Equal(("Reds", Color.FromRgb(0xFF0000), null), (team.Id, team.PrimaryColor, team.LogoImage));
            Assert.Equal(("Default", Color.FromRgb(0x00FF00), 2048),
                (teams.GetActiveCourt()!.Label, teams.GetActiveCourt()!.OutlineColor, teams.GetActiveCourt()!.Image!.Height));
            // Four courts go in and three come out: of the two with neither a drawing nor a
            // colour, only one remains. Courts without a label are numbered among themselves, so
            // the one after B is Custom Court 1. 0xCCAF7C is the outline of a court that names
            // none.
            Assert.Equal([("B", true, 0xCCAF7C), ("Custom Court 1", false, 0xCCAF7C), ("Custom Court 2", false, 0xFF0000)],
                team.AvailableCourts.Select(court => (court.Label!, court.Image != null, Rgb(court.OutlineColor))));
            Assert.Equal("Home", Assert.Single(team.AvailableJerseys).Label);
        }

        // With the network off, the picture can only come from what the first visit left on the
        // device.
        service.Network.IsOnline = false;
        using Visit offline = Open();
        offline.Press("SavedPlaysButton");
        Assert.NotNull(offline.State.TeamConfigState.GetActiveCourt()?.Image);

        service.Network.IsOnline = true;
        OrvaneStore.Instance.Dispatch(ACTIONS.SETTINGS_MENU_LOG_OUT);
        offline.Settle();
        offline.LogIn(Lou, Password);
        // The service holds no looks for the blues, so a team found here would be left over from
        // the user before.
        Assert.Empty(offline.State.TeamConfigState.Teams);
    }

    [Fact]
    public void The_chosen_jerseys_and_court_are_still_there_after_a_restart()
    {
        using (Visit visit = Open())
        {
            visit.LogIn(Kim, Password);
            Choose();
            // Restoring the defaults clears both choices, so they have to be made again before the
            // restart.
            OrvaneStore.Instance.Dispatch(ACTIONS.SETTINGS_MENU_RESTORE_DEFAULTS);
            Assert.Equal((null, null, "Default"), Looks(visit));
            Choose();
        }

        using Visit next = Open();
        next.Settle();
        // Nobody signs in again here, so the choices come from the device. Court 2 is Custom Court
        // 1, because Default is 0 and B is 1.
        Assert.Equal(("Home", null, "Custom Court 1"), Looks(next));

        static void Choose()
        {
            OrvaneStore.Instance.Dispatch(ACTIONS.SET_JERSEY_OFFENSE, 1);
            OrvaneStore.Instance.Dispatch(ACTIONS.SET_TEAM_COURT, 2);
        }

        static (string?, string?, string?) Looks(Visit visit)
        {
            TeamConfigurationState teams = visit.State.TeamConfigState;
            return (teams.ActiveOffenseJersey?.Label, teams.ActiveDefenseJersey?.Label, teams.GetActiveCourt()?.Label);
        }
    }

    [Fact]
    public void Looks_that_arrive_after_their_user_has_gone_are_nobodys()
    {
        (service.Mishaps.Now, service.Mishaps.Where, service.Mishaps.Delay) = (Mishap.Slow, "looks", TimeSpan.FromSeconds(0.3));
        using Visit visit = Open();
        visit.Accept();
        visit.Type("Email", Kim);
        visit.Type("Password", Password);
        // Waiting here would let the delayed looks arrive before the log-out. The test goes on as
        // soon as the request is seen, so the log-out falls within the 0.3 seconds before the
        // answer.
        visit.Press("LogInButton", waits: false);
        Assert.True(visit.StepUntil(() => service.Network.Requests.Exists(request => request.Address.AbsolutePath.Contains("looks"))));
        OrvaneStore.Instance.Dispatch(ACTIONS.SETTINGS_MENU_LOG_OUT);
        visit.Settle();
        visit.LogIn(Lou, Password);
        Assert.Empty(visit.State.TeamConfigState.Teams);
    }

    [Fact]
    public void The_hosts_court_and_jersey_are_put_on_in_a_session()
    {
        using Visit visit = Open();
        visit.LogIn(Lou, Password);
        var court = new TeamCourt { Label = "Host", Url = new Uri(service.Address, "looks/lines.svg").ToString() };
        // The second round sends the same court and jersey again; the counts of 1 below show that
        // they are not added twice. As this user has no team, both end up in the default team.
        for (int i = 0; i < 2; i++)
        {
            OrvaneStore.Instance.Dispatch(ACTIONS.STORE_COURT_AND_SET, court);
            OrvaneStore.Instance.Dispatch(ACTIONS.STORE_JERSEY_AND_SET_FOR_DEFENSE, new TeamConfigurationState.Jersey { Label = "Guests" });
            visit.Settle();
        }

        TeamConfigurationState teams = visit.State.TeamConfigState;
        Assert.Equal((TeamConfigurationState.DefaultTeamId, 1, 1),
            (Assert.Single(teams.Teams).Id, teams.Teams[0].AvailableCourts.Count, teams.Teams[0].AvailableJerseys.Count));
        Assert.Equal(("Host", true, "Guests", null),
            (teams.GetActiveCourt()!.Label, teams.GetActiveCourt()!.Image != null, teams.ActiveDefenseJersey!.Label, teams.ActiveOffenseJersey));
    }

    Visit Open()
    {
        var visit = new Visit(service, device);
        // The codec is set on whichever world is current once the visit has been built, so the
        // visit comes first.
        World.Current.Set<Engine.Rendering.IImageCodec>(new ImageCodec());
        return visit;
    }

    /// <summary>
    /// Rounds each channel, since a value such as 204 / 255f times 255 may land just under 204 and
    /// a plain cast would then lose one. Alpha is left out.
    /// </summary>
    static int Rgb(Color color) => ((int)MathF.Round(color.R * 255) << 16) + ((int)MathF.Round(color.G * 255) << 8) + (int)MathF.Round(color.B * 255);
}
