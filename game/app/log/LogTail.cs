using System.Collections.Concurrent;
using Mercavia.Engine;

namespace Mercavia;

/// <summary>Shows the end of the log in the text on its own object, to watch it while playing.</summary>
public sealed class LogTail : Component
{
    const int Length = 20;

    readonly ConcurrentQueue<string> _lines = new();

    /// <summary>Lines may come from other threads, but only the world's own may set a text.</summary>
    volatile bool _isBehind;

    protected override void OnEnable() => World.Log.Written += Add;

    protected override void OnDisable() => World.Log.Written -= Add;

    void Add(LogLine line)
    {
        _lines.Enqueue(line.Message);
        while (_lines.Count > Length)
            _lines.TryDequeue(out _);
        _isBehind = true;
    }

    protected override void OnLateUpdate()
    {
        if (!_isBehind)
            return;
        _isBehind = false;
        Get<Text>()!.Content = string.Join('\n', _lines);
    }
}
