using Mercavia.Engine;
using SkiaSharp;

namespace Mercavia;

/// <summary>Explains why packs of gold hold twice as much, and how long they do.</summary>
public sealed class GoldDoubling : Component
{
    Text _words = null!;
    Sticker _times = null!;

    /// <summary>Until it's known what is doubled.</summary>
    public Placeholder Placeholder { get; private set; } = null!;

    public void Show(bool someAreDoubled)
    {
        _times.Object.Active = someAreDoubled;
        _words.Say(someAreDoubled ? Locales.GameUI.StoregoldTxtDoubleWords : Locales.GameUI.StoregoldTxtDoubleOver);
    }

    public static GoldDoubling Add(SceneObject parent)
    {
        var doubling = Kit.Panel(parent).Sized(540, 916).Object.Add<GoldDoubling>();
        var body = doubling.Object.AddRect("Body");
        body.Rect.Fill();
        body.Active = false;
        doubling.Placeholder = Kit.Placeholder(doubling.Object);
        doubling.Placeholder.Contents = body;
        var stage = Kit.Surface(body, new TileLook(Glaze.Iris, Radius.Button, Edge.Button, Gloss: false, Shadow: false, Ornament: .14f))
            .Place(20, 20, 500, 560)
            .Object;
        Kit.Surface(stage, new GlowLook(SKColors.White.Faint(.8f))).At(.5f, 0, 0, 40, 580, 580);
        Kit.Title(stage, Locales.GameUI.StoregoldTxtDoubleHeader).On(Glaze.Iris).Aligned(Alignment.Center).Place(16, 20, 468, 58);
        Kit.Surface(stage, new PierLook()).At(.5f, 0, 0, 300, 470, 235);
        Kit.Art(stage, Hoards.Gold(3)).At(.5f, 0, 0, 130, 400, 316).Shadow = null;
        doubling._times = Kit.Sticker(stage, "×2", height: 92).At(1, 0, -34, 116);
        doubling._words = Kit.Text(Kit.Hollow(body, Radius.Button).Place(20, 600, 500, 282).Object, TextStyle.Body with { Size = 28 })
            .Aligned(Alignment.Center)
            .Fill(28, 16, 28, 16);
        return doubling;
    }
}
