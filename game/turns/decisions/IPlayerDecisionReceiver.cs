using System.Reflection;

namespace Mercavia;

/// <summary>What a turn waits for: a decision of one class, from one player.</summary>
/// <param name="Handler">Called once, with a record of that class.</param>
public sealed record DecisionRequest(Player Player, Type DecisionType, TurnConfigBase Config, Action<ITurnDecision> Handler)
{
    /// <summary>For a player whom nobody can ask: he chooses nothing, and the turn makes of it what it makes of all that it doesn't offer.</summary>
    public ITurnDecision GetEmptyAnswer() =>
        (ITurnDecision)Activator.CreateInstance(DecisionType, [.. DecisionType.GetConstructors()[0].GetParameters().Select(GetNothing)])!;

    /// <summary>For a player who is away: what the rules decide by which bots play. It's the same on all clients.</summary>
    /// <param name="number">Of the decision, in its match.</param>
    public ITurnDecision GetRuleAnswer(int number) =>
        StrategySelectorsAggregator.DecideByRules(
            new StrategySeat(Player, Config.Board, null!, TurnType) { Random = new Random(Config.Board.Chance.Seed ^ number) },
            Config
        );

    public TurnType TurnType { get; init; }

    object? GetNothing(ParameterInfo field) =>
        field.ParameterType switch
        {
            var type when type == typeof(long) => Config.Timestamp,
            var type when type == typeof(string) => "",
            var type when type == typeof(int) => -1,
            { IsEnum: true } type => Enum.ToObject(type, -1),
            { IsValueType: true } type => Activator.CreateInstance(type),
            _ => null,
        };
}

/// <summary>Where turns take their decisions from: the log of the room, or a history that is played again.</summary>
public interface IPlayerDecisionReceiver
{
    /// <summary>Null while no turn waits.</summary>
    DecisionRequest? Request { get; }

    /// <summary>
    /// Hands the next entry of the log to the request, maybe inside this call. Entries that come early wait until they're asked for. A
    /// new request takes the place of one that is still open.
    /// </summary>
    void Await(DecisionRequest request);

    /// <summary>Nobody is handed anything any more.</summary>
    void Release();
}
