/*
 * Tests what the devices of a session show when a play changes on the service and only some of
 * them load the playbook anew. One test goes through a table of rounds. Each round restores the
 * play, starts some activity, saves an edit or removes the play, refreshes the chosen devices and
 * compares what they show. The local functions share the participants and the version counter. A
 * round has to leave everybody in play mode with nothing open, since the next one begins from
 * there.
 */
using System.Numerics;
using System.Text.Json.Nodes;
using Engine;
using Xunit;
using static Orvane.QuestionsUIState;

namespace Orvane.Tests;

public sealed partial class SessionTests
{
    /// <summary>
    /// The play that Save edits. Save also expects it as the second entry of the first playlist.
    /// </summary>
    const string Changing = "ult-02";

    [Fact]
    public void Everybody_sees_the_coachs_version_or_reads_that_it_is_another_whatever_a_refresh_brings()
    {
        Participant coach = Host(), milo = Join("Milo"), ines = FindSession("Ines");
        foreach (Participant each in all) each.Do(Globals.SetToAuthMode);
        Participant[] both = [coach, milo];
        // Gives every save its own lastModified, as the seconds of a time. Nine rounds with two
        // saves each use 0 to 17; more than 30 rounds would pass 59.
        int version = 0;
        foreach ((ACTIONS? doing, Action<JsonObject>? edit, Participant[] refreshing) in new (ACTIONS?, Action<JsonObject>?, Participant[])[]
        {
            (null, Shorten, [coach]), (null, TakeLastOption, [milo]), (ACTIONS.DRAWING_DRAW_START, TakeLastOption, both),
            (ACTIONS.LEARN_PANEL_PLAY_QUIZ, TakeLastOption, [coach]), (ACTIONS.LEARN_PANEL_PLAY_QUIZ, null, both),
            (ACTIONS.IN_PLAY_QUIZ_ENDED, TakeQuestions, [coach]), (ACTIONS.HOST_OBSERVE, null, [milo]),
            (ACTIONS.INPUT_PLAYER_CLICK, Rename, both), (ACTIONS.INPUT_PLAYER_CLICK, null, [coach]),
        })
        {
            // Saves the shipped play unedited under a new version, which brings back what the
            // round before took away.
            Save(_ => { });
            Refresh(both);
            coach.Dispatch(ACTIONS.SELECT_PLAY_MENU_SELECT_PLAY, Changing);
            // Option 2 is the one that Shorten cuts and TakeLastOption removes, so the edit hits
            // what everybody is looking at.
            coach.Dispatch(ACTIONS.SIDE_MENU_SET_OPTION, 2);
            Until(() => Shown(milo) == Shown(coach) && (ines.Network.CurrentMatch == null || Shown(ines) == Shown(coach)));
            Begin(doing);
            // Participant.Toast keeps its last text, so an answer from an earlier round would
            // otherwise end the wait below too soon.
            milo.Dispatch(ACTIONS.TOAST_POST_MESSAGE, "nothing");

            Save(edit);
            // Ines comes in the middle of the first refresh, and stays.
            if (ines.Network.CurrentMatch == null) ines.Use(hand => hand.Click("Dana Reed"));
            Refresh(refreshing);
            if (coach.State.ActivePlayState.ShowQuestions) AnswerAll();
            // The question about a player goes with the player's play.
            if (refreshing.Contains(coach)) Assert.Equal("Empty", coach.Route);
            coach.Dispatch(ACTIONS.IN_PLAY_QUIZ_CLOSE);
            coach.Dispatch(ACTIONS.TOP_MENU_OPEN_PLAY_MENU);
            coach.Dispatch(ACTIONS.SELECT_PLAY_MENU_CLOSE_MENU);
            // A coach who refreshed has the newest state of the play, and Milo has to follow. If
            // Milo alone refreshed, he is ahead of the coach and reads why the plays differ: the
            // play is gone for him, or it is another version.
            if (refreshing.Contains(coach)) Until(() => Shown(milo) == Shown(coach));
            else Until(() => milo.Toast == (edit == null ? "The coach's play is not on this device" : "This is not the coach's version of the play"));
            // Ines is in none of the refreshing lists, so her own playbook stays old; she still
            // has to show the coach's version.
            Until(() => Shown(ines) == Shown(coach) && !milo.IsBusy);
            // The coach goes on with what was drawn.
            int strokes = doing == ACTIONS.DRAWING_DRAW_START ? 1 : 0;
            Until(() => all.All(each => each.State.DrawingsState.Drawings.Count == strokes));
            // Where the coach's option is missing, another one stays.
            Assert.Single(Enumerable.Range(0, 2).Select(_ => OptionAfterPress()).Distinct());

            // The new version has been answered by nobody.
            if (coach.Play != null) Assert.All(coach.State.ConfigState.PlayProgressionsById[Changing].QuizScore, score => Assert.Null(score));
            coach.Use(hand => hand.Hit(Key.Escape));
            coach.Dispatch(ACTIONS.ALERT_CONTINUE);
            Assert.All(all, each => Assert.Equal((ACTIVE_MODES.PLAY_MODE, "Empty"), (each.State.ActiveModeState.ActiveMode, each.Route)));
            Assert.DoesNotContain(all.SelectMany(each => each.Log), entry => entry.Kind >= LogKind.Error);
        }

        // LastModified tells two versions of the play apart where id and option agree.
        static (string?, double?, int?) Shown(Participant who) => (who.Play?.Id, who.Play?.LastModified, who.Play?.PlayOption);

        int? OptionAfterPress()
        {
            coach.Dispatch(ACTIONS.BOTTOM_MENU_PLAY_PAUSE);
            Step();
            return milo.Play?.PlayOption;
        }

        void Refresh(Participant[] some)
        {
            // All refreshes are asked for before the wait, so with two devices they overlap.
            foreach (Participant each in some) each.Dispatch(ACTIONS.SELECT_PLAY_MENU_REFRESH_CONFIG);
            Until(() => some.All(each => !each.IsBusy && each.State.ConfigState.IsAuthenticated));
        }

        void Begin(ACTIONS? doing)
        {
            // Null matches no case and begins nothing. For IN_PLAY_QUIZ_ENDED a quiz is played to
            // its results, while the last case sends the action as it is.
            switch (doing)
            {
                case ACTIONS.IN_PLAY_QUIZ_ENDED:
                    coach.Dispatch(ACTIONS.LEARN_PANEL_PLAY_QUIZ);
                    AnswerAll();
                    break;
                case ACTIONS.DRAWING_DRAW_START: coach.Dispatch(ACTIONS.DRAWING_DRAW_START, ("1-0", Vector2.One, Color.White)); break;
                case ACTIONS.HOST_OBSERVE: coach.Dispatch(ACTIONS.HOST_OBSERVE, 1); break;
                case ACTIONS.INPUT_PLAYER_CLICK: coach.Dispatch(ACTIONS.INPUT_PLAYER_CLICK, coach.Play!.Players.playerIds[2]); break;
                case { } other: coach.Dispatch(other); break;
            }

            Step();
        }

        // The condition itself does the work: before each Step it lets the play run, jumps far
        // ahead to the next question and continues, until the results are reached.
        void AnswerAll() => Until(() =>
        {
            if (coach.State.GameSpeedState.Paused) coach.Dispatch(ACTIONS.BOTTOM_MENU_PLAY_PAUSE);
            coach.Dispatch(ACTIONS.BOTTOM_MENU_SCRUB_SET_TIME, 100f);
            coach.Dispatch(ACTIONS.QUESTION_CONTINUE);
            return coach.State.UIState.QuestionsUIState.Stage == QUESTION_STAGE.RESULTS;
        });

        // The coach's editor saves a new version of the play, or removes it.
        void Save(Action<JsonObject>? edit)
        {
            // Starts from the shipped playbook at every call, so edits do not add up.
            JsonNode playbook = JsonNode.Parse(DiskFiles.Shipped.ReadText("playbooks/ultimate.json")!)!;
            JsonArray plays = playbook["plays"]!.AsArray(), listed = playbook["playlists"]![0]!["children"]!.AsArray();
            JsonObject play = plays.Single(each => (string?)each!["id"] == Changing)!.AsObject();
            play["lastModified"] = $"2026-08-12T09:00:{version++:00}Z";
            edit?.Invoke(play);
            // No edit means that the play is removed, from the plays and from the playlist.
            // Otherwise the playlist entry takes over the play's name, so that Rename leaves no
            // old one behind.
            if (edit == null) plays.Remove(play);
            if (edit == null) listed.RemoveAt(1);
            else listed[1]!["name"] = (string?)play["name"];
            service.Playbooks.Set("reds", playbook.ToJsonString());
        }

        static void Shorten(JsonObject play) => play["options"]![2]!["end"] = 1;
        static void TakeLastOption(JsonObject play) => play["options"]!.AsArray().RemoveAt(2);
        static void Rename(JsonObject play) => play["name"] = "Stack";
        static void TakeQuestions(JsonObject play)
        {
            foreach (JsonNode? option in play["options"]!.AsArray()) option!["questions"] = new JsonArray();
        }
    }
}
