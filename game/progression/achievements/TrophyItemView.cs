/*
 * Draws one achievement as a tile in a scrolled list. Build creates the parts once, and the list
 * then calls UpdateScrollObject whenever the tile gets an item, which may be a different one each
 * time. What depends on the choice is kept apart in UpdateChoice, so that a new choice can be
 * shown without filling the tile again. The tile doesn't store whether it is chosen: it asks
 * IsChosen, and reports presses through Pick.
 */
using Mercavia.Engine;
using SkiaSharp;

namespace Mercavia;

/// <summary>What the player has won stands on a golden plinth; of all else he sees the outline, and how far he is.</summary>
public sealed class TrophyItemView : DynamicScrollObject<Achievement>
{
    const float Width = 210,
        Height = 250;

    TileButton _tile = null!;
    Surface _light = null!,
        _plinth = null!,
        _outline = null!;
    Art _preview = null!;
    Engine.Progress _progress = null!;
    Text _name = null!;

    /// <summary>
    /// Null until the first UpdateScrollObject.
    /// </summary>
    public Achievement Achievement { get; private set; } = null!;

    public Action<Achievement>? Pick { get; set; }

    /// <summary>
    /// While this is unset, the tile shows as not chosen.
    /// </summary>
    public Func<Achievement, bool>? IsChosen { get; set; }

    public override void UpdateScrollObject(Achievement item, int index)
    {
        Achievement = item;
        bool isWon = item.IsUnlocked;
        // Both states set every part on or off, since the tile may have shown a trophy in the
        // other state before.
        foreach (var part in new Component[] { _light, _plinth, _preview })
            part.Object.Active = isWon;
        _outline.Object.Active = _progress.Object.Active = !isWon;
        if (isWon)
            _preview.LatePicture = item.Picture;
        else
            ShadeLook.Show(_outline, item.Picture, Ink.Idle.Faint(.62f));
        // The cast keeps the fraction: 3 of 4 gives .75, where a division of whole numbers would
        // give 0.
        _progress.Jump((float)item.CurrentProgress / item.MaxProgress);
        _progress.Caption.Say(item.Fraction);
        _name.Translate(item.Name);
        _name.Color = isWon ? Ink.Dark : Ink.Soft;
        UpdateChoice();
    }

    /// <summary>
    /// Gives the light and the plinth their looks, which Build leaves empty, so it must run before
    /// a won trophy is seen.
    /// </summary>
    public void UpdateChoice()
    {
        bool isChosen = IsChosen?.Invoke(Achievement) == true;
        _tile.Chosen = isChosen;
        _light.Look = new GlowLook((isChosen ? SKColors.White : Glaze.Sun.Light).Faint(.8f));
        _plinth.Look = new PlinthLook(isChosen ? Glaze.Shell : Glaze.Sun);
    }

    public static TrophyItemView Build(SceneObject root)
    {
        root.Rect.Size = new(Width, Height);
        var view = root.Add<TrophyItemView>();
        var tile = view._tile = Kit.Tile(root, Glaze.Shell).Fill();
        (tile.Skin.Radius, tile.Skin.Edge, tile.Skin.Gloss) = (Radius.Button, Edge.Button, false);
        // Reads the achievement at the press, not now, so a tile that has been given another item
        // reports that one.
        tile.Clicked.Keep(() => view.Pick?.Invoke(view.Achievement));
        view._light = Kit.Surface(tile.Face, null!).At(.5f, 0, 0, -6, 196, 196);
        view._plinth = Kit.Surface(tile.Face, null!).At(.5f, 0, 0, 112, 150, 62);
        view._preview = Kit.Art(tile.Face, default, 122).At(.5f, 0, 0, 10);
        view._outline = Kit.Surface(tile.Face, null!).At(.5f, 0, 0, 22, 110, 110);
        // Presses on these parts are meant for the tile beneath them.
        view._light.TakesHits = view._plinth.TakesHits = view._outline.TakesHits = false;
        view._progress = Kit.Progress(tile.Face, Glaze.Sea).At(.5f, 0, 0, 142, 172, 30);
        view._name = Kit.Text(tile.Face, TextStyle.Strong with { Size = 20, Wraps = true })
            .Aligned(Alignment.Center)
            .At(.5f, 1, 0, -6, 196, 58);
        return view;
    }
}
