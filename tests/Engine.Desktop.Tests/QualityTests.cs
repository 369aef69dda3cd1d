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
    [InlineData(1, 0)]
    [InlineData(QualityKeeper.SoftwareMost, 1)]
    public void ProcessorsThatDrawKeepTimeForOtherWork(float most, int level)
    {
        var keeper = new QualityKeeper(0, most);
        for (int i = 0; i < 60; i++) keeper.Note(keeper.Level == 0 ? 0.95f : 0.7f);
        Assert.Equal(level, keeper.Level);
    }
}
