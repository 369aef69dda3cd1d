using Kelvo;

namespace Orvane;

/// <summary>A set of screens that lies over the current mode. Two routes are the same when their ids are.</summary>
public sealed class Route(string id, Func<IReadOnlyList<Element>> render) : IEquatable<Route>
{
    public string Id { get; } = id;

    /// <summary>Describes the route's screens anew.</summary>
    public Func<IReadOnlyList<Element>> Render { get; } = render;

    public bool Equals(Route? other) => other?.Id == Id;
    public override bool Equals(object? other) => Equals(other as Route);
    public override int GetHashCode() => Id.GetHashCode();
    public override string ToString() => Id;
}
