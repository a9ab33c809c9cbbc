namespace Mercavia;

/// <summary>Definitions of one kind, or of several.</summary>
public interface IDefinitionsCollection<out T>
{
    IEnumerable<T> Definitions { get; }
}

public static class DefinitionsCollectionExtensions
{
    /// <summary>Null when nothing has that id.</summary>
    public static T? GetDefinition<T>(this IDefinitionsCollection<T> collection, string? id)
        where T : class, IItemDefinition => collection.Definitions.FirstOrDefault(definition => definition.ItemId == id);

    /// <summary>The first definition when nothing has that id: items also come from other players, who may know more.</summary>
    public static T GetDefinitionOrDefault<T>(this IDefinitionsCollection<T> collection, string? id)
        where T : class, IItemDefinition => collection.GetDefinition(id) ?? collection.Definitions.First();
}
