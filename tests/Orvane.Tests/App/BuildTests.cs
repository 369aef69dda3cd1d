/*
 * Runs the real build tool on src/Orvane with a club folder made for the test, and checks either
 * the metadata it lists or the error it prints. Read writes the club's two files, starts dotnet
 * msbuild and returns everything it said. The test runner makes a new instance for each case, so
 * each has its own folder, which Dispose deletes.
 */
using System.Diagnostics;
using System.Text.Json;

namespace Orvane.Tests;

/// <summary>What a club says once, in the file beside its brand, is what its build is made for.</summary>
public sealed class BuildTests : IDisposable
{
    /// <summary>
    /// The comment and the comma after the last entry are not strict JSON; the build has to accept
    /// both.
    /// </summary>
    const string Record = """
        {
          // Its own
          "Sport": "Soccer",
          "StorePage": "https://reds.example/plays",
          "Production": { "Service": "https://plays.reds.example", "AdministratorsDomain": "reds.example" },
          "Beta": { "Service": "http://localhost:4002", },
        }
        """;

    readonly string club = Directory.CreateTempSubdirectory("club-").FullName;

    public void Dispose() => Directory.Delete(club, recursive: true);

    /// <summary>
    /// The chosen section counts as a whole: Beta names no AdministratorsDomain, and the one from
    /// Production is not borrowed. Values on the command line win over the file.
    /// </summary>
    [Theory]
    [InlineData("", "Service=https://plays.reds.example AdministratorsDomain=reds.example Sport=Soccer")]
    [InlineData("-p:BuildType=Beta", "Service=http://localhost:4002 Sport=Soccer")]
    [InlineData("-p:Service=https://new.example -p:Sport=Ultimate", "Service=https://new.example AdministratorsDomain=reds.example Sport=Ultimate")]
    public void A_build_is_made_for_what_the_club_says_unless_the_command_line_says_otherwise(string options, string expected)
    {
        JsonElement entries = JsonDocument.Parse(Read(Record, options)).RootElement.GetProperty("Items").GetProperty("AssemblyMetadata");
        string[] found = [.. entries.EnumerateArray().Select(entry => $"{entry.GetProperty("Identity")}={entry.GetProperty("Value")}")];
        // Expected entries are split at spaces, so no value may contain one. StorePage is the same
        // in each row and is added here. Both sides are sorted because order does not matter, and
        // entries that begin with "B" are left out.
        Assert.Equal(expected.Split(' ').Append("StorePage=https://reds.example/plays").Order(),
            found.Where(entry => !entry.StartsWith("B", StringComparison.Ordinal)).Order());
    }

    /// <summary>
    /// Exactly one line of the output may contain the words of the row, and that line must be an
    /// error.
    /// </summary>
    [Theory]
    [InlineData("Soccer", "Tennis", "Sport is \"Tennis\"")]
    [InlineData("\"Administrators", "\"Administrator", "an entry \"AdministratorDomain\"")]
    [InlineData("\"Beta\"", "\"Betta\"", "an entry \"Betta\"")]
    [InlineData("https://plays", "http://plays", "Service is \"http://plays.reds.example\"")]
    [InlineData("https://reds.example", "http://localhost.reds.example", "StorePage is")]
    [InlineData("\"reds.example\"", "\"@reds.example\"", "AdministratorsDomain is")]
    [InlineData("\"Sport\"", "\"Sessions\": \"maybe\", \"Sport\"", "Sessions is")]
    [InlineData("{", "", "club.json cannot be read")]
    public void A_mistake_stops_the_build_and_is_named(string right, string wrong, string said) =>
        Assert.Contains("error : ", Assert.Single(Read(Record.Replace(right, wrong)).Split('\n'), line => line.Contains(said, StringComparison.Ordinal)));

    string Read(string record, string options = "")
    {
        File.WriteAllText(Path.Combine(club, "brand.json"), "{}");
        File.WriteAllText(Path.Combine(club, "club.json"), record);
        // The tests must lie somewhere below the folder with Orvane.slnx, since the search goes
        // only upwards.
        string top = AppContext.BaseDirectory;
        while (!File.Exists(Path.Combine(top, "Orvane.slnx"))) top = Path.GetDirectoryName(top)!;
        var build = new ProcessStartInfo("dotnet", $"msbuild src/Orvane -nologo -t:TellWhatItIsFor -getItem:AssemblyMetadata \"-p:Brand={club}\" {options}")
        {
            WorkingDirectory = top,
            RedirectStandardOutput = true,
            RedirectStandardError = true,
        };
        using Process process = Process.Start(build)!;
        // Errors are collected while the output is being read. Reading one after the other could
        // hang: a process whose error pipe is full waits, and its output would never end.
        Task<string> errors = process.StandardError.ReadToEndAsync();
        string output = process.StandardOutput.ReadToEnd() + errors.Result;
        process.WaitForExit();
        return output;
    }
}
