namespace Mercavia.Engine;

/// <summary>A playing card: a picture in a glaze, a name and a few words. Face down it shows its back.</summary>
public sealed class Card : Component
{
    public const float Width = 190,
        Height = 266;

    Surface _paper = null!;
    Text _mark = null!;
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
            Title.Object.Active = Words.Object.Active = field;
            _mark.Object.Active = !field;
        }
    }

    internal void Build(Phrase title, Phrase words)
    {
        _paper = Object.Add<Surface>();
        Title = Kit.Text(Object, TextStyle.Strong with { Weight = Weight.Black }, title)
            .Aligned(Alignment.Center)
            .Place(10, 154, Width - 20, 34);
        Words = Kit.Text(Object, TextStyle.Small with { Color = Ink.Text, Wraps = true }, words)
            .Aligned(Alignment.Upper)
            .Place(9, 188, Width - 18, 56);
        Words.LineSpacing = .89f;
        _mark = Kit.Text(Object, TextStyle.Hero with { Size = 132, Color = Glaze.Sun.Light }, "?")
            .Aligned(Alignment.Center)
            .Fill(0, 0, 0, 12);
        _mark.Relief = new TextRelief(Glaze.Sun.Edge, 6);
        FaceUp = false;
    }
}
