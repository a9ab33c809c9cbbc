using Mercavia.Engine;

namespace Mercavia;

/// <summary>
/// A bubble over a control that comes by itself, for a moment or again and again. What only explains a control to a resting pointer is
/// <see cref="Kit.Hinted"/>.
/// </summary>
public sealed class UITooltipView : Component
{
    const float AnimationTime = .3f,
        Gap = 8;

    OpacityGroup _look = null!;
    Tween? _fade,
        _timer;

    public void Show()
    {
        _timer?.Kill();
        Appear();
    }

    public void Hide()
    {
        _timer?.Kill();
        Vanish();
    }

    /// <summary>The time counts anew from each call.</summary>
    public void ShowForSeconds(float seconds)
    {
        Show();
        _timer = World.Tweens.Sequence(this).Call(seconds, Vanish);
    }

    /// <summary>Shows and hides it in turns, until it is hidden or gone.</summary>
    public void Blink(float shown, float hidden)
    {
        Show();
        _timer = World.Tweens.Sequence(this).Call(shown, Vanish).Call(shown + hidden, Appear).Endless();
    }

    void Appear()
    {
        Object.Active = true;
        _fade?.Kill();
        _fade = _look.FadeTo(1, AnimationTime);
    }

    void Vanish()
    {
        if (!Object.Active)
            return;
        _fade?.Kill();
        _fade = _look.FadeTo(0, AnimationTime).Then(() => Object.Active = false);
    }

    /// <summary>As large as its words: another language makes it anew.</summary>
    void Write(Component control, string words)
    {
        foreach (var old in Object.Children.ToArray())
            old.Destroy();
        var bubble = Kit.Tooltip(Object, words);
        var size = bubble.Rect.Size;
        this.At(1, 0, 0, -size.Y - Gap, size.X, size.Y);
        bubble.Look = new BubbleLook(size.X - control.Rect.Width / 2, false);
        bubble.Fill();
    }

    /// <summary>Hidden at first. It points at the middle of the control, and lies over all that is left of it.</summary>
    public static UITooltipView Add(Component control, Phrase words)
    {
        var tooltip = control.Object.AddRect("Tooltip").Add<UITooltipView>();
        tooltip._look = tooltip.Object.Add<OpacityGroup>();
        tooltip._look.Opacity = 0;
        words.Tell(tooltip, text => tooltip.Write(control, text));
        tooltip.Object.Active = false;
        return tooltip;
    }
}
