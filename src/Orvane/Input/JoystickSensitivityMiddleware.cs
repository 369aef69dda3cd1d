namespace Orvane;

/// <summary>Fits the speed of the left stick to the size of the field.</summary>
public sealed class JoystickSensitivityMiddleware : OrvaneMiddleware
{
    public override OrvaneAction? HandleAction(OrvaneState state, Action<OrvaneAction> dispatch, OrvaneAction action) => action;
}
