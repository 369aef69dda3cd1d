using Engine;
using Engine.Rendering;

namespace Orvane;

/// <summary>Prints a player's number or position on the back and the front of the jersey, in two places that touch.</summary>
public sealed class JerseyTextAssembler : Component
{
    Material[] first = [], second = [];

    string Name => $"{Object.Name} ({nameof(JerseyTextAssembler)})";

    protected override void OnCreated()
    {
        Figure figure = Object.Get<Figure>() ?? throw new InvalidOperationException($"{Object.Name} wears no jersey.");
        first = [figure.MaterialOf("number_back_1"), figure.MaterialOf("number_front_1")];
        second = [figure.MaterialOf("number_back_2"), figure.MaterialOf("number_front_2")];
    }

    /// <summary>Two words give their first letters, one word its first two characters; a single character stands across both places.</summary>
    public void AssignJerseyNumbers(string? label)
    {
        string[] words = (label ?? "").Split(' ', StringSplitOptions.RemoveEmptyEntries);
        var lettering = World.Get<Lettering>();
        (PixelImage? left, PixelImage? right) = words switch
        {
            [] => (null, null),
            [{ Length: 1 } only] => (lettering.Get(only[0], Lettering.Part.LeftHalf), lettering.Get(only[0], Lettering.Part.RightHalf)),
            [var word] => (lettering.Get(word[0]), lettering.Get(word[1])),
            [var one, var two, ..] => (lettering.Get(one[0]), lettering.Get(two[0])),
        };
        if (string.IsNullOrEmpty(label)) World.Log.Warning($"{Name} received NullOrEmpty jersey label: {label}");
        else if (words.Length == 0) World.Log.Warning($"{Name} received space-only jersey label: \"{label}\"");
        foreach (Material each in first) each.Texture = left ?? lettering.Blank;
        foreach (Material each in second) each.Texture = right ?? lettering.Blank;
    }
}
