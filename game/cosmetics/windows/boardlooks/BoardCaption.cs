/*
 * Lays an item's name, a few words and a shop button over a board preview. Add builds the three
 * parts once and returns the caption, and Show refills them for each item. The root fills the
 * whole board, and each part is anchored to a corner of it.
 */
using Mercavia.Engine;
using SkiaSharp;

namespace Mercavia;

/// <summary>The same in the corners of a board, which leave its cells free.</summary>
public sealed class BoardCaption : CollectionCaption
{
    const float Margin = 14,
        NameWidth = 310,
        WordsWidth = 306,
        WordsHeight = 78;

    Text _name = null!,
        _words = null!;
    TileButton _shop = null!;

    /// <summary>
    /// The label isn't used here; the name comes from the item's own key and arguments.
    /// </summary>
    public override void Show(IAggregatedItemInfo item, Phrase label, Phrase words)
    {
        _name.Translate(item.KeyHeader, [.. item.ArgsHeader]);
        _words.Say(words);
        _shop.Object.Active = LeadsToShop(item);
    }

    public static BoardCaption Add(SceneObject board)
    {
        var corners = board.AddRect("Caption").Add<BoardCaption>().Fill();
        var name = Kit.Plate(corners.Object, .78f).Place(Margin, Margin, NameWidth, 60).Object;
        corners._name = Kit.Text(name, TextStyle.Name).Toned(SKColors.White).Aligned(Alignment.Center).Fill(Margin, 0, Margin, 0);
        // Offsets count from the anchored corner, so at the bottom the vertical one is negative to
        // move the plate inwards.
        var words = Kit.Surface(corners.Object, new PlateLook(Ink.Dark.Faint(.78f), Radius.Button))
            .At(0, 1, Margin, -Margin, WordsWidth, WordsHeight)
            .Object;
        corners._words = Kit.Text(words, TextStyle.Body with { Size = 20 })
            .Toned(SKColors.White)
            .Aligned(Alignment.Left)
            .Fill(Margin, Space.Tight, Margin, Space.Tight);
        corners._shop = corners.AddShop().At(1, 1, -Margin, -Margin);
        return corners;
    }
}
