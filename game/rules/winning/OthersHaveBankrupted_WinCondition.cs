/*
 * Counts who is still in play after each bankruptcy and each change of seats, and calls back when
 * too few are left. It stores no result, so further events can report the same win again until
 * Dispose ends both subscriptions.
 */
namespace Mercavia;

/// <summary>Won when only one player, or one team, is left.</summary>
public sealed class OthersHaveBankrupted_WinCondition : IWinCondition
{
    readonly IBoardManager _board;
    readonly Action _winCallback;

    public OthersHaveBankrupted_WinCondition(IBoardManager board, Action winCallback)
    {
        (_board, _winCallback) = (board, winCallback);
        board.Events.PlayerBankrupted += OnPlayerBankrupted;
        board.Events.SeatsChanged += CheckGameOverBankrupt;
    }

    public void Dispose()
    {
        _board.Events.PlayerBankrupted -= OnPlayerBankrupted;
        _board.Events.SeatsChanged -= CheckGameOverBankrupt;
    }

    void OnPlayerBankrupted(Player player, Player? landlord, bool selfDecision) => CheckGameOverBankrupt();

    void CheckGameOverBankrupt()
    {
        var players = _board.PlayersHolder.Players;
        bool IsOut(Player player) => player.IsBankrupt || !player.IsConnected;
        // With teams, one team wholly out is enough, even if both members of the other still play.
        // Without teams, three out of four players being out leaves 1, which is below 2; nobody
        // left counts as won too.
        bool isWon = _board.RoomSettings.GameModeSettings.ModeTwoWithTwo
            ? players.GroupBy(player => player.Team).Any(team => team.All(IsOut))
            : players.Count(player => !IsOut(player)) < 2;
        if (isWon)
            _winCallback();
    }
}
