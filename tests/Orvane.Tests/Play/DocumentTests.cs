/*
 * Checks how play documents, playlists, colours, dates and regions are read from JSON, and how the
 * resulting PlayData, PlayerStorage and Config behave. Most documents are built with Sketch and
 * then spoiled or varied by replacing a piece of their text, so those tests depend on the exact
 * wording Sketch writes. Text goes either through ConfigDeserializer, which leaves broken plays
 * out and logs them, or straight into a constructor. Expected complaints are read from log.
 */
using System.Numerics;
using System.Text.Json;
using Engine;

namespace Orvane.Tests;

public sealed class DocumentTests : StoreFixture
{
    [Fact]
    public void A_broken_play_is_left_out_and_the_log_says_which_and_why()
    {
        string good = Sketch.Document(Sketch.Option());
        string noEnd = good.Replace("\"end\":10", "\"end\":\"soon\"").Replace("\"id\":\"p\"", "\"id\":\"q\"").Replace("Sketch", "Odd One");
        string noOptions = Sketch.Document().Replace("\"id\":\"p\"", "\"id\":\"r\"");

        // One entry is expected for each fault: the playlist without children, the end that is no
        // number, the 7 that is no play, and the play without options. Only "p" remains.
        Config config = ConfigDeserializer.LoadConfig($$$"""{"playlists":[{"id":"l"}],"plays":[{{{noEnd}}},{{{good}}},7,{{{noOptions}}}]}""");

        Assert.Equal(["p"], config.PlaysById.Keys);
        Assert.Equal(4, log.Count);
        Assert.Contains(log, entry => entry.Text.StartsWith("Exception while parsing playlist:") && entry.Text.Contains("\"children\""));
        Assert.Contains(log, entry => entry.Text.Contains("Odd One") && entry.Text.Contains("\"end\" must be a number, but is \"soon\""));
    }

    [Fact]
    public void A_player_needs_no_label_and_a_team_no_colour_that_can_be_read()
    {
        // The replaced texts are the label of player 9 and the colour of the defending team, so
        // both faults meet in one player; an unreadable colour becomes mid grey.
        PlayData play = new(Sketch.Json(Sketch.Document(Sketch.Option()).Replace("\"W\"", "\"\"").Replace("#F2A51E", "")));
        Assert.Equal("", play.Players.PlayerDataById["aut:9"].Label);
        Assert.Equal(new Color(0.5f, 0.5f, 0.5f), play.Players.PlayerDataById["aut:9"].JerseyColor);
    }

    [Theory]
    [InlineData("\"end\":10", "\"end\":-1")]
    [InlineData("\"end\":10", "\"end\":1100")]
    [InlineData("\"y\":3", "\"y\":1e30")]
    [InlineData("\"x\":5", "\"x\":-2000")]
    [InlineData("\"duration\":1", "\"duration\":1e30")]
    public void Numbers_that_no_play_can_have_are_refused_before_anybody_reckons_with_them(string good, string bad)
    {
        // The look supplies the x, y and duration that the cases replace; the option itself
        // supplies only the end.
        string look = """{"t":0,"duration":1,"fromPlayer":"1","toId":"2","fromLocation":{"x":5,"y":3},"toLocation":{"x":1,"y":1}}""";
        string document = Sketch.Document(Sketch.Option(more: $",\"looks\":[{look}]"));
        // The untouched document must load first, without a log entry, so that the refusal below
        // can only come from the replaced number.
        Assert.Single(Load(document).PlaysById);
        Assert.Empty(Load(document.Replace(good, bad)).PlaysById);
        // The message is cut at "JSON:" so that the number has to stand in the explanation itself
        // and not merely in text quoted after it.
        Assert.Contains(bad.Split(':')[1], Assert.Single(log).Text.Split("JSON:")[0]);

        static Config Load(string play) => ConfigDeserializer.LoadConfig($$$"""{"playlists":[],"plays":[{{{play}}}]}""");
    }

    /// <summary>The window would stand still while it is set.</summary>
    [Fact]
    public void Of_a_text_without_end_the_beginning_is_kept()
    {
        // Ten characters repeated 2,000 times make 20,000, which are kept whole; with a million
        // more behind them the same 20,000 stay and an ellipsis marks the cut.
        string written = string.Concat(Enumerable.Repeat("Cut hard. ", 2_000));
        Assert.Equal(written, Describe(written));
        Assert.Equal(written + "…", Describe(written + new string('x', 1_000_000)));

        // Dropping the opening brace of the sketched document lets the description be put in front
        // of its other properties.
        static string Describe(string text) => new PlayData(Sketch.Json($$"""{"description":"{{text}}",{{Sketch.Document(Sketch.Option())[1..]}}""")).Description;
    }

    [Fact]
    public void Players_behind_a_broken_entry_are_missing_and_the_play_stays()
    {
        string broken = Sketch.Player("2", """{"t":0,"duration":1,"type":"MOVE","speed":"fast"}""");
        PlayData play = Sketch.Play(Sketch.Option($"{Sketch.Player("1", Sketch.Wait(0, 10, 5, 3))},{broken},{Sketch.Player("9", "")}"));

        // The player with the broken entry stays in the list but has no location, while player 9,
        // who comes after him, is missing altogether.
        Assert.Equal(["aut:1", "aut:2"], play.PlayTiming.PlayerTimings.PlayerIds);
        Assert.Null(play.PlayTiming.PlayerTimings.GetPlayerTimingsByIdAtTime(1)["aut:2"].PlayerLocationTiming);
        Assert.Contains("\"fast\"", Assert.Single(log).Text);
    }

    [Fact]
    public void Two_plays_with_one_id_are_told_of()
    {
        // The later play takes the shared id, and the log names the earlier one that had to give
        // way.
        string play = Sketch.Document(Sketch.Option());
        Config config = ConfigDeserializer.LoadConfig($$"""{"playlists":[],"plays":[{{play}},{{play.Replace("Sketch", "Later")}}]}""");
        Assert.Equal("Later", Assert.Single(config.PlaysById).Value.Name);
        Assert.Contains("\"Sketch\" is left out", Assert.Single(log).Text);
    }

    [Fact]
    public void A_run_of_thousands_of_moves_stays_small()
    {
        string moves = string.Join(",", Enumerable.Range(0, 5000).Select(i => Sketch.Move(i * 0.1f, 0.1f, (i * 0.01f, 3), ((i + 1) * 0.01f, 3))));
        PlayData play = Sketch.Play(Sketch.Option(Sketch.Player("1", moves), end: 500));
        // Each move is looked up at its middle, 0.05 s after its start, so rounding of i * 0.1f
        // cannot pick its neighbour.
        PlayerLocationTimingData[] locations = [.. Enumerable.Range(0, 5000).Select(i =>
            play.PlayTiming.PlayerTimings.GetPlayerTimingsByIdAtTime(i * 0.1f + 0.05f)["aut:1"].PlayerLocationTiming!)];
        long before = GC.GetAllocatedBytesForCurrentThread();
        var runs = new Runs(locations);
        // The limit allows about 1,000 bytes a move. Storing the rest of the route separately for
        // each of 5,000 moves would take some 12.5 million points and go far beyond it.
        Assert.InRange(GC.GetAllocatedBytesForCurrentThread() - before, 0, 5_000_000);
        // Two moves follow the third from last, so its route has two points, and the second is
        // where the last move ends.
        Assert.Equal(2, runs.RouteAfter((PlayerMoveTimingData)locations[^3]).Count);
        Assert.Equal(locations[^1] is PlayerMoveTimingData last ? last.ToLocation : default, runs.RouteAfter((PlayerMoveTimingData)locations[^3])[1]);
    }

    [Fact]
    public void The_roster_is_in_the_order_of_its_texts_and_finds_neighbours_and_opponents()
    {
        PlayerStorage players = Sketch.Play(Sketch.Option()).Players;

        // Sketch lists the players as 2, 1, 9, so this order comes from sorting by id. Stepping
        // past either end wraps round to the other.
        Assert.Equal(["aut:1", "aut:2", "aut:9"], players.playerIds);
        Assert.Equal("aut:1", players.GetPlayerAfter("aut:9")?.Id);
        Assert.Equal("aut:9", players.GetPlayerBefore("aut:1")?.Id);
        // An id with another prefix finds the same player, an unknown one gives null, and an empty
        // one gives the first player when the second argument is true.
        Assert.Equal("aut:2", players.GetPlayerWithId("ctr:2")?.Id);
        Assert.Null(players.GetPlayerWithId("7"));
        Assert.Equal("aut:1", players.GetPlayerWithId("", true)?.Id);
        Assert.Equal(["aut:9"], players.GetOpposingPlayers("aut:1"));
        Assert.True(players.IsDefensivePlayer("aut:9") && !players.IsDefensivePlayer("aut:1") && !players.IsDefensivePlayer("7"));
        Assert.Equal((1.854f, 2.057f, 1.956f),
            (players.PlayerDataById["aut:1"].Height, players.PlayerDataById["aut:2"].Height, players.PlayerDataById["aut:9"].Height));
    }

    [Fact]
    public void An_athlete_looks_the_same_in_every_play()
    {
        // The two plays are parsed separately, so the appearance must come out the same from the
        // same data and not be drawn anew for each play.
        PlayerData one = Sketch.Play(Sketch.Option()).Players.PlayerDataById["aut:1"], again = Sketch.Play(Sketch.Option()).Players.PlayerDataById["aut:1"];
        Assert.Equal(one.Appearance, again.Appearance);
    }

    [Fact]
    public void A_mirrored_option_is_the_same_again_when_it_is_left_or_mirrored_back()
    {
        string throws = """
            {"t":0,"duration":1,"type":"PASS_FLIGHT","fromLocation":{"x":10,"y":20},"toLocation":{"x":30,"y":40},"fromPlayerId":"1","toPlayerId":"2",
             "passType":"Ultimate.Backhand","extreme":{"percent":0.5,"height":2}}
            """;
        string runner = Sketch.Player("1", Sketch.Move(0, 1, (10, 20), (30, 40)),
            """{"t":0,"duration":1,"type":"PASS","location":{"x":10,"y":20},"receiverLocation":{"x":30,"y":40},"passType":"Ultimate.Backhand"}""",
            """{"t":0,"duration":9,"type":"FIXED","fromAngle":-150,"toAngle":0}""");
        PlayData play = Sketch.Play(Sketch.Option(runner, throws), Sketch.Option(runner, throws));
        // These objects are fetched before mirroring and read again after it, so the test relies
        // on MirrorPlay changing them in place.
        var move = (PlayerMoveTimingData)play.PlayTiming.PlayerTimings.GetLocationsForPlayer("aut:1")[0];
        var flight = (BallPassFlightTimingData)play.PlayTiming.BallTimings.ballTimings[0];
        var facing = (PlayerFaceFixedDirectionTimingData)play.PlayTiming.PlayerTimings.GetFacingsForPlayer("aut:1")[0];

        var hands = (PlayerPassTimingData)play.PlayTiming.PlayerTimings.GetActionsForPlayer("aut:1")[0];

        // World x is the negated document x, and mirroring at -18.5 turns x into -37 - x: document
        // 10 lies at -10 and moves to -27. The angles -150 and 0 come out as -30 and -180, and a
        // backhand becomes a forehand.
        play.MirrorPlay(-18.5f);
        Assert.Equal((new Vector3(-27, 0, 20), new Vector3(-7, 0, 40)), (move.FromLocation, move.ToLocation));
        Assert.Equal((PASS_TYPES.FOREHAND, -30, -180), (flight.PassType, facing.FromAngle, facing.ToAngle));
        Assert.Equal((PASS_TYPES.FOREHAND, new Vector3(-27, 0, 20), new Vector3(-7, 0, 40)), (hands.PassType, hands.PasserLocation, hands.ReceiverLocation));

        // Leaving option 0 must undo the mirroring of its objects, which is why move and flight
        // are still read from that option and not from the new one.
        play.SetOption(1);
        Assert.False(play.IsMirrored);
        Assert.Equal((new Vector3(-10, 0, 20), PASS_TYPES.BACKHAND), (move.FromLocation, flight.PassType));
    }

    [Fact]
    public void An_option_past_the_last_means_any_other_one()
    {
        PlayData play = Sketch.Play(Sketch.Option(), Sketch.Option(name: "Second"), Sketch.Option());
        play.SetOption(1);
        Assert.Equal("Sketch - Second", play.FullName);

        var seen = new HashSet<int>();
        for (int i = 0; i < 50; i++)
        {
            // Option 1 is made current before each draw, so an index past the end may give 0 or 2
            // but not 1 again; fifty rounds give both ample chance to turn up.
            play.SetOption(1);
            play.SetOption(5);
            seen.Add(play.PlayOption);
        }

        Assert.Equal([0, 2], seen.Order());
    }

    [Fact]
    public void Questions_come_in_order_and_only_if_they_can_be_answered()
    {
        // Questions are sorted by time, and "a" and "c", both at 5, keep their document order. "d"
        // has no correct choice and is left out. Index still holds the place in the document, so
        // "b" comes first with index 1.
        PlayData play = Sketch.Play(Sketch.Option(more: $",\"questions\":[{Ask(5, "a")},{Ask(2, "b")},{Ask(5, "c")},{Ask(1, "d", "false")}]"));
        Assert.Equal(["b", "a", "c"], play.PlayTiming.QuestionsTimings.Select(timing => timing.Question.Id));
        Assert.Equal([1, 0, 2], play.PlayTiming.QuestionsTimings.Select(timing => timing.Index));
        Assert.Equal(1, play.NumQuizzes);

        static string Ask(int t, string id, string correct = "true") => $$$"""
            {"t":{{{t}}},"duration":1,"questionData":{"id":"{{{id}}}","type":"PlayersBlindChoice","timeToAnswer":9,"pause":true,
             "choices":[{"correct":{{{correct}}},"playerIds":["2"]}]}}
            """;
    }

    /// <summary>
    /// The region is 4 wide and 2 deep, and x and z are offsets from its centre. A circle is an
    /// ellipse whose edge counts as inside: (2, 0.1) gives 1 + 0.01, just over 1, and is out. The
    /// last rectangle case is out only because the point lies 0.6 above the ground.
    /// </summary>
    [Theory]
    [InlineData("Circle", 2, 0, 0, true)]
    [InlineData("Circle", 0, 0, 1, true)]
    [InlineData("Circle", 2, 0, 0.1f, false)]
    [InlineData("Rectangle", 1.9f, 0, 0.9f, true)]
    [InlineData("Rectangle", 2.1f, 0, 0, false)]
    [InlineData("Rectangle", 0, 0.6f, 0, false)]
    public void A_tap_is_judged_by_the_region_s_shape(string shape, float x, float y, float z, bool inside)
    {
        var choice = new RegionChoice(Sketch.Json(
            $$$"""{"correct":true,"drawing":{"id":"r","color":"#FFFFFF","location":{"x":3,"y":4},"width":4,"height":2,"type":"{{{shape}}}"}}"""), 0);
        Assert.Equal(inside, choice.ContainsLocation(new Vector3(x - 3, y, z + 4)));
    }

    /// <summary>
    /// The text is read as one number whose lowest 24 bits are the colour, so "#FFF" is 0x000FFF
    /// and not white. Leading zeros do no harm at any length, but a value over 32 bits, like
    /// "1FF0000FF", gives grey, as unreadable text does.
    /// </summary>
    [Theory]
    [InlineData(" #cf392e ", 207, 57, 46)]
    [InlineData("#FFF", 0, 15, 255)]
    [InlineData("80FF0000", 255, 0, 0)]
    [InlineData("000000000CF392E", 207, 57, 46)]
    [InlineData("1FF0000FF", 127.5f, 127.5f, 127.5f)]
    [InlineData("red", 127.5f, 127.5f, 127.5f)]
    [InlineData("", 127.5f, 127.5f, 127.5f)]
    public void Colours_are_read_as_hexadecimal_numbers(string text, float r, float g, float b) =>
        Assert.Equal(new Color(r / 255, g / 255, b / 255), Colors.UnparsedHexStringToColor(text));

    [Fact]
    public void Playlists_are_in_the_order_of_their_names_and_name_their_plays()
    {
        Config config = ConfigDeserializer.LoadConfig($$$"""
            {"playlists":[{{{List("1", "b", "p", "Gone")}}},{{{List("2", "A", "p", "First Name")}}}],"plays":[{{{Sketch.Document(Sketch.Option())}}}]}
            """);
        // Storing adds to the playlists already there: list 2 stays, list 1 is replaced and list 3
        // is new. The names "a", "A", "b" then give the order 3, 2, 1.
        config.StorePlaylists(ConfigDeserializer.LoadPlaylists(
            $$$"""{"playlists":[{{{List("3", "a", "x", "Lost")}}},{{{List("1", "b", "p", "Last Name")}}}]}"""));

        Assert.Equal(["3", "2", "1"], config.PlaylistsById.Keys);
        Assert.Equal(CONFIG_STATUS.AUTHENTICATED_WITH_MISSING_PLAYS, config.AuthenticatePlays());
        // The name in a playlist wins over the play's own "Sketch".
        Assert.Equal("Last Name", config.PlaysById["p"].Name);
        Assert.Equal("x", Assert.Single(config.MissingPlayIds!));
        Assert.Equal("Lost", Assert.Single(config.MissingPlayNames!));
        Assert.Equal(["p"], config.GetAvailablePlayIdsForPlaylist("1"));

        static string List(string id, string name, string play, string playName) =>
            $$$"""{"id":"{{{id}}}","name":"{{{name}}}","children":[{"id":"{{{play}}}","name":"{{{playName}}}"}]}""";
    }

    /// <summary>
    /// The whole part counts days as DateTime.ToOADate does, and 9 of 24 hours make .375. An offset
    /// is converted first, so 11:00 at +02:00 is the same instant. Unreadable text gives 0, and so
    /// does the year 50, which lies before the earliest year such a count allows.
    /// </summary>
    [Theory]
    [InlineData("2026-03-02T09:00:00Z", 46083.375)]
    [InlineData("2026-03-02T11:00:00+02:00", 46083.375)]
    [InlineData("soon", 0)]
    [InlineData("0050-01-01T00:00:00Z", 0)]
    public void Dates_are_instants_in_universal_time(string text, double days) =>
        Assert.Equal(days, new PlayInfo(Sketch.Json($$$"""{"id":"p","lastModified":"{{{text}}}"}""")).LastModified);

    [Fact]
    public void A_demo_play_is_read_in_a_few_milliseconds()
    {
        string book = DiskFiles.Shipped.ReadText("playbooks/ultimate.json")!;
        Config config = ConfigDeserializer.LoadConfig(book);
        Assert.Equal(12, config.PlaysById.Count);
        Assert.Empty(log);

        JsonElement longest = Sketch.Json(book).GetProperty("plays").EnumerateArray().MaxBy(play => play.GetRawText().Length);
        // The fastest of 40 runs is taken because the first ones include JIT compilation and
        // others may be disturbed by the machine.
        double fastest = Stopwatches.Fastest(40, () => new PlayData(longest));
        Assert.True(fastest < 5, $"{fastest:F1} ms");
    }
}
