/*
 * Picks a random name from the compositions that suit the season, narrowed to an overriding
 * collection while one is set. Setting or releasing that collection only swaps a field, which the
 * next pick reads. If nothing in it suits the season, the pick falls back to the whole season.
 */
using Mercavia.Engine;

namespace Mercavia;

/// <summary>Chooses what music plays next.</summary>
public interface IMusicProvider
{
    /// <summary>Null when there is no music at all.</summary>
    string? GetRandomAvailableCompositionName(CalendarSeason currentSeason);

    /// <summary>Until it is released, only music of these names plays.</summary>
    void SetSpecificCollection(IReadOnlyCollection<string> collection);

    void ReleaseSpecificCollection();
}

/// <summary>The music of the game.</summary>
public sealed class MusicConfig : Asset, IMusicProvider
{
    readonly List<CompositionData> _compositions = [];

    [NonSerialized]
    IReadOnlyCollection<string> _overridenCollection = [];

    sealed record CompositionData(string Name, CalendarSeason Type)
    {
        /// <summary>
        /// Winter pieces suit only winter, while all others suit every season, winter included.
        /// </summary>
        public bool IsAvailable(CalendarSeason season) => Type != CalendarSeason.Winter || season == CalendarSeason.Winter;
    }

    public string? GetRandomAvailableCompositionName(CalendarSeason currentSeason)
    {
        string[] all =
        [
            .. _compositions.Where(composition => composition.IsAvailable(currentSeason)).Select(composition => composition.Name),
        ];
        string[] chosen = [.. all.Where(_overridenCollection.Contains)];
        // An empty collection means that nothing is overridden, so only a filled one without a
        // match is logged.
        if (_overridenCollection.Count > 0 && chosen.Length == 0)
            World.Current?.Log.Error("Can't use overriden music collection, no music is available, using default");
        return (chosen.Length > 0 ? chosen : all).GetRandom();
    }

    /// <summary>
    /// Keeps the caller's collection itself, so later changes to it affect the next pick.
    /// </summary>
    public void SetSpecificCollection(IReadOnlyCollection<string> collection) => _overridenCollection = collection;

    public void ReleaseSpecificCollection() => _overridenCollection = [];
}
