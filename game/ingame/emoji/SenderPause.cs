namespace Mercavia;

/// <summary>Lets through what somebody says only after a pause. His client may know none, and would leave the others nothing else to see or hear.</summary>
sealed class SenderPause(TimeSpan pause)
{
    readonly Dictionary<string, long> _heard = [];

    /// <param name="time">In milliseconds.</param>
    public bool Allows(string sender, long time)
    {
        if (_heard.TryGetValue(sender, out long last) && time < last + pause.TotalMilliseconds)
            return false;
        _heard[sender] = time;
        return true;
    }
}
