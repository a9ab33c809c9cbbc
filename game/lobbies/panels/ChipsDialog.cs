namespace Mercavia;

/// <summary>Tells a player that he can't pay a stake, and asks whether he wants to go where there are chips: to a letter first, then to the shop.</summary>
public static class ChipsDialog
{
    /// <param name="refusal">What follows when he doesn't.</param>
    public static DialogData CreateChipsDialog(this Entity services, LocaleKey description, ButtonCommands refusal)
    {
        bool hasLetter = services.MailboxManager.MessagesList.Any(static letter => letter.Items.ContainsKey(VirtualCurrency.Chips.Alias));
        return new DialogData(Coins.Chip, Locales.GameUI.RulesTxtSection4Header)
            .WithDescription(hasLetter ? "lobby_txt_chips_in_letter" : description)
            .OfTrouble()
            .WithButton(Locales.GameUI.GuiBtnYes, hasLetter ? ButtonCommands.OpenMailbox : ButtonCommands.OpenChipStore)
            .WithButton(Locales.GameUI.GuiBtnNo, refusal);
    }
}
