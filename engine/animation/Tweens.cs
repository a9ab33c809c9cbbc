namespace Mercavia.Engine;

/// <summary>Moves values over time. A tween ends silently with its target.</summary>
public sealed class Tweens
{
    internal void Update() { }

    /// <summary>Ends what still moves a destroyed component.</summary>
    internal void Forget(Component target) { }
}
