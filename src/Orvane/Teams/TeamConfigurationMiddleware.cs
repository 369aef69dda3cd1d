/*
 * Watches the actions that concern teams and passes each one on unchanged. STORE_USER_DATA starts
 * two tasks for a team: StoreTeam puts the team itself into the store, then
 * updateTeamConfigurationData adds its courts and jerseys and brings back the kept choices. A
 * host's court and jerseys go into a separate default team instead. The two cancellation sources
 * keep late downloads of a former user or court out of the store, so code that awaits has to check
 * its token before it dispatches.
 */
using Engine;
using Court = Orvane.TeamConfigurationState.Court;
using Jersey = Orvane.TeamConfigurationState.Jersey;
using Team = Orvane.TeamConfigurationState.Team;

namespace Orvane;

/// <summary>Loads the looks of the user's teams, and of the one that a session's host plays with.</summary>
public sealed class TeamConfigurationMiddleware : OrvaneMiddleware
{
    /// <summary>
    /// For a court that names no outline colour.
    /// </summary>
    static readonly Color PlainOutline = Color.FromRgb(0xCCAF7C);

    /// <summary>Ends with the user whose teams they are.</summary>
    CancellationTokenSource loading = new();

    /// <summary>Ends with the session, and with the host's next court.</summary>
    CancellationTokenSource loadingHosts = new();

    public override OrvaneAction? HandleAction(OrvaneState state, Action<OrvaneAction> dispatch, OrvaneAction action)
    {
        switch (action.Action)
        {
            case ACTIONS.GAME_REFRESH_STORE:
                loading.Cancel();
                break;
            case ACTIONS.STORE_USER_DATA:
                // The old source is cancelled before it is replaced, or the former user's
                // downloads could no longer be stopped.
                loading.Cancel();
                loading = new CancellationTokenSource();
                // The first team's court lies on the field, whichever has its pictures first.
                Task stored = Task.CompletedTask;
                foreach (TeamConfigurations? entry in action.Get<UserData>().TeamConfigurations ?? [])
                {
                    // Skips an entry without a team id or without a look.
                    if (entry?.Data is not { TeamId.Length: > 0, Data: { } look } team) continue;
                    // Each task receives the one before it: pictures load side by side, but the
                    // second team is stored only after the first has ended.
                    stored = StoreTeam(team.TeamId, look, stored, dispatch, loading.Token);
                    // The second task awaits the first, so a failure in StoreTeam comes out here.
                    Forget(updateTeamConfigurationData(team.TeamId, look, stored, dispatch, loading.Token));
                }

                break;

            case ACTIONS.SET_JERSEY_OFFENSE or ACTIONS.SET_JERSEY_DEFENSE:
                KeptLooks.KeepJersey(state.TeamConfigState, action);
                break;
            case ACTIONS.SET_TEAM:
                // Choosing a team means choosing its own court, which is index 0.
                KeptLooks.KeepCourt(state.TeamConfigState, action.Get<int>(), 0);
                break;
            case ACTIONS.SET_TEAM_COURT:
                // The action carries only the court, so the team comes from the state.
                KeptLooks.KeepCourt(state.TeamConfigState, state.TeamConfigState.ActiveTeamIndex, action.Get<int>());
                break;
            case ACTIONS.SETTINGS_MENU_RESTORE_DEFAULTS:
                KeptLooks.RestoreDefaults(state.TeamConfigState, dispatch);
                break;

            // In any status but that of a connected client, the host's court is no longer wanted.
            case ACTIONS.NETWORK_STATUS when action.Get<NetworkState.NetworkStatus>() != NetworkState.NetworkStatus.IS_CONNECTED_CLIENT:
                loadingHosts.Cancel();
                break;
            case ACTIONS.STORE_COURT_AND_SET:
                createDefaultTeam(state, dispatch);
                // A court still loading must not replace the newer one when its picture arrives.
                loadingHosts.Cancel();
                loadingHosts = new CancellationTokenSource();
                // The team that was made for the host's things has no court of its own.
                if (!HasContent(action.Get<TeamCourt>())) dispatch(new(ACTIONS.SET_TEAM, FindDefaultTeam(OrvaneStore.Instance.appState)));
                else Forget(storeCourtAndSetByLabel(action.Get<TeamCourt>(), dispatch, loadingHosts.Token));
                break;
            case ACTIONS.STORE_JERSEY_AND_SET_FOR_OFFENSE or ACTIONS.STORE_JERSEY_AND_SET_FOR_DEFENSE:
                createDefaultTeam(state, dispatch);
                // Read from the store and not from the parameter, which may date from before the
                // default team was made.
                Jersey jersey = storeJersey(OrvaneStore.Instance.appState.TeamConfigState, action.Get<Jersey>(), dispatch);
                bool isOffense = action.Action == ACTIONS.STORE_JERSEY_AND_SET_FOR_OFFENSE;
                // Uses the label of the returned jersey, which may differ from the one the host
                // sent.
                dispatch(new(isOffense ? ACTIONS.SET_JERSEY_OFFENSE_BY_LABEL : ACTIONS.SET_JERSEY_DEFENSE_BY_LABEL, jersey.Label));
                break;
        }

        return action;
    }

    static void Forget(Task task) => World.Current.Jobs.Forget(task, "looks of a team");

    static async Task StoreTeam(string id, TeamConfigurationData look, Task before, Action<OrvaneAction> dispatch, CancellationToken cancel)
    {
        var pictures = new TeamPictures(id, cancel);
        var team = new Team(id) { LogoImage = await pictures.Get(look.LogoSvgUrl, TeamPictures.LogoSize), PrimaryColor = Read(look.PrimaryColor, default) };
        // Without a picture there is no default court, even if an outline colour is given.
        if (await pictures.Get(look.CourtUrl, TeamPictures.CourtSize) is { } lines)
            team.DefaultCourt = new Court { Label = "Default", Image = lines, OutlineColor = Read(look.CourtOutlineColor, default) };
        await before.Ended();
        // The user may have changed during the waits, and this team must not be stored for the
        // next one.
        cancel.ThrowIfCancellationRequested();
        dispatch(new(ACTIONS.STORE_TEAM_CONFIG, team));
    }

    static async Task updateTeamConfigurationData(
        string id, TeamConfigurationData look, Task stored, Action<OrvaneAction> dispatch, CancellationToken cancel)
    {
        // Courts and jerseys are added by team id, so the team has to be in the store first.
        await stored;
        if (look.AvailableCourts == null) return;
        int unnamed = 0;
        // The list is built at once, so the downloads start together and the numbers follow the
        // order of the record: "", "Blue", "" become "Custom Court 1", "Blue", "Custom Court 2".
        Task[] courts = [.. look.AvailableCourts.Where(HasContent).Select(court =>
            populateCourtDataAndStoreToTeam(court, string.IsNullOrEmpty(court.Label) ? $"Custom Court {++unnamed}" : court.Label, id, dispatch, cancel))];
        foreach (TeamJersey worn in look.AvailableJerseys ?? [])
        {
            if (worn == null) continue;
            var jersey = new Jersey { Label = worn.Label };
            jersey.SetColors(worn.ColorPrimary ?? "", worn.ColorSecondary ?? "", worn.ColorNumberFill ?? "");
            dispatch(new(ACTIONS.ADD_JERSEY_TO_TEAM, (id, jersey)));
        }

        // Jerseys need no pictures, so they need not wait for the courts.
        KeptLooks.PutOnJerseys(await OwnLooks(cancel), dispatch);
        await Task.WhenAll(courts);
        // Waits for the courts first, since a kept one is found by name among those stored. The
        // state is fetched again because it has changed, and a session may have begun meanwhile.
        KeptLooks.LayCourt(await OwnLooks(cancel), dispatch);
    }

    /// <summary>During a session its host chooses.</summary>
    static async Task<TeamConfigurationState> OwnLooks(CancellationToken cancel)
    {
        // Cancelling also ends the wait, and the next line then turns it into an exception, so the
        // caller dispatches nothing more.
        await World.Current.Jobs.Until(() => cancel.IsCancellationRequested || OrvaneStore.Instance.appState.TeamConfigState.OwnChoice == null);
        cancel.ThrowIfCancellationRequested();
        return OrvaneStore.Instance.appState.TeamConfigState;
    }

    /// <summary>
    /// Null counts as empty in the sum, so a label, a colour or an address is enough by itself.
    /// </summary>
    static bool HasContent(TeamCourt? court) => court != null && (court.Label + court.OutlineColor + court.Url).Length > 0;

    static async Task populateCourtDataAndStoreToTeam(TeamCourt wanted, string label, string teamId, Action<OrvaneAction> dispatch, CancellationToken cancel)
    {
        var court = new Court { Label = label, OutlineColor = Read(wanted.OutlineColor, PlainOutline) };
        court.Image = await new TeamPictures(teamId, cancel).Get(wanted.Url, TeamPictures.CourtSize);
        cancel.ThrowIfCancellationRequested();
        // A court whose picture could not be loaded is added all the same, with its outline and no
        // lines.
        dispatch(new(ACTIONS.ADD_COURT_TO_TEAM, (teamId, court)));
    }

    static void createDefaultTeam(OrvaneState state, Action<OrvaneAction> dispatch)
    {
        if (FindDefaultTeam(state) < 0) dispatch(new(ACTIONS.STORE_TEAM_CONFIG, new Team(TeamConfigurationState.DefaultTeamId)));
    }

    /// <summary>
    /// Gives -1 when there is no such team, which createDefaultTeam relies on.
    /// </summary>
    static int FindDefaultTeam(OrvaneState state) => state.TeamConfigState.Teams.FindIndex(team => team.Id == TeamConfigurationState.DefaultTeamId);

    /// <summary>Two teams of one coach may each have a "Home": the second is called "Home 2" here.</summary>
    static Jersey storeJersey(TeamConfigurationState teams, Jersey jersey, Action<OrvaneAction> dispatch)
    {
        List<Jersey> known = teams.Teams.Find(team => team.Id == TeamConfigurationState.DefaultTeamId)?.AvailableJerseys ?? [];
        // The same colours mean the same jersey whatever its label, so sending it again adds
        // nothing.
        if (known.Find(each => each.JerseyColors == jersey.JerseyColors) is { } same) return same;
        // The number is the count of known jerseys plus one: with three known, a second "Home"
        // becomes "Home 4". TrimStart removes the leading space when the label is empty.
        if (known.Exists(each => each.Label == jersey.Label))
            jersey = new Jersey { Label = $"{jersey.Label} {known.Count + 1}".TrimStart(), JerseyColors = jersey.JerseyColors };
        dispatch(new(ACTIONS.ADD_JERSEY_TO_TEAM, (TeamConfigurationState.DefaultTeamId, jersey)));
        return jersey;
    }

    static async Task storeCourtAndSetByLabel(TeamCourt court, Action<OrvaneAction> dispatch, CancellationToken cancel)
    {
        string label = string.IsNullOrEmpty(court.Label) ? "Custom Court 1" : court.Label;
        await populateCourtDataAndStoreToTeam(court, label, TeamConfigurationState.DefaultTeamId, dispatch, cancel);
        // Set by label, because the court's position depends on how the labels sort. If loading
        // was cancelled, the call above throws and this is not reached.
        dispatch(new(ACTIONS.SET_TEAM_COURT_BY_LABEL, label));
    }

    /// <summary>
    /// Null or empty text gives the fallback; other text goes to the parser.
    /// </summary>
    static Color Read(string? color, Color otherwise) => string.IsNullOrEmpty(color) ? otherwise : Colors.UnparsedHexStringToColor(color);
}
