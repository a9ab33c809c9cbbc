namespace Mercavia;

/// <summary>Begins the throw of a player in the lesson, where turns of humans don't begin by themselves.</summary>
/// <param name="receiver">Hands the board its decisions from now on.</param>
public sealed class PlayerThrowDiceCommand(IBoardManager board, IPlayerDecisionReceiver receiver, string playerId) : GameplayCommand(board)
{
    protected override void OnExecute(object?[] args)
    {
        var player = BoardManager.PlayersHolder.GetPlayerById(playerId)!;
        var cell = BoardManager.Map.GetCellById(player.CurrentCellId)!;
        BoardManager.SetPlayerDecisionReceiver(receiver);
        BoardManager.BoardCommandsFacade.ExecuteOnNextTick(new TutorialThrowDiceTurnCommand(BoardManager, cell) { Player = player });
        Complete();
    }
}
