using Mercavia.Engine;

namespace Mercavia;

/// <summary>How a player stands to an item.</summary>
public enum ItemStatus
{
    /// <summary>He hasn't got it.</summary>
    Missing = 0,

    /// <summary>He has it, still packed.</summary>
    Deactivated = 1,
    Available = 2,

    /// <summary>He wears it.</summary>
    Selected = 3,
}

/// <summary>All that a tile of a collection shows.</summary>
public interface IAggregatedItemInfo
{
    Sprite? Preview { get; }

    IItemDefinition Definition { get; }

    LocaleKey KeyHeader { get; }

    string[] ArgsHeader { get; }

    LocaleKey KeyDescription { get; }

    string[] ArgsDescription { get; }

    int Quantity { get; }

    bool IsAvailable { get; }

    ItemStatus Status { get; }

    /// <summary>It came since the player looked here last.</summary>
    bool IsNew { get; }
}

/// <summary>The picture is loaded when it is first needed; the status is asked for whenever somebody looks.</summary>
public sealed class AggregatedItemInfo(
    IResourceManager resourceManager,
    IItemDefinition definition,
    IItemWithAvaliableProperty itemWithAvaliableProperty,
    Func<ItemStatus> getItemStatus,
    int itemQuantity
) : IAggregatedItemInfo
{
    public Sprite? Preview => field ??= resourceManager.Load<Sprite>(definition.PreviewPath);

    public IItemDefinition Definition => definition;

    public LocaleKey KeyHeader => definition.NameLocaleKey;

    public string[] ArgsHeader => definition.NameLocaleArgs;

    public LocaleKey KeyDescription => definition.DescriptionLocaleKey;

    public string[] ArgsDescription => definition.DescriptionLocaleArgs;

    public int Quantity { get; } = itemWithAvaliableProperty.IsAlwaysAvailable ? 1 : itemQuantity;

    public bool IsAvailable => Status != ItemStatus.Missing;

    public ItemStatus Status => getItemStatus();

    public bool IsNew { get; set; }
}
