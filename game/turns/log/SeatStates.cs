namespace Mercavia;

/// <summary>
/// Who is here, away or gone, seat by seat, at one moment of a room. A match's log has them in their places among the decisions, for they
/// can decide it too.
/// </summary>
/// <param name="Packed">Four bits for each seat, the first one lowest: its form on the wire.</param>
public readonly record struct SeatStates(int Packed)
{
    const int Bits = 4;

    public PlayerState this[int slotIndex] => (PlayerState)(Packed >> Bits * slotIndex & 0xF);

    public static SeatStates Of(IRoomSettings room) =>
        new(room.RoomPlayersSettings.RoomPlayerInfos.Sum(seat => ((int)seat.State & 0xF) << Bits * seat.SlotIndex));

    /// <summary>Lets a board know. It looks at once whether that ends the match.</summary>
    /// <param name="time">When it became so, by the service's clock.</param>
    public void ApplyTo(IBoardManager board, long time)
    {
        foreach (var player in board.PlayersHolder.Players)
        {
            var state = player.IsSeatedBot ? PlayerState.Connected : this[player.NetPlayer.SlotIndex];
            bool isHere = state is PlayerState.Connected or PlayerState.Reconnecting;
            if (isHere && player.AwaySince is { } since)
                player.Absences.Add((since, time));
            player.AwaySince = isHere ? null : player.AwaySince ?? time;
            player.PlayerState = state;
        }
        board.Events.InformSeatsChanged();
    }
}
