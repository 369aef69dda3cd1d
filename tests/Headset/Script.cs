using System.Globalization;
using System.Numerics;

namespace Headset;

/// <summary>
/// What the user does, a line for each moment: "seconds thing numbers". A place has six: metres to the right, up and ahead, then degrees to the right,
/// up and tilted to the right. Places move evenly between two lines; everything else jumps. "#" begins a remark.
/// "picture FILE" keeps what both eyes see, and "press CONTROL" is for a program that knows where the control is.
/// </summary>
public sealed class Script
{
    /// <summary>Somebody of 1.75 metres who looks ahead, with both hands before the belt.</summary>
    const string AtRest = """
        0 size 960 1000
        0 head 0 1.65 0 0 0 0
        0 left -0.2 1.1 0.3 0 0 0
        0 right 0.2 1.1 0.3 0 0 0
        """;

    readonly Dictionary<string, List<(double Second, float[] Numbers)>> moments = [];

    public Script(string text = "")
    {
        Read(AtRest);
        Read(text);
    }

    /// <summary>The names of pictures to write, with their seconds.</summary>
    public List<(double Second, string File)> Pictures { get; } = [];

    /// <summary>What is to be pressed, with its seconds.</summary>
    public List<(double Second, string Control)> Presses { get; } = [];

    /// <summary>What a thing does from a moment on, up to the next one that is known.</summary>
    public void Set(double second, string thing, params float[] numbers)
    {
        if (!moments.TryGetValue(thing, out var all)) moments.Add(thing, all = []);
        all.RemoveAll(each => each.Second == second);
        all.Add((second, numbers));
        all.Sort(static (a, b) => a.Second.CompareTo(b.Second));
    }

    public float[] Find(string thing, double second)
    {
        if (!moments.TryGetValue(thing, out var all)) return [];
        int next = all.FindIndex(each => each.Second > second);
        return next == 0 ? [] : all[next < 0 ? ^1 : next - 1].Numbers;
    }

    public float Number(string thing, double second) => Find(thing, second) is [var number, ..] ? number : 0;

    /// <summary>A place in the room, +z behind the user, measured from the floor.</summary>
    public (Vector3 Position, Quaternion Rotation) Place(string thing, double second)
    {
        var all = moments[thing];
        int next = all.FindIndex(each => each.Second > second);
        var (from, to) = (all[next < 0 ? ^1 : Math.Max(next - 1, 0)], all[next < 0 ? ^1 : next]);
        float share = to.Second > from.Second ? (float)((second - from.Second) / (to.Second - from.Second)) : 0;
        var numbers = new float[6];
        for (int i = 0; i < 6; i++) numbers[i] = float.Lerp(from.Numbers[i], to.Numbers[i], share);
        const float Radians = MathF.PI / 180;
        // Here a turn to the right is one about the axis that points down, and a tilt to the right one about the line of sight.
        return (new Vector3(numbers[0], numbers[1], -numbers[2]),
            Quaternion.CreateFromYawPitchRoll(-numbers[3] * Radians, numbers[4] * Radians, -numbers[5] * Radians));
    }

    void Read(string text)
    {
        foreach (string line in text.Split('\n'))
        {
            string[] words = line.Split('#')[0].Split(' ', StringSplitOptions.RemoveEmptyEntries | StringSplitOptions.TrimEntries);
            if (words.Length == 0) continue;
            if (words.Length < 2 || !TryRead(words[0], out float second)) throw new FormatException($"\"{line}\" does not begin with seconds and a thing.");
            if (words is [_, "picture" or "press", _, ..])
            {
                (words[1] == "picture" ? Pictures : Presses).Add((second, string.Join(' ', words[2..])));
                continue;
            }

            var numbers = new float[words.Length - 2];
            for (int i = 0; i < numbers.Length; i++)
                if (!TryRead(words[i + 2], out numbers[i])) throw new FormatException($"\"{words[i + 2]}\" in \"{line}\" is no number.");
            Set(second, words[1], numbers);
        }
    }

    static bool TryRead(string word, out float number) => float.TryParse(word, NumberStyles.Float, CultureInfo.InvariantCulture, out number);
}
