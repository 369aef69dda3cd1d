/*
 * Checks, without a network, the byte format in which actions travel between devices. Write turns
 * an OrvaneAction into a message and Read turns it back, so most tests compare an action with what
 * is left of it after both. Head builds messages by hand that the writer would not produce, for
 * the tests of what the reader refuses. A malformed message has to end in InvalidDataException,
 * and an action that does not travel in NotSupportedException.
 */
using System.Numerics;
using Engine;
using Xunit;
using Jersey = Orvane.TeamConfigurationState.Jersey;

namespace Orvane.Tests;

public sealed class MessageTests : StoreFixture
{
    /// <summary>
    /// A pose with edge values in it: VrDeviceName is null, and one angle is 380, more than a full
    /// turn.
    /// </summary>
    static readonly OrvaneNetworkedPlayerData Kim = new()
    {
        PlayerName = "Kim",
        HasCourtAvatar = true,
        Position = new(1, 2, 3),
        EulerRotation = new(4, 380, 6),
        IdentifierColor = new(0.1f, 0.2f, 0.3f),
        HandTracking = true,
        VrDeviceName = null,
        LeftHandPosition = new(7, 8, 9),
        RightHandPosition = new(-7, 8, 9),
        LeftHandEuler = new(1, 1, 1),
        RightHandEuler = new(2, 2, 2),
        FieldOfView = 44,
        SeenThrough = "aut:2",
    };

    /// <summary>
    /// The cases go through the kinds of payload: none, number, flag, text, point, tuple and whole
    /// pose. PlayVersion comes three times because a null id and an empty one must stay apart, and
    /// because é needs more than one byte in UTF-8. Its number has more digits than a float holds:
    /// 46000.123456789 would come back as 46000.125.
    /// </summary>
    public static TheoryData<ACTIONS, object?> Values => new()
    {
        { ACTIONS.BOTTOM_MENU_RESTART, null },
        { ACTIONS.SYSTEM_PLAY_SET_OPTION, 2 },
        { ACTIONS.BOTTOM_MENU_SCRUB, true },
        { ACTIONS.TIME_SET_TIME, 1.25f },
        { ACTIONS.HOST_SHOWS_PLAY, new PlayVersion("play é", 46_000.123456789) },
        { ACTIONS.HOST_SHOWS_PLAY, new PlayVersion("", 0) },
        { ACTIONS.HOST_SHOWS_PLAY, new PlayVersion(null, 0) },
        { ACTIONS.PLAY_DRAWER_DRAW_UNDO, "0-0-0-1f" },
        { ACTIONS.HOST_MOVES_PLAYER, new Vector2(3, -4) },
        { ACTIONS.DRAWING_DRAW_START, ("1-0", new Vector2(1, 2), new Color(1, 0, 0, 0.5f)) },
        { ACTIONS.DRAWING_DRAW_END, ("1-0", new Vector2(1, 2)) },
        { ACTIONS.STORE_COURT_AND_SET, null },
        { ACTIONS.NETWORKED_PLAYER_AVATAR_UPDATE, Kim },
    };

    /// <summary>
    /// The 5 has to come back as NetworkingId. Data is compared as an object, so a payload of the
    /// right value but the wrong type, 2f for 2, fails as well.
    /// </summary>
    [Theory]
    [MemberData(nameof(Values))]
    public void An_action_arrives_as_it_was_sent(ACTIONS type, object? data)
    {
        OrvaneAction read = Read(Write(new OrvaneAction(type, data, 5)));
        Assert.Equal((type, data, 5), (read.Action, read.Data, read.NetworkingId));
    }

    /// <summary>A team doesn't update all its devices at once.</summary>
    [Theory]
    [InlineData("501 BOTTOM_MENU_PAUSE, 502 BOTTOM_MENU_PLAY, 503 BOTTOM_MENU_PLAYBACK_SPEED_SELECT, 510 BOTTOM_MENU_SCRUB, 511 BOTTOM_MENU_SCRUB_SET_TIME")]
    [InlineData("512 BOTTOM_MENU_RESTART, 811 SYSTEM_PLAY_SET_OPTION, 1203 TIME_SET_TIME, 2012 PLAY_DRAWER_TOGGLE_MIRROR_PLAY")]
    [InlineData("2052 PLAY_DRAWER_DRAW_UNDO, 2053 PLAY_DRAWER_DRAW_CLEAR, 2054 PLAY_DRAWER_DRAW_SET_COLOR, 2060 DRAWING_DRAW_START")]
    [InlineData("2061 DRAWING_DRAW_CONTINUE, 2062 DRAWING_DRAW_END, 2099 DRAWING_STORE_DRAWING, 2313 STORE_COURT_AND_SET")]
    [InlineData("2316 STORE_JERSEY_AND_SET_FOR_OFFENSE, 2317 STORE_JERSEY_AND_SET_FOR_DEFENSE, 2322 SET_JERSEY_OFFENSE, 2323 SET_JERSEY_DEFENSE")]
    [InlineData("2512 NETWORKED_PLAYER_AVATAR_UPDATE, 2515 NETWORK_PRUNE_AVATARS, 2592 NETWORK_CLIENT_START, 2593 NETWORK_HOST_STOP, 2594 NETWORK_CLIENT_EXIT")]
    [InlineData("2601 HOST_MOVES_PLAYER, 2602 HOST_SHOWS_PLAY, 2603 HOST_QUIZZES, 2604 HOST_GIVES_COLOR, 2607 HOST_ASSIGN_PLAYER")]
    public void A_number_means_the_same_to_programs_of_other_versions(string numbers) =>
        Assert.Equal(numbers, string.Join(", ", numbers.Split(", ").Select(entry => $"{entry.Split(' ')[0]} {(ACTIONS)int.Parse(entry.Split(' ')[0])}")));

    /// <summary>
    /// These payloads are compared member by member, since a list, for one, equals another only if
    /// it is the same object.
    /// </summary>
    [Fact]
    public void Looks_ids_and_strokes_arrive_too()
    {
        var court = Read(Write(new(ACTIONS.STORE_COURT_AND_SET, new TeamCourt { Label = "Home", Url = "https://example.com/a.png" }))).Get<TeamCourt>();
        // OutlineColor was not set and has to arrive as null, not as an empty text.
        Assert.Equal(("Home", null, "https://example.com/a.png"), (court.Label, court.OutlineColor, court.Url));
        var colors = new TeamConfigurationState.JerseyColorSet(Color.White, Color.Black, new(1, 0, 0), new(0, 1, 0));
        var jersey = Read(Write(new(ACTIONS.STORE_JERSEY_AND_SET_FOR_OFFENSE, new Jersey { Label = "Away", JerseyColors = colors }))).Get<Jersey>();
        Assert.Equal(("Away", colors), (jersey.Label, jersey.JerseyColors));
        Assert.Equal([0, -1, 7], Read(Write(new(ACTIONS.NETWORK_PRUNE_AVATARS, (List<int>)[0, -1, 7]))).Get<List<int>>());

        var stroke = new Drawing("1-0", DRAW_MODE.WORLD, new(1, 0, 0), new Vector3(2, 3, 0));
        stroke.AddPoint(new(5, 3));
        var drawn = Read(Write(new(ACTIONS.DRAWING_STORE_DRAWING, stroke))).Get<Drawing>();
        Assert.Equal((stroke.Id, stroke.Color, stroke.Mode), (drawn.Id, drawn.Color, drawn.Mode));
        Assert.Equal(stroke.LinePositions, drawn.LinePositions);

        // Somebody who never lifts the pen.
        for (int i = 0; i < 30_000; i++) stroke.AddPoint(new(i, 3));
        // Fixes the limit for a stroke that arrives, wherever it is cut. It proves something only
        // while the loop above adds more points than Drawing.MostPoints.
        Assert.Equal(Drawing.MostPoints, Read(Write(new(ACTIONS.DRAWING_STORE_DRAWING, stroke))).Get<Drawing>().LinePositions.Count);
    }

    [Fact]
    public void What_no_sound_device_sends_is_not_believed()
    {
        byte[] pose = Write(new(ACTIONS.NETWORKED_PLAYER_AVATAR_UPDATE, Kim)), move = Write(new(ACTIONS.HOST_MOVES_PLAYER, Vector2.One));
        // Cuts the pose at every length from 0 to one byte short of the whole, so each field is
        // once the one that breaks off. Another exception than InvalidDataException fails the test
        // too.
        for (int length = 0; length < pose.Length; length++) Assert.Throws<InvalidDataException>(() => Read(pose[..length]));
        // A whole pose with one byte left over is refused as well.
        Assert.Throws<InvalidDataException>(() => Read([.. pose, 0]));
        // The action and the networking id take four bytes each, so X lies in bytes 8 to 11 and Y
        // begins at 12. X alone is replaced.
        Assert.Throws<InvalidDataException>(() => Read([.. move[..8], .. BitConverter.GetBytes(float.NaN), .. move[12..]]));
        // 1e30 is a finite number, so a check for NaN and infinity would let it pass; the reader
        // has to keep a range too.
        Assert.Throws<InvalidDataException>(() => Read([.. move[..8], .. BitConverter.GetBytes(1e30f), .. move[12..]]));
        // More than there is: a text, ids, and the points of a stroke.
        Assert.Throws<InvalidDataException>(() => Read(Head(ACTIONS.HOST_ASSIGN_PLAYER, int.MaxValue)));
        // Announces 2147483647 ids with no byte behind the count. The count has to be checked
        // against what is left before it is used for a list.
        Assert.Throws<InvalidDataException>(() => Read(Head(ACTIONS.NETWORK_PRUNE_AVATARS, int.MaxValue)));
        Assert.Throws<InvalidDataException>(() => Read(Head(ACTIONS.DRAWING_STORE_DRAWING, -1, 1, 0, 0, 0, 0, int.MaxValue, 0, 0, 0)));
        // The writer refuses this action before anything is sent, and names it in the message.
        Assert.Contains("TIME_UPDATE", Assert.Throws<NotSupportedException>(() => Write(new(ACTIONS.TIME_UPDATE, 1f))).Message);
        Assert.Throws<NotSupportedException>(() => Read(Head(ACTIONS.SETTINGS_MENU_LOG_OUT)));
        // As older programs did.
        Assert.Throws<NotSupportedException>(() => Read(Head(ACTIONS.SYSTEM_LOAD_PLAY, -1)));
        // Unlike the two above, this action does travel, but its message ends after the eight
        // bytes of the head; so it counts as malformed, not as unsupported.
        Assert.Throws<InvalidDataException>(() => Read(Head(ACTIONS.PLAY_DRAWER_DRAW_UNDO)));
    }

    /// <summary>
    /// Puts the action, a networking id of 0 and the given numbers in a row, four bytes each.
    /// Head(ACTIONS.NETWORK_PRUNE_AVATARS, int.MaxValue) gives 12 bytes.
    /// </summary>
    static byte[] Head(ACTIONS type, params int[] numbers) => [.. new[] { (int)type, 0 }.Concat(numbers).SelectMany(BitConverter.GetBytes)];

    static byte[] Write(OrvaneAction action)
    {
        var writer = new MessageWriter();
        writer.WriteOrvaneAction(action);
        return writer.Message.ToArray();
    }

    static OrvaneAction Read(byte[] message) => new MessageReader(message).ReadOrvaneAction();
}
