namespace Mercavia;

public sealed partial class GameView
{
    /// <summary>Seconds to read what a gift is, and to see that somebody decides.</summary>
    const double BubbleDuration = 1,
        ThinkingDuration = .3;

    /// <summary>Seconds from one player's turn to the next one's throw. Dice speak for themselves, unless they are long in coming.</summary>
    const double BreathDuration = .2;

    /// <summary>
    /// Says what another player is doing while he decides; not about a player who sits here himself. It waits until all before has been seen, and
    /// for the middle of the board, into which bubbles reach.
    /// </summary>
    void HandlePlayerBubble(Player player, TurnType turnType)
    {
        double asked = Timeline.GetLastTweenEndTime();
        if (!player.IsVisibleHintBubble || GetBubbleText(turnType) is not { } text)
        {
            Timeline.Add(() => HintsManager.PassTurn(player));
            HideBubble();
            return;
        }
        var key = GetText(text);
        bool throws = turnType == TurnType.ThrowDice;
        float delay = (float)Math.Max(Stage.FreeFrom - asked, throws ? BreathDuration : 0);
        Timeline.Add(() =>
        {
            HintsManager.PassTurn(player);
            HintsManager.ShowBubble(player, key, delay);
        });
        Timeline.AddDelay(throws ? BreathDuration : ThinkingDuration);
    }

    /// <summary>Whoever sits here has read it in his own window.</summary>
    void OnStartCellEffectDrawn(Player player, Cell cell, StartCellEffectType effect)
    {
        if (!player.IsVisibleHintBubble)
            return;
        var title = GameViewConfig.StartCellEffectsConfig.GetViewConfig(effect, cell.CellData.CellSkin).TitleLocaleKey;
        Stage.Await();
        Timeline.Add(() => HintsManager.ShowBubble(player, title));
        Timeline.AddDelay(BubbleDuration);
    }

    void HideBubble() => Timeline.Add(HintsManager.HideBubble);

    static LocalesTypes? GetBubbleText(TurnType turnType) =>
        turnType switch
        {
            TurnType.Blackout or TurnType.Earthquake or TurnType.ForceSell or TurnType.Sabotage =>
                LocalesTypes.Feedback_SelectCityFor_Attack,
            TurnType.BuyCity => LocalesTypes.Feedback_Buying_House,
            TurnType.BuyHotel => LocalesTypes.Feedback_Buying_Hotel,
            TurnType.BuyResort or TurnType.BuyAliceRoom => LocalesTypes.Feedback_Buying_Resort,
            TurnType.Card => LocalesTypes.Feedback_Reading_Card,
            TurnType.StartCell => LocalesTypes.Feedback_Opening_Gift,
            TurnType.RogueTrap or TurnType.CourtTrap => LocalesTypes.Feedback_Setting_Trap,
            TurnType.EscapeIsland or TurnType.EscapeRogueTrap => LocalesTypes.Feedback_SelectActionFor_Break,
            TurnType.Pay => LocalesTypes.Feedback_Selling_House,
            TurnType.PlayerForRoyalGift or TurnType.RoyaleGift => LocalesTypes.Feedback_SelectCityFor_Gift,
            TurnType.Repurchase => LocalesTypes.Feedback_AcquireHouse,
            TurnType.Shield => LocalesTypes.Feedback_SelectCityFor_Defence,
            TurnType.ThrowDice => LocalesTypes.Feedback_Throw,
            TurnType.Tournament => LocalesTypes.Feedback_SelectCityFor_Tournament,
            TurnType.Travel or TurnType.RandomTravel => LocalesTypes.Feedback_SelectCityFor_Travel,
            TurnType.UpgradeCity or TurnType.UpgradeRandomCity => LocalesTypes.Feedback_UpgradeCity,
            TurnType.TeaParty => LocalesTypes.Feedback_SelectCityFor_TeaParty,
            TurnType.PlayerForWonderlandPortal
            or TurnType.PlayerForReportToQueen
            or TurnType.PlayerForRoyalRevenge
            or TurnType.PlayerForPardon
            or TurnType.PlayerForRoyalCroquet => LocalesTypes.Feedback_SelectPlayer,
            _ => null,
        };
}
