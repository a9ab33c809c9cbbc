using Mercavia.Engine;

namespace Mercavia;

/// <summary>The price of an offer in large letters, with the old one and the discount before it when there are such.</summary>
public sealed class OfferPriceView : Component
{
    PriceLine _price = null!;
    DiscountView _discount = null!;

    /// <summary>In a hollow of the paper, as wide and high as it is placed.</summary>
    public static OfferPriceView Add(SceneObject parent)
    {
        var view = Kit.Hollow(parent, Radius.Panel).Object.Add<OfferPriceView>();
        view.Rect.Size = new(736, 144);
        var row = view.Object.Add<RowLayout>();
        (row.Alignment, row.Spacing, row.Padding) = (Alignment.Center, Space.Gutter, new Padding(Space.Gutter, 0));
        view._discount = Kit.Sticker(view.Object, "", height: 84);
        view._price = Kit.Price(view.Object, "");
        view._price.Letters = TextStyle.Hero.Size;
        return view;
    }

    public void Show(IPrice? price, IPrice? before = null)
    {
        Object.Active = true;
        _price.Show(price, before);
        _discount.SetValue(price, before);
    }
}
