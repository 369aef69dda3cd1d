/*
 * Builds playbook JSON in which the test alone decides what is asked, when, and which answer is
 * right. Text, Players, Place and Places each give one timed question, Option puts questions into
 * a play option that ends at 20 seconds, and Of gathers the plays into a config for LOAD_CONFIG.
 * Control runs from the inside out, and nothing is parsed or checked here.
 */
namespace Orvane.Tests;

/// <summary>Hand-made playbooks with questions. Every play is 20 seconds long.</summary>
static class Quizbook
{
    /// <summary>
    /// The parts of right are pasted into the JSON unquoted, so they must be lower-case true or
    /// false. "false,true" gives a wrong "Choice 0" and a right "Choice 1".
    /// </summary>
    public static string Text(string id, float t, string right = "true,false", float time = 1000, bool pauses = true, float duration = 1) =>
        Question(id, "TextMultipleChoice", t,
            string.Join(",", right.Split(',').Select((isRight, i) => $$"""{"text":"Choice {{i}}","correct":{{isRight}}}""")), time, pauses, duration);

    /// <summary>
    /// The ids are pasted between the brackets as they stand, so the caller writes the quotes of
    /// each.
    /// </summary>
    public static string Players(string id, float t, string players, float time = 1000) =>
        Question(id, "PlayersBlindChoice", t, $$"""{"correct":true,"playerIds":[{{players}}]}""", time);

    /// <summary>Four metres across and two along the field, round (-x, y).</summary>
    public static string Place(string id, float t, float x, float y) => Question(id, "DrawingBlindChoice", t, Region("r", x, y, true), 1000);

    public static string Places(string id, float t) =>
        Question(id, "DrawingMultipleChoice", t, $"{Region("near", 5, 5, true)},{Region("far", 5, 15, false)}", 1000);

    /// <summary>
    /// The extra text begins with a comma because it continues an object that already has
    /// properties.
    /// </summary>
    public static string Option(params string[] questions) =>
        Sketch.Option(Sketch.Player("1", Sketch.Wait(0, 20, 5, 3)), end: 20, more: $$""","questions":[{{string.Join(",", questions)}}]""");

    /// <summary>One playlist, "List", with all the plays.</summary>
    public static string Of(params (string Id, string[] Options)[] plays) => $$"""
        {"playlists":[{"id":"list","name":"List",
          "children":[{{string.Join(",", plays.Select(play => $$"""{"id":"{{play.Id}}","name":"Play {{play.Id}}"}"""))}}]}],
         "plays":[{{string.Join(",", plays.Select(play => Sketch.Document(play.Options).Replace("\"id\":\"p\"", $"\"id\":\"{play.Id}\"")))}}]}
        """;

    /// <summary>
    /// The space between the last two braces is needed: in a string opened with two dollar signs,
    /// two adjacent closing braces do not compile as text.
    /// </summary>
    static string Region(string id, float x, float y, bool isRight) => $$"""
        {"correct":{{(isRight ? "true" : "false")}},"drawing":{"id":"{{id}}","color":"#FFFFFF",
         "location":{"x":{{x}},"y":{{y}}},"width":4,"height":2,"type":"Circle"} }
        """;

    static string Question(string id, string type, float t, string choices, float time, bool pauses = true, float duration = 1) => $$"""
        {"t":{{t}},"duration":{{duration}},"questionData":{"id":"{{id}}","type":"{{type}}","prompt":"{{id}}?","timeToAnswer":{{time}},
         "pause":{{(pauses ? "true" : "false")}},"explanation":"Because.","choices":[{{choices}}]} }
        """;
}
