using Mercavia.Engine;

namespace Mercavia;

/// <summary>Windows of the menus that many features open.</summary>
public static class UIManagerExtensions
{
    /// <summary>Says that something failed, with the ways to get help.</summary>
    public static DialogHandle SomethingWentWrong(
        this IUIManager<LogicAtomWindowLobby> manager,
        IRxLocale? description = null,
        ButtonCommands okButton = ButtonCommands.Undefined,
        Action? then = null,
        IRxLocale? hint = null
    ) =>
        manager.Tell(
            new DialogData(Emoji.ElectricPlug, Locales.GameUI.LoadingTxtErrorHeader)
                .WithDescription(description ?? Locales.GameUI.NetworkDlgSteamInventoryFail)
                .WithDisclamer(hint)
                .WithButton(Locales.GameUI.GuiBtnOk, okButton)
                .ShowSupport(),
            _ => then?.Invoke()
        );

    public static DialogHandle SomethingWentWrong(
        this IUIManager<LogicAtomWindowLobby> manager,
        LocaleKey description,
        ButtonCommands okButton = ButtonCommands.Undefined,
        Action? then = null
    ) => manager.SomethingWentWrong(Localization.GetRxLocale(description), okButton, then);

    /// <summary>Says whether a log has reached those who can help.</summary>
    public static DialogHandle TellOfReport(this IUIManager<LogicAtomWindowLobby> manager, bool isSent, Action? then = null) =>
        isSent
            ? manager.Tell(Emoji.Toolbox, Locales.GameUI.DialogTxtDoneHeader, Locales.GameUI.SendLogTxtDecsription, then)
            : manager.Complain(
                Emoji.SatelliteAntenna,
                Locales.GameUI.LoadingTxtErrorHeader,
                Locales.GameUI.SendLogErrorTxtDecsription,
                then
            );

    /// <summary>
    /// Whether another window lies over a screen. Other screens never do: one is seen at a time, and the one that gives way to it is still open
    /// for a moment.
    /// </summary>
    public static bool IsCovered(this IUIManager<LogicAtomWindowLobby> manager, IWindow<LogicAtomWindowLobby> screen) =>
        manager.OpenedWindows.Any(window => window != screen && window.InputOrder > 0 && window.TypeWindow.GetTitle().IsEmpty);

    public static IWindow<LogicAtomWindowLobby>? ShowGoldStore(this IUIManager<LogicAtomWindowLobby> manager) =>
        manager.ShowWindow(LogicAtomWindowLobby.WndGoldStore);

    public static void CloseGoldStore(this IUIManager<LogicAtomWindowLobby> manager) =>
        manager.CloseWindow(LogicAtomWindowLobby.WndGoldStore);

    public static DialogHandle ShowStoreNotAvaliableInYourCountry(this IUIManager<LogicAtomWindowLobby> manager) =>
        manager.Tell(Emoji.ShoppingBags, Locales.GameUI.StoreTxtHeader, Locales.GameUI.StoreErrorNotAvaliableInYourCountryNS);

    /// <summary>Shows what the player was given.</summary>
    /// <param name="content">Amounts by item or currency.</param>
    public static IWindow<LogicAtomWindowLobby>? ShowUserRewardWindow(
        this IUIManager<LogicAtomWindowLobby> manager,
        IReadOnlyDictionary<string, ulong> content,
        ContentWindowMode mode,
        bool hasSteamRewards,
        Action? onClickAcceptButton = null,
        bool showItemsIndividually = false
    ) => manager.Show(new ChestContent(content, onClickAcceptButton, showItemsIndividually));
}

/// <summary>Where a reward comes from.</summary>
public enum ContentWindowMode
{
    Lootbox = 0,
    Dlc = 1,
}
