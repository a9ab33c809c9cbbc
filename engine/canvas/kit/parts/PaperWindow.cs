namespace Mercavia.Engine;

/// <summary>A window of the kit: a painted band with the title, a coral tile that closes it, and room for anything below.</summary>
public sealed class PaperWindow : Component
{
    Surface _sheet = null!;

    public Text Title { get; private set; } = null!;

    /// <summary>The room under the band, inside the margins.</summary>
    public SceneObject Body { get; private set; } = null!;

    /// <summary>Made on first use: a window that must be answered has none.</summary>
    public TileButton Close => field ??= Kit.CloseTile(Object);

    public Glaze Band
    {
        set
        {
            _sheet.Look = new WindowLook(value);
            Title.Relief = new TextRelief(value.Base.Dim(.4f), 3);
        }
    }

    internal void Build(Phrase title, Glaze band, bool fits)
    {
        _sheet = Object.Add<Surface>();
        Title = Kit.Title(Object, title).Toned(SkiaSharp.SKColors.White).Aligned(Alignment.Center);
        Title.Rect.AnchorMin = new(0, 1);
        Title.Rect.AnchorMax = new(1, 1);
        (Title.Rect.OffsetMin, Title.Rect.OffsetMax) = (new(110, 6 - WindowLook.BandHeight), new(-110, 0));
        Body = Object.AddRect("Body");
        Body.Rect.Fill(Space.Wide, WindowLook.BandHeight + Space.Gutter, Space.Wide, Space.Wide);
        if (fits)
            FitHeight();
        Band = band;
    }

    /// <summary>Lets the contents of the body stand under one another, and the window be as high as they are.</summary>
    void FitHeight()
    {
        Title.Object.Add<LayoutElement>().Ignored = true;
        var around = Object.Add<ColumnLayout>();
        (around.StretchesWidth, around.Padding) = (
            true,
            new Padding(Space.Wide, WindowLook.BandHeight + Space.Gutter, Space.Wide, Space.Wide)
        );
        Object.Add<SizeFitter>().FitsHeight = true;
        var column = Body.Add<ColumnLayout>();
        (column.StretchesWidth, column.Spacing, column.Alignment) = (true, Space.Normal, Alignment.Upper);
    }
}
