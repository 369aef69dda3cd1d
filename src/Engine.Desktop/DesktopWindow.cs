using System.Diagnostics;
using System.Numerics;
using Engine.Desktop.Graphics;
using Engine.Rendering;
using SDL;
using static SDL.SDL3;

namespace Engine.Desktop;

/// <summary>Shows a world in a window, and brings in what the user does there, until the user closes it.</summary>
public sealed unsafe class DesktopWindow(World world, WindowOptions options)
{
    readonly Snapshot[] snapshots = [new(), new()];
    int taken;
    bool isClosing;

    /// <summary>Runs the world's frames until the window is closed.</summary>
    public void Run()
    {
        using GraphicsContext context = GraphicsContext.Create(options.Title, options.Width, options.Height, SDL_WindowFlags.SDL_WINDOW_RESIZABLE);
        var renderer = new SceneRenderer(context.GL);
        var input = new WindowInput(world, context);
        input.Closing += () => isClosing = true;
        FitScreen(context);
        SDL_GL_SetSwapInterval(context.IsSoftware ? 0 : 1);
        world.Frames.On(FramePhase.Picture, TakeSnapshot, int.MaxValue);

        long next = Stopwatch.GetTimestamp();
        while (!isClosing)
        {
            input.Collect();
            FitScreen(context);
            long step = Stopwatch.Frequency / world.Frames.TargetRate, now = Stopwatch.GetTimestamp();
            if (now >= next)
            {
                world.Frames.Step();
                next = now - next > 3 * step ? now + step : next + step;
            }
            else if (context.IsSoftware)
            {
                Thread.Sleep((int)Math.Max((next - now) * 1000 / Stopwatch.Frequency, 0));
                continue;
            }

            float share = context.IsSoftware ? 1 : 1 - Math.Clamp((next - Stopwatch.GetTimestamp()) / (float)step, 0, 1);
            (int width, int height) = context.PixelSize;
            renderer.Draw(snapshots[taken & 1], snapshots[(taken + 1) & 1], share, width, height);
            SDL_GL_SwapWindow(context.Window);
        }

        world.Quit();
    }

    void TakeSnapshot()
    {
        taken++;
        snapshots[taken & 1].Take(world, taken);
    }

    void FitScreen(GraphicsContext context)
    {
        (int width, int height) = context.PixelSize;
        world.Screen.Resize(new Vector2(width, height), SDL_GetWindowDisplayScale(context.Window));
    }
}
