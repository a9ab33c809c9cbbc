/*
 * Fills the account page with two rows of tiles and, where an account can be removed, a quiet
 * button below them. Initialize first collects the tiles through its local functions, which leave
 * out doors without a window and pages without an address. Only then does it place them, since the
 * size of a tile depends on how many share its row and on whether the button needs room. Doors and
 * the button are registered with the shared OptionLocks, which goes on asking whether they are
 * free.
 */
using Mercavia.Engine;

namespace Mercavia;

/// <summary>Doors to what a player rarely needs: a row about the game, one about his account, and quietly below them the end of it.</summary>
sealed class OptionsAccountPage(IContext context, IOptionsWindowConfig config) : Entity(context)
{
    const float Width = 1296,
        /// <summary>Of all lines together.</summary>
        Height = 620,
        QuietWidth = 416,
        QuietHeight = 64,
        Gap = 24;

    public void Initialize(SceneObject page, IUIBinder binder, int window, OptionLocks locks)
    {
        // The last list is the row being filled: Add appends to it, and a new list begins the next
        // row.
        var rows = new List<List<TileButton>> { new() };
        // What touches the account would pull it from under a match, a lobby, or a board that isn't saved.
        bool IsInMenu() =>
            StartupManager is not { IsBusy: true }
            && !LobbyUIManager.OpenedWindows.Any(static window =>
                window.TypeWindow.Is(WindowTraits.Lobby) || window.TypeWindow.Is(WindowTraits.Editor)
            );

        // The tile is returned without a place; the loops at the end of Initialize give it one.
        TileButton Add(Picture art, Phrase name, EventSource source, Action open)
        {
            var tile = Kit.ArtButton(page, art, name);
            tile.Clicked.Keep(open);
            tile.BindSource(binder, source, window);
            rows[^1].Add(tile);
            return tile;
        }
        // A door whose window isn't known gets no tile, and the others in its row grow wider.
        // Without isFree it stays open at all times.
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
        // The config decides what opens, and takes this page as its way to the services.
        Add(Emoji.VideoGame, Locales.GameUI.WindowControlTitleTxt, EventSource.WndControlOpenWindow, () => config.OnControlClicked(this));
        AddDoor(Emoji.ClapperBoard, Locales.GameUI.CreditsTxtHeader, EventSource.WndOptionsCredits, LogicAtomWindowLobby.WndCredits);
        if (OwnServer == null)
            AddDoor(Emoji.LoveLetter, Locales.GameUI.SendLogBtnLog, EventSource.WndOptionsSendLog, LogicAtomWindowLobby.WndSendLog);
        if (CommunityLinks.Of(Defs).Any())
            AddDoor(Emoji.Handshake, Locales.GameUI.OptionsBtnCommunity, EventSource.WndOptionsSocial, LogicAtomWindowLobby.WndJoinUs);
        rows.Add([]);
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
        Add(Emoji.SeeNoEvilMonkey, Locales.GameUI.OptionsBtnPrivacySettings, EventSource.WndOptionsPrivacySettings, TellOfPrivacy);
        AddPage(
            Emoji.Locked,
            Locales.GameUI.OptionsBtnPrivacyPolicy,
            EventSource.WndOptionsPrivacyPolicy,
            Defs?.Links?.PrivacyPolicyUrl ?? Config?.PrivacyPolicyUrl
        );
        // Each tile gives up one gap at its lower edge, so the sum starts one gap too high.
        // Without the button two rows get 644 / 2 = 322 each, tiles are 298 high, and the second
        // row ends at 322 + 298 = 620.
        float height = Height + Gap;
        if (Context.Get<IAccountRemovalProvider>() is { } removal)
        {
            // The button takes its strip from the rows. 644 - 88 = 556 is both its top and the
            // height left for them, so it ends at 620, and the last tile ends at 278 + 254 = 532,
            // one gap above it.
            height -= QuietHeight + Gap;
            var delete = Kit.Button(page, Glaze.Shell, Locales.GameUI.DeleteAccountOptionsButton, Symbol.TrashFill)
                .Place((Width - QuietWidth) / 2, height, QuietWidth, QuietHeight);
            delete.Clicked.Keep(removal.StartDeleteProcedure);
            delete.BindSource(binder, EventSource.WndOptionsDeleteAccount, window);
            locks.Add(delete, IsInMenu);
        }
        height /= rows.Count;
        foreach (var (y, row) in rows.Index())
        {
            // Four tiles stand 1320 / 4 = 330 apart and are 306 wide, so the last ends at 990 +
            // 306 = 1296. No row is empty, as each has a tile that is added without a condition.
            float width = (Width + Gap) / row.Count;
            foreach (var (x, tile) in row.Index())
                tile.Place(x * width, y * height, width - Gap, height - Gap);
        }

        void TellOfAccount() =>
            LobbyUIManager.Tell(Emoji.Luggage, Locales.GameUI.LinkingstepsSubheaderDescription, AccountPlace.Describe(Context));
        void TellOfPrivacy() =>
            LobbyUIManager.Tell(Emoji.SeeNoEvilMonkey, Locales.GameUI.OptionsBtnPrivacySettings, Locales.GameUI.OptionsDlgPrivacySettings);
    }
}
