namespace Mercavia;

/// <summary>How a card looks: templates, pictures and keys of texts. All null for a card that its catalogue doesn't know.</summary>
public sealed record CardViewData
{
    readonly string? _applyCardPreview;

    public string? CardsViewPrefabName { get; init; }
    public string? CardPreviewPrefabName { get; init; }

    /// <summary>Template of the effect that is shown when the card is drawn.</summary>
    public string? CardEffectPrefabName { get; init; }

    public bool ShowCardEffectOnCell { get; init; }
    public LocaleKey CardNameLocaleKey { get; init; }
    public LocaleKey CardDescriptionLocaleKey { get; init; }
    public string? CardIcon { get; init; }
    public string? CardBackgroundFormat { get; init; }

    /// <summary>The icon, where the card has no preview of its own.</summary>
    public string? ApplyCardPreview
    {
        get => string.IsNullOrEmpty(_applyCardPreview) ? CardIcon : _applyCardPreview;
        init => _applyCardPreview = value;
    }

    /// <summary>Template of the effect that is shown when a held card is used.</summary>
    public string? ApplyCardEffect { get; init; }

    public bool ShowApplyEffectOnCell { get; init; }

    /// <summary>The same look with the two effects exchanged.</summary>
    public CardViewData SwapApplyCardEffect() =>
        this with
        {
            CardEffectPrefabName = ApplyCardEffect,
            ShowCardEffectOnCell = ShowApplyEffectOnCell,
            ApplyCardEffect = CardEffectPrefabName,
            ShowApplyEffectOnCell = ShowCardEffectOnCell,
        };
}

/// <summary>A card, or an entry of a deck's list.</summary>
/// <param name="Count">How many cards of the kind an entry stands for.</param>
public sealed record CardData(CardType CardType, uint Count, CardViewData ViewData, CardDeckType DeckType)
{
    /// <summary>Cards are the same when kind and deck are.</summary>
    public bool Equals(CardData? other) => other != null && CardType == other.CardType && DeckType == other.DeckType;

    public override int GetHashCode() => HashCode.Combine(CardType, DeckType);
}
