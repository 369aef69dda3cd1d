/*
 * Turns the words of a command line into one immutable record. Read starts from the defaults and
 * goes through the words from left to right, and each option it knows replaces the record with a
 * changed copy. Options with a value take the following word as well, and some pass it through a
 * small check that returns the usable value. Whatever can't be understood ends the reading with an
 * ArgumentException whose text names the word at fault, so a caller gets either a complete record
 * or none.
 */
using System.Globalization;

namespace Orvane.Desktop;

/// <summary>What was asked for on the command line.</summary>
public sealed record LaunchOptions
{
    public const string Help = """
        Orvane [--sign-in] [--sessions] [--scouting] [--headset] [--data FOLDER] [--development [--playbook FILE]]
               [--service ADDRESS] [--reports ADDRESS] [--statistics ADDRESS] [--picture FILE.png [--at SECONDS]]

          --sign-in         starts with the sign-in instead of the first demo play
          --sessions        offers sessions: a coach hosts, and the team sees the same play
          --scouting        shows reports about the next opponents, as far as the web service has any
          --headset         shows the field in a headset, around its user
          --data FOLDER     keeps settings and plays in another folder: a second copy beside the first
          --development     logs more, and to the console
          --playbook FILE   opens a playbook from a file, to try it out
          --service ADDRESS the web service with accounts and playbooks, for this run; the preference "service.address" is for all
          --reports ADDRESS where error reports go; without any address they are kept beside the user's data
          --statistics ADDRESS
                            where it is counted what the program is used for; without any address nowhere
                            These three take the place of the addresses that the build was made with.
          --picture FILE    saves a picture of the window after some seconds and ends
        """;

    public bool WantsHelp { get; init; }
    public bool StartsWithSignIn { get; init; }
    public bool OffersSessions { get; init; }
    public bool OffersScouting { get; init; }
    public bool UsesHeadset { get; init; }
    public string? DataFolder { get; init; }
    public bool IsDevelopment { get; init; }
    public string? Playbook { get; init; }
    public Uri? Service { get; init; }
    public Uri? Reports { get; init; }
    public Uri? Statistics { get; init; }
    public string? Picture { get; init; }
    /// <summary>
    /// In seconds. Stays at 5 unless --at is given, which is accepted without --picture too.
    /// </summary>
    public float PictureAt { get; init; } = 5;

    /// <summary>
    /// No words give the defaults. Options match by exact case, and of a repeated one the last
    /// value counts. A bad word throws even when --help came before it.
    /// </summary>
    public static LaunchOptions Read(string[] words)
    {
        var options = new LaunchOptions();
        for (int i = 0; i < words.Length; i++)
        {
            // Moves the loop's own index, so that the value isn't read as an option afterwards.
            // With "--at 3" i goes from 0 to 1, "3" is returned, and the loop goes on at 2. With
            // "--at" alone i becomes 1, past the end, and words[0] gives the name for the message.
            string Next() => ++i < words.Length ? words[i] : throw new ArgumentException($"{words[i - 1]} needs a value.");
            options = words[i] switch
            {
                "--help" or "-h" => options with { WantsHelp = true },
                "--sign-in" => options with { StartsWithSignIn = true },
                "--sessions" => options with { OffersSessions = true },
                "--scouting" => options with { OffersScouting = true },
                "--service" => options with { Service = Address(Next()) },
                "--reports" => options with { Reports = Address(Next()) },
                "--statistics" => options with { Statistics = Address(Next()) },
                "--headset" => options with { UsesHeadset = true },
                "--data" => options with { DataFolder = Next() },
                "--development" => options with { IsDevelopment = true },
                "--playbook" => options with { Playbook = ExistingFile(Next()) },
                "--picture" => options with { Picture = Next() },
                "--at" => options with { PictureAt = Seconds(Next()) },
                var unknown => throw new ArgumentException($"Unknown option {unknown}."),
            };
        }

        return options;
    }

    static Uri Address(string text) =>
        Addresses.Read(text) ?? throw new ArgumentException($"\"{text}\" is no web address that begins with https. Only on this machine http will do.");

    /// <summary>
    /// False for a folder too. The name is returned as given, so a relative one still depends on
    /// the working directory.
    /// </summary>
    static string ExistingFile(string name) => File.Exists(name) ? name : throw new ArgumentException($"There is no file \"{name}\".");

    /// <summary>
    /// The invariant culture makes "2.5" mean the same on every system, while "2,5" is refused.
    /// Zero passes; "-1" and "NaN" fail the comparison.
    /// </summary>
    static float Seconds(string text) =>
        float.TryParse(text, NumberStyles.Float, CultureInfo.InvariantCulture, out float seconds) && seconds >= 0
            ? seconds : throw new ArgumentException($"\"{text}\" is not a number of seconds.");
}
