namespace Kelvo;

/// <summary>What a parent does with a mounted child.</summary>
public interface IComponent
{
    /// <summary>Takes the child and everything below it out of use.</summary>
    void _unmount();

    /// <summary>Renders the child anew with what its parent now says.</summary>
    void UpdateFromParent(Element element, int updateId);

    /// <summary>Subscribes the child and sets it up; its first render follows with <see cref="UpdateFromParent"/>.</summary>
    void DidMountFromParent(object props);
}
