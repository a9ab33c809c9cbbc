namespace Mercavia;

/// <summary>Definitions of one kind, or of several.</summary>
public interface IDefinitionsCollection<out T>
{
    IEnumerable<T> Definitions { get; }

    /// <summary>Null when nothing has that id.</summary>
    T? Find(string? id) => Definitions.FirstOrDefault(definition => definition is IItemDefinition item && item.ItemId == id);
}

/// <summary>Lookups in any of them.</summary>
public static class DefinitionsCollectionExtensions
{
    /// <summary>The first one. The game has at least one of everything.</summary>
    public static T GetAnyDefinition<T>(this IDefinitionsCollection<T> collection)
        where T : class, IItemDefinition => collection.Definitions.First();

    /// <summary>Null when there is none like that.</summary>
    public static T? GetDefinition<T>(this IDefinitionsCollection<T> collection, Func<T, bool> condition)
        where T : class, IItemDefinition => collection.Definitions.FirstOrDefault(condition);

    /// <summary>Null when nothing has that id.</summary>
    public static T? GetDefinition<T>(this IDefinitionsCollection<T> collection, string? id)
        where T : class, IItemDefinition => collection.Find(id);

    /// <summary>In the first collection that has it.</summary>
    public static T? Find<T>(this IEnumerable<IDefinitionsCollection<T>> collections, string? id)
        where T : class => collections.Select(collection => collection.Find(id)).FirstOrDefault(definition => definition != null);

    /// <summary>The first definition when nothing has that id: items also come from other players, who may know more.</summary>
    public static T GetDefinitionOrDefault<T>(this IDefinitionsCollection<T> collection, string? id)
        where T : class, IItemDefinition => collection.GetDefinition(id) ?? collection.GetAnyDefinition();
}
