/*
 * Draws the card that offers a resort, with a row of chips that compares the rent at each level.
 * Build makes the parts once for both templates, and the setters fill them. SetDescription is for
 * cells that have something more to tell; without it the picture keeps its full height.
 */
using Mercavia.Engine;

namespace Mercavia;

/// <summary>A resort, and what one, two, three and more of them bring.</summary>
public sealed class UIWindowBuyResort : UIPurchaseView
{
    /// <summary>
    /// Space between two chips, also counted when their width is worked out.
    /// </summary>
    const float Gap = 12,
        /// <summary>Narrower, its caption can't be read.</summary>
        LeastWidth = 116;

    Text _description = null!;
    SceneObject _levels = null!;
    TileButton _buy = null!;

    public override void BindInteractiveUIElements(IUIBinder binder, int id)
    {
        base.BindInteractiveUIElements(binder, id);
        _buy.BindSource(binder, EventSource.WndBuyResortBuyBtn);
    }

    /// <summary>What it does besides, as obelisks do. The words take their room from the picture.</summary>
    public void SetDescription(Phrase description)
    {
        _description.Say(description);
        // The picture now ends at 300 - 84 = 216, ten above the words, which start at 226 and end
        // at 312, before the chips at 328.
        Picture.Place(0, 0, Inside, PictureHeight - 84);
    }

    public void SetPrice(int price) => _buy.Say(Locales.GameCommon.CityBtnBuy(Formatter.FormatInt(price)));

    /// <param name="levels">Name and rent of each.</param>
    /// <param name="offered">The one that is for sale; those before it are owned.</param>
    public void SetLevels(IReadOnlyList<(LocaleKey Name, double Rent)> levels, int offered, Glaze own)
    {
        // The chips share the row evenly until they would get too narrow. Five of them could have
        // at most (620 - 4 * 12) / 5 = 114.4 even on the whole width of the card, so they stay at
        // 116 and the row has to scroll.
        float width = Math.Max(LeastWidth, (Inside - Gap * (levels.Count - 1)) / levels.Count);
        var scroll = Kit.ScrollAcross(_levels, Gap, reach: 20).Fill();
        foreach (var (level, (name, rent)) in levels.Index())
        {
            // Levels count from 0. With 2 on offer, chips 0 and 1 get a tick, chip 2 takes the
            // player's colour and is scrolled into view, and later ones stay hollow.
            bool isOffered = level == offered;
            Look look = isOffered ? new TileLook(own, Radius.Field, Edge.Small, Gloss: false) : new HollowLook();
            var chip = Kit.Surface(scroll.Content!.Object, look).Sized(width, 104).Object;
            var count = Kit.Text(chip, TextStyle.Label, name).Aligned(Alignment.Center).At(.5f, 0, 0, 14, width - 6, 28);
            var sum = Kit.Text(chip, TextStyle.Heading, Formatter.MoneyToShortString(rent))
                .Aligned(Alignment.Center)
                .At(.5f, 0, 0, 46, width - 12, 42);
            if (isOffered)
            {
                count.On(own);
                sum.On(own);
                scroll.Reveal(chip.Rect, 0);
            }
            else if (level < offered)
                Kit.Tick(chip, Glaze.Leaf).At(1, 0, 10, -17);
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
        view._description = Kit.Text(view.Body, TextStyle.Body with { Size = 22 })
            .Aligned(Alignment.Center)
            .Place(0, PictureHeight - 74, Inside, 86);
        view._levels = view.Body.AddRect("Levels");
        // As high as the chips that SetLevels puts into it.
        view._levels.Rect.Place(0, PictureHeight + 28, Inside, 104);
        view._buy = Kit.Button(view.Body, Glaze.Sun, default).Place(0, 462, Inside, 88);
        view._buy.IsFinal = true;
    }
}
