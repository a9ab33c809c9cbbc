using Mercavia.Engine;

namespace Mercavia;

/// <summary>The players of a match, in the order of their seats. Nobody leaves it: who is gone or bankrupt keeps his place.</summary>
/// <param name="isTutorial">In the lesson nobody is this client's own player.</param>
public sealed class PlayersHolder(bool isTutorial = false)
{
    readonly List<Player> _players = [];

    public event Action<Player>? PlayerAdded;

    public IReadOnlyList<Player> Players => _players;

    /// <summary>Null in the lesson and in a replay.</summary>
    public Player? SelfPlayer => isTutorial ? null : _players.Find(player => player.NetPlayer.IsMine);

    /// <summary>Null while the room's leader isn't known.</summary>
    public Player? MasterPlayer => _players.Find(player => player.NetPlayer.IsMasterClient);

    /// <summary>Finds a player by an earlier id too; null when nobody ever had it.</summary>
    public Player? GetPlayerById(string? id) =>
        string.IsNullOrEmpty(id) ? null : _players.Find(player => player.Id == id) ?? _players.Find(player => player.IsThisPlayer(id));

    public void CreateAndAddPlayer(IRoomSettings room, RoomPlayerInfo seat, uint startingMoney)
    {
        if (_players.Exists(other => other.Id == seat.Id))
        {
            World.Current?.Log.Error("Error! player exist! id=" + seat.Id);
            return;
        }
        var player = new Player(room, seat.SlotIndex, startingMoney);
        _players.Add(player);
        _players.Sort((one, other) => one.NetPlayer.SlotIndex.CompareTo(other.NetPlayer.SlotIndex));
        PlayerAdded?.Invoke(player);
    }

    public void Release()
    {
        _players.ForEach(player => player.Release());
        _players.Clear();
    }
}
