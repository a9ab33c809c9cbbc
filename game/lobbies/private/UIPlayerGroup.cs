/*
 * Lays four seats in a row whose width stays the same; Add makes the seats once and sets them
 * evenly, and Expand only moves them, so it can be called again.
 */
using Mercavia.Engine;

namespace Mercavia;

/// <summary>The seats of a table in a row. A gap parts the teams, if there are any.</summary>
public sealed class UIPlayerGroup : Component
{
    public const int Count = 4;

    public const float Width = Count * LobbySeat.Width + (Count - 1) * SPACING;

    const float SPACING = 20,
        TeamSpacing = 8;

    readonly List<LobbySeat> _slots = [];

    public IReadOnlyList<LobbySeat> GetSlots => _slots;

    public void Expand(bool isExpand)
    {
        // The three gaps add up to 60 either way, so the row keeps its Width: 20, 20, 20 when
        // even, or 8, 44, 8 when parted into pairs.
        float within = isExpand ? TeamSpacing : SPACING,
            between = (Count - 1) * SPACING - (Count - 2) * within;
        foreach (var (i, seat) in _slots.Index())
            seat.Place(i * LobbySeat.Width + i / 2 * between + (i + 1) / 2 * within, 0);
    }

    public static UIPlayerGroup Add(SceneObject parent)
    {
        var group = parent.AddRect("Seats").Add<UIPlayerGroup>();
        for (int slot = 0; slot < Count; slot++)
            group._slots.Add(LobbySeat.Add(group.Object));
        group.Expand(false);
        return group;
    }
}
