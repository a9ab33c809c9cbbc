namespace Mercavia;

/// <summary>Tells a player that he can't pay a stake, and asks whether he wants to go where there are chips.</summary>
public static class ChipsDialog
{
    /// <param name="refusal">What follows when he doesn't.</param>
    public static DialogData Create(LocaleKey description, ButtonCommands refusal) =>
        new DialogData(Coins.Chip, Locales.GameUI.RulesTxtSection4Header)
            .WithDescription(description)
            .OfTrouble()
            .WithButton(Locales.GameUI.GuiBtnYes, ButtonCommands.OpenChipStore)
            .WithButton(Locales.GameUI.GuiBtnNo, refusal);
}
