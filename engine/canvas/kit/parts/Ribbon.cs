namespace Mercavia.Engine;

/// <summary>A ribbon as long as its words, in every language. Words too long for it get smaller, or take a second line if they may.</summary>
public sealed class Ribbon : Surface
{
    RowLayout _row = null!;

    public Text Text { get; private set; } = null!;

    public Glaze Glaze
    {
        set
        {
            Look = new RibbonLook(value);
            Text.On(value);
        }
    }

    /// <summary>Where it stops growing, its folded ends not counted.</summary>
    public float MaxWidth
    {
        set => Object.Get<SizeFitter>()!.MaxWidth = value;
    }

    internal void Build(Glaze glaze, TextStyle style, Phrase words)
    {
        TakesHits = false;
        _row = Object.Add<RowLayout>();
        (_row.Alignment, _row.StretchesHeight) = (Alignment.Center, true);
        var fitter = Object.Add<SizeFitter>();
        (fitter.FitsWidth, fitter.MaxWidth) = (true, 1200);
        Text = Kit.Text(Object, style, words).Aligned(Alignment.Center);
        Glaze = glaze;
        // The lower edge belongs to the cloth's thickness.
        _row.Padding = new Padding(Math.Max(28, style.Size * .9f), 4, Math.Max(28, style.Size * .9f), 4 + Edge.Small);
    }
}
