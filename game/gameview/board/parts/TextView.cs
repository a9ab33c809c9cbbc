using Mercavia.Engine;
using R3;
using SkiaSharp;

namespace Mercavia;

/// <summary>Words on a cell: its name, its rent, a number over its roof.</summary>
public class TextView : ElementView, IOrderableView, IBlackAndWhiteView
{
    IDisposable? _live;
    SKColor _color = SKColors.White;

    public required SceneText Text { get; init; }

    public int Order { get; init; }

    public bool HasSeparateLayer { get; init; }

    public SKColor Color
    {
        get => _color;
        set
        {
            _color = value;
            Text.Color = value;
        }
    }

    /// <summary>Follows a live text, which then belongs to this view.</summary>
    public void Display(ILivePhrase? locale)
    {
        _live?.Dispose();
        _live = locale == null ? null : new CompositeDisposable(locale.Subscribe(text => Text.Content = text), locale);
        if (locale == null)
            Text.Content = "";
    }

    public void DisplayByText(string text)
    {
        Display(null);
        Text.Content = text;
    }

    public virtual void SetOrder(int order) => Text.Order = order;

    public void SetBlackAndWhite(bool isBlack) => Text.Color = isBlack ? SKColors.White.Faint(.8f) : _color;

    protected override void OnDestroy() => _live?.Dispose();
}

/// <summary>A number on a sign: the turns that a cell is still without light, or a sum of the dice.</summary>
public sealed class BlackoutDurationView : TextView
{
    public required SpriteRenderer FieldRenderer { get; init; }

    public override void SetOrder(int order)
    {
        FieldRenderer.Order = order;
        base.SetOrder(order + 1);
    }
}
