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
        // It binds the throw after this one, which shows it.
        if (card.CardType == CardType.RoyalCroquet)
        {
            ShowFeedback(Board.CurrentActivePlayer, FeedbackLocale.RoyalCroquet_Feedback_Next);
            return;
        }
        if (string.IsNullOrEmpty(card.ViewData.ApplyCardEffect))
        {
            ShowApplied(Board.CurrentActivePlayer, card.ViewData);
            return;
        }
        Events.ShowCardEffect(card with { ViewData = card.ViewData.SwapApplyCardEffect() }, Board.CurrentActivePlayer.CurrentCellId);
        Timeline.AddDelay(DELAY_APPLY_CARD * 1.2);
    }

    void ShowApplied(Player player, CardViewData card) =>
        ShowForAWhile(new AppliedCard(card, CallCard(player, card), player.Color, DELAY_APPLY_CARD), DELAY_APPLY_CARD);

    /// <summary>"Marina: Black mark"</summary>
    string CallCard(Player player, CardViewData card) =>
        Localization.GetTranslation("chance_txt_played", NameOf(player), Localization.GetTranslation(card.CardNameLocaleKey));

    void OnRoyalCroquetApplied(Player player)
    {
        ShowApplied(player, Board.GetCardLook(CardType.RoyalCroquet));
        ShowFeedback(player, FeedbackLocale.Royal_Croquet_Applied);
    }

    /// <summary>Whoever gets a card reads from whom, and what it will do. Those who have no part in it read of it beside the board.</summary>
    void OnCardGiven(Player giver, Player receiver, CardData card)
    {
        ShowFeedback(
            receiver,
            card.CardType switch
            {
                CardType.WonderlandPortal => FeedbackLocale.WonderlandPortal_Feedback_Received,
                CardType.BlackMark => FeedbackLocale.ReportToQueen_Feedback_Received,
                CardType.RoyalRevenge => FeedbackLocale.RoyalRevenge_Feedback_Received,
                CardType.Pardon => FeedbackLocale.Pardon_Feedback_Received,
                _ => FeedbackLocale.RoyalCroquet_Feedback_Received,
            },
            NameOf(giver)
        );
        if (Board.PlayersHolder.SelfPlayer is { } self && !IsHere(receiver, self) && !IsHere(giver, self))
            Timeline.Add(() => Hud?.Tell(receiver, CallCard(receiver, card.ViewData)));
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
