/*
 * Cuts a wide mesh into pieces and checks that the reordered indices lose nothing, and that each
 * piece's sphere and material slot fit its triangles.
 */
using System.Numerics;
using Engine.Desktop.Graphics;
using Engine.Rendering;

namespace Engine.Desktop.Tests;

public class MeshPieceTests
{
    [Fact]
    public void WideMeshesFallIntoPiecesThatHoldEveryTriangleOnce()
    {
        const int Side = 40;
        var points = new List<Vector3>();
        // Lays out 1600 small triangles 5 m apart; number 41 begins at (5, 0, 5).
        for (int i = 0; i < Side * Side; i++)
            points.AddRange([new(i % Side * 5, 0, i / Side * 5), new(i % Side * 5, 0, i / Side * 5 + 1), new(i % Side * 5 + 1, 0, i / Side * 5)]);
        uint[] indices = [.. Enumerable.Range(0, points.Count).Select(i => (uint)i)];
        // The first 1000 triangles use slot 0 and the other 600 slot 1.
        var mesh = new Mesh { Positions = [.. points], Indices = indices, Parts = [new(0, 3000, 0), new(3000, indices.Length - 3000, 1)] };

        (uint[] sorted, MeshPiece[]? pieces) = MeshPiece.Cut(mesh);
        Assert.NotNull(pieces);
        // Each index occurs once in the mesh, so sorting must give back the same list.
        Assert.Equal(indices, sorted.Order());
        Assert.Equal(indices.Length, pieces.Sum(piece => piece.Part.Count));
        Assert.All(pieces, piece =>
        {
            IEnumerable<uint> own = sorted.Skip(piece.Part.Start).Take(piece.Part.Count);
            Assert.All(own, index => Assert.True(Vector3.Distance(mesh.Positions[index], piece.Center) <= piece.Radius + 1e-3f));
            // A piece must not mix slots.
            Assert.All(own, index => Assert.Equal(piece.Part.Slot, index < 3000 ? 0 : 1));
        });
    }
}
