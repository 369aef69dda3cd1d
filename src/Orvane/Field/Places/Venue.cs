using System.Numerics;

namespace Orvane;

/// <summary>
/// The place where a sport is played, with its true measures in metres. In the world the field's corner is the origin,
/// the field runs to negative x and positive z.
/// </summary>
public sealed record Venue(string Key, string Model, float Width, float Length)
{
    public static readonly Venue Ultimate = new("ultimate", "venues/models/ultimate_park.glb", 36.576f, 100.56f)
    {
        RoomMin = new Vector3(-44.5f, 0.3f, -8),
        RoomMax = new Vector3(6.5f, 70, 108.5f),
        Goal = new Vector3(-18.288f, 0, 9.144f),
        DrawnSize = new Vector2(37, 100),
        PlayingMin = new Vector3(-38, -0.1f, -1.5f),
        PlayingMax = new Vector3(1.5f, 35, 102),
        Boards = new CourtsideBoards(new Vector2(6, 0.9f), new Vector2(3.5f), 0),
    };

    public static readonly Venue Soccer = new("soccer", "venues/models/soccer_pitch.glb", 69.12f, 109.2f)
    {
        RoomMin = new Vector3(-77, 0.3f, -8),
        RoomMax = new Vector3(6.5f, 70, 122),
        Goal = new Vector3(-34.56f, 0, 0),
        DrawnSize = new Vector2(70, 110),
        PlayingMin = new Vector3(-72, 0, -1.5f),
        PlayingMax = new Vector3(1.5f, 70, 110),
        Boards = new CourtsideBoards(new Vector2(8, 1), new Vector2(3.5f), 12),
    };

    public static readonly Venue Basketball = new("basketball", "venues/models/basketball_hall.glb", 15.24f, 28.6512f)
    {
        RoomMin = new Vector3(-18.7f, 0.3f, -6.5f),
        RoomMax = new Vector3(3.5f, 11.5f, 35),
        Goal = new Vector3(-7.62f, 3.05f, 1.6002f),
        DrawnSize = new Vector2(15.24f, 28.6512f),
        PlayingMin = new Vector3(-16.5f, 0, -1.5f),
        PlayingMax = new Vector3(1.5f, 10, 30),
        Boards = new CourtsideBoards(new Vector2(5, 0.9375f), new Vector2(5.94f, 6.94f), 6.9f, 1.25f),
    };

    /// <summary>Where a free camera may be: above the ground, inside the trees or walls.</summary>
    public required Vector3 RoomMin { get; init; }
    public required Vector3 RoomMax { get; init; }

    /// <summary>The goal at the low end: rim, mouth, or the middle of the end zone. The other lies opposite.</summary>
    public required Vector3 Goal { get; init; }

    /// <summary>Width and length as coaches draw plays on it.</summary>
    public required Vector2 DrawnSize { get; init; }

    /// <summary>Where players may go whom a user moves, and how high a camera may climb over them.</summary>
    public required Vector3 PlayingMin { get; init; }
    public required Vector3 PlayingMax { get; init; }

    public required CourtsideBoards Boards { get; init; }

    public Vector3 Center => new(-Width / 2, 0, Length / 2);
    public Vector3 OtherGoal => Goal with { Z = Length - Goal.Z };

    public static Venue For(SPORTS sport) => sport switch
    {
        SPORTS.BASKETBALL => Basketball,
        SPORTS.SOCCER => Soccer,
        _ => Ultimate,
    };
}

/// <summary>The boards around a field. In a hall they hang on its walls, where nobody runs into them and they hide no bench.</summary>
/// <param name="Gap">How far they are behind the side lines and the end lines.</param>
/// <param name="Aside">How far beside the middle those at the ends are, so that no goal hides them.</param>
/// <param name="Above">How high over the ground they begin.</param>
public readonly record struct CourtsideBoards(Vector2 Size, Vector2 Gap, float Aside, float Above = 0);
