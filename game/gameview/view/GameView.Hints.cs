namespace Mercavia;

public sealed partial class GameView
{
    /// <summary>Seconds to read what somebody is about to do.</summary>
    const double BubbleDuration = 1;

    /// <summary>
    /// Says what another player is doing while he decides; not about a player who sits here himself. He thinks while the last things that
    /// happened are still to be seen, and while his pawn does its last steps.
    /// </summary>
    void HandlePlayerBubble(Player player, TurnType turnType)
    {
        double start = Timeline.GetLastTweenEndTime();
        if (!player.IsVisibleHintBubble || GetBubbleText(turnType) is not { } text)
        {
            Timeline.Add(() => HintsManager.PassTurn(player));
            HideBubble();
            return;
        }
        var key = GetText(text);
        start = Math.Min(start, Math.Max(start - BubbleDuration, Math.Max(_thoughtsFrom, Timeline.GetCurrentTime())));
        Timeline.Add(
            () =>
            {
                HintsManager.PassTurn(player);
                HintsManager.ShowBubble(player, key);
            },
            start
        );
        Timeline.Add(new TimelineItemDelay(Timeline, BubbleDuration), start, BubbleDuration);
    }

    /// <summary>Whoever sits here has read it in his own window.</summary>
    void OnStartCellEffectDrawn(Player player, Cell cell, StartCellEffectType effect)
    {
        if (!player.IsVisibleHintBubble)
            return;
        var title = GameViewConfig.StartCellEffectsConfig.GetViewConfig(effect, cell.CellData.CellSkin).TitleLocaleKey;
        Timeline.Add(() => HintsManager.ShowBubble(player, title));
        Timeline.AddDelay(BubbleDuration);
        _thoughtsFrom = Timeline.GetLastTweenEndTime();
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
