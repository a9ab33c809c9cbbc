using Mercavia.Engine;

namespace Mercavia;

/// <summary>A picture in a light that comes and goes, over a ribbon in the colour of whose card it is.</summary>
public sealed partial class UIApplyCardView : BaseView
{
    OpacityGroup _all = null!;
    Art _icon = null!;
    Surface _glow = null!;
    Ribbon _ribbon = null!;

    /// <summary>A third of the time it comes, a third it stays, a third it goes.</summary>
    public void Play(CardViewData card, string words, Glaze owner, float duration, Action then)
    {
        _icon.Picture = Picture.Named(card.ApplyCardPreview);
        _ribbon.Glaze = owner;
        _ribbon.Text.Content = words;
        _glow.Look = new GlowLook(SkiaSharp.SKColors.White.Faint(.85f));
        _all.Opacity = 0;
        float part = duration / 3;
        World
            .Tweens.Sequence(this)
            .Append(_all.FadeTo(1, part).By(Eases.Linear))
            .Rest(part)
            .Append(_all.FadeTo(0, part).By(Eases.Linear))
            .Then(then);
        _icon.Transform.ScaleTo(1.15f, duration).By(Eases.OutCubic);
    }
}
