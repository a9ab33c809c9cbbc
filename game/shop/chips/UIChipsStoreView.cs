using Mercavia.Engine;

namespace Mercavia;

/// <summary>Heaps of chips that grow from pack to pack; the two largest stand on the right.</summary>
public sealed class UIChipsStoreView : UIItemsStoreView
{
    public IReadOnlyList<CoinPack> Packs { get; private set; } = [];

    [Template(WindowNames.UIItemsStoreView)]
    static void Build(SceneObject root)
    {
        var view = root.Add<UIChipsStoreView>();
        var goods = view.Lay();
        view.Packs =
        [
            .. Enumerable.Range(0, 6).Select(i => CoinPack.Add(goods, 420, 396).Place(28 + i % 3 * 440, 240 + i / 3 * 416)),
            .. Enumerable.Range(0, 2).Select(i => CoinPack.Add(goods, 540, 448, isHuge: i == 1).Place(1352, 136 + i * 468)),
        ];
    }
}
