using Mercavia.Engine;
using SkiaSharp;

namespace Mercavia;

/// <summary>Says over the board what is to be done: art standing out of a dark bubble, a title, and a line below it. 620 by 128.</summary>
public sealed class InkBubble : Component
{
    public Art Art { get; private set; } = null!;

    public Text Title { get; private set; } = null!;

    public Text Line { get; private set; } = null!;

    public static InkBubble Add(SceneObject parent, Picture art, Phrase title, Phrase line = default)
    {
        var bubble = Kit.Surface(parent, new PlateLook(Ink.Dark, Radius.Panel, Shadow: Shadow.Window)).Object.Add<InkBubble>();
        bubble.Rect.Size = new(620, 128);
        bubble.Art = Kit.Art(bubble.Object, art, 176).Place(-10, -52);
        bubble.Title = Kit.Text(bubble.Object, TextStyle.Title, title).Toned(SKColors.White).Place(180, 16, 420, 54);
        bubble.Line = Kit.Text(bubble.Object, TextStyle.Body, line).Toned(SKColors.White.Faint(.8f)).Place(180, 70, 420, 34);
        return bubble;
    }
}
