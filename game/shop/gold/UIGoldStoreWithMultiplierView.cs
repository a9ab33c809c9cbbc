using Mercavia.Engine;

namespace Mercavia;

/// <summary>Heaps of gold that grow from pack to pack; on the right what spending it adds up to.</summary>
public sealed class UIGoldStoreWithMultiplierView : UIItemsStoreView
{
    public IReadOnlyList<GoldPack> Packs { get; private set; } = [];

    /// <summary>Stands in for the packs until it's known what they hold for this player.</summary>
    public Placeholder Note { get; private set; } = null!;

    public UIGoldPassView GoldPassView { get; private set; } = null!;

    [Template(WindowNames.UIGoldStoreView)]
    static void Build(SceneObject root)
    {
        var view = root.Add<UIGoldStoreWithMultiplierView>();
        var goods = view.Lay();
        var place = goods.AddRect("Place");
        place.Rect.Place(28, 240, 1300, 812);
        var packs = place.AddRect("Packs");
        packs.Rect.Fill();
        view.Note = Kit.Placeholder(place);
        view.Note.Contents = packs;
        view.Packs = [.. Enumerable.Range(0, Hoards.Sizes).Select(i => GoldPack.Add(packs, i).Place(i % 3 * 440, i / 3 * 416))];
        view.GoldPassView = UIGoldPassView.Add(goods).Place(1352, 136);
    }
}
