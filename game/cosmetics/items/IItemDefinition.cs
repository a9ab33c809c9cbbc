namespace Mercavia;

/// <summary>
/// What is known of a collectable thing before anybody owns it. Its id is the one that the backend's inventory, catalogue and rewards use.
/// </summary>
public interface IItemDefinition
{
    /// <summary>Path of its picture.</summary>
    string PreviewPath { get; }

    /// <summary>Path of its picture on prize wheels.</summary>
    string RoulettePreviewPath { get; }

    string ItemId { get; }

    LocaleKey NameLocaleKey { get; }

    LocaleKey DescriptionLocaleKey { get; }

    /// <summary>What the name has to be filled with.</summary>
    string[] NameLocaleArgs => [];

    string[] DescriptionLocaleArgs => [];
}

/// <summary>Something that every player may have without owning it.</summary>
public interface IItemWithAvaliableProperty
{
    bool IsAlwaysAvailable { get; }
}

/// <summary>Something that also shows on the small picture of a whole board.</summary>
public interface ISkinItemDefinitionWithMapPreview
{
    string MapPreviewPath { get; }
}
