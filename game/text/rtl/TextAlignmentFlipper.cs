/*
 * Mirrors the alignment of one text between left and right, and remembers the side so that callers
 * such as RtlInputFixer can name the one they want as often as they like.
 */
using Mercavia.Engine;

namespace Mercavia;

/// <summary>Lets a text stand on the other side, and back again.</summary>
public sealed class TextAlignmentFlipper(Text text)
{
    bool _flipped;

    public void FlipAlignment(bool flip)
    {
        // The switch below swaps sides whichever way it is asked, so a repeated request would turn
        // the text back.
        if (flip == _flipped)
            return;
        _flipped = flip;
        text.Alignment = text.Alignment switch
        {
            Alignment.UpperLeft => Alignment.UpperRight,
            Alignment.UpperRight => Alignment.UpperLeft,
            Alignment.Left => Alignment.Right,
            Alignment.Right => Alignment.Left,
            Alignment.LowerLeft => Alignment.LowerRight,
            Alignment.LowerRight => Alignment.LowerLeft,
            var middle => middle,
        };
    }
}
