using Mercavia.Engine;

namespace Mercavia;

/// <summary>Base of the windows that show a chance card.</summary>
public abstract class UICardViewControllerBase<TRequest>(IContext context, PricesConfig prices)
    : RequestWindow<LogicAtomWindowGameplay, TRequest>(context)
    where TRequest : notnull
{
    protected UICardView View { get; private set; } = null!;

    /// <summary>The card lies there with its face up.</summary>
    public bool IsCardSeen => View.Alive() && View.IsRead;

    /// <param name="card">The one to begin with.</param>
    protected void Open(IUIBinder binder, CardData card)
    {
        View = CreateView<UICardView>(binder, GetPrefabName(card), GUILayer.TopWindows);
        Show(card);
    }

    /// <summary>Each deck has its own look.</summary>
    protected virtual string GetPrefabName(CardData card) => card.ViewData.CardsViewPrefabName ?? WindowNames.UICardView;

    protected void Show(CardData card) => View.ShowCard(card, CardStory.Describe(card, prices), CardStory.GlazeOf(card.CardType));
}
