/*
 * Checks how files are written in order, named, read back after damage and cleaned up. Tests of
 * overlapping writes give a world SlowFiles, which holds one write until GoOn is set. Run steps
 * the world until a task has ended, instead of blocking the thread that the world needs. Tests on
 * a real disk make a folder of their own and delete it even when they fail.
 */
using Engine;
using Engine.Rendering;
using Xunit;

namespace Orvane.Tests;

public sealed class FileTests : StoreFixture
{
    [Fact]
    public void Writes_of_one_file_keep_their_order()
    {
        var slow = new SlowFiles();
        using var other = new World(new Outside { Data = slow });
        using World.Scope scope = other.Enter();
        // None of these is awaited. The write of "0" is held, so the other four and the read have
        // to queue behind it; the read, asked for last, must find "4".
        Task[] writes = [.. Enumerable.Range(0, 5).Select(i => FileUtility.WriteFileAsync($"{i}", "overview", "user"))];
        Task<string> read = FileUtility.LoadFileAsync("overview", "user");
        for (int i = 0; i < 10; i++) other.Frames.Step();
        slow.GoOn.Set();
        Assert.True(other.Frames.StepUntil(() => read.IsCompleted, int.MaxValue));
        Assert.Equal("4", read.Result);
        Assert.Equal(["0", "1", "2", "3", "4"], slow.Written);
        Assert.All(writes, write => Assert.True(write.IsCompletedSuccessfully));
    }

    [Fact]
    public void A_write_waits_for_the_one_before_it_also_when_an_earlier_one_has_ended()
    {
        // The second write is held this time, so the first can end while the second still runs. A
        // queue that forgot the second as soon as the first had ended would let "2" go ahead of
        // "1".
        var slow = new SlowFiles { Held = "1" };
        using var other = new World(new Outside { Data = slow });
        using World.Scope scope = other.Enter();
        Task first = FileUtility.WriteFileAsync("0", "overview", "user"), second = FileUtility.WriteFileAsync("1", "overview", "user");
        Assert.True(other.Frames.StepUntil(() => first.IsCompleted, int.MaxValue));
        Task third = FileUtility.WriteFileAsync("2", "overview", "user");
        for (int i = 0; i < 10; i++)
        {
            other.Frames.Step();
            // The pauses give a third write that wrongly started early the time to be recorded, so
            // that the mistake shows.
            Thread.Sleep(5);
        }

        slow.GoOn.Set();
        Assert.True(other.Frames.StepUntil(() => second.IsCompleted && third.IsCompleted, int.MaxValue));
        Assert.Equal(["0", "1", "2"], slow.Written);
    }

    [Theory]
    [InlineData("../../etc")]
    [InlineData("a/b")]
    [InlineData("..")]
    [InlineData("CON:")]
    public void An_id_from_outside_is_one_folder_and_stays_inside(string id)
    {
        Run(FileUtility.WriteFileAsync("text", id, FileUtility.FolderOf(id, FileUtility.PlaysFolder)));
        string name = Assert.Single(world.Outside.Data.List(""), name => !name.StartsWith("preferences"));
        // Three parts mean two folders and a file. A slash left in the id would add a part.
        Assert.Equal(3, name.Split('/').Length);
        Assert.DoesNotContain(name.Split('/'), part => part is "." or "..");
        // The raw id is used again, so writing and looking up must turn it into the same name.
        Assert.True(FileUtility.FileExists(id, FileUtility.FolderOf(id, FileUtility.PlaysFolder)));
    }

    [Fact]
    public void A_preview_that_cannot_be_used_counts_as_missing()
    {
        PlayData play = ConfigDeserializer.LoadConfig(DiskFiles.Shipped.ReadText("playbooks/ultimate.json")!).PlaysById.Values[0];
        Globals.SetLastUserId("me");
        var picture = new PixelImage(FileUtility.PreviewWidth, FileUtility.PreviewHeight);
        // A single value serves as the mark by which the picture is recognised after loading.
        picture.Pixels[7] = 200;
        Run(FileUtility.SavePlayPreviewImageAsync(play, picture));
        Assert.Equal(200, Run(FileUtility.LoadPlayPreviewImageAsync(play))!.Pixels[7]);

        // A hundred zero bytes take the place of the saved picture. Loading must give null and
        // still end without an exception, because Run also demands success.
        world.Outside.Cache.Write(FileUtility.PlayPreviewImageFullPath(play), new byte[100]);
        Assert.Null(Run(FileUtility.LoadPlayPreviewImageAsync(play)));
    }

    [Fact]
    public void A_changed_play_gets_a_preview_of_its_own()
    {
        string document = Sketch.Document(Sketch.Option()).Replace("\"id\":\"p\"", "\"id\":\"a*b\",\"lastModified\":\"2024-01-01T06:00:00Z\"");
        // The asterisk is dropped from the id. The number is the day of the last change, counted
        // from 30 December 1899: 45292 is 1 January 2024, and six o'clock adds a quarter. A later
        // change therefore gives another name.
        Assert.Equal("ab-45292.25.tex", FileUtility.PlayPreviewImageFileName(new PlayData(Sketch.Json(document))));
    }

    /// <summary>What a power cut leaves behind beside the file must neither be read nor be in the way.</summary>
    [Fact]
    public void A_crash_while_writing_leaves_the_old_settings()
    {
        string folder = Directory.CreateTempSubdirectory("orvane-test-").FullName;
        try
        {
            var files = new DiskFiles(folder);
            using (var before = new World(new Outside { Data = files })) before.Preferences.Set("settings.CAMERA_FREE_PRESET", 3);
            // Half a JSON text under a name for unfinished writes, beside the complete file that
            // the first world left.
            File.WriteAllText(Path.Combine(folder, "preferences.json.0123.new"), "{\"settings.CAMERA_FREE_PR");

            using var after = new World(new Outside { Data = files });
            using World.Scope scope = after.Enter();
            OrvaneStore.Instance.Dispatch(ACTIONS.INITIALIZE_SETTINGS_FROM_STORAGE);
            Assert.Equal(3, OrvaneStore.Instance.appState.SettingsState.GetSetting<int>(SETTINGS.CAMERA_FREE_PRESET));
            after.Preferences.Save();
            Assert.Equal(["preferences.json"], files.List(""));
        }
        finally
        {
            Directory.Delete(folder, recursive: true);
        }
    }

    [Fact]
    public void The_log_of_a_long_run_stays_small_and_keeps_the_end()
    {
        string folder = Directory.CreateTempSubdirectory("orvane-test-").FullName;
        try
        {
            var told = new Log();
            var file = new LogFile(told, folder, alsoToConsole: false, mostLetters: 1000);
            for (int i = 0; i < 500; i++) told.Message($"line {i}");
            // Closing comes first, so that all lines are in the file when it is read. The message
            // after it must not throw, although nobody writes it down any more.
            file.Dispose();
            told.Message("too late, and yet no reason to fail");
            // The 500 lines have 3890 letters even without line ends, so some must have been
            // dropped to stay below 2200. The sum covers all files in the folder.
            Assert.InRange(Directory.GetFiles(folder).Sum(each => new FileInfo(each).Length), 1000, 2200);
            Assert.EndsWith("line 499", File.ReadAllText(file.Path!).TrimEnd());
        }
        finally
        {
            Directory.Delete(folder, recursive: true);
        }
    }

    [Fact]
    public void What_broken_writes_left_behind_is_removed_and_what_a_second_copy_writes_now_is_not()
    {
        string folder = Directory.CreateTempSubdirectory("orvane-test-").FullName;
        try
        {
            string old = Path.Combine(folder, "a.json.0123.new"), young = Path.Combine(folder, "b.json.4567.new");
            foreach (string path in (string[])[old, young]) File.WriteAllText(path, "{");
            // Both names look alike, so age has to decide: a day old is left over, a fresh one may
            // belong to a copy that is still writing.
            File.SetLastWriteTimeUtc(old, DateTime.UtcNow.AddDays(-1));
            new DiskFiles(folder).DeleteLeftovers();
            Assert.Equal([young], Directory.GetFiles(folder));
        }
        finally
        {
            Directory.Delete(folder, recursive: true);
        }
    }

    /// <summary>
    /// A task that ended with an exception fails the test here as well, not only one that does not
    /// end.
    /// </summary>
    void Run(Task task) => Assert.True(world.Frames.StepUntil(() => task.IsCompleted, int.MaxValue) && task.IsCompletedSuccessfully);

    T Run<T>(Task<T> task)
    {
        // Without the cast this method would choose itself again and never end.
        Run((Task)task);
        return task.Result;
    }

    /// <summary>One write waits until it is let go.</summary>
    sealed class SlowFiles : IFileStore
    {
        readonly MemoryFiles files = new();
        /// <summary>
        /// The text of the write to hold, not a file name. The world must write on another thread
        /// than the test's, which would otherwise wait here before it could set GoOn.
        /// </summary>
        public string Held { get; init; } = "0";
        public ManualResetEventSlim GoOn { get; } = new();
        public List<string> Written { get; } = [];

        public bool Exists(string name) => files.Exists(name);
        public byte[]? Read(string name) => files.Read(name);
        public void Delete(string name) => files.Delete(name);
        public void Move(string name, string to) => files.Move(name, to);
        public void DeleteFolder(string name) => files.DeleteFolder(name);
        public IReadOnlyList<string> List(string folder) => files.List(folder);

        public void Write(string name, ReadOnlySpan<byte> content)
        {
            files.Write(name, content);
            // Only names that begin with "user" are held and recorded; whatever else the world
            // saves passes straight through.
            if (!name.StartsWith("user")) return;
            string text = System.Text.Encoding.UTF8.GetString(content);
            if (text == Held) GoOn.Wait();
            // Recorded after the wait, so the list shows the order in which writes ended. The lock
            // is there because they may end on different threads.
            lock (Written) Written.Add(text);
        }
    }
}
