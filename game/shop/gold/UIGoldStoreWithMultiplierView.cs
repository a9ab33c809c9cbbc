using Mercavia.Engine;

namespace Mercavia;

/// <summary>Heaps of gold that grow from pack to pack; on the right why some of them hold twice as much, and what spending gold brings.</summary>
public sealed class UIGoldStoreWithMultiplierView : UIItemsStoreView
{
    SceneObject _packs = null!;

    public IReadOnlyList<CoinPack> Packs { get; private set; } = [];

    public GoldDoubling Doubling { get; private set; } = null!;

    public GoldPassPanel GoldPass { get; private set; } = null!;

    /// <summary>Until it's known which ones are for the player, none is for sale.</summary>
    public void ShowPacks(bool someAreDoubled, bool isBack)
    {
        _packs.Active = true;
        Doubling.Show(someAreDoubled, isBack);
    }

    [Template(WindowNames.UIGoldStoreView)]
    static void Build(SceneObject root)
    {
        var view = root.Add<UIGoldStoreWithMultiplierView>();
        var goods = view.Lay();
        view._packs = goods.AddRect("Packs");
        view._packs.Rect.Fill();
        view._packs.Active = false;
        view.Packs =
        [
            .. Enumerable
                .Range(0, Hoards.Sizes)
                .Select(i => CoinPack.Add(view._packs, 420, 396).Place(28 + i % 3 * 440, 240 + i / 3 * 416)),
        ];
        view.Doubling = GoldDoubling.Add(goods).Place(1352, 136);
        view.GoldPass = GoldPassPanel.Add(goods).Place(1352, 136 + GoldDoubling.Height + Space.Normal);
    }
}
