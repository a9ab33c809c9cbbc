namespace Mercavia;

/// <summary>Something that competes for the focus: the highest one that can take it gets it.</summary>
public interface IActivatableSortingNavigation : IActivatableNavigation
{
    event Action<IActivatableSortingNavigation>? WasDestroyed;

    /// <summary>How high it lies.</summary>
    int NavigationOrder { get; }

    /// <summary>It may be active beside another one of its height.</summary>
    bool IsParallelActivateMode { get; }

    /// <summary>It may be active while the highest one has that order.</summary>
    bool CanActivateWithOrder(int order);

    /// <summary>Whether there is anything to give the focus to.</summary>
    bool IsValid();
}
