/*
 * Puts the game's shared windows on show, such as dialogs, the spinner and the loading windows,
 * under the names in the Showcase attributes. A show receives the root of a scene, builds a new
 * Stage on it and opens its window through the stage's Windows or Context. Danger and Invitation
 * supply ready dialog data, while Tell and Connect hold steps that several shows need. Where a
 * show brings services of its own for a window, it registers them in the context before the window
 * opens.
 */
using System.Collections;
using Mercavia.Engine;

namespace Mercavia.Gallery;

/// <summary>The windows that every part of the game uses.</summary>
static class WindowShows
{
    /// <summary>
    /// Takes no callback: the answers are the buttons that the data carries, so ThreeAnswers and
    /// ManyAnswers add theirs before they call this.
    /// </summary>
    static void Tell(SceneObject root, DialogData dialog) => new Stage(root).Windows.Tell(dialog);

    /// <summary>
    /// Built anew at each read, as the property stores nothing. LongText can therefore put another
    /// description on it without changing what AskInRed or Change shows.
    /// </summary>
    static DialogData Danger =>
        new DialogData(Emoji.Warning, Locales.GameCommon.IngamemenuDlgExitHeader)
            .WithDescription(Locales.GameCommon.IngamemenuDlgExit)
            .InRed();

    static DialogData Invitation =>
        new DialogData(Emoji.GraduationCap, Locales.GameUI.MainmenuDlgTutorialHeader)
            .WithDescription(Locales.GameUI.MainmenuDlgTutorialCall)
            .InGreen();

    [Showcase("window-dialog-1")]
    static void Message(SceneObject root) =>
        new Stage(root).Windows.Tell(Emoji.Robot, Locales.GameCommon.AfkTxtHeader, Locales.GameCommon.AfkTxtNotice);

    [Showcase("window-dialog-2")]
    static void Question(SceneObject root) =>
        new Stage(root).Windows.Ask(
            Emoji.WavingHand,
            Locales.GameUI.MainmenuDlgExitHeader,
            Locales.GameUI.MainmenuDlgExit,
            static () => { }
        );

    /// <summary>He leaves a match that he plays for honour.</summary>
    [Showcase("window-leave-honour")]
    static void Leave(SceneObject root) => new Stage(root).Windows.AskToLeave(null, isForHonour: true, static _ => { });

    [Showcase("window-dialog-red")]
    static void AskInRed(SceneObject root) => new Stage(root).Windows.Ask(Danger, static () => { });

    [Showcase("window-dialog-green")]
    static void AskInGreen(SceneObject root) => new Stage(root).Windows.Ask(Invitation, static () => { });

    [Showcase("window-dialog-support")]
    static void Failure(SceneObject root) => new Stage(root).Windows.SomethingWentWrong();

    /// <summary>The second question has waited for the first one.</summary>
    [Showcase("window-change", At = [.5, .54, .58, .62, .66, .8])]
    static void Change(SceneObject root)
    {
        // Both questions go to the Windows of one stage, and the first is kept in a variable
        // because the timed step below has to close it.
        var stage = new Stage(root);
        var first = stage.Windows.Ask(Danger, static () => { });
        // Asked while Danger is still open, so it has to wait until that one closes.
        stage.Windows.Ask(Invitation, static () => { });
        // Closes at .5, the first moment in At. The next four, .54 to .66, follow in steps of .04
        // to catch the change, and .8 shows what is left after it.
        stage.After(.5, () => first.Close());
    }

    [Showcase("window-spinner")]
    static void Busy(SceneObject root) => new Stage(root).Context.Get<IUIRoot>()!.ShowSpinner(SpinnerFlag.Reconnect);

    [Showcase("window-dialog-3")]
    static void ThreeAnswers(SceneObject root) =>
        Tell(
            root,
            new DialogData(Emoji.Trophy, null)
                .WithDescription("finish_dlg_game_bots")
                .WithButton("finish_dlg_game_bots_btn_win", ButtonCommands.Confirm)
                .WithButton("finish_dlg_game_bots_btn_continue", ButtonCommands.Close)
                .WithButton("btn_discord", ButtonCommands.Undefined)
                .InGreen()
        );

    /// <summary>
    /// Two of the four buttons share the Confirm command, so a command needn't be unique within a
    /// dialog.
    /// </summary>
    [Showcase("window-dialog-4")]
    static void ManyAnswers(SceneObject root) =>
        Tell(
            root,
            new DialogData(Emoji.MoneyBag, Locales.GameUI.NotEnoughGoldTxtHeader)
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
        // Fourteen copies with an empty line between them, thirteen gaps in all, make a text far
        // longer than the one in AskInRed.
        string words = string.Join("\n\n", Enumerable.Repeat(Localization.GetTranslation("ingamemenu_dlg_exit"), 14));
        // The callback ignores its arguments and returns the finished words, so the long text
        // needs no entry among the translations.
        windows.Ask(Danger.WithDescription(Localization.GetRxLocaleWithCallback((_, _) => words, "ingamemenu_dlg_exit")), static () => { });
    }

    [Showcase("window-connecting", At = [.6, 1.2])]
    static void Connecting(SceneObject root) => Connect(root).Notify("loading_txt_shop");

    /// <summary>All that can be missing, in turns.</summary>
    [Showcase("window-connecting-lost", At = [.6, 1.6, 2.6])]
    static void Lost(SceneObject root)
    {
        var steps = Connect(root);
        // Within this method Tell means the local routine below, which hides the Tell of the
        // class.
        root.World.Routines.Start(Tell());

        IEnumerator Tell()
        {
            foreach (string missing in (string[])["loading_txt_no_network", "loading_txt_no_answer", "loading_txt_untrusted"])
            {
                steps.Notify(missing);
                // The wait follows the message, so the three come at about 0, 1 and 2 seconds. The
                // moments in At are spaced alike, and .6, 1.6 and 2.6 each meet a different
                // message.
                yield return Wait.Seconds(1);
            }
        }
    }

    /// <summary>
    /// Opens the connecting window with a progress and a notifier of its own. The notifier goes
    /// back to the caller, who sets the message by it once the window is open.
    /// </summary>
    static Notifier<LocaleKey> Connect(SceneObject root)
    {
        var stage = new Stage(root);
        var progress = new Progress();
        var steps = new Notifier<LocaleKey>();
        // Registered before ShowWindow, so that the window can find both services when it opens.
        // The lambdas return the same two local objects each time, so what is set here reaches
        // whoever has resolved them.
        stage.Context.Add<IProgress>(() => progress);
        stage.Context.Add<INotifier<LocaleKey>>(() => steps, "LoadingNotifier");
        stage.Windows.ShowWindow(LogicAtomWindowLobby.WndConnecting);
        // Nothing moves the progress after this, so it stays at .62 for the whole show.
        progress.SetProgress(.62f);
        return steps;
    }

    [Showcase("window-update")]
    static void Update(SceneObject root)
    {
        new Stage(root).Windows.Show(new PossibleUpdate("checkversion_txt_update_offer", "https://example.com", "https://example.com"));
    }

    [Showcase("window-splash", At = [.6, 1.2])]
    static void Splash(SceneObject root)
    {
        var stage = new Stage(root);
        stage.Context.Add(static () => new Config());
        stage.Windows.ShowWindow(LogicAtomWindowLobby.WndSplash);
    }
}
