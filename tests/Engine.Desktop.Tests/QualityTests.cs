using Engine.Desktop.Graphics;

namespace Engine.Desktop.Tests;

public class QualityTests
{
    [Fact]
    public void QualityGivesWayWhenPicturesAreLateAndSettles()
    {
        var keeper = new QualityKeeper(0);
        // Hitches change nothing, however many there are in a day.
        for (int i = 0; i < 3000; i++) keeper.Note(i % 60 < 6 ? 50 : 0.6f);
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
    [InlineData(30, 1)]
    [InlineData(60, 1)]
    [InlineData(60, 3)]
    [InlineData(75, 2)]
    [InlineData(144, 1)]
    [InlineData(144, 3)]
    public void AGoodCardSoonShowsItsBestAndDoesSoAgainAfterHitches(float rate, int ahead)
    {
        var display = new PretendedDisplay(rate, ahead);
        QualityKeeper keeper = QualityKeeper.For(isSoftware: false);
        Show(seconds: 3);
        Assert.Equal(0, keeper.Level);

        // Another program takes the machine again and again, and then leaves it alone.
        for (int i = 0; i < 30; i++) Show(0.01f, working: 0.12f);
        Show(seconds: 90);
        Assert.Equal(0, keeper.Level);

        void Show(float seconds, float working = 0.003f) => display.Run(seconds, working, _ => 0.004f, keeper);
    }

    [Theory]
    [InlineData(30, 0.038f, 5, 0)]
    [InlineData(60, 0.038f, 5, 0)]
    [InlineData(60, 0.007f, 1, 40)]
    [InlineData(75, 0.038f, 5, 0)]
    [InlineData(144, 0.038f, 5, 0)]
    [InlineData(144, 0.009f, 1, 40)]
    public void AWeakCardBeginsAtAPictureThatItCanDrawAndHardlyTriesBetterOnes(float rate, float second, int weakest, int tries)
    {
        var display = new PretendedDisplay(rate, ahead: 2);
        QualityKeeper keeper = QualityKeeper.For(isSoftware: false);
        int best = 0;
        // Samples for each pixel take five times as long as none, and each level after that two thirds of the one before.
        display.Run(60, working: 0.003f, level => level == 0 ? 5 * second : second * MathF.Pow(0.67f, level - 1), keeper, () => best += keeper.Level == 0 ? 1 : 0);
        Assert.InRange(keeper.Level, 1, weakest);
        Assert.InRange(best, 0, tries);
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

    /// <summary>
    /// A display that takes a picture at each of its beats, and a card that draws beside the program. The program waits once it is some
    /// pictures ahead, and hears two pictures later how long the card drew.
    /// </summary>
    sealed class PretendedDisplay(float rate, int ahead)
    {
        readonly DisplayPace pace = new(1 / rate, 1f / 45);
        readonly List<double> shown = [];
        readonly Queue<float> drawn = new([0, 0]);
        double now, cardIsFree;

        public void Run(float seconds, float working, Func<int, float> drawing, QualityKeeper keeper, Action? each = null)
        {
            for (double end = now + seconds; now < end; each?.Invoke())
            {
                double start = now;
                float card = drawing(keeper.Level);
                drawn.Enqueue(card);
                now += working;
                cardIsFree = Math.Max(now, cardIsFree) + card;
                double beat = Math.Ceiling(cardIsFree * rate);
                shown.Add(shown.Count > 0 ? Math.Max(beat, shown[^1] + 1) : beat);
                if (shown.Count > ahead) now = Math.Max(now, shown[^(ahead + 1)] / rate);
                keeper.Note(pace.ShareOf(drawn.Dequeue(), (float)(now - start)));
            }
        }
    }
}
