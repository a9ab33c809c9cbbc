namespace Mercavia;

public sealed partial class GameView
{
    /// <summary>Seconds that a card is shown which somebody drew or used.</summary>
    const float DELAY_DRAW_CARD = 3,
        DELAY_APPLY_CARD = 3;

    // Whoever draws himself sees the card in his own window.
    void OnPlayerDrawnCard(Player player, CardData card)
    {
        if (!player.IsLocalPerson)
            ShowForAWhile(new DrawnCard(card, DELAY_DRAW_CARD), DELAY_DRAW_CARD);
    }

    void OnCardApplied(CardData card)
    {
        if (string.IsNullOrEmpty(card.ViewData.ApplyCardEffect))
        {
            ShowForAWhile(new AppliedCard(card, DELAY_APPLY_CARD), DELAY_APPLY_CARD);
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
            PlayFx(CardStory.SoundOf(card.CardType));
            MapView.GetCellViewById(cellId).CreateCardEffect(card)?.SetColor(color.Glaze().Light);
        });
    }

    // What somebody pays for is decided.
    void OnPlayerPayedMoneyToBank(BankPayment payment) => HideBubble();

    void OnBankPayedMoneyToPlayer(BankPayment payment) => Move(payment.FromPlaceInView, CharacterAnimation.BoardActionMoney);

    void OnPlayerPayedMoneyToPlayer(PlayerToPlayerPayment payment)
    {
        HideBubble();
        Move(payment.FromPlaceInView, CharacterAnimation.Droop);
        // He is glad when he has it.
        Move(payment.ToPlaceInView, CharacterAnimation.BoardActionMoney, UIGameInventoryController.PlayersLanding);
    }

    /// <summary>Money makes pawns glad or sad.</summary>
    void Move(int placeInView, CharacterAnimation feeling, float delay = 0)
    {
        if (_charactersViewHolder.GetCharacterViewByCondition(player => player.PlaceInView == placeInView) is [var pawn, ..])
            Timeline.Add(() => World.Tweens.Sequence(_gameViewObject).Rest(delay).Call(() => pawn.PlayAnimation(feeling)));
    }
}
