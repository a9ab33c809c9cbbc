namespace Mercavia.Engine;

/// <summary>
/// What something costs: a coin, the sum that it was before, struck out, and the sum. Where the line is short, the old sum stands above
/// the new one. All of it shrinks to fit.
/// </summary>
public sealed class PriceLine : Component, IMeasured
{
    /// <summary>Letters of the old sum, in sizes of the new one's: beside it, and above it.</summary>
    const float OldSize = .72f,
        OldSizeAbove = .62f;

    /// <summary>Letters of the old sum get no smaller, as long as the new one's are larger.</summary>
    const float Smallest = 18;

    Art _coin = null!;
    Text _sum = null!;
    Text _old = null!;
    Surface _strike = null!;
    Glaze? _ground;

    /// <summary>None for words such as "Free", and for money that is written out.</summary>
    public Picture Coin
    {
        set
        {
            _coin.Picture = value;
            _coin.Object.Active = !value.IsNone;
            Change();
        }
    }

    /// <summary>The sum, or the word that stands for it.</summary>
    public string Sum => _sum.Content;

    /// <summary>What it cost before; empty shows nothing.</summary>
    public string Old
    {
        get => _old.Content;
        set
        {
            _old.Content = value;
            _old.Object.Active = _strike.Object.Active = value.Length > 0;
            Change();
        }
    }

    /// <summary>The player has less: the sum turns coral.</summary>
    public bool TooDear
    {
        get;
        set
        {
            field = value;
            Dress();
        }
    }

    /// <summary>Size of the sum's letters, which coin and old sum follow.</summary>
    public float Letters
    {
        get;
        set
        {
            field = value;
            Change();
        }
    } = 28;

    /// <summary>Where the line stands in a wider place.</summary>
    public Alignment Alignment
    {
        get;
        set
        {
            field = value;
            Arrange();
        }
    } = Alignment.Center;

    /// <summary>The glaze below it; null on paper.</summary>
    public Glaze? Ground
    {
        get => _ground;
        set
        {
            _ground = value;
            Dress();
        }
    }

    public void Say(Phrase sum) => sum.Tell(this, words =>
        {
            _sum.Content = words;
            Change();
        });

    internal void Build()
    {
        _coin = Kit.Art(Object, default);
        _coin.Shadow = null;
        _old = Kit.Text(Object, TextStyle.Name).Beside();
        _sum = Kit.Text(Object, TextStyle.Name with { Weight = Weight.Black }).Beside();
        _strike = Kit.Surface(Object, new PlateLook(Glaze.Coral.Base, 3));
        _strike.TakesHits = false;
        (Coin, Old) = (default, "");
        Rect.SizeChanged += Arrange;
        Dress();
    }

    /// <summary>Letters on paper are dark, those on a glaze wear its own colour.</summary>
    void Dress()
    {
        if (_ground is { } glaze)
        {
            _sum.On(glaze);
            _old.On(glaze).Toned(glaze.Text.Faint(.85f));
        }
        else
        {
            (_sum.Color, _sum.Relief) = (Ink.Dark, null);
            (_old.Color, _old.Relief) = (Ink.Soft, null);
        }
        _strike.Look = new PlateLook(_ground == null || TooDear ? Glaze.Coral.Base : _ground.Text, 3);
        if (TooDear)
            _sum.Color = Glaze.Coral.Edge;
        _coin.Opacity = _ground == Glaze.Slate && !TooDear ? Kit.OffOpacity : 1;
    }

    void Change()
    {
        if (ActiveAndEnabled)
            World.Layout.Mark(Rect);
        Arrange();
    }

    float Width(Text text, float letters) => text.Content.Length == 0 ? 0 : World.Fonts.Measure(text.Content, letters, text.Weight) + 2;

    /// <summary>What the parts take at their full size: coin with its gap, sum, old sum with its gap.</summary>
    (float Coin, float Sum, float Old) Needs =>
        (
            _coin.Object.Active ? CoinSize(Letters) + Gap(Letters) : 0,
            Width(_sum, Letters),
            Old.Length == 0 ? 0 : Width(_old, Letters * OldSize) + Gap(Letters) * 1.5f
        );

    static float CoinSize(float letters) => letters * .9f + 18;

    static float Gap(float letters) => letters * .16f + 4;

    Extent? IMeasured.Measure(Axis axis)
    {
        var (coin, sum, old) = Needs;
        return axis == Axis.Horizontal
            ? new Extent(0, MathF.Ceiling(coin + sum + old))
            : new Extent(0, Math.Max(CoinSize(Letters), Letters * 1.35f));
    }

    void Arrange()
    {
        var (coin, sum, old) = Needs;
        float width = Rect.Width,
            height = Rect.Height;
        if (width <= 0 || height <= 0)
            return;
        // Letters need more height than digits, which have nothing below their line and little above: they rather get smaller. Digits do so
        // where little room lacks, or prices of one row would look different.
        bool isWord = _sum.Layout.HasWords,
            isAbove = old > 0 && (coin + sum + old) * (isWord ? .75f : .85f) > width && height > Letters * 1.7f;
        float line = isWord ? 1.3f : 1.05f,
            all = coin + (isAbove ? Math.Max(sum, Width(_old, Letters * OldSizeAbove)) : sum + old),
            share = Math.Min(1, width / all);
        if (isAbove)
            share = Math.Min(share, height * .84f / (Letters * (OldSizeAbove + line)));
        float left = (width - all * share) * Alignment.Share(Axis.Horizontal),
            size = CoinSize(Letters) * share;
        _coin.Place(left, (height - size) / 2, size, size);
        left += coin * share;
        _sum.Size = Letters * share;
        if (!isAbove)
        {
            _old.Size = _sum.Size * OldSize;
            PlaceOld(left, 0, height);
            _sum.Place(left + old * share, 0, sum * share + 4, height);
            return;
        }
        _old.Size = Math.Min(
            Math.Max(_sum.Size * OldSizeAbove, Math.Min(Smallest, _sum.Size)),
            (width - left) / Math.Max(Width(_old, Letters), 1) * Letters
        );
        float top = (height - _old.Size - _sum.Size * line) / 2;
        PlaceOld(left, top, _old.Size);
        _sum.Place(left, top + _old.Size, sum * share + 4, _sum.Size * line);
    }

    void PlaceOld(float left, float top, float height)
    {
        float width = Width(_old, _old.Size),
            line = Math.Max(2, _old.Size * .11f);
        _old.Place(left, top, width + 4, height);
        _strike.Place(left - 3, top + (height - line) / 2, width + 4, line);
    }
}
