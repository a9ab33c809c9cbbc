using System.Numerics;
using Mercavia.Engine;
using SkiaSharp;

namespace Mercavia;

/// <summary>What a match lies in: the water round the board, the clock, and the places for cells, pawns and the players' money.</summary>
public sealed class LocationBackground : Component
{
    /// <summary>Where the clock is, and where players have their money, in the order of their places.</summary>
    static readonly Vector2 ClockPlace = new(0, 2.3f);
    static readonly Vector2[] MoneyPlaces = [new(4.04f, -.64f), new(-4.04f, -.64f), new(-4.04f, .34f), new(4.04f, .34f)];

    /// <summary>Middle and half the size of all that is read in the basin, with air for the tail of a bubble. High piles rise from their pier.</summary>
    static readonly (Vector2 Middle, Vector2 Half)[] Readings =
    [
        (ClockPlace, LocationBackgroundTimer.Size * CellShape.Unit / 2 + new Vector2(0, .3f)),
        .. MoneyPlaces.Select(place => (place + new Vector2(0, .12f), new Vector2(.74f, .66f))),
    ];

    LocationBackgroundTimer _timer = null!;
    SpriteRenderer _backgroundSprite = null!,
        _openSea = null!;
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

    /// <summary>Whether something that lies over the basin leaves clock, money and counters to be read.</summary>
    /// <param name="half">Of its size.</param>
    public static bool IsFree(Vector2 middle, Vector2 half) =>
        Readings.All(reading =>
            MathF.Abs(middle.X - reading.Middle.X) > half.X + reading.Half.X
            || MathF.Abs(middle.Y - reading.Middle.Y) > half.Y + reading.Half.Y
        );

    // Only windows that are taller than wide see beyond the picture.
    protected override void OnUpdate() => _openSea.Enabled = World.Camera.Height > Field.SeaHeight;

    /// <summary>Builds the ground of a match round a picture of the water.</summary>
    internal static void Build(SceneObject root, Field field)
    {
        var view = root.Add<LocationBackground>();
        view._openSea = root.AddChild("Open sea").Add<SpriteRenderer>();
        (view._openSea.Layer, view._openSea.Enabled) = (DrawingLayers.Background, false);
        view._openSea.Sprite = root.World.Assets.Load<Sprite>($"board/fields/{field.Item}/Open");
        view._backgroundSprite = root.AddChild("Water").Add<SpriteRenderer>();
        // The largest picture of all is painted beside the frames, while the players are introduced.
        (view._backgroundSprite.Layer, view._backgroundSprite.CanWait) = (DrawingLayers.Background, true);
        view._backgroundSprite.Sprite = root.World.Assets.Load<Sprite>("board/fields/" + field.Item);
        // Lower than the middle, as the sights of the far corner stand up.
        view._locationParent = Put(root, "Location", new(0, -.4f)).Add<LocationParent>();
        view._charactersParent = Put(root, "Characters", default).Add<CharactersParent>();
        view._inventoryContainers = [.. MoneyPlaces.Select((place, i) => Put(root, $"Money{i}", place).Transform)];
        var clock = Put(root, "Clock", ClockPlace);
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

    static SceneObject Put(SceneObject root, string name, Vector2 at)
    {
        var place = root.AddChild(name);
        place.Transform.LocalPosition = new Vector3(at, 0);
        return place;
    }
}
