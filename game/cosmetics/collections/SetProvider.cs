namespace Mercavia;

/// <summary>All collectables of one kind, style by style.</summary>
public interface ISetProvider<out T>
{
    IEnumerable<string> Skins { get; }

    /// <summary>Null for a style that the kind doesn't have.</summary>
    IEnumerable<T>? DefinitionsInSet(string skinId);

    /// <inheritdoc cref="DefinitionsInSet"/>
    IDefinitionsSet? GetSetDefinition(string skinId);
}

/// <summary>Collections of one kind, one for each style. A lookup builds no more of them than it has to see.</summary>
public abstract class SetProvider<T, TCollection> : ScriptableDefinitionSet<T>, IDefinitionsCollection<T>, ISetProvider<T>
    where T : class, IItemDefinition
    where TCollection : DefinitionCollection<T>
{
    readonly TCollection[] _definitionSet = [];

    public override IEnumerable<T> Definitions => _definitionSet.SelectMany(collection => collection.Definitions);

    /// <inheritdoc cref="IDefinitionsCollection{T}.Find"/>
    public T? Find(string? id) => _definitionSet.Find(id);

    public IEnumerable<string> Skins => [.. _definitionSet.Select(collection => collection.SkinId)];

    public IEnumerable<T>? DefinitionsInSet(string skinId) => Of(skinId)?.Definitions;

    public IDefinitionsSet? GetSetDefinition(string skinId) => Of(skinId);

    TCollection? Of(string skinId) => Array.Find(_definitionSet, collection => collection.SkinId == skinId);
}

public sealed class CharacterSet : SetProvider<CharacterDefinition, CharactersCollection>;

public sealed class DiceSet : SetProvider<DiceDefinition, DiceCollection>;

public sealed class BackgroundSet : SetProvider<BackgroundDefinition, BackgroundCollection>;

public sealed class BuildingsSkinsSet : SetProvider<BuildingsSkinsDefinition, BuildingsSkinsCollection>;

public sealed class MoneySkinsSet : SetProvider<MoneySkinsDefinition, MoneySkinsCollecttion>;

public sealed class MapSet : SetProvider<MapDefinition, MapCollection>;
