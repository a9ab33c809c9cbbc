namespace Mercavia;

/// <summary>The definitions of one kind of collectables, or of several, as a service.</summary>
public abstract class ItemManagerBase<T>(IContext context, IEnumerable<T> definitions) : Entity(context), IDefinitionsCollection<T>
    where T : IItemDefinition
{
    protected ItemManagerBase(IContext context, IDefinitionsCollection<T> config)
        : this(context, config.Definitions) { }

    /// <summary>One after another, read anew each time.</summary>
    protected ItemManagerBase(IContext context, IEnumerable<IDefinitionsCollection<T>> collections)
        : this(context, collections.SelectMany(collection => collection.Definitions)) { }

    public virtual IEnumerable<T> Definitions => definitions;
}

/// <summary>Several kinds as one, for whoever has to find any item by its id.</summary>
public sealed class MappingDefinitionSet<T>(IContext context, IEnumerable<IDefinitionsCollection<T>> collections)
    : ItemManagerBase<T>(context, collections),
        IDefinitionsCollection<T>
    where T : class, IItemDefinition
{
    readonly IEnumerable<IDefinitionsCollection<T>> _collections = collections;

    /// <inheritdoc cref="IDefinitionsCollection{T}.Find"/>
    public T? Find(string? id) => _collections.Find(id);
}
