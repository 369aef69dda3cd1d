using Engine;

namespace Orvane;

/// <summary>The six player objects. The first child is the model that moves and is seen; the rest is added while the program runs.</summary>
static class PlayerTemplates
{
    [Template("Ultimate-man")]
    public static SceneObject UltimateMan() => Player("man_disc");

    [Template("Ultimate-woman")]
    public static SceneObject UltimateWoman() => Player("woman_disc");

    [Template("Basketball-man")]
    public static SceneObject BasketballMan() => Player("man_basketball");

    [Template("Basketball-woman")]
    public static SceneObject BasketballWoman() => Player("woman_basketball");

    [Template("Soccer-man")]
    public static SceneObject SoccerMan() => Player("man_soccer");

    [Template("Soccer-woman")]
    public static SceneObject SoccerWoman() => Player("woman_soccer");

    static SceneObject Player(string model) => new SceneObject("player").Add(Figure.Build(model));
}
