namespace Orvane;

/// <summary>A set of screens that lies over the current mode. Two routes are the same when their ids are.</summary>
public sealed record Route(string Id)
{
    public override string ToString() => Id;
}
