/*
 * Shows the windows of the menus one at a time, mostly on a Stage without a whole game around
 * them. Serve prepares the stage and its voice services and returns the window manager; Open shows
 * a window by its name on top of that. View then finds the shown window in the layer of modal
 * dialogs, so that a showcase can change its tab, type into it or fill it. Region and Controls
 * instead make their views from templates and fill them by hand.
 */
using Mercavia.Engine;
using Mercavia.Services;

namespace Mercavia.Gallery;

/// <summary>The windows of the menus.</summary>
static class MenuShows
{
    /// <summary>
    /// The voice services go into the context before a window is shown, as the options have a tab
    /// for them.
    /// </summary>
    static UIManager<LogicAtomWindowLobby> Serve(SceneObject root)
    {
        var stage = new Stage(root).Serve();
        VoiceShows.AddTo(stage.Context);
        return stage.Windows;
    }

    static void Open(SceneObject root, LogicAtomWindowLobby window) => Serve(root).ShowWindow(window);

    /// <summary>
    /// Looks in the current global context, so a stage must be up and the window already shown in
    /// the modal layer; otherwise there is nothing to find and the caller fails on null.
    /// </summary>
    static T View<T>()
        where T : BaseView =>
        Context.Instance.Get<IUIRoot>()!.GuiLayerHolder.GetLayer(GUILayer.ModalDialog)!.Transform.Object.GetInChildren<T>()!;

    /// <summary>
    /// Tabs count from zero: 1 is voice and 2 is the account. The tab is chosen after Show, because
    /// the view doesn't exist before.
    /// </summary>
    static void Options(SceneObject root, int tab)
    {
        Serve(root).Show(new GameOptions());
        View<UIOptionsWindow>().Object.GetInChildren<Tabs>()!.Selected = tab;
    }

    /// <summary>As they are in the whole game, with a server.</summary>
    [Showcase("menu-options", At = [5])]
    static void General(SceneObject root) =>
        Company.Open(root, 1, static company => company.Do(0, static game => game.LobbyUIManager.Show(new GameOptions())));

    [Showcase("menu-options-voice", At = [1])]
    static void Voice(SceneObject root) => Options(root, 1);

    [Showcase("menu-options-account", At = [1])]
    static void Account(SceneObject root) => Options(root, 2);

    [Showcase("menu-options-privacy", At = [1])]
    static void Privacy(SceneObject root)
    {
        Options(root, 2);
        // The tile is found by its text in the current language, so this works in whatever
        // language the gallery runs. First throws if no tile of the account tab has that text.
        string door = Localization.GetTranslation("options_btn_privacy_settings");
        View<UIOptionsWindow>()
            .Object.GetAllInChildren<TileButton>()
            .First(tile => tile.Object.GetInChildren<Text>()?.Content == door)
            .Click();
    }

    [Showcase("menu-options-key", At = [1])]
    static void Key(SceneObject root)
    {
        Options(root, 1);
        // Puts the voice tab into the state of waiting for a key without a press on its button.
        View<UIOptionsWindow>().IsWaitingForKey = true;
    }

    [Showcase("menu-region", At = [1])]
    static void Region(SceneObject root)
    {
        Kit.Sea(root);
        // The stage itself isn't used further, but its services have to be there before the view
        // is instantiated.
        _ = new Stage(root).Serve();
        var view = root.World.Templates.Get(WindowNames.UISelectServer)!.Instantiate<UISelectServer>(root);
        // The regions come with made-up pings from 38 to 290, so the picture doesn't depend on a
        // network. They are set up before one is selected.
        view.SetupPingViews([new RoomRegion("eu", 38), new RoomRegion("us", 121), new RoomRegion("asia", 290), new RoomRegion("ru", 64)]);
        view.SelectRegion(PvpRegionSetting.Auto);
    }

    [Showcase("menu-controls", At = [1])]
    static void Controls(SceneObject root)
    {
        Kit.Sea(root);
        _ = new Stage(root).Serve();
        var view = root.World.Templates.Get(WindowNames.UIControlMenuPC)!.Instantiate<UIControlMenuPC>(root);
        view.CreateControlPanel(Emoji.ComputerMouse, isChosen: true).SetPanelLabelByRxLocale("window_control_standart_lablel_txt");
        // A controller's name is shown as it is, while the mouse panel above takes its label from
        // a locale key.
        view.CreateControlPanel(Emoji.VideoGame, isChosen: false).SetPanelLabelText("Wireless Controller");
        view.UpdateControlLabel(InputType.Standart);
    }

    [Showcase("menu-credits", At = [1])]
    static void Credits(SceneObject root) => Open(root, LogicAtomWindowLobby.WndCredits);

    [Showcase("menu-licences", At = [1])]
    static void Licences(SceneObject root)
    {
        Open(root, LogicAtomWindowLobby.WndCredits);
        var view = View<UICreditsWindow>();
        // One long text of 60 equal lines, shared by the 12 packages below, enough to show how the
        // list copes with much to scroll.
        string words = string.Join(
            '\n',
            Enumerable.Repeat("Permission is hereby granted, free of charge, to any person obtaining a copy", 60)
        );
        // Added after the window is open and before its tab is switched, so the second tab has the
        // sample packages when it appears.
        view.AddLicences([.. Enumerable.Range(1, 12).Select(i => new PackageCredit([$"Package {i}"], "MIT", words))]);
        view.Object.GetInChildren<Tabs>()!.Selected = 1;
    }

    [Showcase("menu-rules", At = [1])]
    static void Rules(SceneObject root) => Open(root, LogicAtomWindowLobby.WndRules);

    [Showcase("menu-send-log", At = [1])]
    static void SendLog(SceneObject root)
    {
        Open(root, LogicAtomWindowLobby.WndSendLog);
        View<UISendLogView>()
            .Object.GetInChildren<InputField>()!
            .Type("The frog laughed at me when I paid him for his hotel, and then he laughed again.\nIs that so?");
    }

    [Showcase("menu-transfer", At = [1])]
    static void Transfer(SceneObject root) => Open(root, LogicAtomWindowLobby.WndAppleRestoreAccountAfterTransferWindow);

    [Showcase("menu-room-key", At = [1])]
    static void RoomKey(SceneObject root) => Open(root, LogicAtomWindowLobby.WndSubmitRoomKey);

    [Showcase("menu-join-us", At = [1])]
    static void JoinUs(SceneObject root) => Open(root, LogicAtomWindowLobby.WndJoinUs);
}
