/*
 * Turns the one-line Field into a letter field by changing its inner parts, then adds a count of
 * the room left, renewed on every change.
 */
namespace Mercavia.Engine;

public static partial class Kit
{
    /// <summary>A field for several lines, which tells how many letters there is still room for.</summary>
    /// <param name="most">How many can be written.</param>
    public static InputField LetterField(SceneObject parent, Phrase hint, int most)
    {
        const float Margin = 26,
            Foot = 44;
        var field = Field(parent, hint).Sized(772, 520);
        (field.Multiline, field.MaxLength) = (true, most);
        var label = field.Label!;
        // Label's parent is the clipping window of Field; 44 stay free below it for the count.
        label.Object.Parent!.Rect.Fill(Margin, 18, Margin, Foot);
        label.Weight = Weight.Medium;
        foreach (var text in (Text[])[label, field.Placeholder!.Get<Text>()!])
            (text.Alignment, text.Wrap, text.LineSpacing) = (Alignment.UpperLeft, true, 1.1f);
        var left = Label(field.Object).Aligned(Alignment.Right).At(1, 1, -Margin, -8, 120, 30);
        void Count(string content)
        {
            int room = Math.Max(0, most - content.Length);
            left.Content = $"{room}";
            // Whole division: of 500 letters the last 50 turn it coral, of 5 only a full field.
            left.Color = room <= most / 10 ? Glaze.Coral.Edge : Ink.Soft;
        }
        field.Changed.Keep(Count);
        // Shows the full room before anything is written.
        Count("");
        return field;
    }
}
