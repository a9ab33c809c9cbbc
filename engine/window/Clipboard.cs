namespace Mercavia.Engine;

/// <summary>Text to exchange with other programs. Without a window it stays in this one.</summary>
public sealed class Clipboard
{
    string _text = "";

    internal Func<string>? Read { get; set; }

    internal Action<string>? Write { get; set; }

    public string Text
    {
        get => Read?.Invoke() ?? _text;
        set
        {
            _text = value;
            Write?.Invoke(value);
        }
    }
}
