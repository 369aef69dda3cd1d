/*
 * Puts whole actions and the answers of hosts into messages and takes them out again, by means of
 * MessageWriter and MessageReader. An action is its type, its sender and then a payload, and both
 * directions look the payload up in PayloadOf, so they cannot choose differently. The enum's
 * number is what travels, so devices that talk to each other need the same numbers.
 */
using System.Runtime.CompilerServices;

namespace Orvane;

/// <summary>How actions travel between devices: their number, whose they are, and what they carry. Both ends have to agree on it.</summary>
public static class ReadWriteExtensions
{
    public static void WriteOrvaneAction(this MessageWriter writer, OrvaneAction action)
    {
        writer.Int((int)action.Action);
        writer.Int(action.NetworkingId);
        PayloadOf(action.Action).Write(writer, action);
    }

    /// <summary>
    /// The type has to come first, because it decides how the rest is read. A type without a
    /// payload throws NotSupportedException, while bad content throws InvalidDataException.
    /// </summary>
    public static OrvaneAction ReadOrvaneAction(this MessageReader reader)
    {
        var type = (ACTIONS)reader.Int();
        int sender = reader.Int();
        object? data = PayloadOf(type).Read(reader);
        // Bytes left over mean that the sender laid the payload out differently, so the whole
        // action is refused rather than half understood.
        return reader.Left == 0
            ? new OrvaneAction(type, data, sender) : throw new InvalidDataException($"{type} is followed by something.");
    }

    public static void WriteDiscoveryResponse(this MessageWriter writer, DiscoveryResponse answer)
    {
        writer.Text(answer.uri.AbsoluteUri);
        writer.Long(answer.serverId);
    }

    /// <summary>
    /// The address is read before the number, as it was written. A missing text fails like a
    /// malformed one, since TryCreate then returns false.
    /// </summary>
    public static DiscoveryResponse ReadDiscoveryResponse(this MessageReader reader) =>
        Uri.TryCreate(reader.Text(), UriKind.Absolute, out Uri? uri)
            ? new(null, uri, reader.Long()) : throw new InvalidDataException("A host gave no address.");

    /// <summary>
    /// A new kind of action needs only its line here to travel both ways. The compiler fills in the
    /// caller's path, which lets the exception name the file to change.
    /// </summary>
    static Payload PayloadOf(ACTIONS type, [CallerFilePath] string file = "") => type switch
    {
        ACTIONS.BOTTOM_MENU_PAUSE or ACTIONS.BOTTOM_MENU_PLAY or ACTIONS.BOTTOM_MENU_RESTART
            or ACTIONS.PLAY_DRAWER_DRAW_CLEAR or ACTIONS.NETWORK_CLIENT_START or ACTIONS.NETWORK_CLIENT_EXIT
            or ACTIONS.NETWORK_HOST_STOP => Payload.Nothing,

        ACTIONS.BOTTOM_MENU_PLAYBACK_SPEED_SELECT or ACTIONS.SYSTEM_PLAY_SET_OPTION or ACTIONS.PLAY_DRAWER_DRAW_SET_COLOR
            or ACTIONS.SET_JERSEY_OFFENSE or ACTIONS.SET_JERSEY_DEFENSE => Payload.Int,

        ACTIONS.BOTTOM_MENU_SCRUB or ACTIONS.PLAY_DRAWER_TOGGLE_MIRROR_PLAY or ACTIONS.HOST_QUIZZES => Payload.Bool,
        ACTIONS.BOTTOM_MENU_SCRUB_SET_TIME or ACTIONS.TIME_SET_TIME => Payload.Float,
        ACTIONS.HOST_SHOWS_PLAY => Payload.Play,
        ACTIONS.HOST_ASSIGN_PLAYER or ACTIONS.PLAY_DRAWER_DRAW_UNDO => Payload.Text,
        // A line for the other device's log.
        ACTIONS.NONE => Payload.Text,
        ACTIONS.HOST_MOVES_PLAYER => Payload.Point,
        ACTIONS.HOST_GIVES_COLOR => Payload.Color,

        ACTIONS.DRAWING_DRAW_START => Payload.StrokeStart,
        ACTIONS.DRAWING_DRAW_CONTINUE or ACTIONS.DRAWING_DRAW_END => Payload.StrokePoint,
        ACTIONS.DRAWING_STORE_DRAWING => Payload.Stroke,

        ACTIONS.STORE_COURT_AND_SET => Payload.Court,
        ACTIONS.STORE_JERSEY_AND_SET_FOR_OFFENSE or ACTIONS.STORE_JERSEY_AND_SET_FOR_DEFENSE => Payload.Jersey,

        ACTIONS.NETWORKED_PLAYER_AVATAR_UPDATE => Payload.Pose,
        ACTIONS.NETWORK_PRUNE_AVATARS => Payload.Ids,

        _ => throw new NotSupportedException($"Tried to write unsupported action type {type} to the network. "
            + $"Add code to handle this action to {nameof(WriteOrvaneAction)} and {nameof(ReadOrvaneAction)} in {Path.GetFileName(file)}"),
    };
}
