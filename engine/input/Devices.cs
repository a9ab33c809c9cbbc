namespace Mercavia.Engine;

/// <summary>
/// The input devices of a world. The window feeds them; a test can feed them in its place. What they report is taken up when a frame
/// begins and holds for the whole frame.
/// </summary>
public sealed class Devices
{
    readonly List<Gamepad> _gamepads = new();

    public Mouse Mouse { get; } = new();

    public Touches Touches { get; } = new();

    public Keyboard Keyboard { get; } = new();

    /// <summary>Connected pads, in the order in which they came.</summary>
    public IReadOnlyList<Gamepad> Gamepads => _gamepads;

    /// <summary>The pad that was used last, or came last.</summary>
    public Gamepad? Gamepad { get; private set; }

    /// <summary>Somebody does something with one of them in this frame.</summary>
    public bool InUse { get; private set; }

    public void Connect(Gamepad gamepad)
    {
        _gamepads.Add(gamepad);
        Gamepad = gamepad;
    }

    public void Disconnect(Gamepad gamepad)
    {
        if (!_gamepads.Remove(gamepad))
            return;
        if (Gamepad == gamepad)
            Gamepad = _gamepads.LastOrDefault();
    }

    internal void Update()
    {
        Mouse.Update();
        if (Mouse.Left.Pressed)
            Touches.Begin(Touches.MouseFinger, Mouse.Position);
        else if (Mouse.Left.Down)
            Touches.Move(Touches.MouseFinger, Mouse.Position);
        if (Mouse.Left.Released)
            Touches.End(Touches.MouseFinger, Mouse.Position);
        Touches.Update();
        Keyboard.Update();
        InUse = Mouse.InUse || Keyboard.InUse || Touches.Now.Count > 0;
        foreach (var gamepad in _gamepads)
        {
            gamepad.Update();
            if (!gamepad.InUse)
                continue;
            Gamepad = gamepad;
            InUse = true;
        }
    }
}
