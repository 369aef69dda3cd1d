namespace Kelvo;

/// <summary>
/// Has the methods written that follow from a component's <c>Props</c>: which slices to take from the state, and when one of them
/// may have changed. A method that the class has already is left to it.
/// </summary>
[AttributeUsage(AttributeTargets.Class, Inherited = false)]
public sealed class AutoGenerateComponentMethodsAttribute : Attribute;

/// <summary>Has the methods written with which a container makes and lists its slices: all of its public fields that hold one, in their order.</summary>
[AttributeUsage(AttributeTargets.Class, Inherited = false)]
public sealed class AutoGenerateStateContainersAttribute : Attribute;

/// <summary>How a parent brings a component into the scene. A component without one sits in a scene and mounts itself.</summary>
[AttributeUsage(AttributeTargets.Class, Inherited = false)]
public abstract class MountMethodAttribute : Attribute;

/// <summary>Adds the component to the parent's own object.</summary>
public sealed class MountMethod_AttachBehaviourAttribute : MountMethodAttribute;

/// <summary>Switches on the component that the parent's object has already.</summary>
public sealed class MountMethod_EnableBehaviourAttribute : MountMethodAttribute;

/// <summary>Puts the component on a new child object.</summary>
public sealed class MountMethod_EmptyChildAttribute : MountMethodAttribute;

/// <summary>Instantiates the template at the address that the class's <c>TemplatePath</c> gives for the props.</summary>
public sealed class MountMethod_TemplateChildAttribute : MountMethodAttribute;

/// <summary>Like a template child, but reuses objects of which a pool keeps up to <c>MaxPoolSize</c>.</summary>
/// <param name="isGlobal">The pool outlives the scene and parks its objects out of it.</param>
public sealed class MountMethod_PooledTemplateAttribute(bool isGlobal = false) : MountMethodAttribute
{
    public bool IsGlobal { get; } = isGlobal;
}

/// <summary>The class writes the <c>mount</c> method of its element itself.</summary>
public sealed class MountMethod_CustomAttribute : MountMethodAttribute;
