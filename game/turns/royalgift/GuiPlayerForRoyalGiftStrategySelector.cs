namespace Mercavia;

/// <summary>The player picks among his opponents, if there are several. Who picks none gives to any.</summary>
[Strategy(TurnType.PlayerForRoyalGift)]
public sealed class GuiPlayerForRoyalGiftStrategySelector(StrategySeat seat)
    : GuiStrategySelector<PlayerForRoyalGiftTurnConfig, PlayerForRoyalGiftTurnDecision>(seat)
{
    protected override void Ask(PlayerForRoyalGiftTurnConfig config)
    {
        var choice = new PlayerSelector([.. config.Players.Select(player => player.Id)]);
        if (choice.AvaiblePlayerIds.Count > 1)
            Open(LogicAtomWindowGameplay.WndGameSelectPlayerForRoyalGift, _ => Decide(), choice);
        else
            Decide();

        void Decide() => Answer(new(choice.SelectedPlayerId ?? choice.AvaiblePlayerIds.GetRandom()!, config.Timestamp));
    }
}
