using Engine.Desktop.Recording;

namespace Engine.Desktop.Tests;

public class FilmNameTests
{
    [Theory]
    [InlineData("Überzahl 2-1", "Überzahl 2-1 2026-05-09 10.30.05.mp4")]
    [InlineData("../Give/Go: \"deep\"?", "Give Go deep 2026-05-09 10.30.05.mp4")]
    [InlineData("??", "2026-05-09 10.30.05.mp4")]
    public void AFilmIsCalledLikeItsPlayWhateverThatIsCalled(string play, string expected) =>
        Assert.Equal(expected, WindowRecorder.FileName(play, new DateTime(2026, 5, 9, 10, 30, 5)));
}
