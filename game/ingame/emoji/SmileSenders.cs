using Mercavia.Engine;

namespace Mercavia;

/// <summary>Emoji say themselves whose they are. Nobody is believed who speaks for others.</summary>
static class SmileSenders
{
    /// <param name="sender">As the room knows him.</param>
    /// <param name="claimed">As the message names him.</param>
    /// <param name="muted">Users from whom this client's player wants to hear nothing.</param>
    public static bool MaySpeakFor(this PlayersHolder players, string sender, string claimed, IReadOnlyCollection<string>? muted) =>
        players.GetPlayerById(claimed)?.NetPlayer.RoomInfo is { } seat
        && (seat.Id == sender || seat.OwnerId == sender)
        && !(players.GetPlayerById(sender)?.NetPlayer.RoomInfo?.GameServiceId is { } user && muted?.Contains(user) == true);

    /// <summary>Who wants to see none sends none. Says so to whoever has forgotten it.</summary>
    public static void TellEmojiMuted(this IUIManager<LogicAtomWindowLobby> manager) =>
        manager.Tell(Emoji.WinkingFace, Locales.GameUI.OptionsTxtEmojisHeader, Locales.GameUI.OptionsTxtEmojisDescription);
}
