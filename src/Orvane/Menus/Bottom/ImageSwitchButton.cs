/*
 * Switches between two scene objects: after UpdateMenu exactly one is active, ImageTrue for true
 * and ImageFalse for false.
 */
using Engine;

namespace Orvane;

/// <summary>Shows one of two pictures.</summary>
public sealed class ImageSwitchButton : Component
{
    public required SceneObject ImageTrue { get; init; }
    public required SceneObject ImageFalse { get; init; }

    public void UpdateMenu(bool ImageState)
    {
        ImageTrue.SetActive(ImageState);
        ImageFalse.SetActive(!ImageState);
    }
}
