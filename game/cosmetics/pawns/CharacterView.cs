using System.Collections;
using System.Numerics;
using Mercavia.Engine;

namespace Mercavia;

/// <summary>What a pawn can do.</summary>
public enum CharacterAnimation
{
    Idle = 0,
    Action = 1,
    Victory = 2,
    BoardActionMoney = 3,
}

/// <summary>
/// A player's figure, on the board or in a window. Left to itself it breathes, and looks about now and then. It stands on 0 and is
/// measured in units of where it stands: of the world on the board, of the canvas in windows.
/// </summary>
public sealed class CharacterView : Component
{
    /// <summary>Above the window that a pawn stands in.</summary>
    const int UiLayerOrder = 201;

    /// <summary>Seconds between two looks about.</summary>
    const float IdleTime = 7, IdleVariation = 4;

    /// <summary>How high it jumps from cell to cell.</summary>
    const float HopHeight = 26 * CellShape.Unit;

    Routine? _animation;
    Tween? _way;

    public required Skeleton Skeleton { get; init; }

    /// <summary>It has arrived where <see cref="Move"/> sent it.</summary>
    public event Action? MovementDone;

    public Vector3 Position => Transform.Position;

    public int SortingOrder
    {
        get => Skeleton.Order;
        set => Skeleton.Order = value;
    }

    /// <summary>Dresses it in a player's colour, for the board or for a window.</summary>
    public void Setup(PlayerColor color, bool isUi)
    {
        Skeleton.Skin = $"Color{(int)color}";
        Skeleton.Layer = isUi ? DrawingLayers.UI : DrawingLayers.Characters;
        Skeleton.Transform.LocalScale = Vector3.One * (isUi ? 1 : CellShape.Unit);
        if (isUi)
            SortingOrder = UiLayerOrder;
    }

    public void SetParent(SceneObject parent) => Object.SetParent(parent, keepWorldPlace: false);

    public void Show() => Object.Active = true;

    public void Hide() => Object.Active = false;

    /// <summary>To a place in the world; at once when that takes no time.</summary>
    public void Move(Vector3 position, float duration)
    {
        _way?.Kill();
        if (duration > 0)
        {
            _way = Transform.MoveTo(position, duration).Then(() => MovementDone?.Invoke());
            return;
        }
        Transform.Position = position;
        MovementDone?.Invoke();
    }

    /// <summary>One jump to a place in the world.</summary>
    public void Hop(Vector3 position, float duration)
    {
        _way?.Kill();
        var from = Transform.Position;
        _way = World.Tweens
            .To(0f, 1, duration, share => Transform.Position = Vector3.Lerp(from, position, share) + new Vector3(0, 4 * share * (1 - share) * HopHeight, 0), this)
            .By(Eases.Linear)
            .Then(() => MovementDone?.Invoke());
    }

    /// <param name="scale">1 looks to the right, -1 to the left.</param>
    public void LookDirection(Vector3 scale) => Skeleton.Transform.LocalScale = Vector3.Abs(Skeleton.Transform.LocalScale) * scale;

    public void MirrorHorizontal() => Transform.LocalScale *= new Vector3(-1, 1, 1);

    /// <summary>Others step back while somebody has his turn.</summary>
    public void SetAlpha(float value) => Skeleton.FadeTo(value, Pace.Change).Alone();

    /// <summary>Plays it once, then goes on idling.</summary>
    public void PlayAnimation(CharacterAnimation animation) => Run(PlayOnce(ClipOf(animation)));

    /// <summary>Rejoices until it is told something else.</summary>
    public void LoopVictoryAnimation()
    {
        _animation?.Stop();
        Skeleton.Play(ClipOf(CharacterAnimation.Victory), loop: true);
    }

    public void Release() => Object.Destroy();

    protected override void OnEnable() => Run(Idle());

    static string ClipOf(CharacterAnimation animation) => animation switch
    {
        CharacterAnimation.Action => "action",
        CharacterAnimation.Victory => "victory",
        CharacterAnimation.BoardActionMoney => "glad",
        _ => "idle",
    };

    void Run(IEnumerator animation)
    {
        _animation?.Stop();
        _animation = Object.ActiveInHierarchy ? StartRoutine(animation) : null;
    }

    IEnumerator PlayOnce(string clip)
    {
        if (Skeleton.Play(clip) is { } track)
            yield return Wait.Seconds(track.Clip.Length);
        yield return Idle();
    }

    IEnumerator Idle()
    {
        while (true)
        {
            Skeleton.Play("idle", loop: true);
            yield return Wait.Seconds(IdleTime + IdleVariation * (2 * World.Random.NextSingle() - 1));
            if (Skeleton.Play("action") is { } look)
                yield return Wait.Seconds(look.Clip.Length);
        }
    }
}
