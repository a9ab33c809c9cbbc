namespace Mercavia;

public sealed partial class GameView
{
    /// <summary>Seconds that a card is shown which somebody drew or used.</summary>
    const float DELAY_DRAW_CARD = 3,
        DELAY_APPLY_CARD = 3;

    // Whoever draws himself sees the card in his own window.
    void OnPlayerDrawnCard(Player player, CardData card)
    {
        if (player.IsBot || !player.NetPlayer.IsLocal)
            ShowForAWhile(LogicAtomWindowGameplay.DrawCard, DELAY_DRAW_CARD, card, DELAY_DRAW_CARD);
    }

    void OnCardApplied(CardData card)
    {
        if (string.IsNullOrEmpty(card.ViewData.ApplyCardEffect))
        {
            ShowForAWhile(LogicAtomWindowGameplay.ApplyCard, DELAY_APPLY_CARD, new ApplyCardConfig(card, DELAY_APPLY_CARD));
            return;
        }
        Events.ShowCardEffect(card with { ViewData = card.ViewData.SwapApplyCardEffect() }, Board.CurrentActivePlayer.CurrentCellId);
        Timeline.AddDelay(DELAY_APPLY_CARD * 1.2);
    }

    void OnCardEffectApplied(CardData card, int cellId)
    {
        var color = Board.CurrentActivePlayer.Color;
        Timeline.Add(() =>
        {
            HintsManager.HideBubble();
            MapView.GetCellViewById(cellId).CreateCardEffect(card)?.SetColor(color.Glaze().Light);
        });
    }

    // What somebody pays for is decided.
    void OnPlayerPayedMoneyToBank(BankPayment payment) => HideBubble();

    void OnBankPayedMoneyToPlayer(BankPayment payment) => Rejoice(payment.FromPlaceInView);

    void OnPlayerPayedMoneyToPlayer(PlayerToPlayerPayment payment)
    {
        HideBubble();
        Rejoice(payment.ToPlaceInView);
    }

    /// <summary>Money makes a pawn glad.</summary>
    void Rejoice(int placeInView)
    {
        if (_charactersViewHolder.GetCharacterViewByCondition(player => player.PlaceInView == placeInView) is [var pawn, ..])
            Timeline.Add(() => pawn.PlayAnimation(CharacterAnimation.BoardActionMoney));
    }
}
