/*
 * Describes one pass or shot and turns it into a play of six seconds that the program can load.
 * All holds the throws by name, CatchZ and ThrowZ lay the path along the field of the sport's
 * Venue, and ToPlay writes the play as JSON. There the ball's timings follow each other without a
 * gap while both players wait on their spots. A pass goes on to a second carrier after its end; a
 * shot does not.
 */
using System.Text.Json;
using Orvane;

namespace Gallery.Pages.Field;

/// <summary>A play of one pass or shot over twelve metres.</summary>
/// <param name="Type">As playbooks write it; "Shot" for one at the goal.</param>
/// <param name="Height">How high the ball flies.</param>
/// <param name="Bend">How far its path bends to the side.</param>
/// <param name="Start">Seconds in the hand or at the foot.</param>
sealed record Throw(SPORTS Sport, string Type, float Height, float Start, float Flight, float Bend = 0, float Distance = 12)
{
    /// <summary>
    /// All in seconds: Wait is how long H1 holds the ball first, End how long the end of a pass
    /// lasts, Length the whole play, and Reach how long before the catch the receiving action
    /// starts.
    /// </summary>
    const float Wait = 0.5f, End = 0.03125f, Length = 6, Reach = 0.375f;

    public const string Thrower = "H1", Catcher = "C1";

    /// <summary>
    /// Wait + Start + Flight + End must stay below Length, or the last timing would get a negative
    /// duration. The hammer takes longest and is caught at 0.5 + 0.6875 + 1.6 = 2.7875.
    /// </summary>
    public static readonly Dictionary<string, Throw> All = new()
    {
        ["backhand"] = new(SPORTS.ULTIMATE, "Ultimate.Backhand", 2.2f, 0.5f, 1.4f, Bend: -2.5f),
        ["forehand"] = new(SPORTS.ULTIMATE, "Ultimate.Forehand", 2.1f, 0.3125f, 1.3f, Bend: 2.5f),
        ["hammer"] = new(SPORTS.ULTIMATE, "Ultimate.Hammer", 5.2f, 0.6875f, 1.6f, Bend: 1.5f),
        ["scoober"] = new(SPORTS.ULTIMATE, "Ultimate.Scoober", 3.8f, 0.5f, 1.3f, Bend: 1),
        ["chest"] = new(SPORTS.BASKETBALL, "Basketball.Chest", 1.8f, 0.3125f, 0.5f, Distance: 6),
        ["bounce"] = new(SPORTS.BASKETBALL, "Basketball.Bounce", 0, 0.3125f, 0.65f, Distance: 6),
        ["lob"] = new(SPORTS.BASKETBALL, "Basketball.Lob", 3.4f, 0.3125f, 0.8f, Distance: 6),
        ["free-throw"] = new(SPORTS.BASKETBALL, "Shot", 0, 0.5f, 0.9f, Distance: 4.2f),
        ["ground"] = new(SPORTS.SOCCER, "Soccer.Ground", 0, 0.375f, 1),
        ["air"] = new(SPORTS.SOCCER, "Soccer.Air", 4, 0.375f, 1.6f),
        ["penalty"] = new(SPORTS.SOCCER, "Shot", 0, 0.4375f, 0.6f, Distance: 11),
    };

    public bool IsShot => Type == "Shot";
    public Venue Venue => Venue.For(Sport);

    /// <summary>Shots go to the goal at the low end; passes lie in the middle of the field.</summary>
    public float CatchZ => IsShot ? Venue.Goal.Z : Venue.Center.Z - Distance / 2;
    /// <summary>
    /// The ball flies towards lower Z. A pass of 12 starts 6 above the centre and ends 6 below it.
    /// </summary>
    public float ThrowZ => CatchZ + Distance;

    public PlayData ToPlay()
    {
        // For the backhand, release is 0.5 + 0.5 = 1 and caught is 1 + 1.4 = 2.4.
        float middle = Venue.Width / 2, release = Wait + Start, caught = release + Flight;
        string from = Point(middle, ThrowZ), to = Point(middle, CatchZ);
        // The control point lies halfway along the path, moved sideways by Bend; without a bend
        // none is written and the path has only its two ends.
        string bend = Bend == 0 ? "" : $""","control":{Point(middle + Bend, (ThrowZ + CatchZ) / 2)}""";
        string way = $"""
            "fromLocation":{from},"toLocation":{to}{bend},"playerId":"{Thrower}","pathElementId":"a","fromPathElementId":"a","toPathElementId":"b",
            "fromPlayerId":"{Thrower}","toPlayerId":"{Catcher}","passType":"{Type}"
            """;
        string hands = $""" "location":{from},"receiverLocation":{to},"passerLocation":{from},"passType":"{Type}","goalId":"goal0" """;
        string kind = IsShot ? "SHOOT" : "PASS";
        // After a backhand C1 carries the ball from 2.43125 for 3.56875 seconds, which ends
        // exactly at Length.
        string rest = IsShot ? "" : $$""",{"t":{{caught + End}},"duration":{{Length - caught - End}},"type":"CARRIER","playerId":"{{Catcher}}"}""";
        // In a shot C1 has nothing to catch and stands 4 to the side of the thrower, not at the
        // goal where the path ends.
        string aside = IsShot ? Point(middle + 4, ThrowZ) : to;
        // Each ball timing must start where the one before it ends: 0, 0.5, 1, 2.4 and 2.43125 for
        // the backhand, whose receiving action starts at 2.4 - 0.375 = 2.025. With three dollar
        // signs only triple braces are filled in, so single and double ones stay JSON.
        return new PlayData(JsonDocument.Parse($$$"""
            {"id":"throw","name":"Throw","teams":[{"id":"o","name":"Offense","color":"#1F6FD0","playerIconStyle":"Circle","playerIds":["H1","C1"]}],
             "players":[{"id":"H1","label":"H1","teamId":"o"},{"id":"C1","label":"C1","teamId":"o"}],
             "options":[{"name":"Main","end":{{{Length}}},"balls":[
               {"t":0,"duration":{{{Wait}}},"type":"CARRIER","playerId":"H1"},
               {"t":{{{Wait}}},"duration":{{{Start}}},"type":"{{{kind}}}_START",{{{way}}}},
               {"t":{{{release}}},"duration":{{{Flight}}},"type":"{{{kind}}}_FLIGHT",{{{way}}},"extreme":{"percent":0.5,"height":{{{Height}}}}},
               {"t":{{{caught}}},"duration":{{{(IsShot ? Length - caught : End)}}},"type":"{{{kind}}}_END",{{{way}}}}{{{rest}}}],
              "players":[
               {"playerId":"H1","timings":{"locations":[{"t":0,"duration":{{{Length}}},"type":"WAIT","location":{{{from}}}}],"facings":[],
                "actions":[{"t":{{{Wait}}},"duration":{{{Start}}},"type":"{{{kind}}}",{{{hands}}}}]}},
               {"playerId":"C1","timings":{"locations":[{"t":0,"duration":{{{Length}}},"type":"WAIT","location":{{{aside}}}}],"facings":[],
                "actions":[{{{(IsShot ? "" : $$"""{"t":{{caught - Reach}},"duration":0.3125,"type":"RECEIVE_PASS",{{hands}}}""")}}}]}}]}]}
            """).RootElement);
    }

    static string Point(float x, float z) => $$"""{"x":{{x}},"y":{{z}}}""";
}
