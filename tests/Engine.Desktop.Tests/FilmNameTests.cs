/*
 * Checks how WindowRecorder names films and which file it points to as the preview. The recorder
 * works in a temporary folder on film.mp4, and the tests play the encoder by writing that file
 * themselves. Saving reports back through a callback while the world is stepped.
 */
using Engine.Desktop.Recording;

namespace Engine.Desktop.Tests;

public class FilmNameTests
{
    /// <summary>
    /// Characters that a file name cannot hold become single spaces, and those at the ends vanish.
    /// A name with nothing left gives the time alone, without a space before it.
    /// </summary>
    [Theory]
    [InlineData("Überzahl 2-1", "Überzahl 2-1 2026-05-09 10.30.05.mp4")]
    [InlineData("../Give/Go: \"deep\"?", "Give Go deep 2026-05-09 10.30.05.mp4")]
    [InlineData("??", "2026-05-09 10.30.05.mp4")]
    public void AFilmIsCalledLikeItsPlayWhateverThatIsCalled(string play, string expected) =>
        Assert.Equal(expected, WindowRecorder.FileName(play, new DateTime(2026, 5, 9, 10, 30, 5)));

    [Fact]
    public void WhoHasSavedAFilmCanSaveTheNextOneToo()
    {
        // Until the film is saved, saved points to the film itself, so the clean-up has a valid
        // path even if the test fails early.
        string folder = Directory.CreateTempSubdirectory("film-").FullName, film = Path.Combine(folder, "film.mp4"), saved = film;
        using var world = new World();
        using World.Scope scope = world.Enter();
        var recorder = new WindowRecorder(folder, "WhoHasSavedAFilm");
        try
        {
            File.WriteAllText(film, "first");
            recorder.Initialize();
            string? problem = null;
            recorder.SavePreview(text => problem = text);
            Assert.True(world.Frames.StepUntil(() => problem != null));
            saved = recorder.PreviewFilePath;
            // An empty text means that saving went well. The preview path now leads to the saved
            // copy, and the next recording must lead it back to film.mp4.
            Assert.Equal(("", "first"), (problem, File.ReadAllText(saved)));
            recorder.StartRecording("next");
            Assert.Equal(film, recorder.PreviewFilePath);
        }
        finally
        {
            File.Delete(saved);
            Directory.Delete(folder, recursive: true);
        }
    }

    /// <summary>After another sign-in the recorder is asked anew whether it can record.</summary>
    [Fact]
    public void AFilmGoesOnWhenItsPanelIsMadeAnew()
    {
        string folder = Directory.CreateTempSubdirectory("film-").FullName, film = Path.Combine(folder, "film.mp4");
        using var world = new World();
        using World.Scope scope = world.Enter();
        var recorder = new WindowRecorder(folder, "");
        try
        {
            recorder.Initialize();
            recorder.StartRecording("play");
            // The open file stands for a recording in progress. It is closed at the end of the try
            // block, before the folder is deleted.
            using var running = new FileStream(film, FileMode.Create, FileAccess.ReadWrite, FileShare.Read);
            RecorderEvent? told = null;
            // Listening begins after the start, so the event can only come from the second
            // Initialize.
            recorder.Happened += (happened, _) => told = happened;
            recorder.Initialize();
            Assert.Equal((film, RecorderEvent.Started), (recorder.PreviewFilePath, told));
        }
        finally
        {
            Directory.Delete(folder, recursive: true);
        }
    }
}
