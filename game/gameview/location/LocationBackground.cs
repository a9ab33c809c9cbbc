using System.Numerics;
using Mercavia.Engine;
using SkiaSharp;

namespace Mercavia;

/// <summary>What a match lies in: the water round the board, the clock, and the places for cells, pawns and the players' money.</summary>
public sealed class LocationBackground : Component
{
    SpriteRenderer _picture = null!;
    SceneText _clock = null!;

    /// <summary>Cells lie below it.</summary>
    public SceneObject LocationParent { get; private set; } = null!;

    /// <summary>Pawns stand below it.</summary>
    public SceneObject CharactersParent { get; private set; } = null!;

    /// <summary>One for each place that a player's panel has on the screen.</summary>
    SceneObject[] _inventoryContainers = [];

    public void SetSprite(Sprite sprite) => _picture.Sprite = sprite;

    /// <summary>Shows how long the match still goes.</summary>
    public void SetTime(string text) => _clock.Content = text;

    /// <summary>Where a player's money lies; null for a place that there isn't.</summary>
    public SceneObject? GetPlayerInventoryContainer(int index) => _inventoryContainers.ElementAtOrDefault(index);

    /// <summary>Builds the ground of a match round a picture of the water.</summary>
    internal static void Build(SceneObject root, Field field)
    {
        var view = root.Add<LocationBackground>();
        view._picture = root.AddChild("Water").Add<SpriteRenderer>();
        view._picture.Layer = DrawingLayers.Background;
        view._picture.Sprite = root.World.Assets.Load<Sprite>("board/fields/" + field.Item);
        // Lower than the middle, as the sights of the far corner stand up.
        view.LocationParent = Put(root, "Location", 0, -.4f);
        view.CharactersParent = Put(root, "Characters", 0, 0);
        view._inventoryContainers =
        [
            Put(root, "Money0", 4.04f, -.64f), Put(root, "Money1", -4.04f, -.64f), Put(root, "Money2", -4.04f, .34f), Put(root, "Money3", 4.04f, .34f),
        ];
        var clock = Put(root, "Clock", 0, 2.3f);
        clock.Transform.LocalScale = new Vector3(CellShape.Unit, CellShape.Unit, 1);
        view._clock = BoardPlane.Write(clock, 0, 0, 200, 60, 34, Weight.Black, DrawingLayers.Background);
        (view._clock.Order, view._clock.Color, view._clock.Relief) = (3, SKColors.White.Faint(.9f), new TextRelief(Ink.Dark.Faint(.5f), 2));
        SeaLife.AddTo(root, field);
    }

    static SceneObject Put(SceneObject root, string name, float x, float y)
    {
        var place = root.AddChild(name);
        place.Transform.LocalPosition = new Vector3(x, y, 0);
        return place;
    }
}
