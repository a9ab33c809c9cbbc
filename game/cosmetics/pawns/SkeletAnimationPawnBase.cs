/*
 * Shows a pawn in its player's colour by keeping one group of objects per colour and hiding the
 * others. OnAwake must gather the renderers before Setup runs, since layer, order and fading all
 * go through that array. Setup then shows the colour's group and sets layer and order on all
 * renderers, hidden ones too, so a later SetupColor needs no second pass. Subclasses only say how
 * the groups are found.
 */
using Mercavia.Engine;

namespace Mercavia;

/// <summary>A pawn that has a set of pictures for each colour, of which one set shows.</summary>
public abstract class SkeletAnimationPawnBase : CharacterPawnBase
{
    IColorGroup[]? _instances;
    SpriteRenderer[] _allSpriteRenderers = [];
    int _order;

    /// <summary>The colours' own objects. Asked for once, while all of them show.</summary>
    protected abstract IEnumerable<IColorGroup> ColorsProvider { get; }

    public override int SortingOrder
    {
        get => _order;
        set
        {
            // Shifts by the difference, so the pictures keep their order among themselves: 3 and 5
            // become 13 and 15 when the value goes from 0 to 10.
            foreach (var renderer in _allSpriteRenderers)
                renderer.Order += value - _order;
            _order = value;
        }
    }

    public override void Setup(PlayerColor color, bool isUi, UISource uiSource)
    {
        base.Setup(color, isUi, uiSource);
        SetupColor(color);
        if (isUi)
            SortingOrder = UiLayerOrder;
        foreach (var renderer in _allSpriteRenderers)
            renderer.Layer = isUi ? UILayer : CharactersLayer;
    }

    public void SetupColor(PlayerColor color)
    {
        // The list is kept because Show hides groups, and a later search that skips hidden objects
        // would miss them.
        foreach (var group in _instances ??= [.. ColorsProvider])
            group.Show(group.Color == color);
    }

    public override void SetAlpha(float value, float duration)
    {
        foreach (var renderer in _allSpriteRenderers)
            renderer.FadeTo(value, duration).Alone();
    }

    protected override void OnAwake() => _allSpriteRenderers = [.. Object.GetAllInChildren<SpriteRenderer>(alsoHidden: true)];
}

/// <summary>Its colours' objects are called like the colours.</summary>
public sealed class SkeletAnimationPawn : SkeletAnimationPawnBase
{
    protected override IEnumerable<IColorGroup> ColorsProvider => Below(Object);

    static IEnumerable<IColorGroup> Below(SceneObject part)
    {
        // Names must match the enum's spelling and case.
        if (Enum.TryParse<PlayerColor>(part.Name, out var color) && color != PlayerColor.Undefined)
            yield return new ColorGroup(color, part);
        foreach (var group in part.Children.Where(child => child.Active).SelectMany(Below))
            yield return group;
    }
}

/// <summary>Its colours' objects are marked by components.</summary>
public sealed class SkeletalAnimationPawn : SkeletAnimationPawnBase
{
    protected override IEnumerable<IColorGroup> ColorsProvider =>
        Object.GetAllInChildren<IColorGroup>().Where(group => group.Color != PlayerColor.Undefined);
}
