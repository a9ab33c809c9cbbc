using System.Numerics;

namespace Mercavia.Engine;

public static partial class Kit
{
    /// <summary>A thing to own, 108 by 128, in the glaze of its grade.</summary>
    public static Item Item(SceneObject parent, Glaze glaze, Picture picture, int dots = 0)
    {
        var item = parent.AddRect("Item").Add<Item>();
        item.Rect.Size = new Vector2(108, 128);
        item.Build(glaze);
        (item.Dots, item.Picture) = (dots, picture);
        return item;
    }

    public static Item Item(SceneObject parent, Thing thing)
    {
        var item = Item(parent, thing.Glaze, default);
        item.Show(thing);
        return item;
    }

    /// <summary>Prizes as tiles, which take their size from the height of the row.</summary>
    public static PrizeRow PrizeRow(SceneObject parent, params IEnumerable<Thing> prizes) => Line<PrizeRow>(parent, prizes, 560, 128);

    /// <summary>Prizes as pictures with their amounts, where there is no room for tiles.</summary>
    public static PrizeSums PrizeSums(SceneObject parent, params IEnumerable<Thing> prizes) => Line<PrizeSums>(parent, prizes, 240, 40);

    static T Line<T>(SceneObject parent, IEnumerable<Thing> prizes, float width, float height)
        where T : PrizeLine, new()
    {
        var line = parent.AddRect("Prizes").Add<T>();
        line.Rect.Size = new Vector2(width, height);
        line.Build();
        line.Show(prizes);
        return line;
    }

    /// <summary>Something that is given for something, 262 by 340: art over a title, the prizes, and whether they can be taken.</summary>
    /// <param name="take">On its button while the prize is ready.</param>
    /// <param name="taken">In place of the button afterwards.</param>
    public static PrizeCard PrizeCard(SceneObject parent, Glaze glaze, Picture art, Phrase title, Phrase take, Phrase taken)
    {
        var card = parent.AddRect("Prize").Add<PrizeCard>();
        card.Rect.Size = new Vector2(262, 340);
        card.Build(glaze, art, title, take, taken);
        return card;
    }
}
