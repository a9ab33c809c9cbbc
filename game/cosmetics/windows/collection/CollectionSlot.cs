using Mercavia.Engine;

namespace Mercavia;

/// <summary>One of several places for things to wear. Whatever the player picks next goes into the chosen one.</summary>
public sealed class CollectionSlot : Component
{
    TileButton _tile = null!;
    Art _art = null!;
    Text _name = null!;

    public Signal Clicked => _tile.Clicked;

    public bool Chosen
    {
        set => _tile.Chosen = value;
    }

    public void Show(IItemDefinition definition)
    {
        _art.Picture = Context.Instance.Get<SkinIndicatorFactory>()!.Describe(definition).Picture;
        _name.Translate(definition.NameLocaleKey, [.. definition.NameLocaleArgs]);
    }

    public static CollectionSlot Add(SceneObject parent)
    {
        var tile = Kit.Tile(parent, Glaze.Shell).Sized(156, 230);
        var slot = tile.Object.Add<CollectionSlot>();
        slot._tile = tile;
        slot._art = Kit.Art(tile.Face, default, 124).At(.5f, 0, 0, 22);
        slot._name = Kit.Text(tile.Face, TextStyle.Strong).Aligned(Alignment.Center).At(.5f, 1, 0, -18, 136, 40);
        return slot;
    }
}
