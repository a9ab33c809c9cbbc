namespace Mercavia;

public sealed partial class GameView
{
    /// <summary>Seconds to read what somebody is about to do.</summary>
    const double BubbleDuration = 1;

    /// <summary>Says what another player is doing while he decides; not about a player who sits here himself.</summary>
    void HandlePlayerBubble(Player player, TurnType turnType)
    {
        if (!player.IsVisibleHintBubble || GetBubbleText(turnType) is not { } text)
        {
            HideBubble();
            return;
        }
        var key = GetText(text);
        Timeline.Add(() => HintsManager.ShowBubble(player, key));
        Timeline.AddDelay(BubbleDuration);
    }

    void HideBubble() => Timeline.Add(HintsManager.HideBubble);

    static LocalesTypes? GetBubbleText(TurnType turnType) =>
        turnType switch
        {
            TurnType.Blackout or TurnType.Earthquake or TurnType.ForceSell or TurnType.Sabotage =>
                LocalesTypes.Feedback_SelectCityFor_Attack,
            TurnType.BuyCity or TurnType.BuyHotel or TurnType.BuyResort or TurnType.BuyAliceRoom => LocalesTypes.Feedback_Buying_House,
            TurnType.EscapeIsland => LocalesTypes.Feedback_SelectActionFor_Break,
            TurnType.Pay => LocalesTypes.Feedback_Selling_House,
            TurnType.PlayerForRoyalGift or TurnType.RoyaleGift => LocalesTypes.Feedback_SelectCityFor_Gift,
            TurnType.Repurchase => LocalesTypes.Feedback_AcquireHouse,
            TurnType.Shield => LocalesTypes.Feedback_SelectCityFor_Defence,
            TurnType.ThrowDice => LocalesTypes.Feedback_Throw,
            TurnType.Tournament => LocalesTypes.Feedback_SelectCityFor_Tournament,
            TurnType.Travel => LocalesTypes.Feedback_SelectCityFor_Travel,
            TurnType.UpgradeCity => LocalesTypes.Feedback_UpgradeCity,
            TurnType.TeaParty => LocalesTypes.Feedback_SelectCityFor_TeaParty,
            _ => null,
        };
}
