using Mercavia.Engine;

namespace Mercavia;

/// <summary>A resort, and what one, two, three and more of them bring.</summary>
public sealed class UIWindowBuyResort : UIPurchaseView
{
    const float Gap = 12;

    Art _sight = null!;
    Text _description = null!;
    SceneObject _levels = null!;
    TileButton _buy = null!;

    public override void BindInteractiveUIElements(IUIBinder binder, int id)
    {
        base.BindInteractiveUIElements(binder, id);
        _buy.BindSource(binder, EventSource.WndBuyResortBuyBtn);
    }

    /// <param name="description">What it does besides, as obelisks do.</param>
    public void SetSight(Picture sight, Phrase description)
    {
        _sight.Picture = sight;
        _description.Object.Parent!.Active = !description.IsEmpty;
        _description.Say(description);
    }

    public void SetPrice(int price) => _buy.Say(Locales.GameCommon.CityBtnBuy(Formatter.FormatInt(price)));

    /// <param name="levels">Name and rent of each.</param>
    /// <param name="offered">The one that is for sale; those before it are owned.</param>
    public void SetLevels(IReadOnlyList<(LocaleKey Name, double Rent)> levels, int offered, Glaze own)
    {
        float width = (Inside - Gap * (levels.Count - 1)) / levels.Count;
        foreach (var (level, (name, rent)) in levels.Index())
        {
            bool isOffered = level == offered;
            Look look = isOffered ? new TileLook(own, Radius.Field, Edge.Small, Gloss: false) : new HollowLook();
            var chip = Kit.Surface(_levels, look).Place(level * (width + Gap), 0, width, 104).Object;
            var count = Kit.Text(chip, TextStyle.Label, name).Aligned(Alignment.Center).At(.5f, 0, 0, 14, width - 12, 28);
            var sum = Kit.Text(chip, TextStyle.Heading, Formatter.MoneyToShortString(rent))
                .Aligned(Alignment.Center)
                .At(.5f, 0, 0, 46, width - 12, 42);
            if (isOffered)
            {
                count.On(own);
                sum.On(own);
            }
            else if (level < offered)
                Kit.Tick(chip, Glaze.Leaf).At(1, 0, 6, -8);
        }
    }

    [Template(WindowNames.UIWindowBuyResort)]
    static void BuildClassic(SceneObject root) => Build(root);

    [Template(WindowNames.UIWindowBuyResortFantasy)]
    static void BuildFantasy(SceneObject root) => Build(root);

    static void Build(SceneObject root)
    {
        var view = root.Add<UIWindowBuyResort>();
        view.BuildCard();
        view._sight = Kit.Art(view.Body, default, 220).Place(Inside / 2 - 110, 14);
        var words = Kit.Surface(view.Body, new PlateLook(SkiaSharp.SKColors.White.Faint(.88f), Radius.Field))
            .Place(14, 222, Inside - 28, 66);
        view._description = Kit.Text(words.Object, TextStyle.Small with { Color = Ink.Text, Wraps = true })
            .Aligned(Alignment.Center)
            .Fill(14, 2, 14, 2);
        view._levels = view.Body.AddRect("Levels");
        view._levels.Rect.Place(0, PictureHeight + 28, Inside, 104);
        view._buy = Kit.Button(view.Body, Glaze.Sun, default).Place(0, 462, Inside, 88);
    }
}
