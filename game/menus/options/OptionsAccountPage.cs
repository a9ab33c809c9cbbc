using Mercavia.Engine;

namespace Mercavia;

/// <summary>Doors to what a player rarely needs: his account, help, and who made the game.</summary>
sealed class OptionsAccountPage(IContext context, IOptionsWindowConfig config) : Entity(context)
{
    const int Columns = 3;
    const float Width = 416,
        /// <summary>Of all lines together.</summary>
        Height = 620,
        Gap = 24;

    public void Initialize(SceneObject page, IUIBinder binder, int window, OptionLocks locks)
    {
        var tiles = new List<TileButton>();
        // What touches the account would pull it from under a match, a lobby, or a board that isn't saved.
        bool IsInMenu() =>
            StartupManager is not { IsBusy: true }
            && !LobbyUIManager.OpenedWindows.Any(static window =>
                window.TypeWindow.Is(WindowTraits.Lobby) || window.TypeWindow.Is(WindowTraits.Editor)
            );

        TileButton Add(Picture art, Phrase name, EventSource source, Action open)
        {
            var tile = Kit.ArtButton(page, art, name);
            tile.Clicked.Keep(open);
            tile.BindSource(binder, source, window);
            tiles.Add(tile);
            return tile;
        }
        void AddDoor(Picture art, Phrase name, EventSource source, LogicAtomWindowLobby door, Func<bool>? isFree = null)
        {
            if (LobbyUIManager.HasWindow(door))
                locks.Add(Add(art, name, source, () => LobbyUIManager.ShowWindow(door)), isFree ?? (static () => true));
        }
        void AddPage(Picture art, Phrase name, EventSource source, string? address)
        {
            if (!string.IsNullOrEmpty(address))
                Add(art, name, source, () => Opener.Open(address));
        }

        AddDoor(Emoji.Scroll, Locales.GameUI.RulesTxtHeader, EventSource.WndOptionsRules, LogicAtomWindowLobby.WndRules);
        Add(Emoji.VideoGame, Locales.GameUI.WindowControlTitleTxt, EventSource.WndControlOpenWindow, () => config.OnControlClicked(this));
        AddDoor(Emoji.ClapperBoard, Locales.GameUI.CreditsTxtHeader, EventSource.WndOptionsCredits, LogicAtomWindowLobby.WndCredits);
        if (OwnServer == null)
            AddDoor(
                Emoji.Key,
                Locales.GameUI.LinkingstepsBtnLinkAccount,
                EventSource.WndLinkAccountOpenWindow,
                LogicAtomWindowLobby.WndLinkAccountOptions,
                IsInMenu
            );
        // No code leads from one machine's own server to another's. Whose account lies in somebody else's folder can't take it along.
        else if (OwnServer == DataSaver.PersistentDataPath)
            Add(Emoji.Luggage, Locales.GameUI.LinkingstepsSubheaderDescription, EventSource.WndLinkAccountOpenWindow, TellOfAccount);
        AddDoor(
            Emoji.Ticket,
            Locales.GameUI.PromocodesWndHeaderTxt,
            EventSource.WndOptionsPromocodes,
            LogicAtomWindowLobby.WndEnterPromocode,
            IsInMenu
        );
        if (OwnServer == null)
            AddDoor(Emoji.LoveLetter, Locales.GameUI.SendLogBtnLog, EventSource.WndOptionsSendLog, LogicAtomWindowLobby.WndSendLog);
        Add(Emoji.SeeNoEvilMonkey, Locales.GameUI.OptionsBtnPrivacySettings, EventSource.WndOptionsPrivacySettings, TellOfPrivacy);
        AddPage(
            Emoji.Locked,
            Locales.GameUI.OptionsBtnPrivacyPolicy,
            EventSource.WndOptionsPrivacyPolicy,
            Defs?.Links?.PrivacyPolicyUrl ?? Config?.PrivacyPolicyUrl
        );
        if (CommunityLinks.Of(Defs).Any())
            AddDoor(Emoji.Handshake, Locales.GameUI.OptionsBtnCommunity, EventSource.WndOptionsSocial, LogicAtomWindowLobby.WndJoinUs);
        if (Context.Get<IAccountRemovalProvider>() is { } removal)
            locks.Add(
                Add(
                    Emoji.Warning,
                    Locales.GameUI.DeleteAccountOptionsButton,
                    EventSource.WndOptionsDeleteAccount,
                    removal.StartDeleteProcedure
                ),
                IsInMenu
            );

        void TellOfAccount() =>
            LobbyUIManager.Tell(Emoji.Luggage, Locales.GameUI.LinkingstepsSubheaderDescription, AccountPlace.Describe(Context));
        void TellOfPrivacy() =>
            LobbyUIManager.Tell(Emoji.SeeNoEvilMonkey, Locales.GameUI.OptionsBtnPrivacySettings, Locales.GameUI.OptionsDlgPrivacySettings);
        int lines = (tiles.Count + Columns - 1) / Columns;
        float height = (Height + Gap) / lines;
        foreach (var (i, tile) in tiles.Index())
            tile.Place(i % Columns * (Width + Gap), i / Columns * height, Width, height - Gap);
    }
}
