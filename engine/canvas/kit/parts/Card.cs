namespace Mercavia.Engine;

/// <summary>A playing card: a picture in a glaze, a name and a few words. Face down it shows its back.</summary>
public sealed class Card : Component
{
    public const float Width = 190,
        Height = 266;

    Surface _paper = null!;
    Text _mark = null!;
    SceneObject _face = null!;
    Glaze _glaze = Glaze.Night;
    Sprite? _picture;

    public Text Title { get; private set; } = null!;

    public Text Words { get; private set; } = null!;

    /// <summary>What the card is about, in the glaze that tells its kind.</summary>
    public void Show(Glaze glaze, Picture picture)
    {
        (_glaze, _picture) = (glaze, picture.Load(World));
        FaceUp = true;
    }

    public bool FaceUp
    {
        get;
        set
        {
            field = value && _picture != null;
            _paper.Look = field ? new CardLook(_glaze, _picture) : new CardLook(Glaze.Night, null);
            _face.Active = field;
            _mark.Object.Active = !field;
        }
    }

    internal void Build(Phrase title, Phrase words)
    {
        _paper = Object.Add<Surface>();
        // Long names take a second line from the words.
        _face = Object.AddRect("Words");
        _face.Rect.Place(9, 14 + CardLook.PictureHeight, Width - 18, Height - CardLook.PictureHeight - 28);
        var column = _face.Add<ColumnLayout>();
        (column.Alignment, column.StretchesWidth, column.Spacing) = (Alignment.Center, true, 2);
        Title = Kit.Text(_face, TextStyle.Strong with { Weight = Weight.Black, Wraps = true }, title).Aligned(Alignment.Center);
        Words = Kit.Text(_face, TextStyle.Small with { Size = 18, Color = Ink.Text, Wraps = true }, words).Aligned(Alignment.Upper);
        Title.LineSpacing = Words.LineSpacing = .89f;
        _mark = Kit.Text(Object, TextStyle.Hero with { Size = 132, Color = Glaze.Sun.Light }, "?")
            .Aligned(Alignment.Center)
            .Fill(0, 0, 0, 12);
        _mark.Relief = new TextRelief(Glaze.Sun.Edge, 6);
        FaceUp = false;
    }
}
