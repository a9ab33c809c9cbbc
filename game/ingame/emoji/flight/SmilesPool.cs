/*
 * Makes a thrower, projectiles and hits from templates beneath a given root, and keeps them until
 * Dispose destroys them. GetThrower has to come first, since the templates of projectile and hit
 * are read from the thrower; before that both getters give null. A sorting order once set is
 * remembered for parts made later.
 */
using Mercavia.Engine;

namespace Mercavia;

/// <summary>Makes the parts of one emoji's play, and lends those again that are through.</summary>
public sealed class SmilesPool(World world, EmojiDefinition definition, SmileScaleType scale) : ISortingOrderController, IDisposable
{
    readonly List<SmileProjectile> _projectiles = [];
    readonly List<SmileHit> _hits = [];
    SmileThrower? _thrower;
    int? _sortingOrder;

    IEnumerable<SmileAnimatorBase> All => [.. _projectiles, .. _hits, .. _thrower == null ? [] : (SmileAnimatorBase[])[_thrower]];

    /// <summary>Null when nobody throws this emoji.</summary>
    public SmileThrower? GetThrower(Transform root) =>
        _thrower ??=
            definition.ThrowerPrefabPath is { } path && world.Assets.Load<Template>(path) is { } template
                ? Create<SmileThrower>(template, root)
                : null;

    /// <summary>Null when its thrower throws nothing.</summary>
    public SmileProjectile? GetProjectile(Transform root) => Lend(_projectiles, (_thrower as SmileProjectileThrower)?.Projectile, root);

    public SmileHit? GetHit(Transform root) => Lend(_hits, _thrower?.Hit, root);

    public void AdjustSortingOrder(int sortingOrder)
    {
        _sortingOrder = sortingOrder;
        foreach (var part in All)
            part.AdjustSortingOrder(sortingOrder);
    }

    public void RestoreSortingOrder()
    {
        _sortingOrder = null;
        foreach (var part in All)
            part.RestoreSortingOrder();
    }

    public void Dispose()
    {
        foreach (var part in All)
            part.Object.Destroy();
        // Emptied so that a second call finds nothing to destroy.
        _projectiles.Clear();
        _hits.Clear();
        _thrower = null;
    }

    /// <summary>
    /// Prefers the first part that is not busy. With two parts of which the second is idle, that
    /// one is lent and the list stays at two. The root and the scale count only when a part is
    /// made.
    /// </summary>
    T? Lend<T>(List<T> parts, Template? template, Transform root)
        where T : SmileAnimatorBase
    {
        if (parts.Find(part => !part.IsBusy) is { } idle)
            return idle;
        if (template == null)
            return null;
        parts.Add(Create<T>(template, root));
        return parts[^1];
    }

    T Create<T>(Template template, Transform root)
        where T : SmileAnimatorBase
    {
        var part = template.Instantiate<T>(root.Object);
        part.Rescale(scale);
        if (_sortingOrder is { } order)
            part.AdjustSortingOrder(order);
        return part;
    }
}
