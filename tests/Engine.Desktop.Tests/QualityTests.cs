using Engine.Desktop.Graphics;

namespace Engine.Desktop.Tests;

public class QualityTests
{
    [Fact]
    public void QualityGivesWayWhenPicturesAreLateAndSettles()
    {
        var keeper = new QualityKeeper(0);
        // One hitch changes nothing.
        keeper.Note(50);
        for (int i = 0; i < 30; i++) keeper.Note(0.6f);
        Assert.Equal(0, keeper.Level);

        // A machine that only manages the third level.
        var levels = new List<int>();
        for (int i = 0; i < 6000; i++)
        {
            keeper.Note(keeper.Level < 2 ? 1.5f : 0.4f);
            levels.Add(keeper.Level);
        }

        Assert.InRange(levels.Count(level => level < 2), 1, 600);
        Assert.Equal(2, levels.Max());
    }

    [Theory]
    [InlineData(30)]
    [InlineData(40)]
    [InlineData(60)]
    [InlineData(75)]
    [InlineData(120)]
    [InlineData(144)]
    public void QualityFollowsTheCardAndNotTheDisplayThatItWaitsFor(float rate)
    {
        var pace = new DisplayPace(1 / rate, 1f / 45);
        var keeper = new QualityKeeper(0);
        Show(worked: 0.004f, beats: 1, pictures: 3600);
        Assert.Equal(0, keeper.Level);

        // Another program takes the machine for a moment; then all is as before.
        Show(worked: 0.004f, beats: 6, pictures: 40);
        Assert.InRange(keeper.Level, 1, 2);
        Show(worked: 0.004f, beats: 1, pictures: 3600);
        Assert.Equal(0, keeper.Level);

        // The card needs longer than the program's step, which no display hides.
        Show(worked: 0.04f, beats: MathF.Ceiling(0.04f * rate), pictures: 200);
        Assert.True(keeper.Level > 2);

        void Show(float worked, float beats, int pictures)
        {
            for (int i = 0; i < pictures; i++) keeper.Note(pace.ShareOf(worked, beats / rate));
        }
    }

    [Theory]
    [InlineData(1, 0)]
    [InlineData(QualityKeeper.SoftwareMost, 1)]
    public void ProcessorsThatDrawKeepTimeForOtherWork(float most, int level)
    {
        var keeper = new QualityKeeper(0, most);
        for (int i = 0; i < 60; i++) keeper.Note(keeper.Level == 0 ? 0.95f : 0.7f);
        Assert.Equal(level, keeper.Level);
    }
}
