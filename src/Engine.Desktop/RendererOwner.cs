using Engine.Desktop.Graphics;

namespace Engine.Desktop;

/// <summary>Has a window's renderer, and makes another one after the driver was reset. The scene is data, so the next picture is as it would have been.</summary>
sealed class RendererOwner(GraphicsContext context) : IDisposable
{
    SceneRenderer? renderer;

    /// <summary>Null while the driver is not ready.</summary>
    public SceneRenderer? Find()
    {
        if (context.IsLost)
        {
            Dispose();
            if (!context.TryRenew()) return null;
        }

        return renderer ??= new SceneRenderer(context.GL, context.IsSoftware);
    }

    public void Dispose()
    {
        renderer?.Dispose();
        renderer = null;
    }
}
