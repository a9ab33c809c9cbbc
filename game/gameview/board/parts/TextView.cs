using Mercavia.Engine;
using R3;
using SkiaSharp;

namespace Mercavia;

/// <summary>Words on a cell: its name, its rent, a number over its roof. A picture may lie behind them.</summary>
public sealed class TextView : ReadableView, IOrderableView, IBlackAndWhiteView
{
    IDisposable? _live;
    SKColor _color = SKColors.White;

    public required SceneText Text { get; init; }

    /// <summary>Lies behind the words and is shown with them.</summary>
    public SpriteRenderer? Field { get; init; }

    public int Offset { get; init; }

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
    public void Display(IRxLocale? locale)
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

    public void SetOrder(int cellOrder)
    {
        if (Field != null)
            Field.Order = cellOrder + Offset;
        Text.Order = cellOrder + Offset + 1;
    }

    public void SetBlackAndWhite(bool isBlack) => Text.Color = isBlack ? SKColors.White.Faint(.8f) : _color;

    protected override void OnDestroy() => _live?.Dispose();
}
