using System.Collections;

namespace System.Runtime.CompilerServices
{
    /// <summary>Lets this old target framework have records.</summary>
    static class IsExternalInit;
}

namespace Kelvo.Generator
{
    /// <summary>
    /// A list that is equal to another with equal items. Everything that the generator passes from step to step is compared
    /// by value, so that typing in a method body makes nothing anew.
    /// </summary>
    readonly struct Items<T>(IEnumerable<T> items) : IEquatable<Items<T>>, IEnumerable<T>
    {
        readonly T[]? items = [.. items];

        public bool Equals(Items<T> other) => (items ?? []).SequenceEqual(other.items ?? []);
        public override bool Equals(object? other) => other is Items<T> items && Equals(items);
        public override int GetHashCode() => (items ?? []).Aggregate(17, (hash, item) => hash * 31 + (item?.GetHashCode() ?? 0));

        public IEnumerator<T> GetEnumerator() => ((IEnumerable<T>)(items ?? [])).GetEnumerator();
        IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();
    }
}
