using Mercavia.Engine;

namespace Mercavia;

/// <summary>A picture over a ribbon in the colour of the news.</summary>
public sealed partial class UITextFeedback : UIAnimatedWindowView
{
    Surface _ribbon = null!,
        _glow = null!;
    Text _words = null!;
    Art _art = null!;

    public void Show(IRxLocale words, FeedbackData look)
    {
        var glaze = look.Type switch
        {
            FeedbackType.Positive => Glaze.Leaf,
            FeedbackType.Negative => Glaze.Coral,
            _ => Glaze.Sea,
        };
        _ribbon.Look = new RibbonLook(glaze);
        _glow.Look = new GlowLook(glaze.Light.Lit(.5f).Faint(.85f));
        _words.On(glaze).Translate(words);
        // As long as its words, but for the longest, which take two lines.
        _ribbon.Rect.Width = Math.Clamp(_words.Measure(Axis.Horizontal)!.Value.Preferred + 110, 400, 800);
        if (!World.Assets.TryLoad<Sprite>(Picture.Named(look.Art).Path ?? "", out var art))
            World.Log.Error($"no feedback art at path: {look.Art}");
        _art.Picture = art;
    }
}
