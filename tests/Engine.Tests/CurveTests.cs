/*
 * Checks the curve, line, timing and range helpers with plain numbers. The instance of
 * ParameterizedBezier and the static functions of the same names are compared with each other,
 * since both must lead along the same path.
 */
using System.Numerics;

namespace Engine.Tests;

public sealed class CurveTests
{
    [Fact]
    public void EqualSharesOfABentPathAreEqualDistances()
    {
        Vector3 start = default, end = new(10, 0, 0), control = new(10, 0, 20);
        var path = new ParameterizedBezier(start, end, control);
        // Straight distances between points at equal shares; on a curve that was not evened out
        // they would differ widely.
        float[] lengths = [.. Enumerable.Range(1, 50).Select(i => Vector3.Distance(
            path.LinearizedQuadraticBezierCurve((i - 1) / 50f), path.LinearizedQuadraticBezierCurve(i / 50f)))];

        Assert.InRange(lengths.Max() / lengths.Min(), 1, 1.05f);
        Assert.Equal(path.GetTotalCurveDistance(), lengths.Sum(), 0.05f);
        foreach (float share in new[] { -0.2f, 0.3f, 0.5f, 0.9f, 1.3f })
        {
            Vector3 single = ParameterizedBezier.LinearizedQuadraticBezierCurve(start, end, control, share);
            Assert.True(Vector3.Distance(path.LinearizedQuadraticBezierCurve(share), single) < 0.03f);
        }

        // The lowest index is 1, not 0, so the point before it exists.
        Assert.Equal(1, path.GetLineIndexStartingAtLinearizedPercent(0));
        Assert.Equal(99, path.GetLineIndexStartingAtLinearizedPercent(1));
        Assert.Equal(path.GetTotalCurveDistance(), ParameterizedBezier.approximateLengthOfQuadraticBezierCurve(start, end, control, 400), 0.01f);
        Assert.Equal(path.LinearizedQuadraticBezierCurve(0.5f), path.GetPointAtDistanceAlongPath(path.GetTotalCurveDistance() / 2));
        // The path is shorter than 100, so a distance beyond it stops at the end.
        Assert.Equal(end, path.GetPointAtDistanceAlongPath(100));
    }

    [Fact]
    public void APathWithoutLengthStaysAtItsStart()
    {
        var point = new Vector3(1, 2, 3);
        // With no length to divide by, a share must still give the point and not NaN.
        Assert.Equal(point, ParameterizedBezier.LinearizedQuadraticBezierCurve(point, point, point, 0.5f));
    }

    /// <summary>
    /// Crossing diagonals meet either way. Pieces that only touch at an end count just with ends,
    /// and pieces that overlap on one line do not count at all.
    /// </summary>
    [Theory]
    [InlineData(0, 0, 4, 4, 0, 4, 4, 0, true, true)]
    [InlineData(0, 0, 2, 2, 2, 2, 4, 0, true, false)]
    [InlineData(0, 0, 4, 0, 1, 0, 3, 0, false, false)]
    public void PiecesIntersect(float ax, float ay, float bx, float by, float cx, float cy, float dx, float dy, bool withEnds, bool withoutEnds)
    {
        Assert.Equal(withEnds, Lines.AreLinesIntersecting(new(ax, ay), new(bx, by), new(cx, cy), new(dx, dy), true));
        Assert.Equal(withoutEnds, Lines.AreLinesIntersecting(new(ax, ay), new(bx, by), new(cx, cy), new(dx, dy), false));
    }

    [Fact]
    public void TimingCurvesStartAtTheStartAndEndAtTheEndWithoutAJump()
    {
        foreach (Func<float, float> curve in (Func<float, float>[])
            [TimingCurves.Linear, TimingCurves.EaseIn, TimingCurves.EaseOut, TimingCurves.EaseInOut, TimingCurves.EaseOutBounce])
        {
            Assert.Equal(0, curve(0), 4);
            Assert.Equal(1, curve(1), 4);
            // The lower bound is negative because the bounce falls back on its way.
            for (float x = 0; x < 1; x += 0.01f) Assert.InRange(curve(x + 0.01f) - curve(x), -0.06f, 0.08f);
        }
    }

    [Fact]
    public void AnInvertedRangeCountsFromItsUpperEnd()
    {
        var range = new FloatRange(0, 10, Inverted: true);
        // Normalize stops at the ends, so -1 gives 1 and not 1.1. Scale does not: 1.5 gives 10 -
        // 15 = -5.
        Assert.Equal((0.75f, 7.5f, 1f, -5f), (range.Normalize(2.5f), range.Scale(0.25f), range.Normalize(-1), range.Scale(1.5f)));
        Assert.Equal(0.5f, FloatRange.ScaleBetweenRanges(15, new(10, 20), new(0, 1, true)));
    }
}
