/*
 * Checks Stillness, which is told of the camera and the scenery at every frame and says whether
 * the view rests, and which strip of the kept scenery is next. The tests change eye, look or
 * scenery and then call Wait, which notes them for some frames and returns the answer after the
 * last. CloudDrift, which holds back the wind for kept shadows, is checked by itself.
 */
using System.Numerics;
using Engine.Desktop.Graphics;
using Engine.Rendering;

namespace Engine.Desktop.Tests;

public class StillnessTests
{
    /// <summary>
    /// The sums below divide this by a distance of 10, so a move of one metre counts as 60 pixels.
    /// </summary>
    const float PixelsPerMetre = 600;

    readonly Stillness stillness = new();
    readonly Camera camera = new();
    Vector3 eye = new(0, 5, 0);
    Quaternion look = Quaternion.Identity;
    int scenery;

    [Fact]
    public void SceneryIsDrawnStripByStripOnceTheCameraRests()
    {
        // Three equal frames are not enough; the fourth is the first that counts as still.
        Assert.False(Wait(3));
        Assert.True(Wait(1) && stillness.IsFirst);
        var drawn = new HashSet<int>();
        for (int i = 0; i < Stillness.Strips; i++)
        {
            Wait(1);
            drawn.Add(stillness.Strip);
        }

        // As many different strips as there were frames: none came twice in the round.
        Assert.Equal(Enumerable.Range(0, Stillness.Strips), drawn.Order());
        Assert.True(Wait(1) && stillness.IsComplete);
    }

    [Theory]
    [InlineData(0, 1)]
    [InlineData(45, 8)]
    public void CloudsDriftOnInEachStripAndMoreSeldomWhereNoSkyIsSeen(float down, int pace)
    {
        look = Quaternion.CreateFromAxisAngle(Vector3.UnitX, down * Angles.ToRadians);
        // Four frames to come to rest and one round for the first drawing; only then does the
        // drift of the clouds set the pace.
        Wait(4 + Stillness.Strips);
        var drawn = new List<int>();
        for (int i = 0; i < pace * Stillness.Strips; i++)
        {
            Wait(1);
            if (stillness.IsDue) drawn.Add(stillness.Strip);
        }

        // The list also proves the order and the number: over pace rounds of frames each strip is
        // due just once, starting with 0.
        Assert.Equal(Enumerable.Range(0, Stillness.Strips), drawn);
    }

    /// <summary>At 10 pictures a second a round of strips takes 10 seconds: 15 metres of wind.</summary>
    [Theory]
    [InlineData(10)]
    [InlineData(60)]
    public void ShadowsOfCloudsShowNoEdgeBetweenStrips(double pictures)
    {
        const float Wind = 1.6f;
        var clouds = new CloudDrift();
        float first = clouds.At(100, Wind, isKept: true), last = 0;
        for (int i = 1; i <= 8 * Stillness.Strips; i++) last = clouds.At(100 + i / pictures, Wind, isKept: true);
        Assert.Equal(160, first, 0.01f);
        // The bounds are the same for both rates, though at 60 pictures a second the same number
        // of strips takes a sixth of the time.
        Assert.InRange(last - first, 0.4, 0.7);
    }

    [Fact]
    public void OnlyWhatCanBeSeenWakesIt()
    {
        Wait(30);
        // The last millimetres of a flight: a third of a pixel.
        eye.X += 0.005f;
        Assert.True(Wait(1));
        // Six pixels, which is too much to keep the old picture.
        eye.X += 0.1f;
        Assert.False(Wait(1));

        Wait(30);
        scenery++;
        Assert.False(Wait(1));
    }

    [Fact]
    public void ACameraThatCreepsNeverLeavesTheSceneryBehind()
    {
        Wait(30);
        float drawnFrom = eye.X;
        for (int i = 0; i < 200; i++)
        {
            // A tenth of a pixel.
            eye.X += 0.1f / PixelsPerMetre * 10;
            // The distance is reckoned from where the scenery was last drawn, not from the frame
            // before. Compared with the frame before, each step would be a tenth of a pixel, and
            // 200 of them would add up to 20 pixels unnoticed.
            if (!Wait(1)) drawnFrom = eye.X;
            Assert.InRange((eye.X - drawnFrom) * PixelsPerMetre / 10, 0, 1);
        }
    }

    [Fact]
    public void AStripHoldsWhatLiesInIt()
    {
        // The fourth frame begins the rest, and the fifth is the one for strip 0.
        Wait(5);
        Matrix4x4 view = Matrix4x4.CreatePerspectiveFieldOfViewLeftHanded(1, 1, 0.1f, 100);
        var frustum = new Frustum(stillness.Narrow(view));
        // Half the width that is seen 10 metres away with a field of view of one radian, about
        // 5.46.
        float edge = 10 * MathF.Tan(0.5f);
        Assert.Equal(0, stillness.Strip);
        Assert.True(frustum.Sees(new Vector3(-edge * 0.95f, 0, 10), 0.01f));
        Assert.False(frustum.Sees(new Vector3(-edge * 0.7f, 0, 10), 0.01f));
        // The point itself lies right of the strip, but a radius of 2 reaches into it.
        Assert.True(frustum.Sees(new Vector3(-edge * 0.7f, 0, 10), 2));
    }

    bool Wait(int frames)
    {
        for (int i = 0; i < frames; i++) stillness.Note(new CameraShot(camera, eye, look, 60, 10), PixelsPerMetre, scenery);
        return stillness.IsStill;
    }
}
