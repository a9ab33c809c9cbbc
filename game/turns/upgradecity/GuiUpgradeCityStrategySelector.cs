/*
 * Builds what the player sees when he picks a city to upgrade. The same turn can come from a card
 * at his own cost, from a card at an opponent's cost, or from the start cell, and GetInitData
 * tells these apart by the payer and the player's position. All three end in Offer, so they differ
 * only in picture, title and lines.
 */
namespace Mercavia;

/// <summary>The player taps the city on the board, or goes without.</summary>
[Strategy(TurnType.UpgradeCity)]
public sealed class GuiUpgradeCityStrategySelector(StrategySeat seat)
    : GuiCellStrategySelector<UpgradeCityTurnConfig, UpgradeCityTurnDecision>(seat)
{
    protected override CellSelectorInitData GetInitData(UpgradeCityTurnConfig config)
    {
        // A payer other than the player himself is the mark of the card that spends an opponent's
        // money. This comes first, so it also wins on a start cell.
        if (config.PayingPlayer != config.Player)
        {
            var whim = Seat.Board.GetCardLook(CardType.QueenWhim);
            return Offer(
                CardType.QueenWhim,
                whim.CardNameLocaleKey,
                new CellSelectorInitData.LineInfo(whim.CardDescriptionLocaleKey),
                new CellSelectorInitData.LineInfo("city_txt_payer", Seat.View.NameOf(config.PayingPlayer))
            );
        }
        // On the start it's a gift with a name of its own.
        return Seat.Board.Map.GetCellById(Seat.Player.CurrentCellId)!.IsStartCell()
            ? Offer(
                CardType.UpgradeSelectedCity,
                "effect_upgrade_chosen_city_title_fantasy",
                new CellSelectorInitData.LineInfo("effect_upgrade_chosen_city_description_fantasy")
            )
            : Offer(
                CardType.UpgradeSelectedCity,
                Seat.View.GetText(LocalesTypes.Cards_UpgradeSelectedCity_Header),
                new CellSelectorInitData.LineInfo(Seat.View.GetText(LocalesTypes.Cards_UpgradeSelectedCity_Description))
            );

        CellSelectorInitData Offer(CardType card, LocaleKey title, params CellSelectorInitData.LineInfo[] lines) =>
            CellSelectorInitData.Positive(config.CellIds, true, title, lines) with
            {
                Art = Seat.PictureOf(card),
            };
    }
}
