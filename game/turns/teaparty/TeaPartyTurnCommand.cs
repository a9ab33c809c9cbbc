/*
 * Lets the current player raise one building to its maximum level for the price of the upgrade. In
 * his first round, or without a candidate, it only reports the reason and completes; otherwise
 * Pick asks him, and its callback pays and builds.
 */
namespace Mercavia;

/// <summary>A player may raise a city of his side straight to its hotel, or an Alice room to its top.</summary>
public sealed class TeaPartyTurnCommand(IBoardManager board) : CellTurnCommand(board)
{
    protected override void OnExecute(object?[] args)
    {
        var player = CurrentActivePlayer;
        if (player.IsFirstRound)
            Events.InformTeaPartySetFailed_FirstRound(player);
        else if (Map.GetCell(cell => TeaPartyTurnConfig.IsCandidate(cell, player)) == null)
        {
            if (player.CanBuildHotels)
                Events.InformTeaPartySetFailed_NoCities(player);
            else
                Events.InformBuyHotelFailed_RoyalRevenge(player);
        }
        else
        {
            // Candidates are found without regard to money, so the config may still drop them: a
            // price of 500 needs more than 500.
            Pick(TurnType.TeaParty, new TeaPartyTurnConfig(BoardManager, player), Events.InformTeaPartySetFailed_NoMoney, cell =>
            {
                BoardManager.InvestMoney(player, TeaPartyTurnConfig.GetPrice(cell), cell);
                BoardManager.SetCellLevelAndOwner(cell.Id, cell.Building!.MaxLevel, player);
            });
            return;
        }
        Complete();
    }
}
