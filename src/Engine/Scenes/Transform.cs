using System.Numerics;

namespace Engine;

/// <summary>Where a scene object is: metres, degrees and a scale, relative to its parent and in the world.</summary>
public sealed class Transform : IMortal
{
    Vector3 position;
    Quaternion rotation = Quaternion.Identity;
    Vector3 scale = Vector3.One;
    Matrix4x4 world = Matrix4x4.Identity;
    Quaternion worldRotation = Quaternion.Identity;
    Vector3 worldScale = Vector3.One;
    bool isStale = true;

    internal Transform(SceneObject owner) => Object = owner;

    public SceneObject Object { get; }
    public bool IsDestroyed => Object.IsDestroyed;

    /// <summary>
    /// Brings the local values up to date just before the world values are worked out; set on objects that follow an animated bone.
    /// Whoever moves the source calls <see cref="Invalidate"/>.
    /// </summary>
    public Action<Transform>? Source { get; set; }

    public Vector3 LocalPosition
    {
        get { Refresh(); return position; }
        set { position = value; Invalidate(); }
    }

    public Quaternion LocalRotation
    {
        get { Refresh(); return rotation; }
        set { rotation = value; Invalidate(); }
    }

    public Vector3 LocalScale
    {
        get { Refresh(); return scale; }
        set { scale = value; Invalidate(); }
    }

    public Vector3 LocalEuler
    {
        get => Angles.ToEuler(LocalRotation);
        set => LocalRotation = Angles.FromEuler(value);
    }

    public Vector3 Position
    {
        get => World.Translation;
        set => LocalPosition = Parent is { } parent ? parent.PointToLocal(value) : value;
    }

    public Quaternion Rotation
    {
        get { Refresh(); return worldRotation; }
        set => LocalRotation = Parent is { } parent ? Quaternion.Normalize(Quaternion.Inverse(parent.Rotation) * value) : value;
    }

    public Vector3 Euler
    {
        get => Angles.ToEuler(Rotation);
        set => Rotation = Angles.FromEuler(value);
    }

    /// <summary>The scale along the object's own axes with all its parents' scales in it.</summary>
    public Vector3 Scale { get { Refresh(); return worldScale; } }

    public Matrix4x4 World { get { Refresh(); return world; } }

    public Vector3 Forward => Vector3.Transform(Vector3.UnitZ, Rotation);
    public Vector3 Right => Vector3.Transform(Vector3.UnitX, Rotation);
    public Vector3 Up => Vector3.Transform(Vector3.UnitY, Rotation);

    Transform? Parent => Object.Parent?.Transform;

    public Vector3 PointToWorld(Vector3 local) => Vector3.Transform(local, World);

    public Vector3 PointToLocal(Vector3 point) =>
        Matrix4x4.Invert(World, out Matrix4x4 inverse) ? Vector3.Transform(point, inverse) : Vector3.Zero;

    /// <summary>Turns a direction with the object; its length stays.</summary>
    public Vector3 DirectionToWorld(Vector3 local) => Vector3.Transform(local, Rotation);

    public Vector3 DirectionToLocal(Vector3 direction) => Vector3.Transform(direction, Quaternion.Inverse(Rotation));

    public void SetLocal(Vector3 position, Quaternion rotation, Vector3 scale)
    {
        this.position = position;
        this.rotation = rotation;
        this.scale = scale;
        Invalidate();
    }

    public void SetLocal(Vector3 position, Quaternion rotation) => SetLocal(position, rotation, scale);

    /// <summary>Makes the object and all below it work out their world values anew.</summary>
    public void Invalidate()
    {
        if (isStale) return;
        isStale = true;
        // By index: an enumerator of an interface is garbage, and everything that moves comes through here.
        for (int i = 0; i < Object.Children.Count; i++) Object.Children[i].Transform.Invalidate();
    }

    void Refresh()
    {
        if (!isStale) return;
        // First, so that the source may write the local values without asking for another round.
        Source?.Invoke(this);
        Matrix4x4 local = Matrix4x4.CreateScale(scale) * Matrix4x4.CreateFromQuaternion(rotation);
        local.Translation = position;
        if (Parent is { } parent)
        {
            world = local * parent.World;
            worldRotation = Quaternion.Normalize(parent.worldRotation * rotation);
            worldScale = parent.worldScale * scale;
        }
        else
        {
            world = local;
            worldRotation = rotation;
            worldScale = scale;
        }

        isStale = false;
    }
}
