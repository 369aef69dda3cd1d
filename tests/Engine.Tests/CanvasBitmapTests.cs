/*
 * Checks that CanvasBitmap clips touched areas to its bounds, skips those outside and reports only
 * changes after a given version.
 */
using Engine.Rendering;

namespace Engine.Tests;

public class CanvasBitmapTests
{
    [Fact]
    public void EachReaderGetsWhatChangedSinceItsOwnVersion()
    {
        var bitmap = new CanvasBitmap(100, 50);
        var parts = new List<PixelArea>();
        bitmap.Touch(bitmap.Whole);
        int seen = bitmap.Version;
        bitmap.Touch(new PixelArea(90, 40, 20, 20));
        bitmap.Touch(new PixelArea(200, 0, 5, 5));
        bitmap.CollectChanges(seen, parts);
        Assert.Equal([new PixelArea(90, 40, 10, 10)], parts);

        // Forty single points later, the answer is the whole bitmap instead of a long list.
        for (int i = 0; i < 40; i++) bitmap.Touch(new PixelArea(i, 0, 1, 1));
        parts.Clear();
        bitmap.CollectChanges(seen, parts);
        Assert.Equal([bitmap.Whole], parts);
    }
}
