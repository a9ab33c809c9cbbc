using Mercavia.Engine;

namespace Mercavia;

/// <summary>Base of the cards on which something is bought with a yes or no: what it is, large; then the sum; then the answer.</summary>
public abstract class UIPurchaseView : UIWindowCommonView
{
    protected const float Width = 620,
        Inside = Width - 2 * Space.Wide,
        PictureHeight = 300;

    PaperWindow _window = null!;

    protected SceneObject Body => _window.Body;

    /// <summary>What is for sale.</summary>
    protected Surface Picture { get; private set; } = null!;

    protected void BuildCard()
    {
        _window = Frame(default, Width, 708, backdrop: Backdrop.BoardInUse);
        Picture = Kit.Surface(Body, null!).Place(0, 0, Inside, PictureHeight);
    }

    /// <param name="band">The owner's colour.</param>
    public void SetCity(Phrase name, Glaze band, PlotLook plot)
    {
        _window.Title.Say(name);
        _window.Band = band;
        Picture.Look = plot;
    }

    /// <summary>A sentence whose sum stands large on a line of its own.</summary>
    protected static TaggedWords Large(double sum) => new($"\n<size=62><b>{Formatter.FormatDouble(sum)}</b></size>\n");

    /// <summary>Room for such a sentence below the picture.</summary>
    protected Text AddSentence(float height = 104)
    {
        var text = Kit.Text(Body, TextStyle.Body with { Color = Ink.Dark })
            .Aligned(Alignment.Center)
            .Place(0, PictureHeight + 12, Inside, height);
        text.Tags = true;
        return text;
    }
}
