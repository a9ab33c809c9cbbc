/*
 * Moves, tumbles and deforms one die along a planned flight. Build wires up the renderer,
 * animation and shadow; the setters then supply pictures, scale and effects. The timed Throw only
 * schedules: a callback shows the die, and one tween per arc calls Fly with its progress. Landing
 * isn't scheduled with it, so the caller has to call Stop, which ends the tumbling and swaps the
 * tail for the end effect.
 */
using System.Numerics;
using Mercavia.Engine;
using SkiaSharp;

namespace Mercavia;

/// <inheritdoc cref="IDieView"/>
public sealed class DieView : Component, IDieView
{
    public const string TemplateName = "dieAnimation";

    /// <summary>Pictures of tumbling in a second: in the air, and once it has touched the ground.</summary>
    const float FastTumbling = 26,
        SlowTumbling = 13;

    /// <summary>Seconds in which a die takes its shape again after it has hit the ground.</summary>
    const float ImpactTime = .2f;

    /// <summary>How much larger it looks in the hand than on the board.</summary>
    const float Near = 1.6f;

    SpriteRenderer _renderer = null!,
        _shadow = null!;
    SimpleSpritesheetAnimation _animator = null!;
    IDieEffect? _tail,
        _endEffect;
    /// <summary>
    /// Base size, kept apart from the transform because Fly and Stop multiply their own deformation
    /// by it.
    /// </summary>
    float _scale = 1;

    /// <summary>
    /// Read anew at each use, so a flight follows its parent when that moves; without a parent,
    /// places count as world positions.
    /// </summary>
    Vector3 Origin => Object.Parent?.Transform.Position ?? Vector3.Zero;

    public void SetSpritesToAnimator(IReadOnlyList<Sprite> sprites)
    {
        if (sprites.Count > 0)
            _animator.Sprites = sprites;
    }

    public void SetTail(Template? template) => _tail = template == null ? null : new DieTailEffect(template, Object);

    public void SetEndEffect(Template? template)
    {
        _endEffect = template == null ? null : new DieEndEffect(template, Object);
        // A template whose root carries its own figures takes over the role; the wrapper has then
        // served only to instantiate and hide it.
        if (_endEffect?.RootTransform.Object.Get<DieEndSkeletonEffect>() is { } figures)
            _endEffect = figures;
    }

    public void SetSprite(Sprite? sprite) => _renderer.Sprite = sprite;

    public void SetScale(float scale)
    {
        _scale = scale;
        Transform.LocalScale = new Vector3(scale, scale, 1);
    }

    public void SetParent(SceneObject parent) => Object.SetParent(parent);

    public void PlayEndEffect() => _endEffect?.StartEffect();

    public void StopEndEffect() => _endEffect?.StopEffect();

    public void PlayTailEffect() => _tail?.StartEffect();

    public void StopTailEffect() => _tail?.StopEffect();

    public void Throw()
    {
        Object.Active = true;
        _animator.Framerate = FastTumbling;
        _animator.Play();
        // Ends the springing back that Stop began, which would otherwise go on changing the scale
        // during the new flight.
        World.Tweens.Kill(Transform);
        StopEndEffect();
    }

    public void Stop()
    {
        _animator.Enabled = _shadow.Enabled = false;
        StopTailEffect();
        PlayEndEffect();
        // Starts wide and flat, then springs back: at a scale of .5 it goes from .61 by .37 to .5.
        Transform.LocalScale = new Vector3(1.22f, .74f, 1) * _scale;
        Transform.ScaleTo(_scale, ImpactTime).By(Eases.OutBack);
    }

    public void SetPosition(Vector3 position) => Transform.Position = position;

    /// <summary>
    /// Arcs follow one another without a gap: with a start of 2 and arcs of .5 seconds, they begin
    /// at 2 and 2.5.
    /// </summary>
    public void Throw(DiceData data, ITimeline timeline, double startTime)
    {
        timeline.Add(
            () =>
            {
                Throw();
                _shadow.Enabled = true;
                SetPosition(Origin + data.InitialPosition);
                PlayTailEffect();
            },
            startTime
        );
        foreach (var (i, arc) in data.Iterations.Index())
        {
            bool isFirst = i == 0;
            timeline.Add(
                World
                    .Tweens.To(0f, 1, arc.TimeAnimation, share => Fly(arc, share, isFirst ? Near + (1 - Near) * share : 1), this)
                    .By(isFirst ? Eases.Linear : Eases.OutQuad),
                startTime
            );
            startTime += arc.TimeAnimation;
        }
    }

    public void Hide() => Object.Active = false;

    public void Release() => Object.Destroy();

    public void SetSortingOrder(string layer, int order) => (_renderer.Layer, _renderer.Order) = (layer, order);

    /// <param name="nearness">How much larger it looks than where it lands.</param>
    void Fly(DiceThrowIteration arc, float share, float nearness)
    {
        var ground = Origin + Vector3.Lerp(arc.StartPosition, arc.FinishPosition, share);
        // A parabola that is 0 at both ends and 1 in the middle; a quarter of the way gives .75 of
        // the lift.
        float height = 4 * share * (1 - share);
        Transform.Position = ground + new Vector3(0, height * arc.Lift, 0);
        // It gives where it hits the ground, and its shadow draws together there.
        bool bounces = nearness == 1;
        // Strongest at the start of the arc and gone after a sixth of it: .22 at share 0, .11 at a
        // twelfth.
        float squash = bounces ? .22f * MathF.Max(0, 1 - share * 6) : 0;
        Transform.LocalScale = new Vector3(1 + squash, 1 - squash, 1 / (_scale * nearness)) * (_scale * nearness);
        // Set after the die has moved, because the shadow is its child and would otherwise be
        // carried up with it.
        _shadow.Transform.Position = ground;
        _shadow.Color = SKColors.White.Faint(1 - .6f * height);
        if (bounces)
            _animator.Framerate = SlowTumbling;
    }

    [Template(TemplateName, OnBoard = true)]
    static void Build(SceneObject root)
    {
        var die = root.Add<DieView>();
        die._renderer = root.Add<SpriteRenderer>();
        die._animator = root.Add<SimpleSpritesheetAnimation>();
        die._animator.Enabled = false;
        die._shadow = root.AddChild("Shadow").Add<SpriteRenderer>();
        die._shadow.Layer = DrawingLayers.Signs;
        die._shadow.Sprite = Sprite
            .Drawn("Shadow", 80, 50, static canvas => canvas.Spot(40, 25, 24, 11, .32f, 5))
            .Sized(50 * CellShape.Unit);
    }
}
