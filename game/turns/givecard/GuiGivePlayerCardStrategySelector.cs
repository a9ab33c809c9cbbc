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
        var selector = new PlayerSelector([.. config.Players.Select(player => player.Id)]);
        if (config.Players.Count == 1)
            AnswerWith(null);
        else
            Open(WindowOf(Seat.TurnType), _ => AnswerWith(selector.SelectedPlayerId), selector);

        void AnswerWith(string? playerId) =>
            Answer(new(playerId ?? config.Players[Seat.Random.Next(config.Players.Count)].Id, config.Timestamp));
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
