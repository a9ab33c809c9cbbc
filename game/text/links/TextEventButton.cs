using System.Numerics;
using Mercavia.Engine;
using SkiaSharp;

namespace Mercavia;

/// <summary>All places of one link in the text above it. It answers only over their letters.</summary>
public sealed class TextEventButton : Button
{
    BidirectionalTextWithEvents? _targetText;

    /// <summary>The occurrence under the pointer; -1 for none.</summary>
    public int HoverId { get; private set; } = -1;

    BidirectionalTextWithEvents? TargetText => _targetText ??= Object.GetInParents<BidirectionalTextWithEvents>();

    public override bool Accepts(Vector2 world)
    {
        int occurrence = TargetText?.OccurrenceAt(Object.Name, world) ?? -1;
        if (occurrence != HoverId)
        {
            HoverId = occurrence;
            Recolor();
        }
        return occurrence >= 0;
    }

    /// <summary>Paints the links as the button stands.</summary>
    public void Recolor() => Show(State);

    protected override void Show(ControlState state)
    {
        if (TargetText is not { } text || Colors is not { } colors)
            return;
        for (int i = 0; i < text.CountOf(Object.Name); i++)
            text.ChangeTextColor(
                Object.Name,
                i,
                ColorToHex(
                    colors.Of(i == HoverId || (state & (ControlState.Disabled | ControlState.Focused)) != 0 ? state : ControlState.Rest)
                )
            );
    }

    static string ColorToHex(SKColor color) => $"{color.Red:X2}{color.Green:X2}{color.Blue:X2}{color.Alpha:X2}";
}
