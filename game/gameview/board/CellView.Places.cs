/*
 * Gives players their places on the cell and the order in which their pawns are drawn. Place 0 is
 * the middle; 1 to 4 are either in the free list or held by one player.
 */
using System.Numerics;

namespace Mercavia;

public sealed partial class CellView
{
    const int OrdersPerCharacter = 10;

    readonly List<int> _freePlaces = [1, 2, 3, 4];
    readonly Dictionary<Player, int> _occupiedPlaces = [];
    Vector3[] _iconVisualPositions = [];

    public IReadOnlyList<Player> CurrentPlayersArray => [.. _occupiedPlaces.Where(pair => pair.Value != 0).Select(pair => pair.Key)];

    public Player? GetPlayerInCenterPoint() => _occupiedPlaces.FirstOrDefault(pair => pair.Value == 0).Key;

    public Vector3[] GetCharacterPoints() => _iconVisualPositions;

    /// <summary>Whoever stands nearer covers who stands behind him.</summary>
    public int[] GetCharacterOrders()
    {
        // Heights of .1, .5 and .3 give orders of 30, 10 and 20 above the cell's: the lowest is
        // drawn last.
        int[] places = [.. Enumerable.Range(0, _iconVisualPositions.Length)],
            fromBehind = [.. places.OrderByDescending(place => _iconVisualPositions[place].Y)];
        return [.. places.Select(place => _order + OrdersPerCharacter * (fromBehind.IndexOf(place) + 1))];
    }

    public int GetFreePlayerIndex(Player player, bool ignoreCenterPoint)
    {
        if (_occupiedPlaces.TryGetValue(player, out int place))
            return place;
        // The failed lookup left place at 0, so the first on an empty cell gets the middle unless
        // it is to be ignored.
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
        // The middle never enters the free list.
        if (_occupiedPlaces.Remove(player, out int place) && place != 0)
            _freePlaces.Add(place);
    }
}
