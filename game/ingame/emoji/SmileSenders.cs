namespace Mercavia;

/// <summary>Emoji say themselves whose they are. Nobody is believed who speaks for others.</summary>
static class SmileSenders
{
    /// <param name="sender">As the room knows him.</param>
    /// <param name="claimed">As the message names him.</param>
    public static bool MaySpeakFor(this PlayersHolder players, string sender, string claimed) =>
        players.GetPlayerById(claimed)?.NetPlayer.RoomInfo is { } seat && (seat.Id == sender || seat.OwnerId == sender);
}
