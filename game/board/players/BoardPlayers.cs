using Mercavia.Engine;

namespace Mercavia;

/// <summary>Whose turn it is, and who comes next.</summary>
public sealed class BoardPlayers(PlayersHolder holder, Map map, BoardTurnCounter turnCounter)
{
    int _index = -1;
    Player? _active;

    IReadOnlyList<Player> Players => holder.Players;

    /// <summary>Who decides now. During a turn that can be somebody else than its holder.</summary>
    public Player CurrentActivePlayer => _active ?? Players[0];

    public Cell GetCurrentPlayerCell() => map.GetCellById(CurrentActivePlayer.CurrentCellId)!;

    public void SetActivePlayer(Player player) => _active = player;

    public Player InitializeFirstPlayer(int index)
    {
        _index = index;
        Awake();
        Players[index].IsFirst = true;
        for (int i = 0; i < Players.Count; i++)
            Players[(index + i) % Players.Count].TurnOrder = i;
        return Players[index];
    }

    /// <summary>Gives the turn to the next solvent player, unless the present one can go on.</summary>
    public void AwakeNextActivePlayer()
    {
        // Somebody else may have had to pay in the meantime.
        _active = Players[_index];
        if (PlayerCanContinue(_active))
            return;
        do
        {
            _index = (_index + 1) % Players.Count;
            if (Players[_index].IsFirst)
                turnCounter.IncreaseTurnNumber();
        } while (Players[_index].IsBankrupt);
        Awake();
    }

    /// <summary>Whether a player can keep the turn.</summary>
    public bool PlayerCanContinue(Player player) =>
        map.GetCellById(player.CurrentCellId)!.PlayerCanContinue
        && !player.IsBankrupt
        && player.RemainingTurnsArrested <= 0
        && player.RollsAllowed > 0;

    /// <summary>Who comes after the present one; null when all are bankrupt.</summary>
    public Player? GetNextPlayer() =>
        Enumerable.Range(1, Players.Count).Select(i => Players[(_index + i) % Players.Count]).FirstOrDefault(player => !player.IsBankrupt);

    /// <summary>How many players have the turn before this one.</summary>
    public int GetTurnsTillPlayerActive(Player player) =>
        Enumerable.Range(0, Players.Count).FirstOrDefault(i => Players[(_index + i + 1) % Players.Count] == player, Players.Count);

    void Awake()
    {
        _active = Players[_index];
        World.Current?.Log.Info($"#board turn of {_active.Id}");
        _active.AwakePlayer();
    }
}
