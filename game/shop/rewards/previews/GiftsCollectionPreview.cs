using Mercavia.Engine;

namespace Mercavia;

/// <summary>Shows how many there are of each prize, with the tiles that it was given for them.</summary>
public sealed class GiftsCollectionPreview : Component
{
    ChestContentIndicatorBase[] _availableIndicatorsArray = [];

    public SceneObject Container => Object;

    /// <summary>Each tile stands for one prize; what has none isn't shown.</summary>
    public void Show(IReadOnlyDictionary<string, ulong> counts)
    {
        var free = _availableIndicatorsArray.ToList();
        foreach (var (key, count) in counts)
            if (free.FindIndex(indicator => indicator.TryShow(key, count)) is var taken and >= 0)
                free.RemoveAt(taken);
        free.ForEach(static indicator => indicator.Deinit());
    }

    /// <summary>One of each.</summary>
    public void Show(string[] keys) => Show(keys.ToDictionary(key => key, _ => 1ul));

    /// <param name="indicators">Are put side by side.</param>
    public static GiftsCollectionPreview Add(SceneObject parent, Func<SceneObject, IEnumerable<ChestContentIndicatorBase>> indicators)
    {
        var gifts = parent.AddRect("Gifts").Add<GiftsCollectionPreview>();
        var row = gifts.Object.Add<RowLayout>();
        (row.Alignment, row.Spacing) = (Alignment.Center, Space.Small);
        gifts._availableIndicatorsArray = [.. indicators(gifts.Object)];
        return gifts;
    }
}
