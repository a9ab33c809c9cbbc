/*
 * Draws one pack of gold as a tile with a heap, an amount, a name and a buy button. Add builds the
 * parts once, and Show can then fill them again and again, since it sets or hides whatever depends
 * on the offer. The price and the click of Buy are left to whoever holds the pack.
 */
using Mercavia.Engine;

namespace Mercavia;

/// <summary>A heap of gold with its price.</summary>
public sealed class GoldPack : Component
{
    Text _name = null!;
    PriceLine _sum = null!;
    Sticker _more = null!;

    public PriceButton Buy { get; private set; } = null!;

    /// <param name="usual">What it holds for those who have bought so dear a pack before.</param>
    public void Show(string name, int gold, int usual)
    {
        _name.Translate(name);
        _sum.Say(Formatter.FormatInt(gold));
        bool isMore = gold > usual;
        // The usual amount stands as the old one only beside a larger one; the empty text clears
        // what an earlier call left.
        _sum.Old = isMore ? Formatter.FormatInt(usual) : "";
        _more.Object.Active = isMore;
        // Whole numbers are divided, so the rest is dropped: 2000 instead of 1000 gives ×2, and so
        // does 2500. It needs a usual amount above zero.
        if (isMore)
            _more.Content = $"×{gold / usual}";
        Buy.Glaze = isMore ? Glaze.Sun : Glaze.Sea;
    }

    /// <param name="size">Of the heap, from 0.</param>
    public static GoldPack Add(SceneObject parent, int size)
    {
        var pack = Kit.Surface(parent, new TileLook(Glaze.Shell, Radius.Panel, Edge.Large, Gloss: false))
            .Object.Add<GoldPack>()
            .Sized(420, 396);
        Kit.Surface(pack.Object, new OrnamentLook(Paper.Hollow, .5f, Radius.Panel)).Fill(0, 0, 0, Edge.Large);
        Kit.Surface(pack.Object, new GlowLook(Glaze.Sun.Light.Faint(.75f))).At(.5f, 0, 0, -30, 320, 320);
        Kit.Art(pack.Object, Hoards.Gold(size)).At(.5f, 0, 0, 0, 272, 215).Shadow = null;
        pack._sum = Kit.Price(pack.Object, "").Place(20, 212, 380, 52);
        pack._sum.Letters = TextStyle.Title.Size;
        pack._name = Kit.Label(pack.Object).Aligned(Alignment.Center).Place(20, 262, 380, 30);
        pack.Buy = Kit.PriceButton(pack.Object, Glaze.Sea).Place(24, 302, 372, 72);
        pack._more = Kit.Sticker(pack.Object, "", height: 64).At(1, 0, -16, 16);
        return pack;
    }
}
