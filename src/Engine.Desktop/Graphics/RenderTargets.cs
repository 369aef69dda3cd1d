using Engine.Rendering;
using Silk.NET.OpenGL;

namespace Engine.Desktop.Graphics;

/// <summary>The render targets of cameras that draw for screens and materials, for as long as they do.</summary>
sealed class RenderTargets(GraphicsMemory memory)
{
    readonly Dictionary<RenderTarget, TargetBuffers> targets = [];
    readonly HashSet<RenderTarget> inUse = [];

    /// <summary>The picture to draw into.</summary>
    public TargetBuffers Get(RenderTarget shown, int samples)
    {
        if (!targets.TryGetValue(shown, out TargetBuffers? target)) targets.Add(shown, target = new TargetBuffers(memory));
        target.Prepare((int)shown.Size.X, (int)shown.Size.Y, samples);
        inUse.Add(shown);
        return target;
    }

    /// <summary>The drawn picture, or none when no camera draws it.</summary>
    public uint? Find(RenderTarget shown) => targets.TryGetValue(shown, out TargetBuffers? target) ? target.Texture : null;

    public void EndPicture()
    {
        if (targets.Count > inUse.Count)
        {
            foreach (RenderTarget left in targets.Keys.Except(inUse).ToArray())
            {
                targets[left].Dispose();
                targets.Remove(left);
            }
        }

        inUse.Clear();
    }
}
