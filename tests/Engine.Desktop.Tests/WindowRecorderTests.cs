/*
 * Checks how WindowRecorder names, keeps and saves its films, and how several recorders get along
 * in one folder. Each test has a temporary folder and an entered world of its own; Start makes
 * recorders that all work in that folder and save into its "videos". Saving ends only while the
 * world's frames are stepped, so tests wait with StepUntil until the callback has been called.
 */
using Engine.Desktop.Recording;

namespace Engine.Desktop.Tests;

public sealed class WindowRecorderTests : IDisposable
{
    readonly string folder = Directory.CreateTempSubdirectory("film-").FullName, film, videos;
    readonly World world = new();
    readonly World.Scope scope;

    /// <summary>
    /// The field initializers have run by now, so folder and world exist and the rest can be
    /// derived from them.
    /// </summary>
    public WindowRecorderTests() => (film, videos, scope) = (Path.Combine(folder, "film.mp4"), Path.Combine(folder, "videos"), world.Enter());

    public void Dispose()
    {
        // The scope goes before the world that it belongs to, and the folder last.
        scope.Dispose();
        world.Dispose();
        Directory.Delete(folder, recursive: true);
    }

    [Theory]
    [InlineData("Überzahl 2-1", "Überzahl 2-1 2026-05-09 10.30.05.mp4")]
    [InlineData("../Give/Go: \"deep\"?", "Give Go deep 2026-05-09 10.30.05.mp4")]
    [InlineData("??", "2026-05-09 10.30.05.mp4")]
    public void AFilmIsCalledLikeItsPlayWhateverThatIsCalled(string play, string expected) =>
        Assert.Equal(expected, WindowRecorder.FileName(play, new DateTime(2026, 5, 9, 10, 30, 5)));

    [Fact]
    public void WhoHasSavedAFilmCanSaveTheNextOneToo()
    {
        // A film that lies there already is taken up by Start as the preview, and its text shows
        // later whether the right bytes were saved.
        File.WriteAllText(film, "first");
        WindowRecorder recorder = Start();
        for (int i = 0; i < 2; i++)
        {
            // Null means that no answer has come yet; an empty text means that the film was saved.
            string? problem = null;
            recorder.SavePreview(text => problem = text);
            // It stays until it is known to be saved.
            Assert.False(recorder.DiscardPreview());
            Assert.True(world.Frames.StepUntil(() => problem != null));
            // Once saved, the preview is the copy among the videos. The second round deletes
            // nothing first but finds that copy gone, so saving must still have the film's bytes
            // from elsewhere.
            Assert.Equal(("", videos, "first"), (problem, Path.GetDirectoryName(recorder.PreviewFilePath), File.ReadAllText(recorder.PreviewFilePath)));
            // Whoever has deleted it by mistake saves it once more.
            File.Delete(recorder.PreviewFilePath);
        }

        recorder.StartRecording("next");
        // A new recording goes back to the working file and leaves the saved film alone.
        Assert.Equal(film, recorder.PreviewFilePath);
    }

    /// <summary>Sharing a film saves it, too.</summary>
    [Fact]
    public void AFilmThatIsSavedAndSharedAtOnceIsSavedOnce()
    {
        // 64 MiB, so that the second request can come while the first is still copying.
        const int Long = 64 << 20;
        File.WriteAllBytes(film, new byte[Long]);
        WindowRecorder recorder = Start();
        var problems = new List<string>();
        recorder.SavePreview(problems.Add);
        recorder.SavePreview(problems.Add);
        Assert.True(world.Frames.StepUntil(() => problems.Count == 2));
        Assert.Equal(["", ""], problems);
        // Both callers get their answer, yet there is just one file: the second request makes no
        // copy of its own.
        Assert.Equal([recorder.PreviewFilePath], Directory.GetFiles(videos));
        Assert.Equal(Long, new FileInfo(recorder.PreviewFilePath).Length);
    }

    /// <summary>After another sign-in the recorder is asked anew whether it can record.</summary>
    [Fact]
    public void AFilmGoesOnWhenItsPanelIsMadeAnew()
    {
        WindowRecorder recorder = Start();
        recorder.StartRecording("play");
        RecorderEvent? told = null;
        // Attached only after the start, so what it hears comes from Initialize.
        recorder.Happened += (happened, _) => told = happened;
        recorder.Initialize();
        Assert.Equal((film, RecorderEvent.Started), (recorder.PreviewFilePath, told));
    }

    [Fact]
    public void EachCopyOfTheProgramHasAFilmOfItsOwn()
    {
        File.WriteAllText(film, "left by a copy that has ended");
        WindowRecorder first = Start(), second = Start();
        // The first recorder holds the film that was left; the second may not take it and has no
        // preview.
        Assert.Equal((true, false), (first.IsPreviewAvailable, second.IsPreviewAvailable));
        second.StartRecording("play");
        Assert.NotEqual(film, second.PreviewFilePath);
        Assert.True(File.Exists(film));

        // Nobody has the second film any more.
        File.WriteAllText(second.PreviewFilePath, "cut off");
        // Quitting frees both films, so two new recorders find one each.
        world.Quit();
        first = Start();
        second = Start();
        Assert.True(first.IsPreviewAvailable && second.IsPreviewAvailable);
        Assert.NotEqual(first.PreviewFilePath, second.PreviewFilePath);
    }

    WindowRecorder Start()
    {
        var recorder = new WindowRecorder(folder, "", videos);
        recorder.Initialize();
        return recorder;
    }
}
