/*
 * Lays out the booster store from its template: a row of columns and the offer panel to their
 * right, both kept for the controller to fill.
 */
using Mercavia.Engine;

namespace Mercavia;

/// <summary>A column for each booster; on the right what chips buy, once a day.</summary>
public sealed class UIBoostersStoreView : UIItemsStoreView
{
    public IReadOnlyList<BoosterColumn> Columns { get; private set; } = [];

    public BoosterOffer Offer { get; private set; } = null!;

    [Template(WindowNames.UIBoostersStoreView)]
    static void Build(SceneObject root)
    {
        var view = root.Add<UIBoostersStoreView>();
        var goods = view.Lay();
        CellSuit[] suits = [CellSuit.Suit2, CellSuit.Suit6, CellSuit.Suit3, CellSuit.Suit4];
        // Zip stops at the shorter list, so a fifth booster would get no column without a fifth
        // suit. The columns stand at x = 28, 358, 688 and 1018.
        view.Columns =
        [
            .. Boosters
                .All.Zip(suits)
                .Select((booster, i) => BoosterColumn.Add(goods, booster.First, SuitLook.Of(booster.Second)).Place(28 + i * 330, 240)),
        ];
        view.Offer = BoosterOffer.Add(goods).Place(1352, 136);
    }
}
