using Mercavia.Engine;
using SkiaSharp;

namespace Mercavia;

/// <summary>Shows on a picture whether the thing can be had: one that can't lies under a sheet of its colour.</summary>
public sealed class UIOverlayedColorController(Image? image, SKColor availableColor, SKColor unavailableColor)
{
    /// <summary>How much of the picture the sheet hides.</summary>
    const float OVERLAY_COLOR_RATE_UNAVALIABLE_STATE = .5f;

    public void SetAvailableColor(bool isAvailable)
    {
        var color = isAvailable ? availableColor : unavailableColor;
        image?.Color = color.WithAlpha(image.Color.Alpha);
        image?.Effect = isAvailable ? null : new ColorEffect { Overlay = color.Faint(OVERLAY_COLOR_RATE_UNAVALIABLE_STATE) };
    }

    /// <summary>Gives the picture back as it was.</summary>
    public void Destroy() => image?.Effect = null;
}
