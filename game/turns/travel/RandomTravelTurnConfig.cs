namespace Mercavia;

/// <summary>What it costs a player to stay, who is about to be carried he doesn't know where.</summary>
public sealed class RandomTravelTurnConfig(IBoardManager board, uint price) : TurnConfigBase<RandomTravelTurnDecision>(board)
{
    public uint Price { get; } = price;

    public RandomTravelTurnDecision Decide(bool isAccepted) => new(isAccepted, CellId: -1, Timestamp);

    public override RandomTravelTurnDecision Check(RandomTravelTurnDecision decision) => decision;
}
