/*
 * Keeps a list of slots, one for each place a pad has taken, and reads the buttons of the active
 * one. Slots are never removed: an unplugged pad only makes its slot invalid, so an index keeps
 * meaning the same place and can be handed out in events and queries. UpdateControllersStates
 * compares the slots with the connected devices, first marking losses, then seating new pads.
 * Which slot is active and which is main are separate choices, both made by the caller.
 */
using Mercavia.Engine;

namespace Mercavia;

/// <summary>The pads that are plugged in.</summary>
public sealed class GamepadInputSystem : INativeInput
{
    readonly Devices _devices;
    readonly List<GamepadSlot> _slots = new();
    int _mainGamepadIndex;

    public GamepadInputSystem(Devices devices)
    {
        _devices = devices;
        foreach (var gamepad in devices.Gamepads)
            _slots.Add(new GamepadSlot(gamepad));
    }

    /// <summary>
    /// Carries the slot's index, and true for a pad that came or false for one that went. The slot
    /// is already updated when it is raised.
    /// </summary>
    public event Action<int, bool>? InputConnectionChanged;

    /// <summary>
    /// Counts the slots of unplugged pads too; ValidControllersCount leaves them out.
    /// </summary>
    public int ControllersCount => _slots.Count;

    public int ValidControllersCount => _slots.Count(static slot => slot.IsValid);

    public bool StandartSelectButtonPressed => Active?.InputScheme.StandartSelectButtonPressed == true;

    public bool WestButtonPressed => Active?.InputScheme.WestButtonPressed == true;

    public bool RightStickButtonPressed => Active?.InputScheme.RightStickButtonPressed == true;

    /// <summary>
    /// Null until SetControllerActive has picked a slot, and the button properties then give false.
    /// </summary>
    GamepadSlot? Active => _slots.Find(static slot => slot.IsActive);

    public bool SecondaryGamepadStandartSelectButtonPressed(out int slotIndex)
    {
        // A negative main index counts as slot 0. If the index lies past the end, main is null and
        // no slot is left out of the search.
        var main = _slots.ElementAtOrDefault(Math.Max(0, _mainGamepadIndex));
        slotIndex = _slots.FindIndex(slot => slot != main && slot is { IsValid: true, InputScheme.StandartSelectButtonPressed: true });
        return slotIndex >= 0;
    }

    public bool ControllerIsValid(int index) => index >= 0 && index < _slots.Count && _slots[index].IsValid;

    /// <summary>
    /// At most one slot ends up active. An index that matches none, such as -1, leaves all of them
    /// inactive.
    /// </summary>
    public void SetControllerActive(int index)
    {
        for (int i = 0; i < _slots.Count; i++)
            _slots[i].IsActive = i == index;
    }

    public void SetControllerAsMain(int index) => _mainGamepadIndex = index;

    public int GetMainControllerIndex() => _mainGamepadIndex;

    public int GetActiveControllerIndex() => _slots.FindIndex(static slot => slot.IsActive);

    public void SwitchToMainPlayer() => SetControllerActive(_mainGamepadIndex);

    public ControllerState GetControllerState(int index) =>
        new(_slots[index].InputScheme, _slots[index].IsActive, index == _mainGamepadIndex);

    public ControllerInfo[] GetControllersInfo() =>
        [.. _slots.Select(static slot => new ControllerInfo(slot.Name, slot.IsValid, slot.DeviceId, slot.Make))];

    /// <summary>
    /// Losses come first, so that a slot freed in this call can already take a new pad. With two
    /// freed slots and two new pads, the first call seats one and the next call the other.
    /// </summary>
    public void UpdateControllersStates()
    {
        for (int i = 0; i < _slots.Count; i++)
            if (_slots[i].IsValid && !IsConnected(_slots[i].DeviceId))
            {
                _slots[i].IsValid = false;
                InputConnectionChanged?.Invoke(i, false);
            }
        for (int i = 0; i < _devices.Gamepads.Count; i++)
        {
            var gamepad = _devices.Gamepads[i];
            if (Holds(gamepad.Id))
                continue;
            int free = FindFree(gamepad);
            if (free < 0)
            {
                // With no free slot the list grows, and the loop goes on to the next pad in the
                // same call.
                _slots.Add(new GamepadSlot(gamepad));
                InputConnectionChanged?.Invoke(_slots.Count - 1, true);
                continue;
            }
            _slots[free].Take(gamepad);
            InputConnectionChanged?.Invoke(free, true);
            // The others wait for the next frame, so that whoever listens can settle this one first.
            return;
        }
    }

    /// <summary>The place that a pad has left behind, or one of its kind, or else any. Whoever plays there gets his own pad back.</summary>
    int FindFree(Gamepad gamepad)
    {
        // Two missing marks would compare as equal, so the null check keeps unmarked pads from
        // matching here. If slots 0 and 1 are both free and the pad bears the mark of slot 1, it
        // gets 1 even though 0 comes first.
        int found = _slots.FindIndex(slot => !slot.IsValid && slot.Mark != null && slot.Mark == gamepad.Mark);
        if (found < 0)
            found = _slots.FindIndex(slot => !slot.IsValid && (slot.Name, slot.Make) == (gamepad.Name, gamepad.Make));
        // Gives -1 when every slot is in use, which makes the caller add one.
        return found >= 0 ? found : _slots.FindIndex(static slot => !slot.IsValid);
    }

    // Called every frame: these leave nothing behind.

    bool IsConnected(int id)
    {
        for (int i = 0; i < _devices.Gamepads.Count; i++)
            if (_devices.Gamepads[i].Id == id)
                return true;
        return false;
    }

    bool Holds(int id)
    {
        for (int i = 0; i < _slots.Count; i++)
            if (_slots[i].DeviceId == id)
                return true;
        return false;
    }

    /// <summary>The place of a pad, which outlives it.</summary>
    sealed class GamepadSlot
    {
        public GamepadSlot(Gamepad gamepad) => Take(gamepad);

        public bool IsValid { get; set; }

        /// <summary>Its pad is listened to.</summary>
        public bool IsActive { get; set; }

        public int DeviceId { get; private set; }

        public string Name { get; private set; } = "";

        public string? Mark { get; private set; }

        public GamepadMake Make { get; private set; }

        public IInputScheme InputScheme { get; private set; } = null!;

        /// <summary>
        /// Leaves IsActive as it was, so a pad that takes over the active slot is listened to at
        /// once. The input scheme is made anew because it reads from the pad it was built with.
        /// </summary>
        public void Take(Gamepad gamepad) =>
            (IsValid, DeviceId, Name, Make, Mark, InputScheme) = (
                true,
                gamepad.Id,
                gamepad.Name,
                gamepad.Make,
                gamepad.Mark,
                new InputScheme(gamepad)
            );
    }
}
