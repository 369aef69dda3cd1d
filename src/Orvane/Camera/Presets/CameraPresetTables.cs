/*
 * Holds the fixed camera places for the free and the flat view, one list for each sport, and hands
 * out the list that fits a view and a sport. Presets are known elsewhere by their index in these
 * lists, in the state as well as in the settings, so a change of order or an insertion gives a
 * stored index another place.
 */
namespace Orvane;

/// <summary>Places from which the field is well seen, in the order of the views menu. A flat view's height is also half of what it shows.</summary>
static class CameraPresetTables
{
    /// <summary>
    /// Views without presets get an empty list, but a sport that is missing from a table throws, so
    /// a new sport needs an entry in both.
    /// </summary>
    public static IReadOnlyList<CameraPreset> For(CAMERA_VIEWS view, SPORTS sport) => view switch
    {
        CAMERA_VIEWS.FREE => Free[sport],
        CAMERA_VIEWS.TWO_D => TwoD[sport],
        _ => [],
    };

    /// <summary>
    /// Each entry has a name, a position and a rotation in degrees, pitch first and then heading:
    /// index 1 in basketball is "Halfcourt Low", which looks 22 down.
    /// </summary>
    static readonly Dictionary<SPORTS, CameraPreset[]> Free = new()
    {
        [SPORTS.BASKETBALL] =
        [
            new("Baseline", new(-7.6f, 9.3f, -3.4f), new(41.5f, 0, 0)),
            new("Halfcourt Low", new(-7.6f, 4.3f, 18), new(22, 180, 0)),
            new("Halfcourt High", new(-7.6f, 11.4f, 11), new(67, 180, 0)),
            new("Broadcast", new(0.55f, 9.3f, 13.4f), new(45, 227.5f, 0)),
            new("Coach's Box", new(-17, 2, 10.3f), new(14.7f, 126, 0)),
        ],
        [SPORTS.ULTIMATE] =
        [
            new("Midfield High", new(-18.2f, 10, 55), new(30, 180, 0)),
            new("Endzone Low", new(-18.2f, 4, 35), new(17, 180, 0)),
            new("Endzone High", new(-18.2f, 12, 32.4f), new(47.6f, 180, 0)),
            new("Endzone Broadcast", new(4.8f, 8.5f, 36), new(26.5f, 232, 0)),
            new("Midfield Sideline", new(-41, 3.4f, 51), new(14, 90, 0)),
        ],
        [SPORTS.SOCCER] =
        [
            new("Midfield High", new(-34.5f, 10, 55), new(30, 180, 0)),
            new("Goal Low", new(-34.5f, 4, 35), new(15, 180, 0)),
            new("Goal High", new(-34.5f, 10, 35), new(40, 180, 0)),
            new("Goal Broadcast", new(4.8f, 8.5f, 35), new(26.5f, 232, 0)),
            new("Midfield Sideline", new(-75, 3.4f, 50), new(14, 90, 0)),
        ],
    };

    /// <summary>
    /// A pitch of 90 looks straight down, and the heading turns the picture. The lists differ in
    /// length: a stored 3 is "North Goal" in soccer, but CameraPresetsMiddleware cuts it to 2 in
    /// basketball, "Baseline".
    /// </summary>
    static readonly Dictionary<SPORTS, CameraPreset[]> TwoD = new()
    {
        [SPORTS.BASKETBALL] =
        [
            new("Halfcourt", new(-7.6f, 10, 6.5f), new(90, 180, 0)),
            new("Sideline", new(-7.6f, 10, 7.5f), new(90, 90, 0)),
            new("Baseline", new(-7.6f, 10, 6.5f), new(90, 0, 0)),
        ],
        [SPORTS.ULTIMATE] =
        [
            new("Midfield", new(-18.3f, 17, 60), new(90, 180, 0)),
            new("Sideline", new(-18.3f, 20, 50), new(90, 90, 0)),
            new("South Endzone", new(-18.3f, 17, 70), new(90, 180, 0)),
            new("North Endzone", new(-18.3f, 17, 30), new(90, 0, 0)),
        ],
        [SPORTS.SOCCER] =
        [
            new("Midfield", new(-34.5f, 17, 55), new(90, 180, 0)),
            new("Sideline", new(-34.5f, 20, 50), new(90, 90, 0)),
            new("South Goal", new(-34.5f, 17, 100), new(90, 180, 0)),
            new("North Goal", new(-34.5f, 17, 10), new(90, 0, 0)),
        ],
    };
}
