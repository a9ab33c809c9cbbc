/*
 * Keeps the blocked players in a list in memory, filled from the constructor and changed by
 * blocking and unblocking. Muted players are not kept, so that collection stays empty whatever is
 * saved.
 */
using Mercavia.Services;

namespace Mercavia.Gallery;

/// <summary>Remembers for a while whom the player has blocked.</summary>
sealed class SampleBlocked(IContext context, params IEnumerable<string> players) : Entity(context), IBlockPlayersService
{
    readonly List<string> _blocked = [.. players];

    public event EventHandler<IReadOnlyList<Profile>>? PlayersProfilesReceived;

    public bool HasBlockedPlayers => _blocked.Count > 0;

    /// <summary>
    /// This is the list itself, so a caller who holds on to it sees later blocks and unblocks.
    /// </summary>
    public IReadOnlyCollection<string> BlockedPlayers => _blocked;

    public IReadOnlyCollection<string> MutedPlayers => [];

    public string GetSqlCommandValue() => string.Join(' ', _blocked);

    public void BlockPlayer(string playerId) => _blocked.Add(playerId);

    public void UnblockPlayer(string playerId) => _blocked.Remove(playerId);

    public void SaveMutedPlayers(IEnumerable<string> playerIds) { }

    /// <summary>
    /// The profiles come back through the event, not to the caller, so subscribe before asking.
    /// </summary>
    public void RequestPlayersProfiles() =>
        PlayerProfileService.RequestMultipleProfiles(_blocked, profiles => PlayersProfilesReceived?.Invoke(this, profiles));

    public void Initialize(Action? onSuccess = null) => onSuccess?.Invoke();
}
