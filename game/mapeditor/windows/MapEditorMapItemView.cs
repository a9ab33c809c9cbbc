/*
 * Builds the tile by which a player picks a board: a picture, the name and, for the board played
 * last, a description. Add needs only the definition, so the picture starts without the board's
 * cells, and Show swaps in their look once the MapConfig is there. LookOf makes that look without
 * needing a tile.
 */
using Mercavia.Engine;

namespace Mercavia;

/// <summary>A board among others, in little.</summary>
public sealed class MapEditorMapItemView : Component
{
    /// <summary>
    /// Add fills this and Tile after attaching the component, so a view must come from there before
    /// Show is called.
    /// </summary>
    Surface _picture = null!;

    public Choice Tile { get; private set; } = null!;

    /// <summary>Its cells are known.</summary>
    public void Show(MapConfig map) => _picture.Look = LookOf(World, map);

    /// <summary>In the water that the player has chosen, or that of its theme.</summary>
    public static Look LookOf(World world, MapConfig map)
    {
        var theme = OwnBoards.ThemeOf(map);
        // The player's choice is looked up per theme; null falls back to the theme's own water.
        var water = Context.Instance.GetChosenWater($"GameViewConfig_{theme}") ?? OwnBoards.Water(theme);
        return new StandingBoardLook(water, OwnBoards.Of(world, map));
    }

    public static MapEditorMapItemView Add(SceneObject parent, BaseMapDefinition map, bool large)
    {
        var (width, height) = large ? (300f, 248f) : (244f, 210f);
        var tile = Kit.Choice(parent).Sized(width, height);
        var view = tile.Object.Add<MapEditorMapItemView>();
        view.Tile = tile;
        var (pictureWidth, pictureHeight) = large ? (272f, 150f) : (216f, 130f);
        // A free place has no board to show, so its pier keeps one size, 220 by 110, in large and
        // small tiles alike.
        bool isFree = map.DefinitionType == MapDefinitionType.FreeSlot;
        view._picture = Kit.Surface(
                tile.Body,
                isFree ? new PierLook(Free: true, Plus: true) : new FramedLook(OwnBoards.Water(CellSkin.Classic))
            )
            .At(.5f, 0, 0, isFree ? 28 : 14, isFree ? 220 : pictureWidth, isFree ? 110 : pictureHeight);
        view._picture.TakesHits = false;
        // A large tile keeps the name on one line, from 150 + 16 = 166 to 206 of its 248; a small
        // one wraps it between 150 and 202 of 210.
        var name = Kit.Text(
                tile.Body,
                TextStyle.Strong with
                {
                    Wraps = !large,
                },
                Phrase.Of(Localization.GetRxLocale(map.LockitKeyName, map.NameLocaleArgs))
            )
            .Aligned(Alignment.Center)
            .At(.5f, 0, 0, pictureHeight + (large ? 16 : 20), pictureWidth, large ? 40 : 52);
        (name.Unbroken, name.LineSpacing) = (.85f, .85f);
        if (map.DefinitionType == MapDefinitionType.LastPlayedMap)
            Kit.Label(tile.Body, Phrase.Of(Localization.GetRxLocale(map.LockitKeyDescription, map.DescriptionLocaleArgs)))
                .Aligned(Alignment.Center)
                .At(.5f, 0, 0, pictureHeight + 54, pictureWidth, 26);
        return view;
    }
}
