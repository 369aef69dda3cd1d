/*
 * Turns the cards of the state into elements, once with pooled cards and once with fresh ones, so
 * that the two ways can be compared side by side; the shared base class ties the rows and cards to
 * the one CardStore.
 */
using Kelvo;

namespace Gallery.Pages.Store;

public abstract class CardComponent<TProps> : Component<CardsRoot, string, TProps> where TProps : struct
{
    protected sealed override Store<CardsRoot, string> GetStore() => CardStore.Instance;
}

[AutoGenerateComponentMethods]
sealed partial class PooledRow : CardComponent<PooledRow.Props>
{
    public struct Props
    {
        public CardsState Cards;
    }

    /// <summary>
    /// The key decides which card is kept. From "abcd" to "aBcD" the keys stay a, b, c, d, so the
    /// same cards get new captions.
    /// </summary>
    protected override IReadOnlyList<Element> Render() =>
        [.. props.Cards.All.Select(card => PooledCard.Element.Key(card.Key).Caption(card.Caption).Place(card.Place))];
}

[AutoGenerateComponentMethods]
sealed partial class FreshRow : CardComponent<FreshRow.Props>
{
    public struct Props
    {
        public CardsState Cards;
    }

    protected override IReadOnlyList<Element> Render() =>
        [.. props.Cards.All.Select(card => FreshCard.Element.Key(card.Key).Caption(card.Caption).Place(card.Place))];
}
