namespace Engine.Desktop.Graphics;

/// <summary>What a picture may cost.</summary>
/// <param name="Samples">For each pixel while drawing; without any, edges are smoothed afterwards.</param>
/// <param name="ShadowSize">Width of the shadow map.</param>
/// <param name="IsSimple">Light is worked out for points instead of pixels, and shadows have harder edges.</param>
/// <param name="Detail">Below 1, figures change to their coarser models while they are still larger on the screen.</param>
/// <param name="Scale">Share of the window's pixels, in each direction, with which scenery is drawn while the camera moves. All else has every pixel.</param>
readonly record struct Quality(int Samples, int ShadowSize, bool IsSimple = false, float Detail = 1, float Scale = 1)
{
    /// <summary>From the best to the one for the weakest machine, in the order in which things can be missed.</summary>
    public static readonly Quality[] Levels =
    [
        new(4, 2048),
        new(0, 2048),
        new(0, 1280, IsSimple: true, Detail: 0.5f, Scale: 0.7f),
        new(0, 1280, IsSimple: true, Detail: 0.5f, Scale: 0.5f),
        new(0, 1024, IsSimple: true, Detail: 0.45f, Scale: 0.5f),
        new(0, 1024, IsSimple: true, Detail: 0.45f, Scale: 0.35f),
    ];

    /// <summary>
    /// Where a machine begins that has not shown yet what it can do. Samples can cost five times as much as all else, and a weak card's first
    /// pictures would stand still.
    /// </summary>
    public static int FirstLevel(bool isSoftware) => isSoftware ? 2 : 1;
}
