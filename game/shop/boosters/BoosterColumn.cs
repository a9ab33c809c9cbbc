/*
 * Builds the shop's columns in two steps: the static Add methods create the objects and fill the
 * private fields, then the Show methods put in the content. Both components therefore have to be
 * made through Add, since Show uses fields that are null before it. A column holds two packs, and
 * a pack hands out its button, leaving the price to the caller.
 */
using Mercavia.Engine;
using SkiaSharp;

namespace Mercavia;

/// <summary>One kind of booster: what it does, how many the player has, and packs of it, the larger the cheaper.</summary>
public sealed class BoosterColumn : Component
{
    Text _name = null!,
        _words = null!;

    public string Id { get; private set; } = "";

    public Purse Owned { get; private set; } = null!;

    public IReadOnlyList<BoosterPack> Packs { get; private set; } = [];

    /// <summary>
    /// Changes the two texts only. The id, picture and purse come from Add, so the definition has
    /// to be of the same booster.
    /// </summary>
    public void Show(BoosterDefinition booster)
    {
        _name.Translate(booster.NameLocaleKey);
        _words.Translate(booster.DescriptionLocaleKey);
    }

    public static BoosterColumn Add(SceneObject parent, string booster, SuitLook suit)
    {
        // The size is fixed and the parts below are placed by numbers that fit it: the head is 286
        // wide, which leaves 12 on each side of 310.
        var column = Kit.Surface(parent, new TileLook(Glaze.Shell, Radius.Panel, Edge.Large, Gloss: false))
            .Sized(310, 812)
            .Object.Add<BoosterColumn>();
        column.Id = booster;
        Kit.Surface(column.Object, new OrnamentLook(Paper.Hollow, .5f, Radius.Panel)).Fill(0, 0, 0, Edge.Large);
        var head = Kit.Surface(column.Object, new PlateLook(suit.Top, Radius.Button, Lower: suit.Deep)).Place(12, 12, 286, 420).Object;
        Kit.Surface(head, new OrnamentLook(SKColors.White, .2f, Radius.Button)).Fill();
        Kit.Surface(head, new GlowLook(SKColors.White.Faint(.75f))).At(.5f, 0, 0, -20, 400, 400);
        Kit.Surface(head, new PierLook()).At(.5f, 0, 0, 198, 280, 140);
        Boosters.Add(head, booster, 230).At(.5f, 0, 0, 34, 286, 230);
        column._name = Kit.Heading(head).OnWater().Aligned(Alignment.Center).Place(10, 348, 266, 48);
        // The id also completes the path of the purse's sprite, so it has to match an asset under
        // board/boosters/.
        column.Owned = Purse.Add(head, (booster, parent.World.Assets.Load<Sprite>("board/boosters/" + booster))).Place(10, 10, 0, 54);
        column.Owned.ShowPlus(false);
        // Scaled after placing, so the height of 54 shows as 40.5.
        column.Owned.Rect.LocalScale = new(.75f, .75f, 1);
        column._words = Kit.Text(column.Object, TextStyle.Small with { Size = 20, Wraps = true, Color = Ink.Text })
            .Aligned(Alignment.Center)
            .Place(18, 440, 274, 66);
        // Packs are 130 high: the first ends at 644, 12 above the second, which ends at 786 within
        // the 812 of the column.
        column.Packs = [BoosterPack.Add(column.Object).Place(12, 514), BoosterPack.Add(column.Object).Place(12, 656)];
        return column;
    }
}

/// <summary>Several boosters of a kind, and their price.</summary>
public sealed class BoosterPack : Component
{
    Text _count = null!;
    PriceButton _buy = null!;

    /// <summary>Gives the button to buy it.</summary>
    public PriceButton Show(uint count)
    {
        _count.Content = $"×{count}";
        return _buy;
    }

    public static BoosterPack Add(SceneObject parent)
    {
        var pack = Kit.Hollow(parent, Radius.Button).Sized(286, 130).Object.Add<BoosterPack>();
        pack._count = Kit.Title(pack.Object).Aligned(Alignment.Center).Place(8, 0, 104, 130);
        // Starts at 112, where the count ends (8 + 104), and stops at 274, 12 short of the pack's
        // right edge.
        pack._buy = Kit.PriceButton(pack.Object, Glaze.Sea).Place(112, 28, 162, 78);
        return pack;
    }
}
