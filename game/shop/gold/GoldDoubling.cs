/*
 * Builds and fills the panel that explains the doubling of gold. Add lays out everything under a
 * body that starts inactive and is given to the Placeholder as its contents. Show only picks the
 * words and switches the sticker; it doesn't activate the body.
 */
using Mercavia.Engine;
using SkiaSharp;

namespace Mercavia;

/// <summary>Explains why packs of gold hold twice as much, and how long they do.</summary>
public sealed class GoldDoubling : Component
{
    /// <summary>
    /// The gold store's view also places the gold pass panel by this, so a change here moves that
    /// panel too.
    /// </summary>
    public const float Height = 448;

    Text _words = null!;
    Sticker _times = null!;

    /// <summary>Until it's known what is doubled.</summary>
    public Placeholder Placeholder { get; private set; } = null!;

    /// <param name="isBack">Whether packs that the player knows hold double again, until he buys one.</param>
    public void Show(bool someAreDoubled, bool isBack)
    {
        // The sticker stays away when nothing is doubled, and isBack then has no effect: the words
        // say that it's over.
        _times.Object.Active = someAreDoubled;
        _words.Say(
            !someAreDoubled ? Locales.GameUI.StoregoldTxtDoubleOver
            : isBack ? Locales.GameUI.StoregoldTxtDoubleAgain
            : Locales.GameUI.StoregoldTxtDoubleWords
        );
    }

    public static GoldDoubling Add(SceneObject parent)
    {
        var doubling = Kit.Panel(parent).Sized(540, Height).Object.Add<GoldDoubling>();
        var body = doubling.Object.AddRect("Body");
        body.Rect.Fill();
        // Inactive from the start, so that the panel has no empty text or wrong sticker on view
        // before Show has been called.
        body.Active = false;
        doubling.Placeholder = Kit.Placeholder(doubling.Object);
        doubling.Placeholder.Contents = body;
        var stage = Kit.Surface(body, new TileLook(Glaze.Iris, Radius.Button, Edge.Button, Gloss: false, Shadow: false, Ornament: .14f))
            .Place(20, 20, 500, 252)
            .Object;
        Kit.Surface(stage, new GlowLook(SKColors.White.Faint(.8f))).Place(230, -40, 330, 330);
        Kit.Title(stage, Locales.GameUI.StoregoldTxtDoubleHeader).On(Glaze.Iris).Place(26, 24, 240, 58);
        Kit.Art(stage, Hoards.Gold(3)).Place(270, 40, 216, 171).Shadow = null;
        doubling._times = Kit.Sticker(stage, "×2", height: 84).Place(30, 112);
        doubling._words = Kit.Text(body, TextStyle.Body).Aligned(Alignment.Center).Place(32, 286, 476, 140);
        return doubling;
    }
}
