using System.Numerics;
using Mercavia.Engine;
using SkiaSharp;

namespace Mercavia;

/// <summary>What a match lies in: the water round the board, the clock, and the places for cells, pawns and the players' money.</summary>
public sealed class LocationBackground : Component
{
    static readonly Vector2 ClockPlace = new(0, 2.3f);

    /// <summary>What is to be read in the water: the clock, and the players' things at both sides, with a little air round them.</summary>
    public static readonly (Vector2 Place, Vector2 Size)[] Things =
    [
        (ClockPlace, LocationBackgroundTimer.Size * 1.4f * CellShape.Unit),
        (new(-4.3f, -.15f), new(2.1f, 2.2f)),
        (new(4.3f, -.15f), new(2.1f, 2.2f)),
    ];

    LocationBackgroundTimer _timer = null!;
    SpriteRenderer _backgroundSprite = null!;
    LocationParent _locationParent = null!;
    CharactersParent _charactersParent = null!;

    /// <summary>One for each place that a player's panel has on the screen.</summary>
    Transform[] _inventoryContainers = [];

    /// <summary>Shows how long the match still goes.</summary>
    public LocationBackgroundTimer LocationBackgroundTime => _timer;

    public IParent LocationParent => _locationParent;

    public IParent CharactersParent => _charactersParent;

    public void SetSprite(Sprite? sprite) => _backgroundSprite.Sprite = sprite;

    /// <summary>Where a player's money lies; null for a place that there isn't.</summary>
    public Transform? GetPlayerInventoryContainer(int index) => _inventoryContainers.ElementAtOrDefault(index);

    /// <summary>Builds the ground of a match round a picture of the water.</summary>
    internal static void Build(SceneObject root, Field field)
    {
        var view = root.Add<LocationBackground>();
        view._backgroundSprite = root.AddChild("Water").Add<SpriteRenderer>();
        // The largest picture of all is painted beside the frames, while the players are introduced.
        (view._backgroundSprite.Layer, view._backgroundSprite.CanWait) = (DrawingLayers.Background, true);
        view._backgroundSprite.Sprite = root.World.Assets.Load<Sprite>("board/fields/" + field.Item);
        // Lower than the middle, as the sights of the far corner stand up.
        view._locationParent = Put(root, "Location", 0, -.4f).Add<LocationParent>();
        view._charactersParent = Put(root, "Characters", 0, 0).Add<CharactersParent>();
        view._inventoryContainers =
        [
            Put(root, "Money0", 4.04f, -.64f).Transform,
            Put(root, "Money1", -4.04f, -.64f).Transform,
            Put(root, "Money2", -4.04f, .34f).Transform,
            Put(root, "Money3", 4.04f, .34f).Transform,
        ];
        var clock = Put(root, "Clock", ClockPlace.X, ClockPlace.Y);
        clock.Transform.LocalScale = new Vector3(CellShape.Unit, CellShape.Unit, 1);
        view._timer = (LocationBackgroundTimer)
            clock.Add(
                new LocationBackgroundTimer
                {
                    Minutes = Write(clock, -57, Alignment.Right),
                    Colon = Write(clock, 0, Alignment.Center),
                    Seconds = Write(clock, 57, Alignment.Left),
                }
            );
        SeaLife.AddTo(root, field);
    }

    static SceneText Write(SceneObject clock, float x, Alignment alignment)
    {
        var text = BoardPlane.Write(clock, x, 0, 100, 60, 34, Weight.Black, DrawingLayers.Background);
        (text.Order, text.Color, text.Relief) = (3, SKColors.White.Faint(.9f), new TextRelief(Ink.Dark.Faint(.5f), 2));
        (text.Alignment, text.KeepsSide) = (alignment, true);
        return text;
    }

    static SceneObject Put(SceneObject root, string name, float x, float y)
    {
        var place = root.AddChild(name);
        place.Transform.LocalPosition = new Vector3(x, y, 0);
        return place;
    }
}
