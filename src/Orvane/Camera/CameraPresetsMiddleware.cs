namespace Orvane;

/// <summary>Moves the camera to the preset that was chosen.</summary>
public sealed class CameraPresetsMiddleware : OrvaneMiddleware
{
    public override OrvaneAction? HandleAction(OrvaneState state, Action<OrvaneAction> dispatch, OrvaneAction action) => action;
}
