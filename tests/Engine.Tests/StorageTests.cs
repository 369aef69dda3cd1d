/*
 * Checks what survives in storage: preferences across restarts, rival programs, full or locked
 * files and damage, then file names, folders and a web request. The preference tests share one
 * file store between worlds, and a later world reads what the earlier ones left. Disposing a world
 * writes changes that were not saved explicitly, so the end of a using block is often the step
 * under test. The disk tests work in temporary folders and delete them in finally.
 */
using Engine.Testing;

namespace Engine.Tests;

public class StorageTests
{
    [Theory]
    [InlineData("""{ "speed": "7" """, 5)]
    [InlineData("[1, 2]", 5)]
    [InlineData("""{ "speed": "fast" }""", 5)]
    [InlineData("""{ "speed": 7, "later": { "kind": [true] } }""", 7)]
    public void AStrangeFileNeverKeepsTheProgramFromStarting(string content, int speed)
    {
        var files = new MemoryFiles();
        files.WriteText("preferences.json", content);
        using var world = new World(new Outside { Data = files });
        Assert.Equal(speed, world.Preferences.GetInt("speed", 5));
        world.Preferences.Set("speed", 8);
        world.Preferences.Save();
        // Opened while the first world still lives, so it sees what Save wrote and not what
        // disposal would write.
        using var next = new World(new Outside { Data = files });
        Assert.Equal(8, next.Preferences.GetInt("speed", 5));
    }

    [Fact]
    public void TwoCopiesOfTheProgramKeepEachOthersPreferences()
    {
        var files = new MemoryFiles();
        files.WriteText("preferences.json", """{ "speed": "7", "size": "1", "old": "1" }""");
        // Both worlds start from the same file, so each soon holds values that the other has
        // changed.
        using (World one = new(new Outside { Data = files }), other = new(new Outside { Data = files }))
        {
            one.Preferences.Set("speed", 8);
            one.Preferences.Delete("old");
            one.Preferences.Save();
            other.Preferences.Set("size", 2);
            other.Preferences.Set("speed", 9);
            // This save must write only its own changes: it may not bring back "old", which the
            // first world has deleted meanwhile. For speed, the later save wins.
            other.Preferences.Save();
            // Left unsaved, so disposal writes it. That write must not put the first world's older
            // speed of 8 over the 9.
            one.Preferences.Set("labels", 1);
        }

        using var next = new World(new Outside { Data = files });
        Assert.Equal((9, 2, false), (next.Preferences.GetInt("speed"), next.Preferences.GetInt("size"), next.Preferences.Has("old")));
    }

    [Fact]
    public void WhatCannotBeSavedHoldsForThisRunAndIsTriedAgain()
    {
        var files = new TroubledFiles();
        files.WriteText("preferences.json", """{ "labels": "1" }""");
        // The line above wrote on this thread; its entry would spoil the last assertion.
        files.Writers.Clear();
        files.IsFull = true;
        using (var world = new World(new Outside { Data = files }))
        {
            int told = 0;
            world.Preferences.SaveFailed += _ => told++;
            world.Preferences.Set("speed", 8);
            // Nobody calls Save here: stepping the frames alone must lead to the attempt and
            // report its failure.
            Assert.True(world.Frames.StepUntil(() => told == 1, int.MaxValue));
            Assert.Equal(8, world.Preferences.GetInt("speed"));
            files.IsFull = false;
            int tries = files.Writers.Count;
            // More writers than before mean a new attempt, though no preference has changed since.
            Assert.True(world.Frames.StepUntil(() => files.Writers.Count > tries, int.MaxValue));
            // The repeated attempt must not be reported as another failure.
            Assert.Equal(1, told);
        }

        using var next = new World(new Outside { Data = files });
        Assert.Equal(8, next.Preferences.GetInt("speed"));
        // Every write since the list was cleared must have come from another thread, so that a
        // slow disk can't hold up the frames.
        Assert.DoesNotContain(Environment.CurrentManagedThreadId, files.Writers);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void PreferencesThatSomebodyElseHoldsAreNeverOverwritten(bool areHeldForLong)
    {
        var files = new TroubledFiles();
        files.WriteText("preferences.json", """{ "speed": "7", "labels": "0" }""");
        // The usual name for a set-aside copy is taken, so the next copy needs a number and this
        // one must stay untouched.
        files.WriteText("preferences.damaged.json", "earlier");
        // Held before the world is made, so the preferences can't be read at the start.
        files.IsHeld = true;
        using (var world = new World(new Outside { Data = files }))
        {
            world.Preferences.Set("labels", 1);
            // In one case the file is free again before the world ends, in the other it stays held
            // until after the disposal.
            files.IsHeld = areHeldForLong;
        }

        files.IsHeld = false;
        using var next = new World(new Outside { Data = files });
        // If the file came free in time, the old speed of 7 is kept beside the new labels. If not,
        // only the new value is there and speed falls back to 0; the old content is found in the
        // numbered copy.
        Assert.Equal((areHeldForLong ? 0 : 7, 1), (next.Preferences.GetInt("speed"), next.Preferences.GetInt("labels")));
        Assert.Equal("earlier", files.ReadText("preferences.damaged.json"));
        Assert.Equal("""{ "speed": "7", "labels": "0" }""", files.ReadText("preferences.damaged.2.json"));
    }

    [Fact]
    public void PreferencesSurviveARestartAndADamagedFile()
    {
        var files = new MemoryFiles();
        var warnings = new List<LogEntry>();
        // There is no Save: disposal at the end of the statement must write the value.
        using (var world = new World(new Outside { Data = files })) world.Preferences.Set("speed", 0.75f);
        using (var world = new World(new Outside { Data = files })) Assert.Equal(0.75f, world.Preferences.GetFloat("speed"));

        files.WriteText("preferences.json", "{\"speed\": ");
        var log = new Log();
        // Subscribed before the world exists, so that a warning given while it starts is caught
        // too.
        log.Written += warnings.Add;
        using (var world = new World(new Outside { Data = files, Log = log })) Assert.Equal(1, world.Preferences.GetFloat("speed", 1));
        Assert.Single(warnings);
    }

    /// <summary>
    /// Slashes are escaped, and a dot only at the beginning or end. A Windows device name such as
    /// Nul is reserved even with an extension, so its first letter is escaped; "console" merely
    /// begins like one and stays.
    /// </summary>
    [Theory]
    [InlineData("play-12 a", "play-12 a")]
    [InlineData("../../etc", "%2E.%2F..%2Fetc")]
    [InlineData("a.", "a%2E")]
    [InlineData("", "%")]
    [InlineData("Nul.tex", "%4Eul.tex")]
    [InlineData("console", "console")]
    public void NamesFromOutsideStayInsideTheirFolder(string text, string expected) => Assert.Equal(expected, FileStores.SafeName(text));

    /// <summary>
    /// The folder must work the same with and without a slash at its end.
    /// </summary>
    [Theory]
    [InlineData("")]
    [InlineData("/")]
    public void AFolderKeepsItsFilesAndNothingElse(string end)
    {
        string folder = Directory.CreateTempSubdirectory("files-").FullName;
        try
        {
            var files = new DiskFiles(folder + end);
            files.WriteText("plays/1.json", "{}");
            Assert.Equal(["plays/1.json"], files.List(""));
            // The neighbour's path begins with the same text as the folder's, so comparing
            // beginnings without the separator would let it through.
            Assert.Throws<ArgumentException>(() => files.Read("../" + Path.GetFileName(folder) + "2/secret"));
        }
        finally
        {
            Directory.Delete(folder, recursive: true);
        }
    }

    /// <summary>Windows lets nobody replace an open file.</summary>
    [Fact]
    public void AFileIsTheOldOneUntilTheNewOneIsWhole()
    {
        if (OperatingSystem.IsWindows()) return;
        string folder = Directory.CreateTempSubdirectory("files-").FullName;
        try
        {
            var files = new DiskFiles(folder);
            files.WriteText("progress", "old");
            using StreamReader before = File.OpenText(Path.Combine(folder, "progress"));
            // The reader above still has the old file open. It goes on reading "old" only if the
            // new content comes as another file that takes over the name.
            files.WriteText("progress", "new");
            Assert.Equal(("old", "new"), (before.ReadToEnd(), files.ReadText("progress")));
        }
        finally
        {
            Directory.Delete(folder, recursive: true);
        }
    }

    [Fact]
    public async Task AnAddressThatIsNoneOfTheWebGetsAnAnswerToo()
    {
        using var client = new WebClient();
        // The scheme is not one of HTTP; the caller gets status 0 and an empty body instead of an
        // exception.
        WebAnswer answer = await client.Send(new WebRequest("GET", new Uri("file:///etc/hostname")));
        Assert.Equal((0, 0), (answer.Status, answer.Body.Length));
    }
}
