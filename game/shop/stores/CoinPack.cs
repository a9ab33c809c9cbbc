/*
 * Builds and fills a tile that offers one product of coins. Add lays out its parts once; Show then
 * fills them, and may be called again with another product because it sets anew all that depends
 * on it. The tile doesn't sell: Show returns its button and leaves price and click to the caller,
 * as SellingWindow.Sell sets them.
 */
using Mercavia.Engine;

namespace Mercavia;

/// <summary>A heap of coins to buy: how many there are, what it's called, and the price.</summary>
public sealed class CoinPack : Component
{
    const float Margin = 24;

    Art[] _heaps = [];
    PriceLine _sum = null!;
    Text _name = null!;
    Sticker _times = null!;
    PriceButton _buy = null!;
    Pill? _stardust;

    /// <summary>Gives the button to buy it.</summary>
    /// <param name="isNext">It stands out among the others.</param>
    public PriceButton Show(IProduct product, Sprite heap, bool isNext = false)
    {
        var data = product.ItemData;
        // The product's own picture goes before the heap handed in; a null or empty path leaves
        // that heap. Whichever it is goes on all the heaps of the tile.
        var picture = data.NameBigImage is { Length: > 0 } path ? World.Assets.Load<Sprite>(path) : null;
        foreach (var art in _heaps)
            art.Picture = picture ?? heap;
        // A product without stardust gives 0 here, which hides a pill left from the product
        // before.
        SetStardustReward(product.Contents.GetValueOrDefault(VirtualCurrency.Stardust.ID));
        _sum.Say(Formatter.FormatUlong(product.MainGood.Value));
        _sum.Old = data.BaseReward ?? "";
        _times.Content = data.Multiplier is { Length: > 0 } times ? $"×{times}" : "";
        _name.Translate(data.HeaderLocaleKey ?? "");
        _buy.Glaze = isNext ? Glaze.Sun : Glaze.Sea;
        return _buy;
    }

    void SetStardustReward(ulong amount)
    {
        // Made when first needed and then kept, so a tile that never had stardust has no pill and
        // the lines below do nothing.
        if (amount > 0 && _stardust == null)
            _stardust = Kit.Pill(Object, Emoji.Sparkles, "").At(0, 0, 28, 20, 130, 54);
        _stardust?.Object.Active = amount > 0;
        _stardust?.Amount.Content = Formatter.FormatUlong(amount);
    }

    /// <param name="isHuge">There are two more heaps behind the first.</param>
    public static CoinPack Add(SceneObject parent, float width, float height, bool isHuge = false)
    {
        var pack = Kit.Surface(parent, new TileLook(Glaze.Shell, Radius.Panel, Edge.Large, Gloss: false))
            .Sized(width, height)
            .Object.Add<CoinPack>();
        Kit.Surface(pack.Object, new OrnamentLook(Paper.Hollow, .5f, Radius.Panel)).Fill(0, 0, 0, Edge.Large);
        // With a height of 400 the heaps get 219, and the sum begins at 216; with a width of 300
        // the lines of text get 252.
        float room = height - 181,
            wide = width - 2 * Margin;
        Kit.Surface(pack.Object, new GlowLook(Glaze.Sun.Light.Faint(.75f))).At(.5f, 0, 0, -30, room * 1.5f, room * 1.5f);
        (float X, float Size)[] places = isHuge ? [(-152, .74f), (152, .74f), (0, 1)] : [(0, 1)];
        // The full heap comes last in the list, to lie in front of the two smaller ones. With a
        // room of 200 a side heap is 148 high and begins 31.2 down, so it ends at 179.2, a little
        // above the foot of the full one.
        pack._heaps =
        [
            .. places.Select(place =>
                Kit.Art(pack.Object, default)
                    .At(.5f, 0, place.X, (1 - place.Size) * room * .6f, room * 1.265f * place.Size, room * place.Size)
            ),
        ];
        foreach (var heap in pack._heaps)
            heap.Shadow = null;
        pack._sum = Kit.Price(pack.Object, "").Place(Margin, height - 184, wide, 52);
        pack._sum.Letters = TextStyle.Title.Size;
        pack._name = Kit.Label(pack.Object).Aligned(Alignment.Center).Place(Margin, height - 134, wide, 30);
        pack._buy = Kit.PriceButton(pack.Object, Glaze.Sea).Place(Margin, height - 94, wide, 72);
        pack._times = Kit.Sticker(pack.Object, "", height: 64).At(1, 0, -16, 16);
        return pack;
    }
}
