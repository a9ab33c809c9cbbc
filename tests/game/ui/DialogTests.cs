/*
 * Drives dialogs through a whole game with its windows: tests open them inside Do, press buttons
 * by name or set a key, and let frames pass with Step. Answers arrive through callbacks that write
 * into a local list or string, so a missing, doubled or misplaced answer shows in the comparison.
 * Closing and opening can take frames, so where a test steps and where it doesn't is part of what
 * it checks.
 */
using Mercavia.Engine;
using Mercavia.Tests.Input;
using static Mercavia.LogicAtomWindowLobby;

namespace Mercavia.Tests.UI;

public sealed class DialogTests : IDisposable
{
    readonly UIGame _ui = new();

    public void Dispose() => _ui.Dispose();

    void Do(Action action) => _ui.Game.Do(action);

    /// <summary>
    /// Searched afresh on each use, so it follows dialogs as they come and go.
    /// </summary>
    IEnumerable<Button> Buttons => _ui.World.Scenes.Top.SelectMany(root => root.GetAllInChildren<Button>());

    /// <summary>
    /// Single throws when no button or more than one has the name, so each press also checks that
    /// just one such button is there.
    /// </summary>
    void Press(string name) => Do(() => Buttons.Single(button => button.Object.Name == name).Click());

    [Theory]
    [InlineData(WndModalDialog, "gui_btn_yes", WindowResult.Yes), InlineData(WndModalDialogRed, "gui_btn_no", WindowResult.No)]
    [InlineData(WndModalDialogGreen, "gui_btn_ok", WindowResult.Undefined)]
    public void A_dialog_closes_with_the_answer_of_its_button(LogicAtomWindowLobby id, string pressed, WindowResult answer)
    {
        var seen = new List<WindowResult>();
        Do(() =>
            _ui
                .Manager.ShowWindow(
                    id,
                    new DialogData(Emoji.Parrot, null)
                        .WithDescription("mainmenu_dlg_exit")
                        .WithButton("gui_btn_yes", ButtonCommands.Confirm)
                        .WithButton("gui_btn_no", ButtonCommands.Close)
                        .WithButton("gui_btn_ok", ButtonCommands.Undefined)
                )!
                .OnAfterClosed(seen.Add)
        );
        Press(pressed);
        // A second press comes too late.
        Press("gui_btn_yes");
        // Both presses come before this step. The dialog is still there for the second one to find
        // its button, but the first answer has already been settled.
        _ui.Game.Step(5);
        Assert.Equal([answer], seen);
        Assert.Empty(Buttons);
    }

    /// <summary>The player has used nothing but the mouse yet, and something is under way below the dialog.</summary>
    [Theory]
    [InlineData(Key.Escape, "No", ButtonCommands.Confirm, ButtonCommands.Close)]
    [InlineData(Key.Escape, "No", ButtonCommands.OpenGoldStore, ButtonCommands.CancelOpenGoldStore)]
    [InlineData(Key.Escape, "No", ButtonCommands.Close)]
    [InlineData(Key.Escape, "Undefined", ButtonCommands.Undefined)]
    [InlineData(Key.Escape, "", ButtonCommands.ApplicationQuit)]
    [InlineData(Key.Escape, "", ButtonCommands.Confirm, ButtonCommands.OpenStore)]
    [InlineData(Key.Enter, "Yes", ButtonCommands.Confirm, ButtonCommands.Close)]
    [InlineData(Key.Enter, "No", ButtonCommands.Close)]
    public void Back_gives_the_answer_that_changes_nothing_and_the_first_Enter_the_main_one(
        Key key,
        string answer,
        params ButtonCommands[] buttons
    )
    {
        // Stays empty when no answer comes: Escape does nothing if the only button quits, or if
        // Confirm stands beside OpenStore with no button to decline.
        string seen = "";
        Do(() =>
        {
            PadPlayer.Open(_ui.Game.Context);
            _ui.Game.Context.Get<IUIRoot>()!.ShowSpinner(SpinnerFlag.Reconnect);
            var dialog = new DialogData(Emoji.Parrot, null);
            foreach (var command in buttons)
                dialog.WithButton($"{command}", command);
            // Answers are strung together, so a second one would show up as "NoNo".
            _ui.Manager.Tell(dialog, result => seen += result);
        });
        _ui.Game.Step(5);
        // The dialog has had five frames to open before the key goes down. Enter takes Confirm
        // when it is there, and otherwise the only button, Close.
        _ui.World.Input.Keyboard[key].Set(true);
        _ui.Game.Step(5);
        Assert.Equal(answer, seen);
    }

    [Fact]
    public void Dialogs_wait_for_one_another_and_each_answers_once()
    {
        var seen = new List<string>();
        DialogHandle? late = null;
        Do(() =>
        {
            Tell("first", ButtonCommands.Close);
            Tell("second", ButtonCommands.Close);
            // Whoever has read it once needn't read it again.
            Tell("first", ButtonCommands.Close);
            // Counts as open though it is still waiting behind the first. Closing it answers at
            // once with Cancel, and the second Close adds nothing.
            late = Tell("late", ButtonCommands.Close);
            Tell("end", ButtonCommands.ApplicationQuit);
            Assert.True(late.IsOpen);
            late.Close(WindowResult.Cancel);
            late.Close(WindowResult.Cancel);
            Assert.False(late.IsOpen);
        });
        Assert.Equal(["late Cancel"], seen);
        // Whatever closes the windows around it: it hasn't been read.
        Do(() => _ui.Manager.CloseAllWindows());
        _ui.Game.Step(5);
        // The first dialog is back after everything was closed, alone and still without an answer.
        Assert.Equal(["first"], Buttons.Select(button => button.Object.Name));
        // The dialog that quits the application goes before "second", though it was told later.
        // One press on "first" answers both of its callers, which is why "first No" stands twice
        // in the list.
        foreach (string next in new[] { "first", "end", "second" })
        {
            Press(next);
            _ui.Game.Step(5);
        }
        Assert.Equal(["late Cancel", "first No", "first No", "end Undefined", "second No"], seen);
        // A question goes with what it was about.
        Do(() => _ui.Manager.Ask(Emoji.Parrot, null, null, () => seen.Add("yes"), () => seen.Add("no")));
        // Unlike the dialogs told above, a question isn't shown again: closing the windows answers
        // it with no.
        Do(() => _ui.Manager.CloseAllWindows());
        _ui.Game.Step(5);
        Assert.Equal("no", seen[^1]);
        Assert.Empty(Buttons);

        // The name is the button's text as well as the mark in the list, so two calls with the
        // same name and command make dialogs of the same content.
        DialogHandle Tell(string name, ButtonCommands command) =>
            _ui.Manager.Tell(new DialogData(Emoji.Parrot, null).WithButton(name, command), answer => seen.Add($"{name} {answer}"));
    }

    [Fact]
    public void A_button_leads_on_when_the_dialog_is_gone()
    {
        Do(() =>
        {
            // The store must be known to the manager before a button can lead to it.
            _ui.Manager.AddWindow(WndGoldStore, new SampleWindow(_ui.Game.Context, "SamplePlain"));
            _ui.Manager.ShowWindow(
                WndModalDialog,
                new DialogData(Emoji.Parrot, null).WithButton("not_enough_gold_btn_buy", ButtonCommands.OpenGoldStore)
            );
        });
        Press("not_enough_gold_btn_buy");
        // OpenGoldStore waits for the dialog to go, so nothing has opened straight after the
        // press.
        Assert.False(_ui.Manager.IsWindowOpened(WndGoldStore));
        _ui.Game.Step(5);
        Assert.True(_ui.Manager.IsWindowOpened(WndGoldStore));
        // From a dialog of another colour, with nothing to wait for.
        Do(() =>
        {
            // Without this the store from the first half would still be open and would satisfy the
            // last check.
            _ui.Manager.CloseGoldStore();
            _ui.Manager.ShowWindow(
                WndModalDialogRed,
                new DialogData(Emoji.Parrot, null).WithButton("not_enough_gold_btn_buy", ButtonCommands.Close, ButtonCommands.OpenGoldStore)
            );
        });
        Press("not_enough_gold_btn_buy");
        // No Step in between: here the store opens with the press itself.
        Assert.True(_ui.Manager.IsWindowOpened(WndGoldStore));
    }

    [Fact]
    public void Its_text_follows_the_language_and_scrolls_when_it_gets_long()
    {
        // The callback reads this variable, so a new value reaches the dialog only with the next
        // UpdateTranslations.
        string words = "Short";
        IRxLocale? text = null;
        Do(() =>
        {
            text = Localization.GetRxLocaleWithCallback((_, _) => words, "mainmenu_dlg_exit");
            _ui.Manager.ShowWindow(WndModalDialog, new DialogData(Emoji.Parrot, null).WithDescription(text));
        });
        ScrollView? Scroll() => _ui.World.Scenes.Find<ScrollView>();
        Assert.Null(Scroll());
        // 14 characters a hundred times over make 1400, too long for the dialog without a scroll
        // view.
        words = string.Concat(Enumerable.Repeat("A long story. ", 100));
        Do(Localization.UpdateTranslations);
        Assert.NotNull(Scroll());
        Do(() => _ui.Manager.CloseWindow(WndModalDialog));
        _ui.Game.Step(5);
        // The dialog is gone by now, and its text must not be touched any more. A failure would
        // show in the game's lines, which are searched for the word "exception".
        Do(Localization.UpdateTranslations);
        Assert.DoesNotContain(_ui.Game.Lines, line => line.Contains("exception", StringComparison.OrdinalIgnoreCase));
    }

    [Fact]
    public void The_loading_bar_runs_up_faster_the_more_it_hears_and_stops_where_it_should()
    {
        var progress = new Progress();
        Do(() =>
        {
            // The window is shown only after both services are in the context.
            _ui.Game.Context.Add<IProgress>(() => progress);
            _ui.Game.Context.Add<INotifier<LocaleKey>>(() => new Notifier<LocaleKey>(), "LoadingNotifier");
            _ui.Manager.ShowWindow(WndConnecting);
        });
        float Bar() => _ui.World.Scenes.Find<Engine.Progress>()!.Value;
        // Neither report moves the bar at once. Four steps bring it to .8, and the fifth ends at
        // .9, where the last report holds it.
        progress.SetProgress(.2f);
        progress.SetProgress(.9f);
        _ui.Game.Step(4);
        Assert.Equal(.8f, Bar(), .001f);
        _ui.Game.Step();
        Assert.Equal(.9f, Bar(), .001f);
        // A lower value is taken over at once, without a step.
        progress.SetProgress(.3f);
        Assert.Equal(.3f, Bar(), .001f);
        // More than the whole is cut to 1.
        progress.SetProgress(1.05f);
        _ui.Game.Step(8);
        Assert.Equal(1, Bar(), .001f);
        Do(() => _ui.Manager.CloseWindow(WndConnecting));
        // A report after the window has closed must not throw.
        progress.SetProgress(.5f);
    }
}
