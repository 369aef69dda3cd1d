/*
 * Turns the words of a command line into one immutable record that tells the gallery what to do.
 * Read goes through the words once: an option is copied onto the record together with its value,
 * and each other word is kept in order as a place. The number of places and the first of them then
 * decide the verb, the page and the file. Input that does not fit ends in an ArgumentException,
 * whether Read, its local Next or Number finds it. Other code builds the record directly, with the
 * same defaults but without the limits that Read applies.
 */
using System.Globalization;

namespace Gallery;

/// <summary>What was asked for on the command line.</summary>
public sealed record Options
{
    public string Verb { get; init; } = "window";
    public string Page { get; init; } = "";
    public string File { get; init; } = "";
    public float Seconds { get; init; }
    public float Step { get; init; } = 0.5f;
    public int Width { get; init; } = 1280;
    public int Height { get; init; } = 720;
    public float Density { get; init; } = 1;

    /// <summary>The difficulty of practising.</summary>
    public int Tier { get; init; } = 1;

    /// <summary>One of the folders in assets/brands. None: the one that the build is for.</summary>
    public string? Brand { get; init; }

    /// <summary>0 is the best; without one pictures take that, and measuring finds its own as a window does.</summary>
    public int? Quality { get; init; }

    public const string Help = """
        gallery                                                    a window with all pages
        gallery list                                               their names
        gallery shot PAGE FILE.png [--at SECONDS] [--size 1280x720] [--density 2] [--quality 0..5] [--brand wrenholt]
        gallery film PAGE FILE.png --seconds N [--step 0.5] [--size 480x270]   a sheet of moments
        gallery headset PAGE [SCRIPT.txt]                          in the system's headset, or in a pretended one: by mouse and keys, or by the script
        gallery time PAGE [--seconds N] [--quality 0..5]           what a page costs
        gallery practise [PART] [--tier 1..4]                      how somebody who has never seen the plays does in each role and view; PART is of "Soccer, Drive, High Press"
        gallery visit [all]                                        opens a page of each family, or every page, and says which fail
        gallery compare [PAGE]                                     holds pages beside their kept pictures; differences go to artifacts/pictures
        gallery accept [PAGE [--at SECONDS] [--size 1280x720]]     keeps what looks different now; with a page that has no picture yet, adds one
        """;

    /// <summary>
    /// Options may stand before, between or after the places, and a repeated one overwrites the
    /// earlier. "shot poster a.png --at 2.6" leaves the places shot, poster and a.png, and gives
    /// Verb "shot", Page "poster", File "a.png" and Seconds 2.6.
    /// </summary>
    public static Options Read(string[] words)
    {
        var options = new Options();
        var places = new List<string>();
        for (int i = 0; i < words.Length; i++)
        {
            // Moves the loop's own index on, so that the value is not read again as a word. Once
            // the index has passed the end, words[i - 1] is the option that lacks its value.
            string Next() => ++i < words.Length ? words[i] : throw new ArgumentException($"{words[i - 1]} needs a value.");
            switch (words[i])
            {
                case "--at" or "--seconds": options = options with { Seconds = Number(Next()) }; break;
                // A step of 0 becomes 0.01, so the step that comes from here is above zero.
                case "--step": options = options with { Step = MathF.Max(Number(Next()), 0.01f) }; break;
                case "--brand": options = options with { Brand = Next() }; break;
                case "--density": options = options with { Density = Number(Next()) }; break;
                // Limited first and cut to a whole number afterwards: 0 gives 1, 2.7 gives 2 and 9
                // gives 4.
                case "--tier": options = options with { Tier = (int)Math.Clamp(Number(Next()), 1, 4) }; break;
                case "--quality": options = options with { Quality = (int)Number(Next()) }; break;
                case "--size":
                    string[] size = Next().Split('x');
                    if (size.Length != 2) throw new ArgumentException("A size is WIDTHxHEIGHT.");
                    options = options with { Width = (int)Number(size[0]), Height = (int)Number(size[1]) };
                    break;
                // Takes what begins with a dash and matched no case above, so a mistyped option is
                // refused instead of becoming a page or a file.
                case ['-', ..] unknown: throw new ArgumentException($"Unknown option {unknown}.");
                default: places.Add(words[i]); break;
            }
        }

        // The first arm that fits wins. The lone verbs have to stand above the lone page, or
        // "list" would be looked up as a page; a lone "poster" gets past them and keeps the verb
        // "window".
        return places switch
        {
            [] => options,
            ["list" or "visit" or "compare" or "accept" or "practise"] => options with { Verb = places[0] },
            ["visit" or "compare" or "accept" or "practise", var page] => options with { Verb = places[0], Page = page },
            ["time", var page] => options with { Verb = "time", Page = page },
            ["shot", var page, var file] => options with { Verb = "shot", Page = page, File = file },
            ["headset", var page] => options with { Verb = "headset", Page = page },
            ["headset", var page, var file] => options with { Verb = "headset", Page = page, File = file },
            ["film", var page, var file] => options with { Verb = "film", Page = page, File = file },
            [var page] => options with { Page = page },
            _ => throw new ArgumentException("That is not a call of the gallery."),
        };
    }

    /// <summary>
    /// The invariant culture reads "0.5" alike on every machine. NaN is refused along with negative
    /// numbers, since its comparison with 0 is false.
    /// </summary>
    static float Number(string text) =>
        float.TryParse(text, NumberStyles.Float, CultureInfo.InvariantCulture, out float number) && number >= 0
            ? number : throw new ArgumentException($"\"{text}\" is not a number of 0 or more.");
}
