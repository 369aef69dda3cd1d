/*
 * Pairs, for each kind of data an action can carry, the code that writes it with the code that
 * reads it back. ReadWriteExtensions picks a pair by the action's type and calls it once the type
 * and the sender are through. The bytes hold no field names, so a reader has to take the fields in
 * exactly the order its writer put them; a change on one side alone shifts all that follows.
 * MessageReader already refuses short messages and wild numbers, and the readers here add the
 * checks that depend on the kind, such as counts and known modes.
 */
using System.Numerics;
using Engine;
using Jersey = Orvane.TeamConfigurationState.Jersey;

namespace Orvane;

/// <summary>What a kind of action carries, to another device and from it.</summary>
sealed record Payload(Action<MessageWriter, OrvaneAction> Write, Func<MessageReader, object?> Read)
{
    /// <summary>In degrees.</summary>
    const float NarrowestLens = 10, WidestLens = 120;

    /// <summary>
    /// Text casts the data itself, so that null stays allowed: it travels as the length -1 and
    /// comes back as null.
    /// </summary>
    public static readonly Payload
        Nothing = new((_, _) => { }, _ => null),
        Int = new((to, action) => to.Int(action.Get<int>()), from => from.Int()),
        Bool = new((to, action) => to.Bool(action.Get<bool>()), from => from.Bool()),
        Float = new((to, action) => to.Float(action.Get<float>()), from => from.Float()),
        Text = new((to, action) => to.Text((string?)action.Data), from => from.Text()),
        Point = new((to, action) => to.Point(action.Get<Vector2>()), from => from.Point()),
        Color = new((to, action) => to.Color(action.Get<Color>()), from => from.Color());

    public static readonly Payload Play = new(
        (to, action) =>
        {
            var play = action.Get<PlayVersion>();
            to.Text(play.Id);
            // The time travels as the 64 bits of its double. Float would round it to single
            // precision, and the reader refuses floats beyond a million.
            to.Long(BitConverter.DoubleToInt64Bits(play.LastModified));
        },
        from => new PlayVersion(from.Text(), BitConverter.Int64BitsToDouble(from.Long())));

    /// <summary>
    /// A missing pointer is read as an empty text. A null would not match the string patterns in
    /// StrokeSide.Turn, which would then return the stroke without mirroring it.
    /// </summary>
    public static readonly Payload StrokeStart = new(
        (to, action) =>
        {
            (string pointer, Vector2 point, Color color) = action.Get<(string, Vector2, Color)>();
            to.Text(pointer);
            to.Point(point);
            to.Color(color);
        },
        from => (from.Text() ?? "", from.Point(), from.Color()));

    public static readonly Payload StrokePoint = new(
        (to, action) =>
        {
            (string pointer, Vector2 point) = action.Get<(string, Vector2)>();
            to.Text(pointer);
            to.Point(point);
        },
        from => (from.Text() ?? "", from.Point()));

    public static readonly Payload Stroke = new(
        (to, action) =>
        {
            var stroke = action.Get<Drawing>();
            to.Text(stroke.Id);
            to.Int((int)stroke.Mode);
            to.Color(stroke.Color);
            to.Int(stroke.LinePositions.Count);
            // Each point takes three floats, the last one 0, and the reader drops the third. Both
            // sides must keep to these 12 bytes a point.
            foreach (Vector2 point in stroke.LinePositions) to.Place(new Vector3(point, 0));
        },
        from =>
        {
            string id = from.Text() ?? "";
            (var mode, Color color, int count) = ((DRAW_MODE)from.Int(), from.Color(), from.Int());
            // The count is checked before the array is made, so a senseless number cannot claim
            // memory. A stroke of 2 points is refused, one of 3 is taken.
            if (!System.Enum.IsDefined(mode) || count is < 3 or > Drawing.MostPoints) throw new InvalidDataException("This is no stroke.");
            var points = new Vector2[count];
            for (int i = 0; i < count; i++) points[i] = from.Place() is var point ? new Vector2(point.X, point.Y) : default;
            return new Drawing(id, mode, color, points);
        });

    public static readonly Payload Court = Optional(
        (to, court) =>
        {
            to.Text(court.Label);
            to.Text(court.OutlineColor);
            to.Text(court.Url);
        },
        from => new TeamCourt { Label = from.Text(), OutlineColor = from.Text(), Url = from.Text() });

    /// <summary>
    /// Arguments are evaluated from left to right, so the four colours are read in the order they
    /// were written.
    /// </summary>
    public static readonly Payload Jersey = Optional(
        (to, jersey) =>
        {
            to.Text(jersey.Label);
            to.Color(jersey.JerseyColors.Primary);
            to.Color(jersey.JerseyColors.Secondary);
            to.Color(jersey.JerseyColors.NumberOutline);
            to.Color(jersey.JerseyColors.NumberFill);
        },
        from => new Jersey { Label = from.Text(), JerseyColors = new(from.Color(), from.Color(), from.Color(), from.Color()) });

    /// <summary>
    /// Whose pose it is does not stand here but in the sender's number ahead of the payload. A lens
    /// outside 10 to 120 degrees does not spoil the message but is read as 0: 60 stays 60, 130
    /// becomes 0.
    /// </summary>
    public static readonly Payload Pose = new(
        (to, action) =>
        {
            var user = action.Get<OrvaneNetworkedPlayerData>();
            to.Text(user.PlayerName);
            to.Bool(user.HasCourtAvatar);
            to.Place(user.Position);
            to.Place(user.EulerRotation);
            to.Color(user.IdentifierColor);
            to.Bool(user.HandTracking);
            to.Text(user.VrDeviceName);
            to.Place(user.LeftHandPosition);
            to.Place(user.RightHandPosition);
            to.Place(user.LeftHandEuler);
            to.Place(user.RightHandEuler);
            to.Float(user.FieldOfView);
            to.Text(user.SeenThrough);
        },
        from => new OrvaneNetworkedPlayerData
        {
            PlayerName = from.Text(),
            HasCourtAvatar = from.Bool(),
            Position = from.Place(),
            EulerRotation = from.Place(),
            IdentifierColor = from.Color(),
            HandTracking = from.Bool(),
            VrDeviceName = from.Text(),
            LeftHandPosition = from.Place(),
            RightHandPosition = from.Place(),
            LeftHandEuler = from.Place(),
            RightHandEuler = from.Place(),
            FieldOfView = from.Float() is >= NarrowestLens and <= WidestLens and var lens ? lens : 0,
            SeenThrough = from.Text(),
        });

    public static readonly Payload Ids = new(
        (to, action) =>
        {
            var ids = action.Get<List<int>>();
            to.Int(ids.Count);
            foreach (int id in ids) to.Int(id);
        },
        from =>
        {
            int count = from.Int();
            // With 12 bytes left there can be at most 3 ids, so a count of 4 fails before anything
            // is read. Dividing what is left, rather than multiplying the count, cannot overflow.
            if (count < 0 || count > from.Left / sizeof(int)) throw new InvalidDataException($"There are no {count} ids.");
            // ToList reads the ids at once. Left lazy, they would still be unread when
            // ReadOrvaneAction checks that nothing is left over.
            return Enumerable.Range(0, count).Select(_ => from.Int()).ToList();
        });

    /// <summary>
    /// Puts a truth value in front that says whether data follows, so null costs one byte and comes
    /// back as null.
    /// </summary>
    static Payload Optional<T>(Action<MessageWriter, T> write, Func<MessageReader, T> read) where T : class => new(
        (to, action) =>
        {
            to.Bool(action.Data != null);
            if (action.Data != null) write(to, action.Get<T>());
        },
        from => from.Bool() ? read(from) : null);
}
