using Mercavia.Engine;

namespace Mercavia;

/// <summary>A chance card as large as can be read by all. Whoever draws it himself can take it, or have another one for a booster.</summary>
public sealed partial class UICardView : UIAnimatedWindowView
{
    /// <summary>Against a card of the kit.</summary>
    const float Scale = 1.32f;

    /// <summary>Of both beside the card, so that it stays in the middle.</summary>
    const float ButtonWidth = 164;

    /// <summary>Seconds that the card shows its back first.</summary>
    const float Suspense = .3f;

    Card _card = null!;
    TileButton _accept = null!;
    OpacityGroup _buttons = null!;
    SceneObject _tray = null!,
        _counters = null!;
    bool _hasCard;

    /// <summary>The card has been seen.</summary>
    public bool IsRead => _buttons.Interactable;

    public GadgetButton SwapGadget { get; private set; } = null!;

    public IReadOnlyList<IGadgetWidget> Widgets { get; private set; } = [];

    public override void BindInteractiveUIElements(IUIBinder binder, int id)
    {
        _accept.BindSource(binder, EventSource.WndCardAccept);
        SwapGadget.Button.BindSource(binder, EventSource.WndCardSwap);
    }

    public override void RegisterManagedUIElements(IDictionary<(EventSource Source, int Id), SceneObject?> elements)
    {
        elements[(EventSource.WndCardAccept, 0)] = _accept.Object;
        elements[(EventSource.WndCardSwap, 0)] = SwapGadget.Object;
    }

    /// <summary>Only shows cards: there is nothing to press.</summary>
    public void HideButtons() => SwapGadget.Object.Active = _accept.Object.Active = _tray.Active = _counters.Active = false;

    /// <summary>The card goes, and nobody knows the next one yet.</summary>
    public void TurnDown() => _card.FaceUp = _buttons.Interactable = false;

    /// <summary>Turns a card over. Another one lay on its face below it.</summary>
    public void ShowCard(CardData card, IRxLocale? description, Glaze background)
    {
        void Open()
        {
            _card.Show(background, Picture.Named(card.ViewData.CardIcon));
            _card.Title.Translate(card.ViewData.CardNameLocaleKey);
            _card.Words.Translate(description);
        }
        _card.FaceUp = false;
        float delay = _hasCard ? 0 : Suspense;
        _card.Object.TurnOver(Open, Scale, delay);
        _hasCard = true;
        // Nobody takes a card that he hasn't seen, nor pays for another one: the keys would begin at that.
        _buttons.Interactable = false;
        World.Tweens.Kill(_buttons);
        World.Tweens.Sequence(_buttons).Rest(delay + CardFlip.Time).Call(() => _buttons.Interactable = true);
    }
}
