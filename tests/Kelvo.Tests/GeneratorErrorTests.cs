/*
 * Runs the five source generators on small pieces of faulty code and checks the diagnostic they
 * give. Each case names the expected id, the source text that the diagnostic must point at, and
 * the code, which is placed inside a partial class and compiled in memory. Exactly one diagnostic
 * may come out of all the generators together.
 */
using Kelvo.Generator;
using Microsoft.CodeAnalysis;
using Microsoft.CodeAnalysis.CSharp;

namespace Kelvo.Tests;

/// <summary>What cannot be generated is said in the words of whoever wrote the component, at the place to mend.</summary>
public sealed class GeneratorErrorTests
{
    [Theory]
    [InlineData("KELVO001", "Lamp", "[Template(\"lamp\")] static SceneObject Lamp(int size) => new(\"lamp\");")]
    [InlineData("KELVO002", "", """
        [Template("lamp")] internal static SceneObject A() => new("a");
        [Template("lamp")] internal static SceneObject B() => new("b");
        """)]
    [InlineData("KELVO003", "Plain", "} [AutoGenerateComponentMethods] public partial class Plain {")]
    [InlineData("KELVO004", "Inner", "[AutoGenerateComponentMethods] public partial class Inner : TestComponent<Inner.Props> { public struct Props; }")]
    [InlineData("KELVO005", "Whole", "} [AutoGenerateComponentMethods] public class Whole : TestComponent<Whole.Props> { public struct Props; ")]
    [InlineData("KELVO006", "Lost", """
        }
        public class LostState : BaseStateContainer;
        [AutoGenerateComponentMethods] public partial class Some : TestComponent<Some.Props> { public struct Props { public LostState Lost; }
        """)]
    [InlineData("KELVO007", "Homeless", "} [MountMethod_TemplateChild] public partial class Homeless : TestComponent<Homeless.Props> { public struct Props; ")]
    [InlineData("KELVO008", "Closed", "} [AutoGenerateStateContainers] public class Closed : BaseStateContainer { ")]
    [InlineData("KELVO010", "lamp", """
        }
        public class Lamp : BaseStateContainer;
        public class Room : BaseStateContainer;
        public class House : BaseStateContainer { public Lamp Lamp; public Room Room; }
        public static partial class RoomReducer { [DerivedFrom<House>] public static Room Reduce(Room old, Lamp lamp) => old;
        """)]
    public void MistakesAreNamedWhereTheyAre(string id, string place, string code)
    {
        // The code stands between the braces of Code. A piece that starts with "}" closes that
        // class early and leaves its own last type open, so that the final brace here ends it: "}
        // public class Whole { " becomes "class Code { } public class Whole { }".
        string whole = $"using Engine; using Kelvo; using Kelvo.Tests; public static partial class Code {{ {code} }}";
        SyntaxTree tree = CSharpSyntaxTree.ParseText(whole, path: "Code.cs");
        // Only assemblies already loaded from a file can be referenced; dynamic ones have none.
        var references = AppDomain.CurrentDomain.GetAssemblies().Where(each => !each.IsDynamic && each.Location != "")
            .Select(each => MetadataReference.CreateFromFile(each.Location));
        var compilation = CSharpCompilation.Create("Code", [tree], references, new CSharpCompilationOptions(OutputKind.DynamicallyLinkedLibrary));

        Diagnostic found = Assert.Single(CSharpGeneratorDriver
            .Create(new ContentGenerator(), new HookGenerator(), new ElementGenerator(), new StateGenerator(), new DerivedGenerator())
            .RunGenerators(compilation).GetRunResult().Diagnostics);

        Assert.Equal(id, found.Id);
        // Compares the text under the diagnostic's span instead of a position, so cases can change
        // without counting columns.
        Assert.Equal(place, tree.GetText().ToString(found.Location.SourceSpan));
    }
}
