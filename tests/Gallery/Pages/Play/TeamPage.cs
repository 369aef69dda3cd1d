using Engine;
using Engine.Rendering;
using Orvane;
using Court = Orvane.TeamConfigurationState.Court;
using Jersey = Orvane.TeamConfigurationState.Jersey;
using Team = Orvane.TeamConfigurationState.Team;

namespace Gallery.Pages.Play;

/// <summary>A play in the colours of a team that has its own: its jerseys in every sport, its lines in the hall.</summary>
public sealed class TeamPage : Page
{
    static readonly string[] Views = ["", "/top"];

    public override IEnumerable<string> Names => from sport in (string[])["basketball", "ultimate", "soccer"] from view in Views select $"team/{sport}/1{view}";

    public override void Open(World world, string name)
    {
        new Field.DemoPage().Open(world, name);
        OrvaneStore store = OrvaneStore.Instance;
        PixelImage lines = world.Find<IImageCodec>()!.Draw(File.ReadAllBytes(Path.Combine(AppContext.BaseDirectory, "looks", "home.svg")), 2048).Result;
        var team = new Team("Falcons");
        team.AddCourt(new Court { Label = "Home", Image = lines, OutlineColor = Color.FromRgb(0x12395B) });
        team.AddJersey(Worn("Home", "#12395B", "#F2A33A", "#FFFFFF"));
        team.AddJersey(Worn("Third", "#F2A33A", "#1B1E24", "#1B1E24"));
        store.Dispatch(ACTIONS.STORE_TEAM_CONFIG, team);
        store.Dispatch(ACTIONS.SET_TEAM_COURT_BY_LABEL, "Home");
        store.Dispatch(ACTIONS.SET_JERSEY_OFFENSE_BY_LABEL, "Home");
        store.Dispatch(ACTIONS.SET_JERSEY_DEFENSE_BY_LABEL, "Third");
    }

    static Jersey Worn(string label, string primary, string secondary, string number)
    {
        var jersey = new Jersey { Label = label };
        jersey.SetColors(primary, secondary, number);
        return jersey;
    }
}
