namespace Mercavia.Engine;

/// <summary>A key that is held acts again and again after a while, as in any text field.</summary>
/// <param name="pause">Seconds from one time to the next.</param>
sealed class KeyRepeat(double pause = .035)
{
    const double Delay = .4;

    Key _key;
    double _next;

    /// <summary>Went down in this frame, or acts again.</summary>
    public bool Pressed(World world, Key key)
    {
        var state = world.Input.Keyboard[key];
        double now = world.Clock.RealTime;
        if (state.Pressed)
        {
            _key = key;
            _next = now + Delay;
            return true;
        }
        if (_key != key || !state.Down || now < _next)
            return false;
        _next = now + pause;
        return true;
    }
}
