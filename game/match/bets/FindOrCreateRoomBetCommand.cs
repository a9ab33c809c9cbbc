namespace Mercavia;

/// <summary>Joins any table of the mode, or opens one where there is none.</summary>
/// <inheritdoc cref="BetCommand"/>
public sealed class FindOrCreateRoomBetCommand(IContext context, GameModeSettings search, CancellationToken giveUp)
    : CreateRoomBetCommand(context, search, giveUp)
{
    protected override async Task OnReadyToStartSuccess()
    {
        if (await RoomManagement.JoinRandomRoom(CreateMatchingAndLobbyProperties(), GiveUp) != null)
            await base.OnReadyToStartSuccess();
    }
}
