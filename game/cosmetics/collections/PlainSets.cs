using Mercavia.Engine;

namespace Mercavia;

/// <summary>The things that belong to no collection.</summary>
public sealed class ItemDefinitionsSet : ScriptableDefinitionSet<ItemDefinition>
{
    readonly ItemDefinition[] _definitions = [];

    public override IEnumerable<ItemDefinition> Definitions => _definitions;
}

/// <summary>The boosters.</summary>
public sealed class BoosterSet : Asset, IDefinitionsCollection<BoosterDefinition>
{
    readonly BoosterDefinition[] _boosters = [];

    public IEnumerable<BoosterDefinition> Definitions => _boosters;
}

/// <summary>Several collections one after another, read anew each time.</summary>
public sealed class CompositeDefinitionCollection<T>(params IReadOnlyList<IDefinitionsCollection<T>> collections)
    : IDefinitionsCollection<T>
{
    public IEnumerable<T> Definitions => [.. collections.SelectMany(collection => collection.Definitions)];
}
