using Mercavia.Engine;

namespace Mercavia;

/// <summary>What can be bought where things are exchanged, once in a while.</summary>
public sealed class ExchangeOfferView : Component
{
    const float Height = 116;

    Item _tile = null!;
    Text _name = null!;
    TimerView _wait = null!;

    public PriceButton Buy { get; private set; } = null!;

    /// <param name="next">When it's for sale again; null when it is.</param>
    /// <param name="then">Happens at that moment.</param>
    public void Show(Thing goods, ITimeProvider clock, DateTime? next, Action then)
    {
        Object.Active = true;
        _tile.Show(goods);
        _name.Content = goods.Story?.Invoke().Name ?? "";
        Buy.Object.Active = next == null;
        _wait.Object.Active = next != null;
        if (next is { } moment)
            _wait.Run(clock, moment, then);
        else
            _wait.Stop();
    }

    public static ExchangeOfferView Add(SceneObject parent)
    {
        var view = Kit.Hollow(parent, Radius.Panel).Object.Add<ExchangeOfferView>();
        view._tile = Kit.Item(view.Object, Glaze.Shell, default).Place(14, 12, 92, 92);
        view._name = Kit.Text(view.Object, TextStyle.Name).Beside().Place(126, 0, 400, Height);
        view.Buy = Kit.PriceButton(view.Object, Glaze.Sea).At(1, 0, -18, 18, 250, 76);
        view._wait = TimerView.Bare(view.Object).At(1, 0, -28, 0, 0, Height);
        view.Object.Active = false;
        return view;
    }
}
