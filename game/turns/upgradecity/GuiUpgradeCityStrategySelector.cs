using Mercavia.Engine;

namespace Mercavia;

/// <summary>The player taps the city on the board, or goes without.</summary>
[Strategy(TurnType.UpgradeCity)]
public sealed class GuiUpgradeCityStrategySelector(StrategySeat seat)
    : GuiCellStrategySelector<UpgradeCityTurnConfig, UpgradeCityTurnDecision>(seat)
{
    protected override CellSelectorInitData GetInitData(UpgradeCityTurnConfig config) =>
        config.PayingPlayer == config.Player
            ? Offer(
                config,
                CardType.UpgradeSelectedCity,
                Seat.View.GetText(LocalesTypes.Cards_UpgradeSelectedCity_Header),
                new CellSelectorInitData.LineInfo(Seat.View.GetText(LocalesTypes.Cards_UpgradeSelectedCity_Description))
            )
            : Offer(
                config,
                CardType.QueenWhim,
                Seat.Board.GetCardLook(CardType.QueenWhim).CardNameLocaleKey,
                new CellSelectorInitData.LineInfo(Seat.Board.GetCardLook(CardType.QueenWhim).CardDescriptionLocaleKey),
                new CellSelectorInitData.LineInfo("city_txt_payer", Seat.View.NameOf(config.PayingPlayer))
            );

    CellSelectorInitData Offer(
        UpgradeCityTurnConfig config,
        CardType card,
        LocaleKey title,
        params CellSelectorInitData.LineInfo[] lines
    ) => CellSelectorInitData.Positive(config.CellIds, true, title, lines) with { Art = Seat.PictureOf(card) };

    protected override UpgradeCityTurnDecision Decide(UpgradeCityTurnConfig config, int cellId) => config.Pick(cellId);
}
