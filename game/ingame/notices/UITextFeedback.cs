/*
 * Dresses the built window for one piece of news: its type gives ribbon and glow their colour, and
 * the art is loaded by name.
 */
using Mercavia.Engine;

namespace Mercavia;

/// <summary>A picture over a ribbon in the colour of the news.</summary>
public sealed partial class UITextFeedback : UIAnimatedWindowView
{
    Ribbon _ribbon = null!;
    Surface _glow = null!;
    Art _art = null!;

    public void Show(IRxLocale words, FeedbackData look)
    {
        var glaze = look.Type switch
        {
            FeedbackType.Positive => Glaze.Leaf,
            FeedbackType.Negative => Glaze.Coral,
            _ => Glaze.Sea,
        };
        _ribbon.Glaze = glaze;
        _glow.Look = new GlowLook(glaze.Light.Lit(.5f).Faint(.85f));
        _ribbon.Text.Translate(words);
        // Missing art is only logged: the ribbon has its words by now, and the window goes on
        // without stopping.
        if (!World.Assets.TryLoad<Sprite>(Picture.Named(look.Art).Path ?? "", out var art))
            World.Log.Error($"no feedback art at path: {look.Art}");
        _art.Picture = art;
    }
}
