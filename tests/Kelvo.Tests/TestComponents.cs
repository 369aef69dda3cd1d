using Engine;

namespace Kelvo.Tests;

public abstract class TestComponent<TProps> : Component<TestState, string, TProps> where TProps : struct
{
    protected override Store<TestState, string> GetStore() => World.Current.Find<TestStore>()!;
}

/// <summary>Sits in a scene and has a child for each letter of the state's text; capitals take their time to arrive.</summary>
[AutoGenerateComponentMethods]
public sealed partial class Letters : TestComponent<Letters.Props>
{
    public struct Props
    {
        public WordState Words;
    }

    public int Renders { get; private set; }
    public int Completed { get; private set; }
    public Ref<Letter> First { get; } = new();
    public Action? WhileRendering { get; set; }

    protected override IReadOnlyList<Element> Render()
    {
        Renders++;
        WhileRendering?.Invoke();
        return [.. props.Words.Text.Select(Describe)];
    }

    protected override void AfterRender() => Completed++;

    Element Describe(char letter, int place) => char.IsUpper(letter)
        ? Capital.Element.Key(letter.ToString()).Caption($"{letter}{place}")
        : Letter.Element.Key(letter.ToString()).Ref(place == 0 ? First : null).Caption($"{letter}{place}");
}

/// <summary>
/// An exclamation mark cannot be set up, and there is no template for a question mark. A tilde gets two children with the next number, of
/// which the first takes everybody away. A caret's child takes its time to arrive.
/// </summary>
[AutoGenerateComponentMethods]
[MountMethod_PooledTemplate]
public sealed partial class Letter : TestComponent<Letter.Props>
{
    public struct Props
    {
        public string Caption;
        public NumberState Numbers;
    }

    public string Shown { get; private set; } = "";
    public int Awakenings { get; private set; }
    public int FirstRenders { get; private set; }

    static string TemplatePath(Props props) => props.Caption[0] == '?' ? "Resources/Nowhere" : "Letter";

    static int MaxPoolSize(Props props) => 2;

    [Template("Letter")]
    internal static SceneObject Build() => new("letter");

    protected override void DidAwake()
    {
        Awakenings++;
        if (props.Caption[0] == '!') throw new InvalidOperationException("too loud");
        if (props.Caption == "first") GetStore().Dispatch("=");
    }

    protected override IReadOnlyList<Element> Render()
    {
        Shown = $"{props.Caption} {props.Numbers.Number}";
        if (IsFirstRender) FirstRenders++;
        if (props.Caption[0] == '^') return [Capital.Element.Key("late").Caption("late")];
        if (props.Caption[0] != '~' || props.Numbers.Number == 7) return NoChildren;
        return [Element.Key("first").Caption("first"), Element.Key("second").Caption("second")];
    }

    protected override void Unmount() => LocalPoolManager.Free(Object);
}

[AutoGenerateComponentMethods]
[MountMethod_Custom]
public sealed partial class Capital : TestComponent<Capital.Props>
{
    public struct Props
    {
        public string Caption;
    }

    public string Caption => props.Caption;
    public int Unmounts { get; private set; }

    protected override void Unmount()
    {
        Unmounts++;
        Object.SetActive(false);
    }
}

partial class CapitalElement
{
    protected override async Task<Capital?> mount(object parent)
    {
        await World.Current.Jobs.Seconds(1);
        return await Mounters.AddAsEmptyChild<Capital>(parent, "Capital");
    }
}
