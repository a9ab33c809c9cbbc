namespace Mercavia;

/// <summary>Tells a player that he can't pay a stake, and leads him to where there are chips, if the program has such a place.</summary>
public static class ChipsDialog
{
    /// <param name="description">May ask whether he wants to go there.</param>
    /// <param name="refusal">What follows when he doesn't.</param>
    public static DialogData Create(IUIManager<LogicAtomWindowLobby> windows, LocaleKey description, ButtonCommands refusal) =>
        windows.HasWindow(LogicAtomWindowLobby.WndChipsStore)
            ? new DialogData()
                .WithDescription(description)
                .WithButton("gui_btn_yes", ButtonCommands.OpenChipStore)
                .WithButton("gui_btn_no", refusal)
            : new DialogData().WithDescription("lobby_txt_chips_not_enough_yourself").WithButton("gui_btn_ok", refusal);
}
