/*
 * Tests how the window manager opens, closes and answers, with the sample windows of UIGame and
 * two small windows of its own. Most tests open through Manager, listen for closing and compare
 * the recorded answers and events in order. Windows that close at once answer within the call,
 * while animated ones first stop counting as open and answer later, after game steps or when they
 * are shown again. Scripted and Broken end or fail inside Initialize to reach the states between.
 * Every test case gets a new game, since xUnit creates the class anew.
 */
using System.Numerics;
using Mercavia.Engine;
using static Mercavia.Tests.UI.UIGame;

namespace Mercavia.Tests.UI;

public sealed class WindowTests : IDisposable
{
    readonly UIGame _ui = new();
    /// <summary>
    /// Tests compare this whole list, so a missing, doubled or misplaced entry fails them.
    /// </summary>
    readonly List<string> _seen = [];

    UIManager<LogicAtomWindowLobby> Manager => _ui.Manager;

    public void Dispose() => _ui.Dispose();

    void Do(Action action) => _ui.Game.Do(action);

    /// <summary>Opens a window for somebody who waits for its answer.</summary>
    bool Ask(string who, LogicAtomWindowLobby id) =>
        Manager.ShowWindow(id, who)?.OnAfterClosed(result => _seen.Add($"{who}: {result}")) != null;

    [Fact]
    public void A_window_shown_again_while_it_leaves_comes_back_fresh_and_each_caller_gets_his_answer() =>
        Do(() =>
        {
            Assert.True(Ask("A", Animated));
            // The window is already open, so ShowWindow returns null and no listener is attached;
            // "refused" can't turn up in the answers.
            Assert.False(Ask("refused", Animated));
            var first = _ui.View(Animated);
            Manager.CloseWindow(Animated, WindowResult.Yes);
            // The window is already leaving, so this second close changes nothing and the answer
            // stays Yes.
            Manager.GetWindow(Animated).Close(WindowResult.Quit);
            // It stops counting as open when it begins to leave, but A hears nothing until the
            // leaving is over.
            Assert.False(Manager.IsWindowOpened(Animated));
            Assert.Empty(_seen);

            // Showing it again ends the old leaving at once: A gets his answer, the old view is
            // destroyed and B gets a new one.
            Assert.True(Ask("B", Animated));
            Assert.Equal(["A: Yes"], _seen);
            Assert.True(first.Destroyed);
            Assert.Equal(["B"], ((SampleWindow)Manager.GetWindow(Animated)).Args);
            _ui.Game.Step(10);
            // The steps would let a leftover closing animation finish; it must not hide the new
            // view.
            Assert.True(_ui.View(Animated).ActiveAndEnabled);

            Manager.EscapeTopWindow();
            _ui.Game.Step(10);
            Assert.Equal(["A: Yes", "B: Cancel"], _seen);
        });

    [Fact]
    public void Only_windows_keep_the_pointer_from_the_board_behind_them()
    {
        var middle = new Vector2(_ui.World.Screen.Width, _ui.World.Screen.Height) / 2;
        UIRoot root = null!;
        Do(() => root = (UIRoot)_ui.Game.Context.Get<IUIRoot>()!);
        _ui.Game.Step(2);
        // With no window open, the root's own canvas must not count as covering the board.
        Assert.False(_ui.World.Pointers.IsOverCanvas(middle));
        Do(() => Kit.Veil(root.Object));
        _ui.Game.Step(2);
        Assert.True(_ui.World.Pointers.IsOverCanvas(middle));
    }

    /// <summary>Callers open, answer, escape and reopen at random, now and then from inside the events of other windows.</summary>
    [Theory]
    [InlineData(1), InlineData(2), InlineData(3), InlineData(4)]
    public void Whatever_happens_each_opening_is_answered_once_and_to_its_own_caller(int seed) =>
        Do(() =>
        {
            // The test keeps two accounts. Each call of Ask gets a number and a list in answers,
            // filled by its own listener, while given holds the result the manager announced for
            // that number. At the end the two must agree.
            LogicAtomWindowLobby[] ids = [Plain, Animated, Other];
            WindowResult[] results = [WindowResult.Yes, WindowResult.No, WindowResult.Back];
            var random = new Random(seed);
            var answers = new List<List<WindowResult>>();
            var given = new Dictionary<int, WindowResult>();
            // Depth counts acts nested inside window events and is capped at 3, since each one can
            // set off further events.
            int depth = 0,
                refused = 0;
            void Ask(LogicAtomWindowLobby id)
            {
                // Taken before the window is shown, because events during the opening can call Ask
                // again and lengthen the list.
                int caller = answers.Count;
                answers.Add([]);
                if ((random.Next(2) == 0 ? Manager.ShowWindow(id, caller) : Manager.ShowModalWindow(id, true, caller)) is { } window)
                    window.OnAfterClosed(answers[caller].Add);
                else
                {
                    refused++;
                    // A window closed by a nested act while it was opening may already have a
                    // result noted, yet ShowWindow returned null and nobody listens. The entry
                    // goes, so the caller counts as refused only.
                    given.Remove(caller);
                }
            }
            void Act()
            {
                var id = ids[random.Next(ids.Length)];
                var result = results[random.Next(results.Length)];
                switch (random.Next(6))
                {
                    // Half of all acts are openings, so there is usually something to close.
                    case 0 or 1 or 2:
                        Ask(id);
                        break;
                    case 3:
                        Manager.CloseWindow(id, result);
                        break;
                    case 4:
                        Manager.EscapeTopWindow();
                        break;
                    default:
                        // Goes straight to the controller, whether or not its window is open.
                        Manager.GetWindow(id).Close(result);
                        break;
                }
            }
            void Meddle()
            {
                if (depth < 3 && random.Next(3) == 0)
                {
                    depth++;
                    Act();
                    depth--;
                }
            }
            // What a window was opened with tells whose it is.
            Manager.BeforeWindowClosed += (window, result) =>
            {
                // At this point a window that is really closing still counts as open; closings of
                // one that isn't are left out. Args[0] is the caller's number, passed when it was
                // shown.
                if (Manager.IsWindowOpened(window.TypeWindow))
                    given.Add((int)((SampleWindow)window).Args[0]!, result);
            };
            Manager.WindowOpened += _ => Meddle();
            Manager.AfterWindowClosed += (_, _) => Meddle();
            // The controllers outlive their openings, so one subscription to each lasts for the
            // whole run.
            foreach (var id in ids)
                Manager.GetWindow(id).BeforeWindowClosed += (_, _) => Meddle();
            for (int i = 0; i < 400; i++)
            {
                Act();
                // Zero to two short steps leave animated windows half open or half closed when the
                // next act comes.
                _ui.Game.Step(random.Next(3), .05);
            }
            // Meddle acts only below 3, so from here on no event can open a window while all are
            // being closed.
            depth = 3;
            Manager.CloseAllWindows();
            // Lets the animated windows finish leaving, as only then do their callers hear the
            // answer.
            _ui.Game.Step(10);
            Assert.Equal(answers.Count - refused, given.Count);
            // Guards against an empty success: at least 60 openings were answered and at least 20
            // were refused.
            Assert.InRange(given.Count, 60, answers.Count - 20);
            // Each caller must have exactly the one result noted for him, or none if he was
            // refused.
            for (int caller = 0; caller < answers.Count; caller++)
                Assert.Equal(given.TryGetValue(caller, out var answer) ? [answer] : [], answers[caller]);
        });

    [Fact]
    public void Only_one_modal_window_is_open_until_it_begins_to_leave() =>
        Do(() =>
        {
            Assert.NotNull(Manager.ShowModalWindow(Animated, true));
            Assert.Null(Manager.ShowModalWindow(Other, true));
            // The limit holds among modal windows only; an ordinary one still opens beside them.
            Assert.NotNull(Manager.ShowWindow(Plain));
            Manager.CloseWindow(Animated);
            // No game step lies between, so the modal place is free as soon as the first window
            // begins to leave.
            Assert.NotNull(Manager.ShowModalWindow(Other, true));
        });

    [Fact]
    public void Back_closes_the_highest_window_first_and_asks_nobody_while_it_is_taken() =>
        Do(() =>
        {
            Assert.False(Manager.EscapeTopWindow());
            Ask("below", Animated);
            Ask("above", Plain);
            Manager.DisallowEscapeTopWindow();
            // False means that nothing was closed; the list below shows that neither window got an
            // answer from this call.
            Assert.False(Manager.EscapeTopWindow());
            Manager.AllowEscapeTopWindow();
            Assert.True(Manager.EscapeTopWindow());
            Assert.Equal(["above: Cancel"], _seen);
            // The window stays open, but with an input order below zero the back call passes it
            // over.
            _ui.View(Animated).InputOrder = -1;
            Assert.False(Manager.EscapeTopWindow());
        });

    [Fact]
    public void The_key_for_back_reaches_the_windows_unless_something_is_under_way_or_written()
    {
        // Holds the key for one step and then lets it go, so that the next call counts as a new
        // press.
        void Back()
        {
            _ui.World.Input.Keyboard[Key.Escape].Set(true);
            _ui.Game.Step();
            _ui.World.Input.Keyboard[Key.Escape].Set(false);
            _ui.Game.Step(3);
        }
        Do(() =>
        {
            Ask("A", Plain);
            var root = _ui.Game.Context.Get<IUIRoot>()!;
            _ui.Game.Context.Get<IKeysController>()!.Global.Back.Enable();
            root.ShowSpinner(SpinnerFlag.Purchase);
            root.ShowSpinner(SpinnerFlag.Log);
            // Spinners are kept by flag: hiding Purchase leaves the one for Log, which still holds
            // back the key.
            root.HideSpinner(SpinnerFlag.Purchase);
        });
        Back();
        Assert.Empty(_seen);
        Do(() => _ui.Game.Context.Get<IUIRoot>()!.HideSpinner(SpinnerFlag.Log));
        var field = Kit.Field(_ui.View(Plain).Object);
        Do(() =>
        {
            field.Edit();
            field.Content = "A";
        });
        // The first press is spent on the field being edited, and only the second reaches the
        // window.
        Back();
        Assert.Empty(_seen);
        Back();
        Assert.Equal(["A: Cancel"], _seen);
    }

    [Fact]
    public void The_manager_hears_of_a_close_before_the_callers()
    {
        Do(() =>
        {
            Manager.WindowOpened += window => _seen.Add("opened " + window.IsVisible);
            // The manager's listeners still see the window as open, while the caller's listeners,
            // called next, no longer do.
            Manager.BeforeWindowClosed += (window, result) => _seen.Add($"manager before {result} {Manager.IsWindowOpened(Plain)}");
            Manager.AfterWindowClosed += (window, result) => _seen.Add($"manager after {result} {window.IsActiveView}");
            // This exception must not stop the closing or keep the next listener from being
            // called.
            Manager.ShowWindow(Plain)!.OnBeforeClosed(_ => throw new InvalidOperationException("a listener's own trouble"));
            Manager.GetWindow(Plain).OnBeforeClosed(result => _seen.Add($"caller before {result} {Manager.IsWindowOpened(Plain)}"));
            Assert.NotNull(Manager.GetWindow(Plain).GetElement(EventSource.WndOptionsCredits));
            // Plain closes at once, so all the closing events come within this click, and with the
            // result Undefined.
            _ui.View(Plain).CloseTile.Click();
            Assert.Null(Manager.GetWindow(Plain).GetElement(EventSource.WndOptionsCredits));
        });
        Assert.Equal(
            ["opened True", "manager before Undefined True", "caller before Undefined False", "manager after Undefined False"],
            _seen
        );
    }

    [Fact]
    public void Buttons_of_a_closing_window_no_longer_answer_and_windows_of_one_kind_close_only_themselves() =>
        Do(() =>
        {
            Manager.ShowWindow(Animated);
            Manager.ShowWindow(Other);
            _ui.Game.Step(10);
            // Both are kept from before the closing, so that the last click goes to the very
            // button that was bound.
            var (view, window) = (_ui.View(Animated), (SampleWindow)Manager.GetWindow(Animated));
            view.Credits.Click();
            view.CloseTile.Click();
            Assert.True(Manager.IsWindowOpened(Other));
            // The window is leaving and its binding is gone, so Clicks stays at 1.
            view.Credits.Click();
            Assert.Equal(1, window.Clicks);
            // A click on the leaving window doesn't fall through to the one behind it either.
            var corner = _ui.World.Camera.ToScreen(new System.Numerics.Vector3(5, 5, 0));
            Assert.True(_ui.World.Pointers.HitAt(corner)!.Value.Object.IsWithin(_ui.View(Other).Object));
        });

    [Fact]
    public void A_click_beside_closes_a_window_but_the_double_click_that_opened_it_does_not()
    {
        void ClickBeside() =>
            Do(() => _ui.World.Pointers.Send(_ui.View(Animated).Object.GetInChildren<ClickHandler>()!.Object, PointerKind.Click));

        Do(() => Manager.ShowWindow(Animated));
        _ui.Game.Step(2);
        // This soon after opening, the click counts as the rest of a double click and is ignored.
        ClickBeside();
        Assert.True(Manager.IsWindowOpened(Animated));
        _ui.Game.Step(60);
        ClickBeside();
        Assert.False(Manager.IsWindowOpened(Animated));
    }

    [Fact]
    public void A_window_that_failed_to_open_can_be_opened_afresh() =>
        Do(() =>
        {
            var broken = new Broken(_ui.Game.Context);
            // Undefined is free among the sample ids, so the tests use it for their own windows.
            Manager.AddWindow(LogicAtomWindowLobby.Undefined, broken);
            Assert.Throws<ArgumentException>(() => Manager.ShowModalWindow(LogicAtomWindowLobby.Undefined, true));
            Assert.Empty(Manager.OpenedWindows);
            broken.Template = "SamplePlain";
            // Succeeds only if the failed attempt gave back the single modal place.
            Assert.NotNull(Manager.ShowModalWindow(LogicAtomWindowLobby.Undefined, true));
            bool isAnswered = false;
            // No sample has this id, so the game's own windows must be loaded. Its answer comes
            // within this line, without any game step.
            Manager.ShowWindow(LogicAtomWindowLobby.WndBackground)!.OnAfterClosed(() => isAnswered = true);
            Assert.True(isAnswered);
            Assert.False(Manager.IsWindowOpened(LogicAtomWindowLobby.WndBackground));
        });

    /// <summary>
    /// Each row must give "over" just once, whether the clean-up is registered before or after the
    /// close. The last row makes no view at all, and that too ends the window.
    /// </summary>
    [Theory]
    [InlineData("show begin close"), InlineData("show close begin"), InlineData("close show begin"), InlineData("close begin")]
    [InlineData("begin")]
    public void A_window_that_ends_while_it_opens_leaves_nothing_behind(string steps) =>
        Do(() =>
        {
            var window = new Scripted(_ui.Game.Context) { Steps = steps, Seen = _seen };
            Manager.AddWindow(LogicAtomWindowLobby.Undefined, window);
            Assert.Null(Manager.ShowWindow(LogicAtomWindowLobby.Undefined));
            _ui.Game.Step(10);
            Assert.Equal(["over"], _seen);
            Assert.False(window.IsActiveView || Manager.IsWindowOpened(LogicAtomWindowLobby.Undefined));
        });

    [Fact]
    public void An_answer_is_heard_only_by_the_opening_that_asked() =>
        Do(() =>
        {
            var window = new Scripted(_ui.Game.Context) { Steps = "show", Seen = _seen };
            Manager.AddWindow(LogicAtomWindowLobby.Undefined, window);
            Manager.ShowWindow(LogicAtomWindowLobby.Undefined);
            var first = window.Answer;
            first("first");
            window.Close();
            // Dropped although the animated window is still leaving: the answer counts only until
            // the close begins.
            first("leaving");
            Manager.ShowWindow(LogicAtomWindowLobby.Undefined);
            // The window is open again, but this delegate belongs to the first opening and stays
            // silent.
            first("late");
            window.Answer("second");
            Assert.Equal(["first", "second"], _seen);
        });

    /// <summary>Opens step by step as a test wants it.</summary>
    sealed class Scripted(IContext context) : Window<LogicAtomWindowLobby>(context)
    {
        public required string Steps { get; init; }

        public required List<string> Seen { get; init; }

        public Action<string> Answer { get; private set; } = null!;

        public override void Initialize(IUIBinder binder, params object?[] args)
        {
            // Wrapped anew at each opening, so a delegate kept from an earlier one can't speak for
            // this one.
            Answer = WhileOpen<string>(Seen.Add);
            foreach (string step in Steps.Split(' '))
                if (step == "show")
                    CreateView<SampleView>(binder, "SampleAnimated", GUILayer.Windows);
                else if (step == "close")
                    Close();
                else
                    AtClose(() => Seen.Add("over"));
        }
    }

    sealed class Broken(IContext context) : Window<LogicAtomWindowLobby>(context)
    {
        /// <summary>
        /// No template has this name, so CreateView throws until a test sets a real one.
        /// </summary>
        public string Template { get; set; } = "nothing";

        public override void Initialize(IUIBinder binder, params object?[] args) =>
            CreateView<SampleView>(binder, Template, GUILayer.Windows);
    }
}
