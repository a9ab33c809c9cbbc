using Mercavia.Engine;

namespace Mercavia;

/// <summary>
/// The goods of a store. In the shop they stand below its counters; anywhere else they come over a veil, with the purse and a way back.
/// </summary>
public abstract class UIItemsStoreView : UIWindowCommonView
{
    Text? _title;
    Art? _sign;

    /// <summary>Only where that over the menus isn't seen.</summary>
    public Purse? Purse { get; private set; }

    public void Show(StoreCounter counter)
    {
        _title?.Say(counter.Name);
        _sign?.Picture = counter.Sign;
    }

    /// <summary>
    /// What templates begin with: gives the place for the goods, as large as the screen. They have the room from 240 down, and on the right
    /// of 1352 from 136 down.
    /// </summary>
    protected SceneObject Lay()
    {
        Rect.Fill();
        bool isInShop = Object.GetInParents<UIStore>() != null;
        var veil = isInShop ? null : Veil();
        var goods = Object.AddRect("Goods").Add<OpacityGroup>().Center();
        Enter(goods, veil);
        if (isInShop)
            return goods.Object;
        // Of what lies behind nothing is to be read between the goods.
        veil!.Look = new VeilLook(.88f, .92f);
        Object.Get<Entrance>()!.KeepsVeil = true;
        var sign = Kit.Surface(goods.Object, new TileLook(Glaze.Sea, Radius.Button, Edge.Small, Gloss: false))
            .Place(Space.Screen, 136, 420, 80);
        _sign = Kit.Art(sign.Object, default, 60).Place(20, 7);
        _title = Kit.Title(sign.Object).On(Glaze.Sea).Aligned(Alignment.Center).Fill(84, 0, 20, Edge.Small);
        var below = Purse.Current(World);
        Purse = Purse.Add(goods.Object, (UITopPanel.Chips, Coins.Chip), (UITopPanel.Gold, Coins.Gold)).At(1, 0, -136, 37, 0, 54);
        Purse.ShowPlus(false);
        Purse.StandInFor(below);
        CloseButton = Kit.IconButton(goods.Object, Glaze.Coral, Symbol.XBold, 76).At(1, 0, -Space.Screen, 26);
        return goods.Object;
    }
}
