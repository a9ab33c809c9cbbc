using System.Numerics;

namespace Mercavia.Engine;

/// <summary>A question: art half out of the paper, a title, a few words and the answers. It is as high as its words need.</summary>
public sealed class Dialog : Component
{
    public const float Width = 630;

    SceneObject _answers = null!;
    Surface _glow = null!;

    public Text Title { get; private set; } = null!;

    public Text Words { get; private set; } = null!;

    public Art Art { get; private set; } = null!;

    /// <summary>Made on first use: a question that must be answered has none.</summary>
    public TileButton Close => field ??= Kit.CloseTile(Object);

    /// <summary>The light behind the art.</summary>
    public Glaze Glow
    {
        set => _glow.Look = new GlowLook(value.Light.Faint(.75f));
    }

    internal void Build(Picture art, Phrase title, Phrase words)
    {
        Rect.Size = new(Width, 0);
        Object.Add<Surface>().Look = new PaperLook(Shadow: .5f);
        var column = Object.Add<ColumnLayout>();
        (column.Padding, column.Spacing, column.StretchesWidth) = (new Padding(36, art.IsNone ? 36 : 100, 36, 40), Space.Small, true);
        Object.Add<SizeFitter>().FitsHeight = true;
        _glow = Kit.Surface(Object, new GlowLook(Glaze.Sun.Light.Faint(.75f)));
        Art = Kit.Art(Object, art, 176);
        foreach (var (part, size, y) in new (Surface, float, float)[] { (_glow, 300, 4), (Art, 176, -8) })
        {
            part.Object.Add<LayoutElement>().Ignored = true;
            part.Rect.At(.5f, 0, 0, y, size, size, new(.5f));
            part.Object.Active = !art.IsNone;
        }
        Title = Kit.Text(Object, TextStyle.Title with { Wraps = true }, title).Aligned(Alignment.Center);
        Words = Kit.Body(Object, words).Aligned(Alignment.Upper);
        Words.LineSpacing = 1.11f;
        _answers = Object.AddRect("Answers");
        _answers.Add<LayoutElement>().MinHeight = 98;
        _answers.Add<EvenCaptions>();
        var row = _answers.Add<RowLayout>();
        (row.Alignment, row.Spacing, row.StretchesWidth, row.Padding) = (Alignment.Lower, Space.Gutter, true, new Padding(0, 14, 0, 0));
    }

    /// <summary>Adds an answer on the right of the others: no before yes. More than two stand under one another.</summary>
    public TileButton Answer(Glaze glaze, Phrase caption)
    {
        var answer = Kit.Button(_answers, glaze, caption).Sized(0, 84);
        if (_answers.Children.Count > 2)
            Stack();
        return answer;
    }

    /// <summary>Gives the last answer, which is the main one, as a click would.</summary>
    public void Agree() => _answers.Children.LastOrDefault()?.Get<TileButton>()?.Click();

    void Stack()
    {
        if (_answers.Get<RowLayout>() is { } row)
        {
            row.Destroy();
            var column = _answers.Add<ColumnLayout>();
            (column.Spacing, column.StretchesWidth, column.Padding) = (Space.Normal, true, new Padding(0, 14, 0, 0));
        }
        foreach (var answer in _answers.Children)
            answer.Rect.Size = new Vector2(0, 72);
    }
}
