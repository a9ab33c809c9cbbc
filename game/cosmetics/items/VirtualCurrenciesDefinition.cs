namespace Mercavia;

/// <summary>A currency among the things that a player is given. It has a picture, but no name.</summary>
public sealed class VirtualCurrenciesDefinition(string itemId, string previewPath) : IItemDefinition
{
    /// <summary>As prizes call them.</summary>
    public const string TournamentTickets = "tournamentTickets",
        Chips = "chips";

    public string ItemId => itemId;

    public string PreviewPath => previewPath;

    public string RoulettePreviewPath => previewPath;

    public LocaleKey NameLocaleKey => LocaleKey.Empty;

    public LocaleKey DescriptionLocaleKey => LocaleKey.Empty;
}

/// <summary>The currencies by the names under which rewards call them.</summary>
public sealed class VirtualCurrenciesIndicatorDataProvider(IContext context)
    : ItemManagerBase<IItemDefinition>(context, CurrencyDefinitions)
{
    static readonly IItemDefinition[] CurrencyDefinitions =
    [
        new VirtualCurrenciesDefinition(VirtualCurrenciesDefinition.TournamentTickets, "pictures/fluent-emoji/admission-tickets"),
        new VirtualCurrenciesDefinition(VirtualCurrency.MovieTicket.Alias, "pictures/fluent-emoji/ticket"),
        new VirtualCurrenciesDefinition("stardust", "pictures/fluent-emoji/sparkles"),
        new VirtualCurrenciesDefinition(VirtualCurrenciesDefinition.Chips, ItemPictures.Chip),
        new VirtualCurrenciesDefinition("gold", ItemPictures.Gold),
        new VirtualCurrenciesDefinition("tournamentpointsv22", "pictures/fluent-emoji/trophy"),
        new VirtualCurrenciesDefinition("hearts", "pictures/fluent-emoji/red-heart"),
    ];
}
