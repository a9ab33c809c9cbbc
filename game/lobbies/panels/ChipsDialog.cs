namespace Mercavia;

/// <summary>Tells a player that he can't pay a stake, and leads him to where there are chips, if the program has such a place.</summary>
public static class ChipsDialog
{
    /// <param name="description">May ask whether he wants to go there.</param>
    /// <param name="refusal">What follows when he doesn't.</param>
    public static DialogData Create(IUIManager<LogicAtomWindowLobby> windows, LocaleKey description, ButtonCommands refusal) =>
        windows.HasWindow(LogicAtomWindowLobby.WndChipsStore)
            ? Create(description)
                .WithButton(Locales.GameUI.GuiBtnYes, ButtonCommands.OpenChipStore)
                .WithButton(Locales.GameUI.GuiBtnNo, refusal)
            : Create("lobby_txt_chips_not_enough_yourself").WithButton(Locales.GameUI.GuiBtnOk, refusal);

    static DialogData Create(LocaleKey description) =>
        new DialogData(Coins.Chip, Locales.GameUI.RulesTxtSection4Header).WithDescription(description).OfTrouble();
}
