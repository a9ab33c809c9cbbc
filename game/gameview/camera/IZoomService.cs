using R3;

namespace Mercavia;

/// <summary>Shows the board of a match whole or from near.</summary>
public interface IZoomService
{
    /// <summary>How long the way from far to near takes.</summary>
    float ZoomTimeInSeconds { get; }

    ReadOnlyReactiveProperty<bool> Zoomed { get; }

    ReadOnlyReactiveProperty<bool> IsZoomInProcess { get; }
}
