namespace Mercavia;

/// <summary>What became of this client's player while others played for him, as the board tells that plays the match again.</summary>
public sealed class Absence
{
    readonly BoardManagerBase _board;
    Player? _player;
    (uint Money, HashSet<Cell> Cells)? _left;

    /// <param name="board">Still without players.</param>
    public Absence(BoardManagerBase board)
    {
        _board = board;
        board.Events.PlayerCreated += Watch;
    }

    /// <summary>"−190 000, +Paris, −Lima"; empty when he has what he had.</summary>
    public string Describe()
    {
        if (_left is not { } left)
            return "";
        var cells = FindCells();
        long money = (long)_player!.PlayerInventory.Money - left.Money;
        return string.Join(
            ", ",
            new[] { money == 0 ? "" : Sign(money > 0) + Formatter.FormatUint((uint)Math.Abs(money)) }
                .Concat(cells.Except(left.Cells).Select(cell => Sign(true) + NameOf(cell)))
                .Concat(left.Cells.Except(cells).Select(cell => Sign(false) + NameOf(cell)))
                .Where(change => change.Length > 0)
        );
    }

    static string Sign(bool isMore) => isMore ? "+" : "\u2212";

    static string NameOf(Cell cell) => Localization.GetTranslation(cell.NameLocalizationKey);

    void Watch(Player player)
    {
        if (!player.NetPlayer.IsMine)
            return;
        _player = player;
        player.PlayerStateChanged += () =>
        {
            if (!player.IsConnected)
                _left = (player.PlayerInventory.Money, FindCells());
        };
    }

    HashSet<Cell> FindCells() => [.. _board.Map.GetAllCells().Where(cell => cell.GetOwner() == _player)];
}
