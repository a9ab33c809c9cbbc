/*
 * Shows one item as a tile with its portrait and name, and passes the tile's clicks and chosen
 * look through. Add creates the three parts that Clicked, Chosen and Show reach into, so a slot
 * has to come from there. Show may be called again to put another item in the same place.
 */
using Mercavia.Engine;

namespace Mercavia;

/// <summary>One of several places for things to wear. Whatever the player picks next goes into the chosen one.</summary>
public sealed class CollectionSlot : Component
{
    TileButton _tile = null!;
    Avatar _portrait = null!;
    Text _name = null!;

    public Signal Clicked => _tile.Clicked;

    public bool Chosen
    {
        set => _tile.Chosen = value;
    }

    /// <param name="services">Of the collection.</param>
    public void Show(Entity services, IItemDefinition definition)
    {
        _portrait.Glaze = services.SkinIndicatorFactory.Describe(definition).Glaze;
        // Only the id of the item and the portrait's object go along, so the picture comes through
        // the avatar service; glaze and name are set here.
        services.ShowAvatar(AvatarBehaviours.Portrait, new AvatarOrPortraitConfig("", null, definition.ItemId, null, _portrait.Object));
        _name.Translate(definition.NameLocaleKey, [.. definition.NameLocaleArgs]);
    }

    public static CollectionSlot Add(SceneObject parent)
    {
        var tile = Kit.Tile(parent, Glaze.Shell).Sized(156, 230);
        var slot = tile.Object.Add<CollectionSlot>();
        slot._tile = tile;
        slot._portrait = Kit.Avatar(tile.Face, Glaze.Sea, default, 116).At(.5f, 0, 0, 20);
        slot._name = Kit.Text(tile.Face, TextStyle.Strong with { Size = 22, Wraps = true })
            .Aligned(Alignment.Center)
            .At(.5f, 1, 0, -8, 140, 66);
        return slot;
    }
}
