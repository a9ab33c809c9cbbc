using Mercavia.Engine;

namespace Mercavia.Gallery;

/// <summary>The windows that every part of the game uses.</summary>
static class WindowShows
{
    static void Ask(SceneObject root, LogicAtomWindowLobby dialog, DialogData data) => new Stage(root).Windows.ShowWindow(dialog, data);

    [Showcase("window-dialog-1")]
    static void Message(SceneObject root) =>
        Ask(
            root,
            LogicAtomWindowLobby.WndModalDialog,
            new DialogData().WithDescription("afk_txt_notice").WithButton("gui_btn_ok", ButtonCommands.Close)
        );

    [Showcase("window-dialog-2")]
    static void Question(SceneObject root) =>
        Ask(
            root,
            LogicAtomWindowLobby.WndModalDialog,
            new DialogData()
                .WithTitle("mainmenu_dlg_exit_header")
                .WithDescription("mainmenu_dlg_exit")
                .WithButton("gui_btn_yes", ButtonCommands.Confirm)
                .WithButton("gui_btn_no", ButtonCommands.Close)
        );

    [Showcase("window-dialog-red")]
    static void Danger(SceneObject root) =>
        Ask(
            root,
            LogicAtomWindowLobby.WndModalDialogRed,
            new DialogData()
                .WithTitle("ingamemenu_dlg_exit_header")
                .WithDescription("ingamemenu_dlg_exit")
                .WithButton("gui_btn_yes", ButtonCommands.Confirm)
                .WithButton("gui_btn_no", ButtonCommands.Close)
        );

    [Showcase("window-dialog-green")]
    static void Invitation(SceneObject root) =>
        Ask(
            root,
            LogicAtomWindowLobby.WndModalDialogGreen,
            new DialogData()
                .WithTitle("mainmenu_dlg_tutorial_header")
                .WithDescription("mainmenu_dlg_tutorial_call")
                .WithButton("gui_btn_yes", ButtonCommands.Confirm)
                .WithButton("gui_btn_no", ButtonCommands.Close)
        );

    [Showcase("window-dialog-support")]
    static void Failure(SceneObject root) => new Stage(root).Windows.SomethingWentWrong();

    /// <summary>The first question leaves as the second one comes.</summary>
    [Showcase("window-change", At = [.5, .54, .58, .62, .66, .8])]
    static void Change(SceneObject root)
    {
        var stage = new Stage(root);
        var first = new DialogData()
            .WithTitle("ingamemenu_dlg_exit_header")
            .WithDescription("ingamemenu_dlg_exit")
            .WithButton("gui_btn_yes", ButtonCommands.Confirm);
        stage.Windows.ShowWindow(LogicAtomWindowLobby.WndModalDialogRed, first);
        stage.After(.5, () =>
        {
            stage.Windows.CloseWindow(LogicAtomWindowLobby.WndModalDialogRed);
            stage.Windows.ShowWindow(
                LogicAtomWindowLobby.WndModalDialogGreen,
                new DialogData()
                    .WithTitle("mainmenu_dlg_tutorial_header")
                    .WithDescription("mainmenu_dlg_tutorial_call")
                    .WithButton("gui_btn_yes", ButtonCommands.Confirm)
            );
        });
    }

    [Showcase("window-spinner")]
    static void Busy(SceneObject root) => new Stage(root).Context.Get<IUIRoot>()!.ShowSpinner(SpinnerFlag.Reconnect);

    [Showcase("window-dialog-3")]
    static void ThreeAnswers(SceneObject root) =>
        Ask(
            root,
            LogicAtomWindowLobby.WndModalDialogGreen,
            new DialogData()
                .WithArt(Emoji.Trophy)
                .WithDescription("finish_dlg_game_bots")
                .WithButton("finish_dlg_game_bots_btn_win", ButtonCommands.Confirm)
                .WithButton("finish_dlg_game_bots_btn_continue", ButtonCommands.Close)
                .WithButton("btn_discord", ButtonCommands.Undefined)
        );

    [Showcase("window-dialog-4")]
    static void ManyAnswers(SceneObject root) =>
        Ask(
            root,
            LogicAtomWindowLobby.WndModalDialog,
            new DialogData()
                .WithArt(Emoji.MoneyBag)
                .WithTitle("not_enough_gold_txt_header")
                .WithDescription("checkversion_txt_update_offer")
                .WithButton("not_enough_gold_btn_buy", ButtonCommands.OpenGoldStore)
                .WithButton("btn_update", ButtonCommands.Confirm)
                .WithButton("btn_discord", ButtonCommands.Confirm)
                .WithButton("not_enough_gold_btn_later", ButtonCommands.CancelOpenGoldStore)
                .WithDisclamer("mainmenu_dlg_exit")
        );

    [Showcase("window-dialog-long")]
    static void LongText(SceneObject root)
    {
        var windows = new Stage(root).Windows;
        string words = string.Join("\n\n", Enumerable.Repeat(Localization.GetTranslation("ingamemenu_dlg_exit"), 14));
        windows.ShowWindow(
            LogicAtomWindowLobby.WndModalDialogRed,
            new DialogData()
                .WithTitle("ingamemenu_dlg_exit_header")
                .WithDescription(Localization.GetRxLocaleWithCallback((_, _) => words, "ingamemenu_dlg_exit"))
                .WithButton("gui_btn_yes", ButtonCommands.Confirm)
                .WithButton("gui_btn_no", ButtonCommands.Close)
        );
    }

    [Showcase("window-connecting", At = [.6, 1.2])]
    static void Connecting(SceneObject root)
    {
        var stage = new Stage(root);
        var progress = new Progress();
        var steps = new Notifier<LocaleKey>();
        stage.Context.Add<IProgress>(() => progress);
        stage.Context.Add<INotifier<LocaleKey>>(() => steps, "LoadingNotifier");
        stage.Windows.ShowWindow(LogicAtomWindowLobby.WndConnecting);
        progress.SetProgress(.62f);
        steps.Notify("loading_txt_shop");
    }

    [Showcase("window-update")]
    static void Update(SceneObject root)
    {
        new Stage(root).Windows.ShowWindow(
            LogicAtomWindowLobby.PossibleUpdateInfo,
            (LocaleKey)"checkversion_txt_update_offer",
            "https://example.com",
            "https://example.com"
        );
    }

    [Showcase("window-splash", At = [.6, 1.2])]
    static void Splash(SceneObject root)
    {
        var stage = new Stage(root);
        stage.Context.Add(static () => new Config());
        stage.Windows.ShowWindow(LogicAtomWindowLobby.WndSplash);
    }
}
