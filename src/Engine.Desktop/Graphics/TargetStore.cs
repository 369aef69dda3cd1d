using Engine.Rendering;
using Silk.NET.OpenGL;

namespace Engine.Desktop.Graphics;

/// <summary>The pictures that cameras draw for screens and materials, for as long as a camera does.</summary>
sealed class TargetStore(GL gl)
{
    readonly Dictionary<RenderTarget, Target> targets = [];
    readonly HashSet<RenderTarget> inUse = [];

    /// <summary>The picture to draw into.</summary>
    public Target Get(RenderTarget shown, int samples)
    {
        if (!targets.TryGetValue(shown, out Target? target)) targets.Add(shown, target = new Target(gl));
        target.Prepare((int)shown.Size.X, (int)shown.Size.Y, samples);
        inUse.Add(shown);
        return target;
    }

    /// <summary>The drawn picture, or none when no camera draws it.</summary>
    public uint? Find(RenderTarget shown) => targets.TryGetValue(shown, out Target? target) ? target.Texture : null;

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
