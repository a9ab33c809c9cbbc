using Mercavia.Engine;

namespace Mercavia;

/// <summary>Moves a scrollbar, for an input that comes in every frame.</summary>
/// <param name="step">Visible parts a second; up and right are positive.</param>
[LinkAction(NavigationLink.ActionType.Scroll)]
public sealed class ScrollAction(Scrollbar scroll, float step = 5) : NavigationAction
{
    // At the very end lists would spring back.
    const float MinValue = .001f,
        MaxValue = .999f;

    public override void Do()
    {
        if (ActivityIndicator.IsActive)
            scroll.Value = Math.Clamp(scroll.Value + step * World.Clock.RealDelta * scroll.Size, MinValue, MaxValue);
    }
}
