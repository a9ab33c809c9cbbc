using System.Collections;
using System.Numerics;
using Mercavia.Engine;

namespace Mercavia;

/// <summary>
/// A jointed pawn, as all characters of the game are. Left to itself it breathes, and looks about now and then. Its skins are the colours of
/// the players.
/// </summary>
public class BoneAnimationPawnBase : CharacterPawnBase
{
    /// <summary>How skins are called, before the number of their colour.</summary>
    public const string ColorFormatter = "Color";

    /// <summary>Seconds between two looks about.</summary>
    const float IdleAnimationStateTime = 7,
        IdleAnimationStateTimeVariation = 4;

    Skeleton _skeletonAnimation = null!;
    SpriteMask? _spriteMask;
    Routine? _animationRoutine;

    /// <summary>What the figure's animations are called. It needs the first two.</summary>
    public Dictionary<CharacterAnimation, string> AnimationNames { get; init; } =
        new() { [CharacterAnimation.Idle] = "idle", [CharacterAnimation.Action] = "action" };

    public override int SortingOrder
    {
        get => _skeletonAnimation.Order;
        set => _skeletonAnimation.Order = value;
    }

    public override void Setup(PlayerColor color, bool isUi, UISource uiSource)
    {
        base.Setup(color, isUi, uiSource);
        _skeletonAnimation.Skin = ColorFormatter + (int)color;
        _skeletonAnimation.Layer = isUi ? UILayer : CharactersLayer;
        _skeletonAnimation.Transform.LocalScale = Vector3.One * (isUi ? 1 : CellShape.Unit);
        SortingOrder = UiLayerOrder;
        if (isUi && uiSource != UISource.Offers)
            EnableMasking();
        else
            DisableMasking();
    }

    public override void Hop(Vector3 position, float duration)
    {
        base.Hop(position, duration);
        PlayAnimation(CharacterAnimation.Step);
    }

    public override void PlayAnimation(CharacterAnimation animation)
    {
        if (AnimationNames.TryGetValue(animation, out string? name))
            Run(PlayOnce(name));
    }

    public override void LoopVictoryAnimation()
    {
        _animationRoutine?.Stop();
        _skeletonAnimation.Play(
            AnimationNames.GetValueOrDefault(CharacterAnimation.Victory, AnimationNames[CharacterAnimation.Action]),
            loop: true
        );
    }

    /// <summary>Makes the pawn pale instead: seen through, those on one cell would show all their faces at once.</summary>
    public override void SetAlpha(float value, float duration) =>
        _skeletonAnimation.Effect =
            value >= 1 ? null : new ColorEffect { Grey = (1 - value) / 2, Overlay = Paper.White.Faint((1 - value) * .45f) };

    public override void EnableMasking() => SetMasking(true);

    public override void DisableMasking() => SetMasking(false);

    protected override void OnAwake()
    {
        _skeletonAnimation = Object.GetInChildren<Skeleton>(alsoHidden: true)!;
        _spriteMask = Object.GetInChildren<SpriteMask>(alsoHidden: true);
    }

    // Hiding it has ended what it was doing.
    protected override void OnEnable() => Run(Idle());

    void SetMasking(bool isMasked)
    {
        if (_spriteMask != null)
            _spriteMask.Enabled = isMasked;
    }

    void Run(IEnumerator animation)
    {
        _animationRoutine?.Stop();
        _animationRoutine = Object.ActiveInHierarchy ? StartRoutine(animation) : null;
    }

    IEnumerator PlayOnce(string name)
    {
        if (_skeletonAnimation.Play(name) is { } track)
            yield return Wait.Seconds(track.Clip.Length);
        yield return Idle();
    }

    IEnumerator Idle()
    {
        while (true)
        {
            _skeletonAnimation.Play(AnimationNames[CharacterAnimation.Idle], loop: true);
            yield return Wait.Seconds(IdleAnimationStateTime + IdleAnimationStateTimeVariation * (2 * World.Random.NextSingle() - 1));
            if (_skeletonAnimation.Play(AnimationNames[CharacterAnimation.Action]) is { } look)
                yield return Wait.Seconds(look.Clip.Length);
        }
    }
}
