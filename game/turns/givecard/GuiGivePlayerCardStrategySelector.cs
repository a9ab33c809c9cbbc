namespace Mercavia;

/// <summary>The player picks somebody in his window, when there is a choice. Otherwise chance does.</summary>
[
    Strategy(TurnType.PlayerForWonderlandPortal),
    Strategy(TurnType.PlayerForReportToQueen),
    Strategy(TurnType.PlayerForRoyalRevenge),
    Strategy(TurnType.PlayerForPardon),
    Strategy(TurnType.PlayerForRoyalCroquet)
]
public sealed class GuiGivePlayerCardStrategySelector(StrategySeat seat)
    : GuiStrategySelector<GivePlayerCardTurnConfig, GivePlayerCardTurnDecision>(seat)
{
    protected override void Ask(GivePlayerCardTurnConfig config)
    {
        var choice = new PlayerSelector([.. config.Players.Select(player => player.Id)]);
        if (choice.AvaiblePlayerIds.Count > 1)
            Open(WindowOf(Seat.TurnType), _ => Decide(), choice);
        else
            Decide();

        void Decide() => Answer(new(choice.SelectedPlayerId ?? choice.AvaiblePlayerIds.GetRandom()!, config.Timestamp));
    }

    static LogicAtomWindowGameplay WindowOf(TurnType turnType) =>
        turnType switch
        {
            TurnType.PlayerForWonderlandPortal => LogicAtomWindowGameplay.WndGameSelectPlayerForWonderlandPortal,
            TurnType.PlayerForReportToQueen => LogicAtomWindowGameplay.WndGameSelectPlayerForReportToQueen,
            TurnType.PlayerForRoyalRevenge => LogicAtomWindowGameplay.WndGameSelectPlayerForRoyalRevenge,
            TurnType.PlayerForPardon => LogicAtomWindowGameplay.WndGameSelectPlayerForPardon,
            _ => LogicAtomWindowGameplay.WndGameSelectPlayerForRoyalCroquet,
        };
}
