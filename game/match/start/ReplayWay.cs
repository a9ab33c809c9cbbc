namespace Mercavia;

/// <summary>Into a match that was recorded.</summary>
sealed class ReplayWay(IContext context) : Entity(context)
{
    /// <summary>Plays a recorded match again, with the player in the seat of its first client.</summary>
    public void Start(Replay record)
    {
        if (StartupManager.IsBusy)
            return;
        var room = StartupManager.OpenPrivateRoom(record.RoomName);
        room.GameModeSettings.UpdateByTable(record.RoomProperties);
        foreach (var seat in record.Players)
            room.RoomPlayersSettings.SetPlayerProperties(seat.SlotIndex, seat);
        var match = StartupManager.InitializeGameplay();
        StartupManager.ShowMatch();
        match.ReplayByHistory(record);
    }
}
