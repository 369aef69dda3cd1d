/*
 * Runs PayloadAnalyzer on short method bodies and compares its messages with the expected ones.
 * The declarations in Actions give it an enum whose members say what they carry and an action type
 * that takes and returns such data. The cases cover the creation of an action and a Get behind a
 * check of its Kind.
 */
using Kelvo.Generator;
using Microsoft.CodeAnalysis;
using Microsoft.CodeAnalysis.CSharp;
using Microsoft.CodeAnalysis.Diagnostics;

namespace Kelvo.Tests;

/// <summary>Whoever sends or reads the wrong thing is told before the program runs.</summary>
public sealed class PayloadTests
{
    /// <summary>
    /// Covers four rules: a single type, a type or nothing, nothing, and a choice of two. The tuple
    /// names Text and At in the cases need no counterpart here.
    /// </summary>
    const string Actions = """
        using Kelvo;
        enum KINDS { [Carries<int>] DIM = 1, [MayCarry<string>] NAME = 2, OFF = 3, [Carries<(string, int)>, Carries<System.Exception>] REPORT = 4 }
        class Act(KINDS kind, object data = null)
        {
            public KINDS Kind => kind;
            public T Get<T>() => (T)data;
        }
        """;

    /// <summary>
    /// Where several kinds are possible each is compared: with DIM and NAME in front of
    /// Get&lt;int&gt;, only NAME is reported. A check of other.Kind says nothing about a. A float
    /// in a variable typed object passes.
    /// </summary>
    [Theory]
    [InlineData("new Act(KINDS.DIM, 2); new Act(KINDS.NAME); new Act(KINDS.OFF, null); new Act(KINDS.REPORT, (Text: \"a\", At: 1));", "")]
    [InlineData("new Act(KINDS.REPORT, new System.InvalidOperationException()); object known = 2f; new Act(KINDS.DIM, known);", "")]
    [InlineData("new Act(KINDS.DIM, 2f);", "DIM carries int, not float")]
    [InlineData("new Act(KINDS.DIM);", "DIM carries int, not nothing")]
    [InlineData("new Act(a.Kind == KINDS.DIM ? KINDS.NAME : KINDS.OFF, \"Kim\");", "OFF carries nothing, not string")]
    [InlineData("switch (a.Kind) { case KINDS.DIM when a.Get<int>() > 0: a.Get<int>(); break; case KINDS.REPORT: a.Get<(string Text, int At)>(); break; }", "")]
    [InlineData("switch (a.Kind) { case KINDS.DIM when a.Get<float>() > 0: break; }", "DIM carries int, not float")]
    [InlineData("switch (a.Kind) { case KINDS.DIM: case KINDS.NAME: a.Get<int>(); break; }", "NAME carries string or nothing, not int")]
    [InlineData("_ = a.Kind switch { KINDS.DIM or KINDS.OFF => a.Get<int>(), _ => 0 };", "OFF carries nothing, not int")]
    [InlineData("if (a.Kind == KINDS.DIM && a.Get<bool>()) { }", "DIM carries int, not bool")]
    [InlineData("if (a.Kind is KINDS.NAME) { if (other.Kind == KINDS.DIM) a.Get<int>(); }", "NAME carries string or nothing, not int")]
    [InlineData("if (a.Kind != KINDS.NAME) return; a.Get<int>();", "NAME carries string or nothing, not int")]
    public async Task WhatAnActionCarriesIsCompared(string code, string problem)
    {
        SyntaxTree tree = CSharpSyntaxTree.ParseText($"{Actions} class Code {{ void Run(Act a, Act other) {{ {code} }} }}");
        var references = AppDomain.CurrentDomain.GetAssemblies().Where(each => !each.IsDynamic && each.Location != "")
            .Select(each => MetadataReference.CreateFromFile(each.Location));
        var compilation = CSharpCompilation.Create("Code", [tree], references, new CSharpCompilationOptions(OutputKind.DynamicallyLinkedLibrary));
        // A piece that does not compile would leave types unresolved and prove nothing; warnings
        // are accepted.
        Assert.DoesNotContain(compilation.GetDiagnostics(), each => each.Severity == DiagnosticSeverity.Error);

        var found = await compilation.WithAnalyzers([new PayloadAnalyzer()]).GetAnalyzerDiagnosticsAsync();

        // Joining the messages also fixes their number, so a second report fails the case too.
        Assert.Equal(problem, string.Join("; ", found.Select(each => each.GetMessage())));
    }
}
