/*
 * Holds a diagnostic as values that compare by content, and builds the Roslyn descriptor and
 * location only when Report is called.
 */
using Microsoft.CodeAnalysis;
using Microsoft.CodeAnalysis.Text;

namespace Kelvo.Generator;

/// <summary>An error in the user's code, with its place kept as plain values.</summary>
sealed record Problem(string Id, string Text, string File, TextSpan Span, LinePositionSpan Lines)
{
    public static Problem At(ISymbol symbol, string id, string text) => At(symbol.Locations.FirstOrDefault(), id, text);

    public static Problem At(Location? location, string id, string text)
    {
        // A symbol or caller without a location leaves the path empty and the spans at their
        // defaults; Report recognises the empty path and uses Location.None.
        FileLinePositionSpan place = location?.GetLineSpan() ?? default;
        return new Problem(id, text, place.Path ?? "", location?.SourceSpan ?? default, place.Span);
    }

    public void Report(SourceProductionContext context) => context.ReportDiagnostic(Diagnostic.Create(
        new DiagnosticDescriptor(Id, "Code cannot be generated", "{0}", "Kelvo", DiagnosticSeverity.Error, isEnabledByDefault: true),
        File == "" ? Location.None : Location.Create(File, Span, Lines),
        Text));
}
