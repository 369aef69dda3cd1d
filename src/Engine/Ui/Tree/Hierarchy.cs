namespace Engine.Ui;

static class Hierarchy
{
    /// <summary>Below 0 when the first object comes before the second: scenes in the order of loading, parents before children.</summary>
    public static int Compare(SceneObject a, SceneObject b)
    {
        if (a == b) return 0;
        int depthA = Depth(a), depthB = Depth(b), more = depthA - depthB;
        for (; depthA > depthB; depthA--) a = a.Parent!;
        for (; depthB > depthA; depthB--) b = b.Parent!;
        // One lies below the other.
        if (a == b) return more;
        while (a.Parent != b.Parent) (a, b) = (a.Parent!, b.Parent!);
        if (a.Parent is { } parent) return Place(parent.Children, a) - Place(parent.Children, b);
        if (a.Scene == b.Scene) return a.Scene == null ? 0 : Place(a.Scene.Roots, a) - Place(a.Scene.Roots, b);
        return Place(a.Scene) - Place(b.Scene);
    }

    static int Depth(SceneObject each)
    {
        int depth = 0;
        for (; each.Parent != null; each = each.Parent) depth++;
        return depth;
    }

    static int Place(IReadOnlyList<SceneObject> siblings, SceneObject each)
    {
        for (int i = 0; i < siblings.Count; i++)
            if (siblings[i] == each) return i;
        return -1;
    }

    static int Place(Scene? scene)
    {
        if (scene == null) return -1;
        for (int i = 0; i < scene.World.Scenes.Loaded.Count; i++)
            if (scene.World.Scenes.Loaded[i] == scene) return i;
        // What outlives all scenes lies over them: alerts, the loading wheel.
        return int.MaxValue;
    }
}
