using System.Text;

namespace Mercavia.Engine;

/// <summary>Keys by their place on the keyboard, and the text that was typed.</summary>
public sealed class Keyboard
{
    readonly Dictionary<Key, ButtonState> _keys = new();
    readonly StringBuilder _typing = new();

    public ButtonState this[Key key]
    {
        get
        {
            if (!_keys.TryGetValue(key, out var state))
                _keys[key] = state = new ButtonState();
            return state;
        }
    }

    public IEnumerable<Key> Known => _keys.Keys;

    /// <summary>Text typed in this frame, as the system composed it.</summary>
    public string Text { get; private set; } = "";

    /// <summary>A key is held in this frame.</summary>
    public bool InUse { get; private set; }

    public void Type(string text) => _typing.Append(text);

    internal void Update()
    {
        Text = _typing.ToString();
        _typing.Clear();
        InUse = false;
        foreach (var state in _keys.Values)
        {
            state.Update();
            InUse |= state.Down || state.Pressed;
        }
    }
}
