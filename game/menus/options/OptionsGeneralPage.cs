/*
 * Adds two groups to the right half of a page, one for language, region and platforms, and below
 * it one for switches about the table. Region and platforms appear only where a region provider
 * exists, and OptionLocks closes both while the player is inside a room. The region's row only
 * shows what the provider holds and opens another window for the choice, while the switches write
 * straight to Variables.
 */
using Mercavia.Engine;
using R3;

namespace Mercavia;

/// <summary>Options for the language, for whom the player meets, and for what he sees of them.</summary>
sealed class OptionsGeneralPage(IContext context) : Entity(context)
{
    public void Initialize(SceneObject page, IUIBinder binder, int window, OptionLocks locks)
    {
        var lines = new OptionLines(UIOptionsWindow.AddGroup(page, isRight: true), binder, window);
        AddLanguage(lines);
        // Without a line to others there is nobody to meet.
        if (Context.Get<PlayfabPvpRegionSettingProvider>() != null)
        {
            AddRegion(lines, locks);
            AddPlatforms(lines, locks);
        }
        AddTable(new OptionLines(UIOptionsWindow.AddGroup(page, isRight: true), binder, window));
    }

    void AddLanguage(OptionLines lines)
    {
        var languages = Localization.GetLanguages();
        // Names and shown values are taken in the same order, so a position in the list leads back
        // to the name that SetLanguage needs.
        string[] names = [.. languages.Keys];
        lines.AddList(
            Symbol.ChatsCircleFill,
            Locales.GameUI.OptionsTxtLanguage,
            [.. languages.Values],
            Array.IndexOf(names, Localization.CurrentLanguageEntry.LanguageName),
            chosen =>
            {
                // Read at each choice, since the language may have changed after the list was
                // filled. Choosing the current one ends here and asks for no announcements.
                var current = Localization.CurrentLanguageEntry;
                if (names[chosen] == current.LanguageName)
                {
                    Log.Info($"Language {current.LanguageName} ({current.IsoLanguageName}) was already selected");
                    return;
                }
                // The game changes its language first. Announcements are requested only in the
                // callback given to SetProfileLanguage.
                Localization.SetLanguage(names[chosen]);
                // News and letters come in it too.
                GameService.SetProfileLanguage(() => AnnouncementsService.RequestAnnouncements());
            }
        );
    }

    void AddRegion(OptionLines lines, OptionLocks locks)
    {
        // The button starts without a text, which Show fills in.
        var button = lines.AddButton(Symbol.GlobeHemisphereWestFill, Locales.GameUI.ProfileTxtRegion, "", () =>
            LobbyUIManager.ShowWindow(LogicAtomWindowLobby.WndSelectServer)
        );
        locks.Add(button, () => !RealtimeMultiplayerBackend.IsInsideRoom);
        var line = button.Object.GetInParents<Setting>()!.Line;

        void Show()
        {
            // The answer to LoadSelectedPvpRegionSetting can come after the window has closed,
            // when there is no button left to write on.
            if (!button.Alive())
                return;
            var chosen = PvpRegionSettingProvider.SelectedRegionSettingDef;
            // The line needs a region that was reached and none that was chosen. With "eu" reached
            // and no choice it shows "eu" by name; with a chosen code, or before any region is
            // reached, it stays hidden.
            string reached = RealtimeMultiplayerBackend.CurrentRegionCode;
            button.Translate(PhotonPvpRegionSettingRepository.GetName(chosen?.PhotonCode ?? ""));
            // Whoever leaves it to the program wants to know where that led him.
            line.Object.Active = reached.Length > 0 && chosen is not { PhotonCode.Length: > 0 };
            line.Translate(PhotonPvpRegionSettingRepository.GetName(reached));
        }
        void OnRegionCodeChanged(object? sender, EventArgs e) => Show();
        // Shows at once what is known, again when loading has answered, and then after each
        // change.
        Show();
        PvpRegionSettingProvider.LoadSelectedPvpRegionSetting(_ => Show());
        PvpRegionSettingProvider.RegionSettingChanged += OnRegionCodeChanged;
        // Ties the subscription to the button's life, or the provider would keep the handler, and
        // with it the button, after the window is gone.
        Disposable.Create(() => PvpRegionSettingProvider.RegionSettingChanged -= OnRegionCodeChanged).AddTo(button);
    }

    /// <summary>Some accounts may only meet players of their own platform.</summary>
    void AddPlatforms(OptionLines lines, OptionLocks locks)
    {
        // The player answers yes or no, but what is stored is a platform: Any, or the one he plays
        // on.
        var choice = lines.AddChoice(
            Symbol.GameControllerFill,
            Locales.GameUI.OptionsTxtPlayWith,
            Variables.IsCrossPlatformAllowed,
            isAny => Variables.CrossPlayAllowedPlatforms = isAny ? MercaviaPlatform.Any : MVPlatform.Current,
            [
                (true, Locales.GameUI.CrossplayBtnCrossplay),
                (false, Locales.GameUI.OptionsTxtPlayWithPc(MVPlatform.Current == MercaviaPlatform.Steam_mac ? "Mac" : "PC")),
            ],
            source: EventSource.WndOptionsAllowedPlatforms
        );
        // The lock acts on a group around the whole choice, so that all its answers close and fade
        // to half together.
        var group = choice.Object.Add<OpacityGroup>();
        // Asked once, while the page is built. Without the permission the choice stays closed, in
        // a room or out of it.
        bool isAllowed = PermissionsChecker.CheckPermission(UserPermissions.CrossPlatformPlay, nativeOnly: true);
        locks.Add(
            () => isAllowed && !RealtimeMultiplayerBackend.IsInsideRoom,
            isOpen => (group.Interactable, group.Opacity) = (isOpen, isOpen ? 1 : .5f)
        );
    }

    void AddTable(OptionLines lines)
    {
        lines.AddSwitch(
            Symbol.WifiHighBold,
            Locales.GameUI.OptionsTxtPingHeader,
            Variables.DoShowPing,
            isOn => Variables.DoShowPing = isOn,
            Locales.GameUI.OptionsTxtPingDescription,
            source: EventSource.WndOptioonsPing
        );
        // Only a plain refusal closes the switch. Without a PermissionsChecker the comparison is
        // null != false, which is true, and the switch stays open.
        lines
            .AddSwitch(
                Symbol.UserFill,
                Locales.GameUI.OptionsTxtAvatarsHeader,
                Variables.DoHideAvatars,
                isOn => Variables.DoHideAvatars = isOn,
                Locales.GameUI.OptionsTxtAvatarsDescription,
                source: EventSource.WndOptionsDisableAvatars
            )
            .Interactable = PermissionsChecker?.CheckPermission(UserPermissions.DisplayAvatars, nativeOnly: false) != false;
        lines.AddSwitch(
            Symbol.SmileyFill,
            Locales.GameUI.OptionsTxtEmojisHeader,
            Variables.DoMuteEmojis,
            isOn => Variables.DoMuteEmojis = isOn,
            Locales.GameUI.OptionsTxtEmojisDescription,
            source: EventSource.WndOptionsMuteEmojis
        );
        // The switch says that zoom is on, the variable that it is off, so the value is turned
        // round both when read and when written.
        lines.AddSwitch(
            Symbol.MagnifyingGlassPlusBold,
            Locales.GameUI.OptionsTxtZoomHeader,
            !Variables.DoDisableZoom,
            isOn => Variables.DoDisableZoom = !isOn,
            source: EventSource.WndOptionsDisableZoom
        );
    }
}
