namespace Mercavia;

/// <summary>Gives a player the first turn, and waits until everybody has seen who it is.</summary>
/// <param name="playerIndex">His place in the order of seats.</param>
public sealed class SelectFirstPlayerCommand(IBoardManager board, int playerIndex) : GameplayCommand(board)
{
    protected override void OnExecute(object?[] args)
    {
        Events.WindowFirstPlayerClosed += OnSeen;
        BoardManager.InitializeFirstPlayer(playerIndex);
    }

    void OnSeen()
    {
        Events.WindowFirstPlayerClosed -= OnSeen;
        Complete();
    }
}
