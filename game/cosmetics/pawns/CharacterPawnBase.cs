/*
 * Carries the movement, placing and mirroring that pawns share, and leaves order, transparency and
 * the drawing itself to subclasses. Two transforms are at work: the pawn's own, which Move and Hop
 * drive, and that of its first child, which LookDirection turns. OnCreate finds the child and then
 * calls OnAwake, where subclasses fetch what they draw with. Setup comes before
 * ApplyOffsetForPreview, which chooses its offset by the source that Setup stored.
 */
using System.Numerics;
using Mercavia.Engine;

namespace Mercavia;

/// <summary>
/// What all pawns have in common, however they are drawn. The figure is the first object below the pawn's own. Places that a template sets
/// move it where it would stand badly; null leaves it where it is.
/// </summary>
public abstract class CharacterPawnBase : Component, ICharacterView
{
    protected const string UILayer = DrawingLayers.UI,
        CharactersLayer = DrawingLayers.Characters;

    /// <summary>Above the window that a pawn stands in.</summary>
    protected const int UiLayerOrder = 201;

    /// <summary>How high it jumps from cell to cell.</summary>
    const float HopHeight = 26 * CellShape.Unit;

    UISource _uiSource;
    CharactersParent _root = null!;
    Transform _childTransform = null!;
    /// <summary>
    /// The movement under way. Move and Hop share it and end it before they start, so that two
    /// tweens don't both write the position.
    /// </summary>
    Tween? _way;

    public event Action? MovementDone;

    public Vector3? ViewOffset { get; init; }

    public Vector3? ViewOffsetForOffers { get; init; }

    public Vector3? ViewOffsetForLeagues { get; init; }

    public (Vector3 Position, Vector3 Scale)? ViewInResultWindow { get; init; }

    /// <summary>Where the figure stands within the pawn, looking right and looking left.</summary>
    public (Vector3 Normal, Vector3 Mirrored)? PositionsOnBoard { get; init; }

    /// <summary>What the offsets move; null moves the pawn itself.</summary>
    public Transform? CenteredChild { get; init; }

    public Vector3 Position => Transform.Position;

    public abstract int SortingOrder { get; set; }

    /// <summary>
    /// Null until Initialize has been called.
    /// </summary>
    protected CharacterDefinition? Definition { get; private set; }

    public void Move(Vector3 position, float duration)
    {
        _way?.Kill();
        if (duration > 0)
        {
            _way = Transform.MoveTo(position, duration).Then(() => MovementDone?.Invoke());
            return;
        }
        // Without a duration MovementDone is raised before Move returns, so whoever waits for it
        // has to subscribe first.
        Transform.Position = position;
        MovementDone?.Invoke();
    }

    public virtual void Hop(Vector3 position, float duration)
    {
        _way?.Kill();
        var from = Transform.Position;
        // The arc 4 * share * (1 - share) is 0 at both ends and 1 halfway: at a share of 0.25 it
        // is 0.75, which lifts the pawn 19.5 * CellShape.Unit above the straight line. It adds
        // nothing at the end, so the pawn lands on the target.
        _way = World
            .Tweens.To(
                0f,
                1,
                duration,
                share => Transform.Position = Vector3.Lerp(from, position, share) + new Vector3(0, 4 * share * (1 - share) * HopHeight, 0),
                this
            )
            .By(Eases.Linear)
            .Then(() => MovementDone?.Invoke());
    }

    public void Release() => Object.Destroy();

    public void Initialize(CharacterDefinition definition) => Definition = definition;

    public virtual void Setup(PlayerColor color, bool isUi, UISource uiSource) => _uiSource = uiSource;

    public void SetParent(SceneObject parent) => Object.SetParent(parent, keepWorldPlace: false);

    public void Show() => Object.Active = true;

    public void Hide() => Object.Active = false;

    public virtual void PlayAnimation(CharacterAnimation animation) { }

    public virtual void LoopVictoryAnimation() { }

    public abstract void SetAlpha(float value, float duration);

    /// <summary>
    /// Multiplies, so a second call turns it back; OverrideScale replaces the scale and with it the
    /// mirroring.
    /// </summary>
    public virtual void MirrorHorizontal() => Transform.LocalScale *= new Vector3(-1, 1, 1);

    public void OverrideScale(Vector3 scale) => Transform.LocalScale = scale;

    public void OverridePosition(Vector3 position) => Transform.Position = position;

    public void LookDirection(Vector3 scale)
    {
        // Replaces the child's scale and leaves the pawn's own alone. An X of 0 or more counts as
        // looking right.
        _childTransform.LocalScale = scale;
        if (PositionsOnBoard is { } places)
            _childTransform.LocalPosition = scale.X < 0 ? places.Mirrored : places.Normal;
    }

    public IParent GetRoot() => _root;

    public virtual void ApplyOffsetForPreview(bool value)
    {
        // Leagues fall back to the offset for offers when they have none of their own; previews
        // use that of offers too.
        var offset = _uiSource switch
        {
            UISource.Leagues => ViewOffsetForLeagues ?? ViewOffsetForOffers,
            UISource.None => ViewOffset,
            _ => ViewOffsetForOffers,
        };
        // The offset replaces the local position and isn't added to it, so repeating the call
        // moves nothing further. False leaves the pawn where it is.
        if (value && offset is { } place)
            (CenteredChild ?? Transform).LocalPosition = place;
    }

    public void ApplyChangesForResultWindow(bool value)
    {
        if (value && ViewInResultWindow is { } view)
            (Transform.LocalPosition, Transform.LocalScale) = view;
    }

    public virtual void EnableMasking() { }

    public virtual void DisableMasking() { }

    /// <summary>
    /// Sealed so that subclasses use OnAwake, by which time root and child are set. The pawn's
    /// object needs at least one child here.
    /// </summary>
    protected sealed override void OnCreate()
    {
        _root = Object.Add<CharactersParent>();
        _childTransform = Object.Children[0].Transform;
        OnAwake();
    }

    protected virtual void OnAwake() { }
}
