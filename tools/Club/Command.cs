using System.ComponentModel;
using System.Diagnostics;
using System.Text.RegularExpressions;

namespace Club;

/// <summary>Another program that does a part of the work.</summary>
static partial class Command
{
    /// <returns>What it wrote.</returns>
    /// <exception cref="InvalidDataException">Says in a sentence each what it complained about.</exception>
    public static string Run(string program, IEnumerable<string> words)
    {
        using Process process = Process.Start(new ProcessStartInfo(program, words) { RedirectStandardOutput = true, RedirectStandardError = true })!;
        Task<string> errors = process.StandardError.ReadToEndAsync();
        string output = process.StandardOutput.ReadToEnd();
        process.WaitForExit();
        if (process.ExitCode == 0) return output;
        string all = output + errors.Result;
        string[] sentences = [.. Complaint().Matches(all).Select(found => found.Groups[1].Value.Trim()).Distinct()];
        throw new InvalidDataException(sentences.Length > 0 ? string.Join("\n", sentences) : all);
    }

    /// <summary>One that answers, by its name or at its usual place. None: it is not installed.</summary>
    public static string? Find(params string[] names) => names.FirstOrDefault(name =>
    {
        try
        {
            Run(name, ["-VERSION"]);
            return true;
        }
        catch (Win32Exception)
        {
            return false;
        }
    });

    /// <summary>A line of a build: the place, what is wrong, and the project in square brackets.</summary>
    [GeneratedRegex(@"error (?:\w+)?: (.*?)(?: \[[^\]]*\])?\r?$", RegexOptions.Multiline)]
    private static partial Regex Complaint();
}
