using System.Numerics;
using Engine.Desktop.Graphics;
using Engine.Rendering;

namespace Engine.Desktop.Tests;

/// <summary>What is drawn only where something stands must be drawn wherever it stands.</summary>
public class CoverTests
{
    [Fact]
    public void CellsGiveEachPlaceOnceAlsoAcrossBlocksAndLeftOfTheMiddle()
    {
        var cells = new Cells(2);
        cells.Add(new Vector2(-130.5f, -3), new Vector2(131, 1));
        cells.Add(new Vector2(-1, -1), new Vector2(3, 0.5f));
        cells.Add(new Vector2(400, 8), new Vector2(402, 10));
        var found = new List<Rect>();
        cells.Visit(found.Add);
        Assert.Equal(3 * 264 * 2 + 4, found.Sum(area => area.Width * area.Height));
        Assert.Equal((-132, 402), (found.Min(area => area.X), found.Max(area => area.Right)));
        Assert.All(found, area => Assert.Single(found, other => other.X < area.Right && area.X < other.Right && other.Y == area.Y));
    }

    [Fact]
    public void LumpsHoldLongBoardsWholeAndLeaveTheAirAroundThemFree()
    {
        // A board of two triangles, four metres wide, and a post without width to its right.
        var mesh = new Mesh
        {
            Positions = [new(0, 0, 0), new(4, 0, 0), new(4, 1, 0), new(0, 1, 0), new(6, 0, 0), new(6, 4, 0)],
            Indices = [0, 1, 2, 0, 2, 3, 4, 5, 4],
        };
        Lump[] lumps = Lump.Of(mesh);
        for (float x = 0; x <= 4; x += 0.1f)
            for (float y = 0; y <= 1; y += 0.1f) Assert.True(IsHeld(new Vector3(x, y, 0)), $"{x}, {y}");
        for (float y = 0; y <= 4; y += 0.1f) Assert.True(IsHeld(new Vector3(6, y, 0)), $"post, {y}");
        Assert.False(IsHeld(new Vector3(2, 3, 0)));

        bool IsHeld(Vector3 point) => lumps.Any(lump => Vector3.Distance(lump.Center, point) < lump.Radius + 0.001f);
    }
}
