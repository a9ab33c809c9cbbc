using Mercavia.Engine;

namespace Mercavia;

/// <summary>A light round a cell that swells twice: something bad happens here.</summary>
public sealed class WarningGlowView : Component, IOrderableView
{
    const float Half = .5f;

    public required SpriteRenderer Glow { get; init; }

    public int Offset { get; init; }

    public void SetOrder(int cellOrder) => Glow.Order = cellOrder + Offset;

    public void Show()
    {
        World.Tweens.Kill(this, complete: true);
        Glow.Enabled = true;
        var place = Glow.Transform;
        World.Tweens.Sequence(this)
            .Append(place.ScaleTo(0, Half)).Append(place.ScaleTo(1, Half)).Append(place.ScaleTo(0, Half)).Append(place.ScaleTo(1, Half))
            .Then(() => Glow.Enabled = false);
    }
}
