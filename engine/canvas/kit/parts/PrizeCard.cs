using SkiaSharp;

namespace Mercavia.Engine;

/// <summary>How far somebody is with a prize.</summary>
public enum PrizeStage
{
    Locked,
    Ready,
    Taken,
}

/// <summary>
/// Something that is given for something: art over a title, and below whether it can be taken. It has a button only while it
/// can.
/// </summary>
public sealed class PrizeCard : Exhibit
{
    const float Margin = 10,
        TitleHeight = 44,
        FootHeight = 66;

    Surface _ground = null!,
        _light = null!;
    SceneObject _taken = null!;
    Art _art = null!,
        _lock = null!;
    Glaze _glaze = Glaze.Shell;
    Text? _line;

    public Text Title { get; private set; } = null!;

    /// <summary>Takes the prize.</summary>
    public TileButton Take { get; private set; } = null!;

    /// <summary>Shows while the prize is locked: for a time, a price or whatever else it waits for.</summary>
    public SceneObject Foot { get; private set; } = null!;

    /// <summary>Over the upper left corner of the art, for a ribbon.</summary>
    public SceneObject Corner { get; private set; } = null!;

    /// <summary>Words on the foot, made on first use.</summary>
    public Text Line => _line ??= Kit.Text(Foot, TextStyle.Strong).Toned(Ink.Soft).Aligned(Alignment.Center).Fill();

    public Picture Art
    {
        set => _art.LatePicture = value;
    }

    public PrizeStage Stage
    {
        get;
        set
        {
            field = value;
            Foot.Active = _lock.Object.Active = value == PrizeStage.Locked;
            Take.Object.Active = _light.Object.Active = value == PrizeStage.Ready;
            _taken.Active = value == PrizeStage.Taken;
            _art.Opacity = value == PrizeStage.Taken ? Kit.OffOpacity : 1;
            var (light, deep) = value == PrizeStage.Locked ? (Glaze.Slate.Light, Glaze.Slate.Base) : (_glaze.Light.Lit(.5f), _glaze.Light);
            _ground.Look = new PlateLook(light, Radius.Button, Lower: deep);
        }
    }

    internal void Build(Glaze glaze, Picture art, Phrase title, Phrase take, Phrase taken)
    {
        var skin = Dress(Glaze.Shell);
        (skin.Radius, skin.Edge, skin.Gloss) = (Radius.Panel, Edge.Large, false);
        _glaze = glaze;
        _ground = Kit.Surface(Face, new PlateLook(glaze.Light, Radius.Button));
        var ground = _ground.Object;
        Kit.Surface(ground, new OrnamentLook(SKColors.White, .24f, Radius.Button)).Fill().TakesHits = false;
        _light = Kit.Surface(ground, new GlowLook(SKColors.White));
        _light.TakesHits = false;
        _art = Kit.Art(ground, art, 10);
        _lock = Kit.Art(ground, Emoji.Locked, 60).At(1, 0, 4, -6);
        Corner = ground.AddRect("Corner");
        Corner.Rect.Place(0, 0, 0, 0);
        Title = Kit.Text(Face, TextStyle.Name, title).Aligned(Alignment.Center);
        Foot = Face.AddRect("Foot");
        Take = Kit.Button(Face, Glaze.Sun, take);
        _taken = Face.AddRect("Taken");
        var row = _taken.Add<RowLayout>();
        (row.Alignment, row.Spacing) = (Alignment.Center, Space.Small);
        Kit.Tick(_taken, Glaze.Leaf).Sized(36, 36);
        Kit.Text(_taken, TextStyle.Strong, taken).Toned(Glaze.Leaf.Edge);
        Stage = PrizeStage.Locked;
        Rect.SizeChanged += Arrange;
        Arrange();
    }

    void Arrange()
    {
        float width = Rect.Width - 2 * Margin,
            foot = Rect.Height - Edge.Large - Margin - FootHeight,
            art = foot - TitleHeight - Margin - Space.Hair;
        _ground.Place(Margin, Margin, width, art);
        float size = Math.Min(width, art) * .92f;
        _art.At(.5f, .5f, 0, 0, size, size);
        _light.At(.5f, .5f, 0, 0, art * 1.2f, art * 1.2f);
        Title.Place(Margin + 4, Margin + art + 2, width - 8, TitleHeight);
        Take.Place(Margin + 6, foot, width - 12, FootHeight);
        foreach (var part in new[] { Foot, _taken })
            part.Rect.Place(Margin, foot, width, FootHeight);
    }
}
