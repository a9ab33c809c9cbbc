using Mercavia.Engine;

namespace Mercavia;

/// <summary>One of the things that belong to no collection: a ticket, say.</summary>
public sealed class ItemDefinition : Asset, IItemDefinition
{
    readonly string _preview = "",
        _itemId = "",
        _lockitKeyName = "",
        _lockitKeyDescription = "";

    public string PreviewPath => _preview;

    public string RoulettePreviewPath => _preview;

    public string ItemId => _itemId;

    public LocaleKey NameLocaleKey => _lockitKeyName;

    public LocaleKey DescriptionLocaleKey => _lockitKeyDescription;
}
