namespace Engine;

/// <summary>A named recipe for a tree of scene objects. Each call builds a new tree that is in no scene.</summary>
public sealed class Template(string name, Func<SceneObject> build)
{
    public string Name { get; } = name;

    public SceneObject Build()
    {
        SceneObject tree = build();
        tree.Name = Name;
        return tree;
    }

    /// <summary>
    /// Builds the tree as the last child of a parent, or as a root of the active scene. Creation callbacks, parents
    /// before children, have run when this returns.
    /// </summary>
    public SceneObject Instantiate(SceneObject? parent = null)
    {
        SceneObject tree = Build();
        if (parent != null) tree.SetParent(parent, keepWorld: false);
        else World.Current.Scenes.Active.Add(tree);
        return tree;
    }
}

/// <summary>Marks a static function without parameters that returns a new <see cref="SceneObject"/>: the template at this address.</summary>
[AttributeUsage(AttributeTargets.Method)]
public sealed class TemplateAttribute(string address) : Attribute
{
    public string Address { get; } = address;
}

/// <summary>Marks a static function without parameters that returns a root object of a scene. Lower orders come first.</summary>
[AttributeUsage(AttributeTargets.Method, AllowMultiple = true)]
public sealed class SceneContentAttribute(string scene, int order = 0) : Attribute
{
    public string Scene { get; } = scene;
    public int Order { get; } = order;
}
