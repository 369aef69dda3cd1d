namespace Orvane;

/// <summary>A notice that stays until the user continues.</summary>
public readonly record struct AlertInfo(string Message, string MoreInfo, string Title);
