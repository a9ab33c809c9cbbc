using Mercavia.Services;

namespace Mercavia;

/// <summary>The player's own boards, in the order in which he began them; none before they are known.</summary>
public sealed class CustomMapCollection(IContext context) : Entity(context), IDefinitionsCollection<MapDefinition>
{
    public IEnumerable<MapDefinition> Definitions =>
        [
            .. (UserGeneratedContentProvider.Own ?? [])
                .Where(IsMap)
                .Select(map => new CustomMapDefinition(map.Id, map.Content.Title, map.Created, map.Modified)),
        ];

    static bool IsMap(Creation creation) =>
        creation.Content.ContentType == UserGeneratedContentMap.ContentType
        && !creation.Content.Tags.Contains(UserMapManager.TournamentMapTag);
}

/// <summary>Boards for tournaments: those that are played, and those that the player prepares.</summary>
public sealed class DevTournamentMapCollection(IContext context) : Entity(context), IDefinitionsCollection<MapDefinition>
{
    public IEnumerable<MapDefinition> Definitions =>
        TournamentCustomMapsProvider
            .MapItems.Concat(UserGeneratedContentProvider.Own ?? [])
            .Where(map => map.Content.Tags.Contains(UserMapManager.TournamentMapTag))
            .DistinctBy(map => map.Id)
            .Select(map => new CustomMapDefinition(map.Id, map.Content.Title, map.Created, map.Modified));
}

/// <summary>The board that was played last, if there is one.</summary>
public sealed class CustomMapLastPlayedSlotProvider(IContext context) : Entity(context), IDefinitionsCollection<MapDefinition>
{
    public IEnumerable<MapDefinition> Definitions =>
        Context.Get<UserMapManager>()?.LastPlayedMapProvider is { UserMapData: not null } last
            ? [new CustomMapLastPlayedMapDefinition(last.UsedDate)]
            : [];
}
