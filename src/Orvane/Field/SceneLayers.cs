namespace Orvane;

/// <summary>What the objects of a scene are sorted into, for cameras and pointers.</summary>
public static class SceneLayers
{
    public const int Default = 0;
    public const int TransparentFx = 1;
    public const int IgnoreRaycast = 2;
    public const int Water = 4;
    public const int Ui = 5;
    public const int PhysicsBarriers = 8;
    public const int ControlledPlayer = 9;
    public const int AutonomousPlayer = 10;
    public const int Ball = 11;
    public const int Ghost = 12;

    /// <summary>The ground that drawings and blind answers land on.</summary>
    public const int Drawable = 14;
    public const int Regions = 15;

    /// <summary>The head of the user through whose eyes a coach looks, and the player whose eyes these are.</summary>
    public const int ObservedHead = 16;

    public static uint Mask(params ReadOnlySpan<int> layers)
    {
        uint mask = 0;
        foreach (int layer in layers) mask |= 1u << layer;
        return mask;
    }
}
