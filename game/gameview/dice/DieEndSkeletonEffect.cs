using Mercavia.Engine;

namespace Mercavia;

/// <summary>Shows where a die has landed by figures that move once. It stands on the root of its template.</summary>
public sealed class DieEndSkeletonEffect : Component, IDieEffect
{
    const string EFFECT_ANIMATION_NAME = "animation";

    bool _sortingOrderInited;

    public IReadOnlyList<Skeleton> Skeletons { get; init; } = [];

    public IReadOnlyList<SortingGroup> SortingGroups { get; init; } = [];

    /// <summary>Of the groups, in front of the die; 0 for those that have none.</summary>
    public IReadOnlyList<int> SortingOrderOffsets { get; init; } = [];

    public Transform RootTransform => Transform;

    protected override void OnCreate()
    {
        foreach (var skeleton in Skeletons)
            skeleton.Object.Active = false;
    }

    public void StartEffect()
    {
        if (!_sortingOrderInited && Object.GetInParents<SpriteRenderer>() is { } die)
        {
            _sortingOrderInited = true;
            foreach (var (i, group) in SortingGroups.Index())
                (group.Layer, group.Order) = (die.Layer, die.Order + SortingOrderOffsets.ElementAtOrDefault(i));
        }
        Object.Active = true;
        foreach (var skeleton in Skeletons)
        {
            skeleton.Object.Active = true;
            skeleton.Play(EFFECT_ANIMATION_NAME);
        }
    }

    public void StopEffect()
    {
        foreach (var skeleton in Skeletons)
            skeleton.Current?.Time = 0;
        Object.Active = false;
    }
}
