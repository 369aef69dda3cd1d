using Engine;
using Kelvo;

namespace Gallery.Pages.Store;

/// <summary>The smallest store there can be: one slice, and one action that takes it a step on.</summary>
sealed class CardStore() : Store<CardsRoot, string>(Reduce, [])
{
    public static CardStore Instance => World.Current.Find<CardStore>() ?? Create();

    public int CardsMade { get; set; }

    protected override void Error(Exception exception) => World.Current.Log.Exception(exception, "dispatch");

    static CardsRoot Reduce(CardsRoot root, string action) => new(false) { Cards = Reduce(root.Cards, action) };

    static CardsState Reduce(CardsState cards, string action)
    {
        if (action != "next") return cards;
        cards = cards.Clone();
        cards.Step = (cards.Step + 1) % CardsState.Steps.Length;
        return cards;
    }

    static CardStore Create()
    {
        var store = new CardStore();
        World.Current.Set(store);
        return store;
    }
}

[AutoGenerateStateContainers]
public sealed partial class CardsRoot : BaseStateContainer
{
    public CardsState Cards;
}

public sealed class CardsState : BaseStateContainer
{
    /// <summary>Each step names the cards by their keys; a capital letter changes the card's caption, not its key.</summary>
    public static readonly string[] Steps = ["a", "ab", "abcd", "aBcD", "dabc", "dc", "ecf", ""];

    public int Step;

    public IEnumerable<(string Key, string Caption, int Place)> All =>
        Steps[Step].Select((letter, place) => (letter.ToString().ToLowerInvariant(), letter.ToString(), place));
}
