using Mercavia.Services;

namespace Mercavia;

/// <summary>What everybody may know of other players.</summary>
public interface IPlayerProfileService
{
    void RequestPlayerProfile(string playerId, Action<Profile> onLoaded, Action<string>? onFailure = null);

    /// <summary>Those that can be read, in the order in which they were asked for; at once when nobody is.</summary>
    void RequestMultipleProfiles(IReadOnlyCollection<string> playerIds, Action<IReadOnlyList<Profile>> callback);
}
