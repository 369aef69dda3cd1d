/*
 * Checks two ways of covering an area without a window: Cells turns ovals into rectangles, and
 * Lump encloses a mesh in spheres. Both tests probe points that must be covered and bound what is
 * covered needlessly.
 */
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
        // The first oval reaches from -130 to 131 and holds the second, so their shared ground
        // must still be given once; the third lies far off.
        var cells = new Cells(2);
        (Vector2 Middle, Vector2 Half)[] ovals = [(new(0.5f, -1), new(130.5f, 20)), (new(1, 3), new(2, 0.5f)), (new(401, 9), new(1, 1))];
        foreach ((Vector2 middle, Vector2 half) in ovals) cells.Add(middle, half);
        var found = new List<Rect>();
        cells.Visit(found.Add);
        foreach ((Vector2 middle, Vector2 half) in ovals)
            for (float turn = 0; turn < MathF.Tau; turn += 0.05f)
                Assert.Single(found, area => area.Contains(middle + half * 0.99f * new Vector2(MathF.Cos(turn), MathF.Sin(turn))));
        // The oval fills 79 percent of its bounding rectangle, so at most 88 percent allows a
        // ragged edge but not the whole rectangle.
        Assert.InRange(found.Sum(area => area.Width * area.Height), MathF.PI * 130.5f * 20, 0.88f * 4 * 130.5f * 20);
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
        // One sphere round board and post together would have its middle at (3, 2) and a radius of
        // 3.6, and would hold this point.
        Assert.False(IsHeld(new Vector3(2, 3, 0)));

        bool IsHeld(Vector3 point) => lumps.Any(lump => Vector3.Distance(lump.Center, point) < lump.Radius + 0.001f);
    }
}
