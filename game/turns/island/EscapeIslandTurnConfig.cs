namespace Mercavia;

/// <summary>How an arrested player can get away. Rolling is always possible.</summary>
/// <param name="price">What leaving at once costs.</param>
public sealed class EscapeIslandTurnConfig(IBoardManager board, Player player, uint price) : TurnConfigBase<EscapeIslandTurnDecision>(board)
{
    public uint Price { get; } = price;

    public bool CanPay => player.PlayerInventory.IsEnoughMoney(Price);

    public bool HasCard => player.PlayerInventory.HasCard(CardType.RoadHome);

    public override EscapeIslandTurnDecision Check(EscapeIslandTurnDecision decision) =>
        decision.Strategy switch
        {
            EscapeIslandStrategy.Pay when CanPay => decision,
            EscapeIslandStrategy.Card when HasCard => decision,
            _ => new(EscapeIslandStrategy.Roll, decision.TimeStamp),
        };
}
