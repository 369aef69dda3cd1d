/*
 * Shows the scouting report of an opponent read from a file, without a server: the answers that
 * one would send are built as JSON and dispatched to the store. Open sets the sport, loads the
 * demo config, then the user with the report's header, then the report itself, and hands over to
 * Show. Show selects the panel and, for quiz pages, starts the quiz, loads a question and lets
 * Choose answer it. Pictures are asked for through Web, where Faces serves them from disk.
 */
using System.Text.Json.Nodes;
using Engine;
using Orvane;
using Orvane.Service;

namespace Gallery.Pages;

/// <summary>
/// What is known about the next opponent: every panel, every sport, and the quiz in all its steps. "scouting/none" is what is seen
/// when the report does not come, "scouting/empty" one that says nothing.
/// </summary>
sealed class ScoutingPage : Page
{
    const string Choice = "quiz", Slider = "slider";

    /// <summary>
    /// The steps have their slash here, for building names; Show gets them without it, from the
    /// split name.
    /// </summary>
    static readonly string[] Panels =
    [
        "team", "roster", "player", "unknown-player", "groups", "quizzing", "none", "empty", "plays",
    ],
        Steps = ["", "/chosen", "/right", "/wrong"];

    public override IEnumerable<string> Names =>
    [
        .. Panels.Select(panel => $"scouting/{panel}"),
        .. from question in new[] { Choice, Slider } from step in Steps select $"scouting/{question}{step}",
        "scouting/results", "scouting/no-question",
        .. from sport in new[] { "basketball", "soccer" } from panel in new[] { "team", "groups" } select $"scouting/{sport}/{panel}",
    ];

    public override bool HasField => false;

    public override IWebClient Web => new Faces();

    public override void Open(World world, string name)
    {
        string[] path = name.Split('/');
        // A sport in second place is taken out, so that path[1] is the panel either way:
        // "scouting/soccer/team" becomes "soccer", "team". In "scouting/quiz/chosen" the second
        // word is no sport, and the path stays whole. This must precede Register and the folder
        // below, which go by the sport.
        if (path.Length > 2 && Enum.TryParse(path[1], ignoreCase: true, out SPORTS sport)) (Configurator.Sport, path) = (sport, path[1..]);
        Orvane.Content.Register(world);
        OrvaneStore store = OrvaneStore.Instance;
        store.Dispatch(ACTIONS.SET_DEMO_CONFIG, SportContent.For(Configurator.Sport).ReadDemoConfig(world)!);
        store.Dispatch(ACTIONS.LOAD_DEMO_CONFIG);
        store.Dispatch(ACTIONS.CONFIG_AUTHENTICATE);
        world.Scenes.LoadNow(SceneState.GameSharedSceneName);
        store.Dispatch(ACTIONS.SET_MODE, ACTIVE_MODES.SELECT_PLAY_MENU_ACTIVE);

        string folder = Path.Combine(AppContext.BaseDirectory, "scouting", Configurator.GetURLSportKey());
        TeamSheet opponent = TeamSheet.Read(File.ReadAllText(Path.Combine(folder, "ostervale.json")));
        // A fixed day, so that the header and report built from it do not change with the clock.
        DateTime today = new(2026, 11, 19);
        var user = new JsonObject { ["scoutingReports"] = new JsonArray(opponent.Header(today)) };
        store.Dispatch(ACTIONS.LOAD_SCOUTING_REPORT_USER, Answer("getCurrentUser", user));
        store.Dispatch(ACTIONS.SCOUTING_REPORT_USER_LOADED);
        store.Dispatch(ACTIONS.VIEW_SCOUTING_REPORT_IN_STATE, opponent.Id);
        // The header is built anew because a JsonNode can have only one parent, and the first one
        // already sits in the user's array.
        JsonObject report = path[1] == "empty" ? opponent.Header(today) : opponent.Report(today);
        if (path[1] != "none") store.Dispatch(ACTIONS.LOAD_AND_VIEW_SCOUTING_REPORT, Answer("getScoutingReport", report));
        Show(store, opponent, path[1], path.Length > 2 ? path[2] : "");
    }

    static void Show(OrvaneStore store, TeamSheet opponent, string what, string step)
    {
        store.Dispatch(ACTIONS.SELECT_PLAY_MENU_PANEL_SELECT, what switch
        {
            "plays" => PlaybookUIState.PLAYBOOK_VIEW.PLAYLISTS,
            "roster" or "player" or "unknown-player" => PlaybookUIState.PLAYBOOK_VIEW.ROSTERS,
            "team" or "none" or Slider => PlaybookUIState.PLAYBOOK_VIEW.TEAM_INFO,
            _ => PlaybookUIState.PLAYBOOK_VIEW.PLAYER_GROUPS,
        });
        // 0 opens no player. The unknown one gets the number just past the last index: with 12
        // players, 12.
        int player = what switch { "player" => 4, "unknown-player" => opponent.Players.Length, _ => 0 };
        if (player > 0) store.Dispatch(ACTIONS.PLAYER_ROSTER_PLAYER_DETAILS, $"{opponent.Id}-{player}");
        if (what is not ("quizzing" or Choice or Slider or "results" or "no-question")) return;

        store.Dispatch(ACTIONS.SELECT_PLAY_MENU_TOGGLE_QUIZZING, true);
        if (what == "quizzing") return;
        (QUESTION_SUBJECT, string Group) about = what == Slider ? (QUESTION_SUBJECT.TEAM_STAT_GROUP, TeamInfoPanelController.Offense)
            : (QUESTION_SUBJECT.PLAYER_STAT_GROUP, opponent.Groups[0].Id);
        store.Dispatch(ACTIONS.SELECT_PLAY_MENU_START_QUIZ, about);
        // The seed is fixed, so the same question comes each time. A null stands for an answer
        // without one, and the page stops there.
        store.Dispatch(ACTIONS.LOAD_SCOUTING_REPORT_QUESTION, what == "no-question" ? null
            : Answer("getScoutingReport", new JsonObject { ["questions"] = new JsonArray(opponent.Question(about.Group, new Random(1))) }));
        if (what == "no-question") return;
        store.Dispatch(ACTIONS.SCOUTING_REPORT_QUESTION_LOADED);
        // Runs for "results" alone, until moving on from the last slide leaves no slides. Only the
        // second slide, number 1, is answered wrongly.
        for (int slide = 0; what == "results" && store.appState.UIState.PlaybookUIState.QuestionSlides != null; slide++)
        {
            Choose(store, isRight: slide != 1);
            store.Dispatch(ACTIONS.SCOUTING_REPORT_QUIZ_SUBMIT_ANSWER);
            store.Dispatch(ACTIONS.SCOUTING_REPORT_QUIZ_NEXT_QUESTION);
        }

        if (step.Length == 0) return;
        Choose(store, isRight: step != "wrong");
        if (step != "chosen") store.Dispatch(ACTIONS.SCOUTING_REPORT_QUIZ_SUBMIT_ANSWER);
    }

    static void Choose(OrvaneStore store, bool isRight)
    {
        PlaybookUIState quiz = store.appState.UIState.PlaybookUIState;
        object[] slide = quiz.QuestionSlides![quiz.QuestionSlideIndex];
        // A slider is set 2 off its answer to be right and 20 off to be wrong: 40 gives 42 or 60.
        // For a choice it is the index of the first option that is as right or wrong as wanted, or
        // -1 if the slide has none.
        store.Dispatch(ACTIONS.SCOUTING_REPORT_QUIZ_SELECT_ANSWER, store.appState.ConfigState.ActiveScoutingReportQuestion switch
        {
            SliderQuestion slider => slider.Answer + (isRight ? 2 : 20),
            SingleCategoryQuestion choice => Array.FindIndex(slide, option => choice.IsRight((QuestionOption)option) == isRight),
            _ => null,
        });
    }

    /// <summary>
    /// Wraps the data as {"data": {name: ...}}. The object passed in must not have a parent yet.
    /// </summary>
    static string Answer(string name, JsonObject data) => new JsonObject { ["data"] = new JsonObject { [name] = data } }.ToJsonString();

    /// <summary>Has the players' pictures, under the addresses that the program asks for.</summary>
    sealed class Faces : IWebClient
    {
        /// <summary>
        /// Only the last part of the address counts, and its extension is replaced: "/a/b/12.png"
        /// is looked up as "12.jpg". A missing file gives 404 with an empty body instead of an
        /// exception.
        /// </summary>
        public Task<WebAnswer> Send(WebRequest request, CancellationToken cancellation = default)
        {
            string name = Path.GetFileNameWithoutExtension(request.Address.LocalPath) + ".jpg";
            string file = Path.Combine(AppContext.BaseDirectory, "scouting", "faces", name);
            bool isThere = File.Exists(file);
            return Task.FromResult(new WebAnswer(isThere ? 200 : 404, "", isThere ? File.ReadAllBytes(file) : []));
        }
    }
}
