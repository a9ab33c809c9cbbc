/*
 * Runs the turn in which a player chooses a city to build up. OnExecute gathers the cells that can
 * be upgraded and paid for, reports why if there are none, and otherwise asks for a decision,
 * which Build turns into a purchase command. Subclasses change who pays through the virtual
 * members and keep this flow.
 */
namespace Mercavia;

/// <summary>A player picks one of his cities and may build it up by two levels.</summary>
public class UpgradeCityTurnCommand(IBoardManager board) : TurnCommand(board)
{
    const int Levels = 2;

    [Card(CardType.UpgradeSelectedCity)]
    static void OnCard(CardPlay play)
    {
        play.ShowEffect();
        play.Start(new UpgradeCityTurnCommand(play.Board));
    }

    protected virtual Player PayingPlayer => CurrentActivePlayer;

    protected virtual void InformCantPay(Player player) => Events.InformCantPurchase(player, PurchaseOption.UnavailableMoney);

    /// <summary>
    /// MaxLevel is the current level plus Levels, so a city at level 1 gets 3.
    /// </summary>
    protected virtual BuyCityTurnCommand BuildBuyCityCommand(Cell cell, int maxLevel) => new(BoardManager, cell) { MaxLevel = maxLevel };

    protected override void OnExecute(object?[] args)
    {
        var player = CurrentActivePlayer;
        var config = new UpgradeCityTurnConfig(BoardManager, player, PayingPlayer);
        // The order picks the message: the config's list mixes both conditions, so upgradable
        // cities are looked for separately before money is blamed.
        if (player.IsFirstRound)
            Events.InformCantUpgradeCityFirstRound(player);
        else if (Map.GetCell(cell => cell.IsUpgradableForPlayer(player)) == null)
            Events.InformCantUpgradeCityNoBuildings(player);
        else if (config.Cells.Count == 0)
            InformCantPay(player);
        else
        {
            // The return matters: Build completes the command once the answer is in, and Complete
            // below would end it too early.
            Ask(TurnType.UpgradeCity, config, Build);
            return;
        }
        Complete();
    }

    void Build(UpgradeCityTurnDecision decision)
    {
        // An id that matches no cell builds nothing and just completes the command.
        if (Map.GetCellById(decision.CellId) is { } cell)
            Run(BuildBuyCityCommand(cell, cell.Building!.Level + Levels), Complete);
        else
            Complete();
    }
}
