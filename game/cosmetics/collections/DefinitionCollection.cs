using Mercavia.Engine;

namespace Mercavia;

/// <summary>Definitions that come as a configuration asset.</summary>
public abstract class ScriptableDefinitionSet<T> : Asset, IDefinitionsCollection<T>
{
    public abstract IEnumerable<T> Definitions { get; }
}

/// <summary>One style within a kind of collectables: its name, and the signs of the button that filters by it.</summary>
public interface IDefinitionsSet
{
    string SkinId { get; }

    LocaleKey KeySet { get; }

    string IconOn { get; }

    string IconOff { get; }
}

/// <summary>The collectables of one kind in one style. They are built when they are first asked for, and kept.</summary>
public abstract class DefinitionCollection<T> : ScriptableDefinitionSet<T>, IDefinitionsCollection<T>, IDefinitionsSet
    where T : IItemDefinition
{
    readonly string _skinId = "";

    [NonSerialized]
    T[]? _definitions;

    [NonSerialized]
    Dictionary<string, T>? _byId;

    public string SkinId => _skinId;

    public LocaleKey KeySet => $"skins_txt_skin_{_skinId[4..]}_name".ToLowerInvariant();

    public string IconOn => _skinId + "_01";

    public string IconOff => _skinId + "_02";

    public override IEnumerable<T> Definitions => _definitions ??= [.. Build()];

    /// <inheritdoc cref="IDefinitionsCollection{T}.Find"/>
    public T? Find(string? id)
    {
        if (_byId == null)
        {
            _byId = [];
            foreach (var definition in Definitions)
                _byId.TryAdd(definition.ItemId, definition);
        }
        return id == null ? default : _byId.GetValueOrDefault(id);
    }

    protected abstract IEnumerable<T> Build();
}
