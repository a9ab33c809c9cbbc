using Mercavia.Engine;

namespace Mercavia;

/// <summary>The player taps the city on the board, or goes without.</summary>
[Strategy(TurnType.UpgradeCity)]
public sealed class GuiUpgradeCityStrategySelector(StrategySeat seat)
    : GuiCellStrategySelector<UpgradeCityTurnConfig, UpgradeCityTurnDecision>(seat)
{
    protected override CellSelectorInitData GetInitData(UpgradeCityTurnConfig config) =>
        CellSelectorInitData.Positive(
            config.CellIds,
            true,
            Seat.View.GetText(LocalesTypes.Cards_UpgradeSelectedCity_Header),
            new CellSelectorInitData.LineInfo(Seat.View.GetText(LocalesTypes.Cards_UpgradeSelectedCity_Description))
        ) with
        {
            Art = Emoji.Brick,
        };

    protected override UpgradeCityTurnDecision Decide(UpgradeCityTurnConfig config, int cellId) => config.Pick(cellId);
}
