/*
 * Times a small piece of drawing with a CardClock on a hidden context and checks that a plausible
 * duration comes out.
 */
using Engine.Desktop.Graphics;
using Silk.NET.OpenGL;

namespace Engine.Desktop.Tests;

/// <summary>Windows are made and closed by one thread at a time.</summary>
[Collection("windows")]
public class CardClockTests
{
    [DrawnFact]
    public void TheCardSaysHowLongItDrew()
    {
        using var context = GraphicsContext.CreateHidden();
        using var memory = new GraphicsMemory(context.GL);
        var clock = new CardClock(memory);
        for (int i = 0; i < 3; i++)
        {
            clock.Start();
            context.GL.Clear(ClearBufferMask.ColorBufferBit);
            clock.Stop();
            // Finish waits until the card has done everything, so each round is complete before
            // the next begins.
            context.GL.Finish();
        }

        Assert.InRange(clock.Seconds, 1e-9f, 1);
    }
}
