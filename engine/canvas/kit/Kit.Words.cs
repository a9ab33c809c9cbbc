using System.Numerics;

namespace Mercavia.Engine;

public static partial class Kit
{
    /// <summary>Stands in for the contents of a list or panel, wherever there are none to show. It fills its ground, and is unseen at first.</summary>
    /// <param name="words">What to say where there is nothing yet.</param>
    /// <param name="art">The first one is the largest; a second and third stand beside it.</param>
    public static Placeholder Placeholder(SceneObject ground, Phrase words = default, params ReadOnlySpan<Picture> art)
    {
        var placeholder = ground.AddRect("Placeholder").Add<Placeholder>().Fill();
        placeholder.Build(words, art);
        return placeholder;
    }

    /// <summary>A ribbon for news and titles. It is as long as its words; give it a height and the longest it may get.</summary>
    public static Ribbon Ribbon(SceneObject parent, Glaze glaze, TextStyle style, Phrase words = default)
    {
        var ribbon = parent.AddRect("Ribbon").Add<Ribbon>();
        ribbon.Rect.Size = new Vector2(0, MathF.Round(style.Size * 1.7f));
        ribbon.Build(glaze, style, words);
        return ribbon;
    }
}
