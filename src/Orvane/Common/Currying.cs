/*
 * Nests one lambda per argument, each holding the earlier ones in its closure, so a half-supplied
 * call can be kept and finished repeatedly.
 */
namespace Orvane;

/// <summary>Turns a function of several arguments into one that takes them one after the other.</summary>
public static class Currying
{
    /// <summary>
    /// With f = (a, b) =&gt; a - b, Curry()(5)(3) gives 2; f runs only at the last argument.
    /// </summary>
    public static Func<A, Func<B, R>> Curry<A, B, R>(this Func<A, B, R> f) => a => b => f(a, b);
    public static Func<A, Func<B, Func<C, R>>> Curry<A, B, C, R>(this Func<A, B, C, R> f) => a => b => c => f(a, b, c);
    public static Func<A, Func<B, Func<C, Func<D, R>>>> Curry<A, B, C, D, R>(this Func<A, B, C, D, R> f) => a => b => c => d => f(a, b, c, d);
    /// <summary>
    /// Actions need overloads of their own, since void cannot stand for R.
    /// </summary>
    public static Func<A, Action<B>> Curry<A, B>(this Action<A, B> f) => a => b => f(a, b);
    public static Func<A, Func<B, Action<C>>> Curry<A, B, C>(this Action<A, B, C> f) => a => b => c => f(a, b, c);
    public static Func<A, Func<B, Func<C, Action<D>>>> Curry<A, B, C, D>(this Action<A, B, C, D> f) => a => b => c => d => f(a, b, c, d);
}
