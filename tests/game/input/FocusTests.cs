/*
 * Follows the focus of somebody with a pad as windows open, cover each other, change their buttons
 * and close. The tests change the UI inside Game.Do, let _player wait so that windows and focus
 * can settle, and then compare _player.Focus with the object that should have it. _player is built
 * on the world of _ui, so its presses reach the windows that _ui.Manager shows. Where the board or
 * nothing has the focus, it is null.
 */
using Mercavia.Engine;
using Mercavia.Tests.UI;

namespace Mercavia.Tests.Input;

public sealed class FocusTests : IDisposable
{
    readonly UIGame _ui = new();
    readonly PadPlayer _player;

    /// <summary>
    /// The player needs the world of _ui, so it is made here and not beside its field. xUnit builds
    /// the class anew for each test, so no focus is carried over.
    /// </summary>
    public FocusTests() => _player = new PadPlayer(_ui.World);

    public void Dispose() => _ui.Dispose();

    [Fact]
    public void The_focus_goes_into_a_new_window_and_back_when_it_closes()
    {
        _ui.Game.Do(() => _ui.Manager.ShowWindow(UIGame.Plain));
        _player.Wait(.5);
        var plain = _ui.View(UIGame.Plain);
        // Any place within the window will do. The message names the object that had the focus
        // instead.
        Assert.True(_player.Focus?.IsWithin(plain.Object), $"{_player.Focus}");
        _ui.Game.Do(() => _ui.Manager.ShowWindow(UIGame.Animated));
        _player.Wait(.5);
        Assert.True(_player.Focus?.IsWithin(_ui.View(UIGame.Animated).Object), $"{_player.Focus}");
        // East leads back: it closes the upper window, and the focus has to return to the one
        // below.
        _player.Press(_player.Pad.East);
        _player.Wait(.5);
        Assert.True(_player.Focus?.IsWithin(plain.Object), $"{_player.Focus}");
    }

    [Fact]
    public void A_question_to_which_Back_leads_begins_at_no()
    {
        _ui.Game.Do(() => _ui.Manager.Ask(new DialogData(Emoji.Door, Locales.GameUI.MainmenuDlgExitHeader).InDoubt(), static () => { }));
        _player.Wait(1);
        // Starting at no keeps a hasty press from confirming the question.
        Assert.Equal("gui_btn_no", _player.Focus?.Name);
        _player.Press("east");
        _player.Wait(.5);
        Assert.False(_ui.Manager.HasDialogs());
    }

    [Fact]
    public void What_a_window_covers_hears_no_keys()
    {
        _ui.Game.Do(() => _ui.Manager.ShowWindow(UIGame.Animated));
        _player.Wait(.5);
        var below = (SampleWindow)_ui.Manager.GetWindow(UIGame.Animated);
        _player.Press("south");
        // Shows first that the button does answer, or the unchanged count below would prove
        // nothing.
        Assert.Equal(1, below.Clicks);
        _ui.Game.Do(() => _ui.Manager.ShowWindow(UIGame.Other));
        // Selects the covered button directly, which moving the focus might not do, so it is the
        // window that has to refuse the key.
        _ui.World.Selection.Select(below.View.Credits.Object);
        _ui.World.Selection.Submit();
        Assert.Equal(1, below.Clicks);
    }

    [Fact]
    public void The_focus_goes_back_to_the_button_that_opened_a_window_whatever_came_before_it_since()
    {
        SceneObject opener = null!;
        _ui.Game.Do(() =>
        {
            _ui.Manager.ShowWindow(UIGame.Animated);
            var body = _ui.View(UIGame.Animated).Credits.Object.Parent!;
            var button = Kit.Button(body, Glaze.Sun, "").Place(0, 200, 200, 60);
            button.Clicked.Add(() =>
            {
                _ui.Manager.ShowWindow(UIGame.Other);
                // The new button goes in front of all its siblings. A focus remembered by its
                // position, or one that begins at the first button, would now end up elsewhere.
                Kit.Button(body, Glaze.Sea, "").Place(0, 100, 200, 60).Object.SiblingIndex = 0;
            });
            opener = button.Object;
        });
        _player.Wait(.5);
        Assert.Equal(opener, _player.Focus);
        _player.Press("south");
        _player.Wait(.5);
        Assert.True(_player.Focus?.IsWithin(_ui.View(UIGame.Other).Object), $"{_player.Focus}");
        _player.Press("east");
        _player.Wait(.5);
        Assert.Equal(opener, _player.Focus);
    }

    [Fact]
    public void A_window_whose_first_button_goes_at_once_gives_the_focus_to_the_next()
    {
        Button first = null!,
            next = null!;
        _ui.Game.Do(() =>
        {
            _ui.Manager.ShowWindow(UIGame.Animated);
            var body = _ui.View(UIGame.Animated).Credits.Object.Parent!;
            // Out of the way, so that the focus begins at the first of the two new buttons.
            _ui.View(UIGame.Animated).Credits.Object.Active = false;
            first = Kit.Button(body, Glaze.Sun, "").Place(0, 200, 200, 60);
            next = Kit.Button(body, Glaze.Sun, "").Place(0, 300, 200, 60);
        });
        // Small steps stop right when the focus arrives, so the button vanishes at once and not
        // after the window has settled. The loop gives up after 100 steps.
        for (int frame = 0; frame < 100 && _player.Focus != first.Object; frame++)
            _ui.World.Step(.01);
        _ui.Game.Do(() => first.Object.Active = false);
        _player.Wait(.5);
        Assert.Equal(next.Object, _player.Focus);
    }

    [Fact]
    public void The_focus_waits_with_a_button_that_answers_in_a_moment()
    {
        Button play = null!;
        _ui.Game.Do(() =>
        {
            _ui.Manager.ShowWindow(UIGame.Animated);
            play = Kit.Button(_ui.View(UIGame.Animated).Credits.Object.Parent!, Glaze.Sun, "").Place(0, 200, 200, 60);
            // The click turns the button off. KeepsFocus lets the focus stay on it all the same,
            // until the player himself steps away.
            play.Object.Add(new NavigationElement { KeepsFocus = true });
            play.Clicked.Add(() => play.Interactable = false);
        });
        _player.Wait(.5);
        _player.Press("south");
        _player.Wait(1);
        Assert.Equal((play.Object, false), (_player.Focus, play.Interactable));
        _player.Step(Direction.Up);
        Assert.NotEqual(play.Object, _player.Focus);
    }

    [Fact]
    public void A_button_that_comes_back_takes_the_focus_from_the_board()
    {
        _ui.Game.Do(() =>
        {
            // With a board in the scene the focus has somewhere to go when the window has no
            // button to offer.
            _ = new SceneObject(_ui.World, "Board").Add<NavigationBoard>();
            _ui.Manager.ShowWindow(UIGame.Animated);
        });
        _player.Wait(.5);
        var window = _ui.View(UIGame.Animated).Object;
        _ui.Game.Do(() => window.Children[1].Active = false);
        _player.Wait(.5);
        // Null here means that the keys belong to the board.
        Assert.Null(_player.Focus);
        _ui.Game.Do(() => window.Children[1].Active = true);
        _player.Wait(.5);
        Assert.True(_player.Focus?.IsWithin(window), $"{_player.Focus}");
    }

    [Fact]
    public void The_button_that_leads_back_first_ends_the_writing_if_any_was_done()
    {
        InputField field = null!;
        _ui.Game.Do(() =>
        {
            _ui.Manager.ShowWindow(UIGame.Animated);
            field = Kit.Field(_ui.View(UIGame.Animated).Credits.Object.Parent!, "").Place(0, 200, 200, 60);
        });
        _player.Wait(.5);
        _ui.Game.Do(field.Edit);
        // With something typed, the first press only ends the writing and the window stays.
        _ui.Game.Do(() => field.Type("a"));
        _player.Press("east");
        Assert.Equal((false, true), (field.Typing, _ui.Manager.IsWindowOpened(UIGame.Animated)));
        // This time nothing is typed, so a single press closes the window.
        _ui.Game.Do(field.Edit);
        _player.Press("east");
        Assert.False(_ui.Manager.IsWindowOpened(UIGame.Animated));
    }

    [Fact]
    public void Where_only_pads_are_played_with_one_is_asked_for_until_it_comes()
    {
        bool IsAsked() => _ui.Manager.IsWindowOpened(LogicAtomWindowLobby.WndModalDialog);
        _ui.Game.Do(() => _ = new GamepadInputObserver(_ui.Game.Context));
        // A pad is there from the start, so the observer has nothing to ask for.
        Assert.False(IsAsked());
        _player.Unplug();
        Assert.True(IsAsked());
        // Closing the question doesn't answer it: while no pad is there it comes back within the
        // second.
        _ui.Game.Do(() => _ui.Manager.CloseWindow(LogicAtomWindowLobby.WndModalDialog));
        _player.Wait(1);
        Assert.True(IsAsked());
        // Making another player brings a new pad, and only with that does the question go away for
        // good.
        var other = new PadPlayer(_ui.World);
        other.Press("south");
        other.Press("south");
        other.Wait(1);
        Assert.False(IsAsked());
    }
}
