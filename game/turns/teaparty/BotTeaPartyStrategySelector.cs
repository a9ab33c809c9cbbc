namespace Mercavia;

/// <summary>Bots raise what earns most, where the rules let them build.</summary>
[Strategy(TurnType.TeaParty)]
public sealed class BotTeaPartyStrategySelector(StrategySeat seat) : BotCellStrategySelector<TeaPartyTurnConfig, TeaPartyTurnDecision>(seat)
{
    protected override TeaPartyTurnDecision Decide(TeaPartyTurnConfig config) =>
        Seat.Rules.CanBotsBuild ? base.Decide(config) : config.Pick(-1);
}
