using System.Numerics;
using Mercavia.Engine;
using SkiaSharp;

namespace Mercavia;

/// <summary>An effect of drawn frames: flags that wave for a moment.</summary>
public sealed class CellEffectView : Component, IOrderableView, IPlayableView
{
    public required VectorClip Clip { get; init; }

    public int Order { get; init; }

    /// <summary>Seconds that it plays.</summary>
    public float Duration => Clip.Duration;

    public void Play()
    {
        Clip.Object.Active = true;
        Clip.Play();
    }

    /// <summary>Adds to all its colours; negative darkens.</summary>
    public void SetColor(Vector4 offset) => (Clip.Multiply, Clip.Add) = (Vector4.One, offset);

    public void SetOrder(int order) => Clip.SetOrder(DrawingLayers.GameField, order);
}

/// <summary>An effect led by an animator.</summary>
public sealed class CellEffectAnimationView : Component, IPlayableView
{
    public required Animator Animator { get; init; }

    public required string AnimationName { get; init; }

    public void Play() => Animator.Play(AnimationName);
}

/// <summary>An effect of a jointed figure.</summary>
public sealed class CellEffectSpineView : Component, IPlayableView
{
    public required Skeleton SpineAnimation { get; init; }

    public required string AnimationName { get; init; }

    public void Play() => SpineAnimation.Play(AnimationName);
}

/// <summary>What plays on a cell when passing it brings something.</summary>
public sealed record EffectSettingsPair(CellPassRewardType Reward, IPlayableView EffectView);

/// <summary>Three rockets that burst over a roof, one after another.</summary>
public sealed class FireworksView : Component, IPlayableView
{
    const int Rockets = 3;
    const float Between = .35f;

    static readonly SKColor[] Colors = [Glaze.Sun.Light, Glaze.Coral.Light, Glaze.Sea.Light, Glaze.Iris.Light, SKColors.White];

    readonly List<Particles> _bursts = [];

    public void Play()
    {
        for (int i = 0; i < Rockets; i++)
        {
            int rocket = i;
            World.Tweens.Sequence(this).Rest(i * Between).Call(() => Burst(rocket));
        }
    }

    protected override void OnCreate()
    {
        for (int i = 0; i < Rockets; i++)
        {
            var burst = new Particles { PlaysAtOnce = false };
            Object.AddChild("Rocket").Add(burst);
            burst.Transform.LocalPosition = new Vector3((i - 1) * .45f, i == 1 ? .35f : 0, 0);
            burst.Sprite = World.Assets.Load<Sprite>("board/Spark");
            burst.Layer = DrawingLayers.Signs;
            (burst.Life, burst.Size, burst.Growth) = ((.5f, .9f), (.6f, 1.1f), .3f);
            (burst.Speed, burst.Pull, burst.Spin) = ((.5f, 1.1f), new Vector2(0, -1), (-180, 180));
            _bursts.Add(burst);
        }
    }

    void Burst(int rocket)
    {
        _bursts[rocket].Colors = [Colors[(rocket + World.Random.Next(Colors.Length)) % Colors.Length], SKColors.White];
        _bursts[rocket].Emit(18);
    }
}
