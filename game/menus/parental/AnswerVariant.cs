/*
 * Wraps a button that reports its own text when it is pressed. AddRow creates both and links them,
 * so variants have to come from there; SetAnswerText may then change them at any time.
 */
using Mercavia.Engine;

namespace Mercavia;

/// <summary>An answer that can be given to <see cref="ParentalControlModel"/>.</summary>
public sealed class AnswerVariant : Component
{
    const float Height = 76;

    TileButton _button = null!;
    string _answer = "";

    public event Action<string>? AnswerSelected;

    public void SetAnswerText(string text)
    {
        _answer = text;
        _button.Caption.Content = text;
        _button.Object.Name = text;
    }

    /// <summary>Puts answers side by side.</summary>
    public static AnswerVariant[] AddRow(SceneObject parent, int count, float x, float y, float width)
    {
        // Four answers have three gaps between them, which are taken off the width before it is
        // divided.
        float each = (width - (count - 1) * Space.Normal) / count;
        var row = new AnswerVariant[count];
        for (int i = 0; i < count; i++)
        {
            var button = Kit.Button(parent, Glaze.Sea, "0").Place(x + i * (each + Space.Normal), y, each, Height);
            var variant = row[i] = button.Object.Add<AnswerVariant>();
            variant._button = button;
            // The answer is read when the button is pressed, so it is the latest text that counts.
            button.Clicked.Set(() => variant.AnswerSelected.Raise(variant.World, variant._answer));
        }
        return row;
    }
}
