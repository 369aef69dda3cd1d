/*
 * Checks the maths helpers against known numbers: headings, Euler angles, look rotations, curve
 * equality, damping and curve ends. The tests share no state and need no world. Where results are
 * rounded floats, they compare within a tolerance.
 */
using System.Numerics;

namespace Engine.Tests;

public class MathsTests
{
    [Theory]
    [InlineData(0, 0, 0, 1)]
    [InlineData(90, 1, 0, 0)]
    [InlineData(180, 0, 0, -1)]
    [InlineData(-90, -1, 0, 0)]
    public void HeadingTurnsClockwiseFromForward(float heading, float x, float y, float z)
    {
        Vector3 expected = new(x, y, z);
        // Heading 90 must turn +z into +x, and FromHeading must name the same direction without
        // going through a rotation.
        Assert.True(Vector3.Distance(expected, Vector3.Transform(Vector3.UnitZ, Angles.FromEuler(0, heading, 0))) < 1e-5f);
        Assert.True(Vector3.Distance(expected, Angles.FromHeading(heading)) < 1e-5f);
        // Goes through Difference because one heading has two names: 180 and -180 are no distance
        // apart.
        Assert.Equal(0, Angles.Difference(heading, Angles.Heading(expected)), 3);
    }

    /// <summary>
    /// At x = 90 or 270, y and z turn about the same line, so many pairs describe one rotation; the
    /// rows expect the whole turn in y and 0 in z.
    /// </summary>
    [Theory]
    [InlineData(20, 130, 310)]
    [InlineData(350, 10, 0)]
    [InlineData(90, 40, 0)]
    [InlineData(270, 200, 0)]
    public void EulerAnglesReadBack(float x, float y, float z) =>
        Assert.True(Vector3.Distance(new Vector3(x, y, z), Angles.ToEuler(Angles.FromEuler(x, y, z))) < 0.1f);

    [Fact]
    public void LookingAlongADirectionKeepsUpUp()
    {
        // The last two directions are parallel to the up axis, where a cross product with it
        // vanishes and gives no sideways direction.
        foreach (Vector3 forward in new Vector3[] { new(1, 0, 0), new(-1, 2, 0.5f), new(0, 1, 0), new(0, -1, 0) })
        {
            Quaternion look = Angles.Look(forward);
            Assert.True(Vector3.Distance(Vector3.Normalize(forward), Vector3.Transform(Vector3.UnitZ, look)) < 1e-5f);
            Assert.True(Vector3.Transform(Vector3.UnitY, look).Y >= -1e-5f);
        }

        Assert.Equal(90, Angles.Signed(Vector3.UnitZ, Vector3.UnitX, Vector3.UnitY), 3);
        // The short way from 10 to 350 goes back by 20, not forward by 340.
        Assert.Equal(-20, Angles.Difference(10, 350), 3);
    }

    [Fact]
    public void CurvesThroughNearlyTheSamePointsAreTheSame()
    {
        var curve = new BezierTuple(Vector3.Zero, Vector3.One, Vector3.UnitY);
        Assert.Equal(curve, new BezierTuple(new Vector3(0.01f, 0, 0), Vector3.One, Vector3.UnitY));
        Assert.NotEqual(curve, new BezierTuple(Vector3.Zero, Vector3.One, new Vector3(0, 1.04f, 0)));
    }

    [Fact]
    public void DampingArrivesWithoutOvershoot()
    {
        float value = 0, speed = 0;
        for (int i = 0; i < 200; i++)
        {
            float next = Blend.Damp(value, 10, ref speed, 0.3f, 1 / 45f);
            // The lower bound is the previous value, so a step backwards fails as well as one
            // beyond 10.
            Assert.InRange(next, value, 10);
            value = next;
        }

        Assert.Equal(10, value, 2);
    }

    [Fact]
    public void CurvesClampOrRepeat()
    {
        Assert.Equal([0f, 0.25f, 1f], new[] { -1f, 0.25f, 3f }.Select(Curve.Line(0, 1).At));
        Assert.Equal(0.5f, Curve.Line(0, 1, CurveWrap.Repeat).At(3.5f), 4);
    }
}
