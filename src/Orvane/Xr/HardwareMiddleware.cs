namespace Orvane;

/// <summary>Notes a sign-in made in a headset.</summary>
public sealed class HardwareMiddleware : OrvaneMiddleware
{
    public override OrvaneAction? HandleAction(OrvaneState state, Action<OrvaneAction> dispatch, OrvaneAction action) => action;
}
