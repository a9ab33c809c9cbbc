using Mercavia.Engine;

namespace Mercavia;

/// <summary>
/// Covers everything around a window, which finds it among its parts. The second half of the double click that has opened the window
/// isn't meant for it.
/// </summary>
public sealed class ClickHandler : Button
{
    /// <summary>Seconds.</summary>
    const double DoubleClick = .4;

    double _since;

    protected override void OnEnable()
    {
        base.OnEnable();
        _since = World.Clock.RealTime;
    }

    public override void OnPointerClick(PointerEvent e)
    {
        if (World.Clock.RealTime - _since > DoubleClick)
            base.OnPointerClick(e);
    }
}
