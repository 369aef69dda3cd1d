namespace Engine.Rendering;

/// <summary>The cameras of a world that look at this moment, in the order in which they came.</summary>
public sealed class CameraSet
{
    readonly List<Camera> cameras = [];

    public IReadOnlyList<Camera> All => cameras;

    /// <summary>The first one that draws into the window.</summary>
    public Camera? OfWindow => cameras.Find(static camera => camera.Target == null);

    internal void Add(Camera camera) => cameras.Add(camera);
    internal void Remove(Camera camera) => cameras.Remove(camera);
}
