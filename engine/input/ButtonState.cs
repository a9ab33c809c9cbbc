namespace Mercavia.Engine;

/// <summary>One key or button: whether it is down, and whether it went down or up in this frame.</summary>
public sealed class ButtonState
{
    bool _down,
        _pressed,
        _released;

    public bool Down { get; private set; }

    /// <summary>Went down in this frame, even if it is up again.</summary>
    public bool Pressed { get; private set; }

    public bool Released { get; private set; }

    /// <summary>It went up, which the next frame will tell.</summary>
    internal bool WasLetGo => _released && !_down;

    /// <summary>What the device reports, or a test in its place. Takes effect when the next frame begins.</summary>
    public void Set(bool down)
    {
        if (down == _down)
            return;
        _down = down;
        _pressed |= down;
        _released |= !down;
    }

    internal void Update()
    {
        Down = _down;
        Pressed = _pressed;
        Released = _released;
        _pressed = _released = false;
    }
}
