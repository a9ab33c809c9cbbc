using System.Numerics;
using Mercavia.Engine;

namespace Mercavia;

/// <summary>A die that tumbles through the air over its shadow and lies still with its value up.</summary>
public sealed class DieView : Component
{
    public const string TemplateName = "dieAnimation";

    /// <summary>Pictures of tumbling in a second.</summary>
    const float FramesPerSecond = 24;

    /// <summary>How much larger it looks in the hand than on the board.</summary>
    const float Near = 1.6f;

    /// <summary>Over all signs of the board; over the players' panels.</summary>
    const int OrderOnBoard = 1000, OrderOnPanel = 49_000;

    SpriteRenderer _picture = null!;
    SpriteRenderer _shadow = null!;
    IReadOnlyList<Sprite> _frames = [];
    SceneObject? _tail, _end;
    float _turned, _speed, _size;

    /// <param name="frames">The pictures of a tumbling die.</param>
    /// <param name="tail">Flies behind it; null for nothing.</param>
    /// <param name="end">Happens where it lands.</param>
    internal void Dress(IReadOnlyList<Sprite> frames, Template? tail, Template? end)
    {
        _frames = frames;
        _tail = tail?.Instantiate(Object);
        _end = end?.Instantiate(Object);
        Hide();
    }

    /// <param name="from">In the world.</param>
    internal void Throw(Vector2 from, DiceTarget target, DiceFlight flight)
    {
        World.Tweens.Kill(Object);
        Object.SetParent(target.Parent);
        Transform.Position = new Vector3(from, target.Parent.Transform.Position.Z);
        float size = target.IsOnPanel ? target.Size / _frames[0].Size.X : target.Size;
        _size = size;
        (_picture.Layer, _picture.Order) = target.IsOnPanel ? (DrawingLayers.UI, OrderOnPanel) : (DrawingLayers.Signs, OrderOnBoard);
        _shadow.Enabled = !target.IsOnPanel;
        (_turned, _speed) = (World.Random.Next(_frames.Count), 1);
        Object.Active = true;
        _end?.Active = false;
        foreach (var particles in _tail?.GetAllInChildren<Particles>() ?? [])
            particles.Play();

        float height = World.Camera.Height;
        var bounce = Vector2.Lerp(from, target.Place, DiceFlight.Bounce);
        World.Tweens.Sequence(this)
            .Append(World.Tweens.To(0f, 1, flight.Arc, share => Fly(from, bounce, share, height * DiceFlight.FirstLift, Near + (1 - Near) * share), this).By(Eases.Linear))
            .Append(World.Tweens.To(0f, 1, flight.Arc, share => Fly(bounce, target.Place, share, height * DiceFlight.SecondLift, 1), this).By(Eases.OutQuad));
    }

    /// <summary>Lies still.</summary>
    internal void Land(Sprite? face)
    {
        _speed = 0;
        _picture.Sprite = face;
        _shadow.Enabled = false;
        _end?.Active = true;
        foreach (var particles in _tail?.GetAllInChildren<Particles>() ?? [])
            particles.Stop();
    }

    public void Hide() => Object.Active = false;

    /// <param name="lift">How high it is in the middle of an arc.</param>
    void Fly(Vector2 from, Vector2 to, float share, float lift, float nearness)
    {
        var ground = Vector2.Lerp(from, to, share);
        float height = 4 * share * (1 - share) * lift;
        Transform.Position = new Vector3(ground + new Vector2(0, height), Transform.Position.Z);
        Transform.LocalScale = new Vector3(_size * nearness, _size * nearness, 1);
        _shadow.Transform.Position = new Vector3(ground, Transform.Position.Z);
    }

    protected override void OnUpdate()
    {
        if (_speed == 0)
            return;
        _turned += World.Clock.Delta * FramesPerSecond * _speed;
        _picture.Sprite = _frames[(int)_turned % _frames.Count];
    }

    [Template(TemplateName, OnBoard = true)]
    static void Build(SceneObject root)
    {
        var die = root.Add<DieView>();
        die._shadow = root.AddChild("Shadow").Add<SpriteRenderer>();
        die._shadow.Layer = DrawingLayers.Signs;
        die._shadow.Sprite = Sprite.Drawn("Shadow", 80, 50, static canvas => canvas.Spot(40, 25, 24, 11, .32f, 5)).Sized(50 * CellShape.Unit);
        die._picture = root.AddChild("Picture").Add<SpriteRenderer>();
    }
}
