/*
 * Connects, removes and presses pads, mouse and touches, and checks which device counts as
 * current, which slot a pad gets and what texts and hints say about it. Tests of the whole module
 * go through the Input property, which opens it at first use, and through Plug, Unplug and Press,
 * which change a device and then step the game so that the change is noticed. The others build a
 * GamepadInputSystem, a StandaloneInputManagerInput or a DirectionalController and drive it
 * directly. What a test stores under "InputType" has to be there before Input is first read.
 */
using System.Numerics;
using Mercavia.Engine;

namespace Mercavia.Tests.Input;

/// <summary>Pads come, go and change hands.</summary>
public sealed class DeviceTests : IDisposable
{
    readonly TestGame _game = new();
    readonly List<InputType> _changes = [];

    public void Dispose() => _game.Dispose();

    World World => _game.World;

    /// <summary>
    /// The first reading opens the module and later ones find it in the context. A test therefore
    /// decides by its first use of Input what is already stored or plugged in when the module
    /// starts.
    /// </summary>
    IInputModule Input
    {
        get
        {
            if (_game.Context.Get<IInputModule>() is { } known)
                return known;
            _game.Do(() => PadPlayer.Open(_game.Context));
            var input = _game.Context.Get<IInputModule>()!;
            input.StateChangeEvent += _changes.Add;
            return input;
        }
    }

    /// <summary>
    /// The three frames give the module time to take the pad in. The id is what the slots report as
    /// DeviceId.
    /// </summary>
    Gamepad Plug(int id, GamepadMake make = GamepadMake.Common)
    {
        var pad = new Gamepad(id, $"pad {id}", make);
        _game.Do(() => World.Input.Connect(pad));
        _game.Step(3);
        return pad;
    }

    void Unplug(Gamepad pad)
    {
        _game.Do(() => World.Input.Disconnect(pad));
        _game.Step(3);
    }

    /// <summary>
    /// Steps once more after the release, so that two presses in a row are seen as two.
    /// </summary>
    void Press(Engine.ButtonState button, int frames = 1)
    {
        button.Set(true);
        _game.Step(frames);
        button.Set(false);
        _game.Step();
    }

    [Fact]
    public void A_slot_waits_for_the_next_pad()
    {
        var input = Input;
        // A slot whose pad has gone keeps its id and gets a dash, so "1- 2" means that the first
        // one waits.
        string Slots() => string.Join(" ", input.GetControllersInfos().Select(slot => $"{slot.DeviceId}{(slot.IsValid ? "" : "-")}"));
        var (a, b) = (Plug(1), Plug(2));
        Assert.Equal("1 2", Slots());
        Unplug(a);
        Assert.Equal("1- 2", Slots());
        Plug(3);
        Assert.Equal("3 2", Slots());
        Unplug(b);
        // Both come in the same frame, but one is taken in per step: 4 fills the slot that b left,
        // and 5 gets a new one only in the next step.
        _game.Do(() =>
        {
            World.Input.Connect(new Gamepad(4, ""));
            World.Input.Connect(new Gamepad(5, ""));
        });
        _game.Step();
        Assert.Equal("3 4", Slots());
        _game.Step();
        Assert.Equal("3 4 5", Slots());
    }

    [Fact]
    public void Whatever_is_taken_up_is_current_and_its_first_press_means_nothing_else()
    {
        // With this choice stored, plugging a pad in is not enough to make it current.
        _game.Do(() => DataSaver.SetString("InputType", "Standart"));
        var input = Input;
        int presses = 0;
        input.AddEvent(InputEventType.SouthButtonPressed, () => presses++);
        var pad = Plug(1);
        // So slight a push of the stick doesn't count as taking the pad up.
        pad.LeftStick = new Vector2(.2f, 0);
        _game.Step(5);
        Assert.True(input.IsStandartInput);
        Press(pad.South);
        // The press that changes the device is used up by the change, so the listener hears
        // nothing until the next one.
        Assert.Equal((InputType.Gamepad, 0), (input.CurrentInput, presses));
        Press(pad.South);
        Assert.Equal(1, presses);
        Press(World.Input.Mouse.Left);
        Assert.True(input.IsStandartInput);
        var other = Plug(2, GamepadMake.PlayStation);
        Press(other.Up);
        Assert.Equal(InputType.PlaystationController, input.CurrentInput);
        Press(pad.South);
        // The pad was in use before, but the other came in between, so its press again only
        // changes the device and the count stays at 1.
        Assert.Equal((InputType.Gamepad, 1), (input.CurrentInput, presses));
        Assert.Equal("Gamepad", World.Preferences.GetString("InputType"));
        Unplug(pad);
        Unplug(other);
        Assert.True(input.IsStandartInput);
    }

    [Fact]
    public void The_pad_in_hand_answers_whichever_was_chosen_before()
    {
        var input = Input;
        int presses = 0;
        input.AddEvent(InputEventType.SouthButtonPressed, () => presses++);
        var (pad, _) = (Plug(1), Plug(2));
        Press(pad.South);
        // Whether the press that took the pad up was heard doesn't matter here, so the count
        // starts afresh.
        presses = 0;
        pad.South.Set(true);
        _game.Step();
        // The choice was made with the pad that is given up: its button is still down.
        _game.Do(() => input.AssociateMasterPlayerWithGamepad(1));
        _game.Step(3);
        // A button that was down before the choice doesn't undo it, however many frames it is
        // held.
        Assert.Equal(1, input.GetMainControllerIndex());
        pad.South.Set(false);
        _game.Step();
        Press(pad.South);
        Press(pad.South);
        // One press was heard before the choice. The first after it only takes the pad up again,
        // and the second is heard, which makes two.
        Assert.Equal((0, 2), (input.GetMainControllerIndex(), presses));
    }

    [Theory]
    [InlineData(null, true), InlineData("Gamepad", true), InlineData("Standart", false)]
    public void A_pad_that_is_there_at_the_start_is_used_unless_the_player_left_it(string? stored, bool isUsed)
    {
        if (stored != null)
            _game.Do(() => DataSaver.SetString("InputType", stored));
        var input = Input;
        // The system names it in the first frames.
        Plug(1);
        Assert.Equal(isUsed, !input.IsStandartInput);
    }

    [Fact]
    public void Steps_come_at_intervals_for_each_pad_on_its_own()
    {
        var input = Input;
        var (a, b) = (Plug(1), Plug(2));
        int steps = 0,
            frames = 0;
        input.AddEvent(InputEventType.DirectionalPadUp, () => steps++);
        input.AddEvent(InputEventType.DpadUpContinuous, () => frames++);
        // Binds player 1 to the second pad, so its held button must not reach the listeners of the
        // pad in hand.
        input.AssociatePlayerWithGamepad(1, 1);
        // The other's thumb rests on his pad.
        b.Up.Set(true);
        _game.Step(3);
        Assert.Equal((0, 0), (steps, frames));
        a.Up.Set(true);
        // Twelve frames of .07 make .84 seconds. The continuous event comes in each frame, the
        // step only three times.
        _game.Step(12, .07);
        Assert.Equal((3, 12), (steps, frames));
        // Quick presses count each.
        for (int press = 0; press < 3; press++)
        {
            a.Up.Set(false);
            _game.Step(1, .05);
            a.Up.Set(true);
            _game.Step(1, .05);
        }
        // Three new presses within .3 seconds add three steps to the first three: the interval
        // holds back a held button, not a fresh press.
        Assert.Equal(6, steps);
    }

    [Fact]
    public void Pads_that_fell_asleep_come_back_to_their_players()
    {
        // Both have the same name, so only the mark can tell them apart.
        Gamepad[] pads = [new(1, "Pad", mark: "a"), new(2, "Pad", mark: "b")];
        Array.ForEach(pads, World.Input.Connect);
        var system = new GamepadInputSystem(World.Input);
        Array.ForEach(pads, Unplug);
        system.UpdateControllersStates();
        World.Input.Connect(new Gamepad(3, "Pad", mark: "b"));
        system.UpdateControllersStates();
        // The pad returns under a new id but with mark "b". It gets the second place back, though
        // the first is empty too.
        Assert.Equal((false, true), (system.ControllerIsValid(0), system.ControllerIsValid(1)));
    }

    [Fact]
    public void Pads_read_by_name_answer_like_others_and_keep_their_places()
    {
        var (a, b) = (Plug(1), Plug(2));
        var named = new StandaloneInputManagerInput(World);
        var changes = new List<(int, bool)>();
        named.InputConnectionChanged += (place, isThere) => changes.Add((place, isThere));
        Unplug(a);
        named.UpdateControllersStates();
        a = Plug(3);
        named.UpdateControllersStates();
        // Only the first place was lost and filled again. The second pad kept its own, so the
        // order is 3, 2.
        Assert.Equal([(0, false), (0, true)], changes);
        Assert.Equal([3, 2], named.GetControllersInfo().Select(pad => pad.DeviceId));

        // A fixed seed gives the same thirty states in each run, so a failure can be repeated.
        var chance = new Random(1);
        // The upper bound is exclusive: the result is -1, 0 or 1.
        float Push() => chance.Next(-1, 2);
        // One number sets both buttons, so opposite directions are never down together.
        void Tilt(Engine.ButtonState less, Engine.ButtonState more)
        {
            float way = Push();
            less.Set(way < 0);
            more.Set(way > 0);
        }
        // The triggers are left out here because they are set below as values.
        var buttons = typeof(Gamepad)
            .GetProperties()
            .Where(part => part.PropertyType == typeof(Engine.ButtonState) && !part.Name.Contains("Trigger"));
        for (int i = 0; i < 30; i++)
        {
            foreach (var button in buttons)
                ((Engine.ButtonState)button.GetValue(a)!).Set(chance.Next(2) == 0);
            // Comes after the random presses, which also hit the four directions, and overrides
            // them there.
            Tilt(a.Left, a.Right);
            Tilt(a.Down, a.Up);
            (a.LeftStick, a.RightStick) = (new(Push(), Push()), new(Push(), Push()));
            (a.LeftTrigger, a.RightTrigger) = (chance.Next(2), chance.Next(2));
            _game.Step();
            // Goes through the properties of the interface by reflection, so one that is added
            // later is compared too. The name is in the pair to show which answer differs.
            foreach (var answer in typeof(IInputScheme).GetProperties())
                Assert.Equal(
                    (answer.Name, answer.GetValue(new InputScheme(a))),
                    (answer.Name, answer.GetValue(named.GetControllerState(0).InputScheme))
                );
        }
    }

    [Fact]
    public void A_pushed_stick_steps_at_once_and_then_in_its_rhythm()
    {
        var (x, y, way) = (0f, 0f, "");
        // The functions read x and y at each check, so Push only has to change the variables.
        var stick = new DirectionalController(() => y, () => x, direction => way += $"{direction} ", axisBorder: .75f, moveDelay: .4f);
        void Push(float toX, float toY, int frames)
        {
            (x, y) = (toX, toY);
            for (int i = 0; i < frames; i++)
                stick.CheckInput(.1f);
        }
        Push(0, 0, 1);
        Push(.8f, .1f, 1);
        Push(0, 0, 1);
        // Both axes are past .75 and the stronger one wins. Down comes at once and again after .4
        // seconds, and a third would need .8, but seven checks make only .7.
        Push(.8f, -.9f, 7);
        Assert.Equal("Right Down Down ", way);
    }

    [Fact]
    public void Texts_name_what_is_in_hand()
    {
        _ = Input;
        void Says(string words)
        {
            string said = "";
            _game.Do(() => said = InputLocaleConfig.GetTranslation("tutorial_dlg_step10"));
            Assert.Contains(words, said);
        }
        Says("Click on");
        World.Input.Touches.Begin(1, Vector2.Zero);
        _game.Step(2);
        World.Input.Touches.End(1, Vector2.Zero);
        _game.Step(2);
        Says("Tap ");
        Press(World.Input.Mouse.Left);
        Says("Click on");
        // The number of the make gives each pad an id of its own. Pressing it puts it in hand, and
        // the text has to follow.
        foreach (var (make, button) in new[] { (GamepadMake.Common, "A"), (GamepadMake.Nintendo, "A"), (GamepadMake.PlayStation, "✕") })
        {
            Press(Plug((int)make + 1, make).South);
            Says($"press {button} to");
        }
    }

    [Fact]
    public void Hints_show_the_buttons_of_the_pad_in_hand()
    {
        _ = Input;
        var hint = new Template("Canvas", static root => root.Add<Canvas>()).Instantiate(World);
        InputHelpHint east = null!;
        _game.Do(() => east = InputHelpHint.Over(hint, InputEventType.EastButtonPressed, 0, 0));
        // The full stop tells a hint that is shown without a letter, ".", from one that is hidden,
        // "".
        string Shown() => east.Object.Active ? east.Object.GetInChildren<Mercavia.Engine.Text>()!.Content + "." : "";
        Assert.Equal("", Shown());
        // Nothing is stored, so the pad is used as soon as it is there and the hint appears
        // without a press.
        Plug(1);
        Assert.Equal("B.", Shown());
        Press(Plug(2, GamepadMake.Nintendo).South);
        Assert.Equal("B.", Shown());
        Press(Plug(3, GamepadMake.PlayStation).South);
        // For this make the hint stays visible but holds no letter.
        Assert.Equal(".", Shown());
        Press(World.Input.Mouse.Left);
        Assert.Equal("", Shown());
    }
}
