/*
 * Builds the line that tells what a payment is for. Describe first turns the reason into a
 * localization key, or null for a reason it doesn't list, and then joins it with the name of the
 * cell and of whatever lowered or raised the sum. Either half may be missing; without both the
 * result is null.
 */
namespace Mercavia;

/// <summary>Says what is paid for.</summary>
static class PaymentWords
{
    /// <summary>"Rent, Cairo"; null for what needs no words.</summary>
    public static IRxLocale? Describe(this PaymentCause cause, IBoardManager board)
    {
        string? reason = cause.Reason switch
        {
            PaymentReason.Rent => TextOverrider.Of("city_txt_info_toll").Value,
            PaymentReason.BuyOut => "payment_txt_buyout",
            PaymentReason.Birthday => NameOf(
                board.ChanceCardProvider.Deck.Any(static card => card.CardType == CardType.HappyBirthdayRandom)
                    ? CardType.HappyBirthdayRandom
                    : CardType.HappyBirthday
            ),
            PaymentReason.Court => NameOf(CardType.CourtSession),
            PaymentReason.Whim => NameOf(CardType.QueenWhim),
            PaymentReason.Fine => "table_txt_name_cell30_wonderland",
            PaymentReason.Sale => "sale_txt_header",
            PaymentReason.Reward => "result_txt_table_reward",
            _ => null,
        };
        if (cause.Cell?.NameLocalizationKey is not { } place)
            return reason == null ? null : Localization.GetRxLocale(reason);
        if (reason == null)
            return Localization.GetRxLocale(place);
        // Already translated, because it goes as one argument into the longer lines below. The
        // plain line at the end is built from its two parts again.
        string words = Localization.GetTranslation(
            "payment_txt_place",
            Localization.GetTranslation(reason),
            Localization.GetTranslation(place)
        );
        // Lowering goes before raising: a cause that has both names what lowered it.
        if (cause.LoweredBy?.NameLocalizationKey is { } sparing)
            return Localization.GetRxLocale("payment_txt_lowered", words, Localization.GetTranslation(sparing));
        // A cell that raised its own sum isn't named a second time: with RaisedBy equal to Cell,
        // or null, the plain line is used.
        return cause.RaisedBy != cause.Cell && cause.RaisedBy?.NameLocalizationKey is { } wonder
            ? Localization.GetRxLocale("payment_txt_raised", words, Localization.GetTranslation(wonder))
            : Localization.GetRxLocale("payment_txt_place", Localization.GetTranslation(reason), Localization.GetTranslation(place));

        string NameOf(CardType card) => board.GetCardLook(card).CardNameLocaleKey.Value!;
    }
}
