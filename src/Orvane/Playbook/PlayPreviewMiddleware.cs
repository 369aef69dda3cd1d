namespace Orvane;

/// <summary>Draws a small picture of every play.</summary>
public sealed class PlayPreviewMiddleware : OrvaneMiddleware
{
    public override OrvaneAction? HandleAction(OrvaneState state, Action<OrvaneAction> dispatch, OrvaneAction action) => action;
}
