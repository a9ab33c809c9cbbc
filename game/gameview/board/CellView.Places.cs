using System.Numerics;
using Mercavia.Engine;

namespace Mercavia;

public sealed partial class CellView
{
    const int OrdersPerCharacter = 10;

    readonly List<int> _freePlaces = [1, 2, 3, 4];
    readonly Dictionary<Player, int> _occupiedPlaces = new();

    /// <summary>Place 0 is the middle, for a pawn that is alone; the others lie around it.</summary>
    public required Transform[] Places { get; init; }

    /// <summary>Where the places are in the world.</summary>
    public IReadOnlyList<Vector3> CharacterPoints { get; private set; } = [];

    /// <summary>The drawing order of a pawn on each place.</summary>
    public IReadOnlyList<int> CharacterOrders => [.. Places.Select((_, place) => _order + OrdersPerCharacter * (place + 1))];

    /// <summary>Who stands here beside the middle.</summary>
    public IReadOnlyList<Player> CurrentPlayers => [.. _occupiedPlaces.Where(pair => pair.Value != 0).Select(pair => pair.Key)];

    /// <summary>Who stands in the middle; null when nobody does.</summary>
    public Player? PlayerInCenterPoint => _occupiedPlaces.FirstOrDefault(pair => pair.Value == 0).Key;

    /// <summary>The place that a player has, or gets: the middle of an empty cell, else any that is free.</summary>
    public int GetFreePlayerIndex(Player player, bool ignoreCenterPoint)
    {
        if (_occupiedPlaces.TryGetValue(player, out int place))
            return place;
        if (_occupiedPlaces.Count > 0 || ignoreCenterPoint)
        {
            if (_freePlaces.Count == 0)
                throw new ArgumentException("not found freeplace");
            // The view's own chance: matches must not draw differently for who watches them.
            place = _freePlaces[World.Random.Next(_freePlaces.Count)];
            _freePlaces.Remove(place);
        }
        _occupiedPlaces[player] = place;
        return place;
    }

    public void FreePlayerPosition(Player player)
    {
        if (_occupiedPlaces.Remove(player, out int place) && place != 0)
            _freePlaces.Add(place);
    }
}
