using System.Numerics;
using Mercavia.Engine;

namespace Mercavia;

/// <inheritdoc cref="IDieView"/>
public sealed class DieView : Component, IDieView
{
    public const string TemplateName = "dieAnimation";

    /// <summary>Pictures of tumbling in a second.</summary>
    const float FramesPerSecond = 24;

    /// <summary>How much larger it looks in the hand than on the board.</summary>
    const float Near = 1.6f;

    SpriteRenderer _renderer = null!,
        _shadow = null!;
    IReadOnlyList<Sprite> _frames = [];
    IDieEffect? _tail,
        _endEffect;
    bool _isTumbling;
    float _frame,
        _scale = 1;

    Vector3 Origin => Object.Parent?.Transform.Position ?? Vector3.Zero;

    public void SetSpritesToAnimator(IReadOnlyList<Sprite> sprites)
    {
        if (sprites.Count > 0)
            _frames = sprites;
    }

    public void SetTail(Template? template) => _tail = template == null ? null : new DieTailEffect(template, Object);

    public void SetEndEffect(Template? template) => _endEffect = template == null ? null : new DieEndEffect(template, Object);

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
        Object.Active = _isTumbling = true;
        _frame = World.Random.Next(_frames.Count);
        StopEndEffect();
    }

    public void Stop()
    {
        _isTumbling = _shadow.Enabled = false;
        StopTailEffect();
        PlayEndEffect();
    }

    public void SetPosition(Vector3 position) => Transform.Position = position;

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
        Transform.Position = ground + new Vector3(0, 4 * share * (1 - share) * arc.Lift, 0);
        Transform.LocalScale = new Vector3(_scale * nearness, _scale * nearness, 1);
        _shadow.Transform.Position = ground;
    }

    protected override void OnUpdate()
    {
        if (!_isTumbling)
            return;
        _frame += World.Clock.Delta * FramesPerSecond;
        _renderer.Sprite = _frames[(int)_frame % _frames.Count];
    }

    [Template(TemplateName, OnBoard = true)]
    static void Build(SceneObject root)
    {
        var die = root.Add<DieView>();
        die._renderer = root.Add<SpriteRenderer>();
        die._shadow = root.AddChild("Shadow").Add<SpriteRenderer>();
        die._shadow.Layer = DrawingLayers.Signs;
        die._shadow.Sprite = Sprite
            .Drawn("Shadow", 80, 50, static canvas => canvas.Spot(40, 25, 24, 11, .32f, 5))
            .Sized(50 * CellShape.Unit);
    }
}
