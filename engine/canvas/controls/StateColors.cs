/*
 * Reduces a control's combined state flags to the single tint that Selectable puts on its target.
 */
using SkiaSharp;

namespace Mercavia.Engine;

/// <summary>Tints that a control wears in its states.</summary>
public sealed record StateColors(SKColor Rest, SKColor Hover, SKColor Pressed, SKColor Selected, SKColor Disabled)
{
    /// <summary>
    /// First match wins: Hover with Pressed gives Pressed, Focused wears Selected, and Fault alone
    /// falls through to Rest.
    /// </summary>
    public SKColor Of(ControlState state) =>
        state.HasFlag(ControlState.Disabled) ? Disabled
        : state.HasFlag(ControlState.Pressed) ? Pressed
        : (state & (ControlState.Selected | ControlState.Focused)) != 0 ? Selected
        : state.HasFlag(ControlState.Hover) ? Hover
        : Rest;
}
