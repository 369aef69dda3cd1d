/*
 * Runs on method calls and object creations: CheckSent looks at the arguments of both, CheckRead
 * only at calls of a parameterless Get with one type argument. Each asks KindOfAction for the
 * possible kinds, builds a Carried from the attributes on each of those enum fields, and reports
 * KELVO009 for every kind that the payload type does not fit. Where no kind can be told, nothing
 * is reported. The callbacks share no changing state, which concurrent execution requires.
 */
using System.Collections.Immutable;
using Microsoft.CodeAnalysis;
using Microsoft.CodeAnalysis.CSharp;
using Microsoft.CodeAnalysis.Diagnostics;
using Microsoft.CodeAnalysis.Operations;

namespace Kelvo.Generator;

/// <summary>
/// Compares what actions are sent with, and what is read from them, with what stands before their kind. Something sent is an
/// <c>object</c> that is handed over right behind a kind of action; something read is <c>action.Get&lt;T&gt;()</c> where the code
/// around it has asked for the action's kind.
/// </summary>
[DiagnosticAnalyzer(LanguageNames.CSharp)]
public sealed class PayloadAnalyzer : DiagnosticAnalyzer
{
    static readonly DiagnosticDescriptor WrongPayload = new("KELVO009", "Wrong payload", "{0}", "Kelvo", DiagnosticSeverity.Error, isEnabledByDefault: true);

    public override ImmutableArray<DiagnosticDescriptor> SupportedDiagnostics => [WrongPayload];

    public override void Initialize(AnalysisContext context)
    {
        context.ConfigureGeneratedCodeAnalysis(GeneratedCodeAnalysisFlags.None);
        context.EnableConcurrentExecution();
        context.RegisterOperationAction(each => CheckSent(each, ((IInvocationOperation)each.Operation).Arguments), OperationKind.Invocation);
        context.RegisterOperationAction(each => CheckSent(each, ((IObjectCreationOperation)each.Operation).Arguments), OperationKind.ObjectCreation);
        context.RegisterOperationAction(CheckRead, OperationKind.Invocation);
    }

    static void CheckSent(OperationAnalysisContext context, ImmutableArray<IArgumentOperation> arguments)
    {
        foreach (IArgumentOperation kind in arguments)
        {
            // Enums without a single carrying attribute are passed over, so ordinary calls with an
            // enum before an object stay unreported.
            if (kind.Parameter is not { Type.TypeKind: TypeKind.Enum } parameter || !Carried.IsKnownFor(parameter.Type)) continue;
            // Found by parameter ordinal and not by position in the list, because named arguments
            // can be written in another order.
            IArgumentOperation? payload = arguments.FirstOrDefault(each =>
                each.Parameter?.Ordinal == parameter.Ordinal + 1 && each.Parameter.Type.SpecialType == SpecialType.System_Object);
            if (payload == null) continue;

            // Passing a value as object wraps it in a conversion; its operand still has the static
            // type from before, such as int.
            IOperation value = payload.Value is IConversionOperation boxed ? boxed.Operand : payload.Value;
            // A value typed as object tells nothing about what it holds, so it is skipped, unless
            // it is the constant null, which counts as sending nothing.
            if (value.Type?.SpecialType == SpecialType.System_Object && value.ConstantValue is not { HasValue: true, Value: null }) continue;
            ITypeSymbol? sent = value.ConstantValue is { HasValue: true, Value: null } ? null : value.Type;
            foreach (IFieldSymbol action in KindOfAction.Named(kind.Value))
            {
                var carried = Carried.By(action);
                // With null for sent, Fits answers from mayBeMissing and never calls the lambda,
                // so sent! is not reached as null.
                if (carried.Fits(sent, type => IsA(context.Compilation, sent!, type))) continue;
                // An argument left to its default has no syntax of its own, so the whole call is
                // marked instead.
                Report(context, payload.IsImplicit ? context.Operation : payload, $"{action.Name} carries {carried}, not {Name(sent)}");
            }
        }
    }

    static void CheckRead(OperationAnalysisContext context)
    {
        var call = (IInvocationOperation)context.Operation;
        if (call is not { Instance: { } read, TargetMethod: { Name: "Get", Arity: 1, Parameters.Length: 0 } get }) return;
        foreach (IFieldSymbol action in KindOfAction.Of(read, call))
        {
            var carried = Carried.By(action);
            // The direction is the reverse of sending: here the carried type must convert to the
            // one asked for. If Dog is carried, Get of its base Animal fits; if Animal is carried,
            // Get of Dog is reported.
            if (!carried.Fits(get.TypeArguments[0], type => IsA(context.Compilation, type, get.TypeArguments[0])))
                Report(context, call, $"{action.Name} carries {carried}, not {Name(get.TypeArguments[0])}");
        }
    }

    /// <summary>
    /// Only identity and implicit reference conversions count. An int does not pass for a long,
    /// although C# converts it implicitly, because a boxed int cannot be unboxed as long.
    /// </summary>
    static bool IsA(Compilation compilation, ITypeSymbol type, ITypeSymbol other) =>
        compilation.ClassifyConversion(type, other) is { IsIdentity: true } or { IsImplicit: true, IsReference: true };

    static string Name(ITypeSymbol? type) => type?.ToDisplayString(SymbolDisplayFormat.MinimallyQualifiedFormat) ?? "nothing";

    static void Report(OperationAnalysisContext context, IOperation place, string text) =>
        context.ReportDiagnostic(Diagnostic.Create(WrongPayload, place.Syntax.GetLocation(), text));

    /// <summary>What stands before a kind of action.</summary>
    sealed class Carried(ITypeSymbol[] types, bool mayBeMissing)
    {
        /// <summary>Whether an enumeration lists kinds of actions: something stands before one of them.</summary>
        public static bool IsKnownFor(ITypeSymbol kinds) => kinds.GetMembers().OfType<IFieldSymbol>().Any(kind => Attributes(kind).Any());

        public static Carried By(IFieldSymbol action)
        {
            AttributeData[] all = [.. Attributes(action)];
            // A kind without attributes carries nothing, so only null fits it and any typed read
            // is reported. Attributes lets just two names through, so the first letter M singles
            // out MayCarryAttribute. Several attributes allow any one of their types.
            return new([.. all.Select(each => each.AttributeClass!.TypeArguments[0])], all.Length == 0 || all.Any(each => each.AttributeClass!.Name[0] == 'M'));
        }

        public bool Fits(ITypeSymbol? payload, Func<ITypeSymbol, bool> isThis) => payload == null ? mayBeMissing : types.Any(isThis);

        static IEnumerable<AttributeData> Attributes(IFieldSymbol action) =>
            action.GetAttributes().Where(each => each.AttributeClass is { Name: "CarriesAttribute" or "MayCarryAttribute", Arity: 1 });

        /// <summary>
        /// Gives the middle of the message, such as "int or string or nothing".
        /// </summary>
        public override string ToString() => string.Join(" or ", [.. types.Select(Name), .. mayBeMissing ? ["nothing"] : Array.Empty<string>()]);
    }
}
