/*
 * Turns the symbol of a component class into plain strings that generators can write code from, or
 * into a problem to report. Read checks the class, takes the state and props types from its
 * framework base class, and walks the public fields of the props. A field whose type is a slice is
 * looked up in the state through FindSlice, which reads a table that ListSlices builds once for
 * each state symbol. The other public helpers answer single questions about symbols and keep
 * nothing.
 */
using System.Runtime.CompilerServices;
using Microsoft.CodeAnalysis;
using Microsoft.CodeAnalysis.CSharp.Syntax;

namespace Kelvo.Generator;

/// <summary>One field of a component's props.</summary>
/// <param name="Slice">Where the state has the value, like <c>UIState.ToastMessageState</c>; null for what the parent gives.</param>
sealed record Prop(string Name, string Type, string? Slice);

/// <summary>What the generators need to know of a component class.</summary>
sealed record ComponentShape(string Namespace, string Accessibility, string Name, string PropsType, string StateType, Items<Prop> Props)
{
    /// <summary>
    /// Written out with namespaces and the question mark of nullable references, so a type name
    /// means the same wherever it is pasted.
    /// </summary>
    static readonly SymbolDisplayFormat TypeName = SymbolDisplayFormat.FullyQualifiedFormat
        .AddMiscellaneousOptions(SymbolDisplayMiscellaneousOptions.IncludeNullableReferenceTypeModifier);

    /// <summary>Listed once for each state of the typed code, not for each component.</summary>
    static readonly ConditionalWeakTable<ITypeSymbol, ILookup<ITypeSymbol, string>> SlicesOf = new();

    /// <summary>
    /// Unique within a compilation, since Read turns away nested and generic classes, which could
    /// share a name.
    /// </summary>
    public string FileName => Namespace + "." + Name;

    /// <summary>
    /// Returns either a shape or a problem, never both; the first failed check ends the reading.
    /// </summary>
    public static ComponentShape? Read(INamedTypeSymbol component, out Problem? problem)
    {
        INamedTypeSymbol? framework = BaseTypes(component).FirstOrDefault(type => type.Arity == 3 && IsOurs(type, "Component"));
        // The order counts: the missing base class is tested first, so past the return below
        // framework cannot be null.
        problem =
            framework == null
                ? Problem.At(component, "KELVO003", $"{component.Name} is no component that is rendered from the state")
            : component.ContainingType != null || component.IsGenericType
                ? Problem.At(component, "KELVO004", $"{component.Name} has to stand by itself, neither in another class nor generic")
            : !IsPartial(component)
                ? Problem.At(component, "KELVO005", $"{component.Name} has to be partial, so that its generated half can be added")
            : null;
        if (problem != null) return null;

        ITypeSymbol state = framework!.TypeArguments[0], props = framework.TypeArguments[2];
        var fields = new List<Prop>();
        foreach (IFieldSymbol field in Fields(props))
        {
            string? slice = null;
            // Only a slice has to be found in the state. A string field, say, keeps a null slice
            // and is no problem.
            if (IsSlice(field.Type) && (slice = FindSlice(state, field.Type, field.Name)) == null)
            {
                problem = Problem.At(field, "KELVO006", $"The state has no {field.Type.Name} for {component.Name}.Props.{field.Name}");
                return null;
            }

            fields.Add(new Prop(field.Name, field.Type.ToDisplayString(TypeName), slice));
        }

        // A top-level class that is not public can be written as internal.
        return new ComponentShape(
            component.ContainingNamespace.ToDisplayString(),
            component.DeclaredAccessibility == Microsoft.CodeAnalysis.Accessibility.Public ? "public" : "internal",
            component.Name, props.ToDisplayString(TypeName), state.ToDisplayString(TypeName), new Items<Prop>(fields));
    }

    /// <summary>
    /// Nearest first, without the type itself.
    /// </summary>
    public static IEnumerable<INamedTypeSymbol> BaseTypes(INamedTypeSymbol type)
    {
        for (INamedTypeSymbol? above = type.BaseType; above != null; above = above.BaseType) yield return above;
    }

    static bool IsOurs(INamedTypeSymbol type, string name) => type.Name == name && type.ContainingNamespace.Name == "Kelvo";

    /// <summary>
    /// Every declaration must be a plain class with the modifier; a record fails here.
    /// </summary>
    public static bool IsPartial(INamedTypeSymbol type) => type.DeclaringSyntaxReferences.All(part =>
        part.GetSyntax() is ClassDeclarationSyntax declaration && declaration.Modifiers.Any(modifier => modifier.ValueText == "partial"));

    /// <summary>
    /// Properties and inherited fields are left out, as GetMembers lists only what the type itself
    /// declares.
    /// </summary>
    public static IEnumerable<IFieldSymbol> Fields(ITypeSymbol type) => type.GetMembers().OfType<IFieldSymbol>()
        .Where(field => field is { IsStatic: false, DeclaredAccessibility: Microsoft.CodeAnalysis.Accessibility.Public });

    public static bool IsSlice(ITypeSymbol type) => type is INamedTypeSymbol named && BaseTypes(named).Any(above => IsOurs(above, "BaseStateContainer"));

    /// <summary>
    /// Slices are found by type, in the root state or in one of the records that group some of them; by name where several have the type.
    /// </summary>
    public static string? FindSlice(ITypeSymbol state, ITypeSymbol type, string name)
    {
        // A type that the state lacks gives an empty array, and so null below.
        string[] places = [.. SlicesOf.GetValue(state, ListSlices)[type]];
        // With A.Items and B.Other of one type, the name Other picks B.Other; a name that fits
        // neither gives null.
        return places.Length == 1 ? places[0] : places.FirstOrDefault(place => place == name || place.EndsWith("." + name));
    }

    static ILookup<ITypeSymbol, string> ListSlices(ITypeSymbol state)
    {
        var places = new List<(ITypeSymbol Type, string Place)>();
        foreach (IFieldSymbol field in Fields(state))
        {
            places.Add((field.Type, field.Name));
            // Goes one level down and no further, giving places such as UIState beside
            // UIState.ToastMessageState.
            if (IsSlice(field.Type)) places.AddRange(Fields(field.Type).Select(inner => (inner.Type, field.Name + "." + inner.Name)));
        }

        // The default symbol comparer ignores nullable marks, so a slice declared with a question
        // mark is still found.
        return places.ToLookup(each => each.Type, each => each.Place, (IEqualityComparer<ITypeSymbol>)SymbolEqualityComparer.Default);
    }
}
