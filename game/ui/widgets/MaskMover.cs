using Mercavia.Engine;

namespace Mercavia;

/// <summary>Takes from a picture what a slider has left behind.</summary>
public sealed class MaskMover : Component
{
    /// <summary>Room for the handle.</summary>
    const float Whole = .95f;

    public Image Back { get; set; } = null!;

    protected override void OnUpdate() => Back.FillAmount = Whole - Get<Slider>()!.Value;
}
