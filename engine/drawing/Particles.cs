using System.Numerics;
using SkiaSharp;

namespace Mercavia.Engine;

/// <summary>Throws many small sprites that fly, fade and vanish: sparks, snow, the tail of a flying die.</summary>
public sealed class Particles : Component
{
    readonly List<Particle> _all = new();
    float _due;
    double _ends;

    public Sprite? Sprite { get; set; }

    public string Layer { get; set; } = Drawing.DefaultLayer;

    public int Order { get; set; }

    /// <summary>How many appear in a second while it plays.</summary>
    public float Rate { get; set; } = 10;

    /// <summary>Seconds that one lives.</summary>
    public Between Life { get; set; } = 1;

    /// <summary>How large one is, as a multiple of the sprite.</summary>
    public Between Size { get; set; } = 1;

    /// <summary>What its size is multiplied by when it vanishes.</summary>
    public float Growth { get; set; } = 1;

    /// <summary>Where one flies: degrees counter-clockwise, 0 to the right.</summary>
    public Between Direction { get; set; } = (0, 360);

    /// <summary>Units in a second.</summary>
    public Between Speed { get; set; } = 100;

    /// <summary>How it first stands, and how it turns, in degrees and degrees a second.</summary>
    public Between Angle { get; set; }

    public Between Spin { get; set; }

    /// <summary>What the speed changes by in a second.</summary>
    public Vector2 Pull { get; set; }

    /// <summary>They appear anywhere in a box of this size around the object.</summary>
    public Vector2 Area { get; set; }

    /// <summary>Each takes one of these.</summary>
    public IReadOnlyList<SKColor> Colors { get; set; } = [SKColors.White];

    /// <summary>They stay behind when the object moves on.</summary>
    public bool Trails { get; set; }

    /// <summary>Seconds after which it stops by itself; 0 plays on.</summary>
    public float Duration { get; set; }

    /// <summary>Plays whenever the object is shown.</summary>
    public bool PlaysAtOnce { get; set; } = true;

    public bool Playing { get; private set; }

    /// <summary>How many are to be seen.</summary>
    public int Count => _all.Count(particle => particle.Alive);

    public void Play()
    {
        Playing = true;
        _due = 0;
        _ends = Duration > 0 ? World.Clock.Time + Duration : double.PositiveInfinity;
    }

    /// <summary>No more appear; those in flight live to their end.</summary>
    public void Stop() => Playing = false;

    public void Clear() => _all.ForEach(particle => particle.End());

    public void Emit(int count)
    {
        // Of a few sizes, since those that are as large as another share its picture.
        const int Sizes = 12;
        for (; count > 0; count--)
            Emit(Colors[World.Random.Next(Colors.Count)], Size.At(MathF.Round(World.Random.NextSingle() * Sizes) / Sizes));
    }

    /// <summary>Throws a single one, whether it plays or not.</summary>
    public void Emit(SKColor color, float size)
    {
        if (Sprite == null || Destroyed)
            return;
        var particle = _all.Find(p => !p.Alive);
        if (particle == null)
            _all.Add(particle = new Particle(this));
        particle.Begin(color, size);
    }

    protected override void OnEnable()
    {
        if (PlaysAtOnce)
            Play();
    }

    protected override void OnDisable()
    {
        Stop();
        Clear();
    }

    protected override void OnUpdate()
    {
        float seconds = World.Clock.Delta;
        foreach (var particle in _all)
            particle.Live(seconds);
        if (!Playing)
            return;
        // Who sleeps for hours finds no more than are usually there: all others would have vanished meanwhile.
        _due += Rate * Math.Min(seconds, Life.Most);
        Emit((int)_due);
        _due -= (int)_due;
        if (World.Clock.Time >= _ends)
            Stop();
    }

    protected override void OnDestroy() => _all.ForEach(particle => particle.Renderer.Object.Destroy());

    /// <summary>One of them. It is used again when it has vanished: showing nothing costs less than leaving the drawing order.</summary>
    sealed class Particle(Particles owner)
    {
        Vector2 _place,
            _speed;
        Vector3 _start;
        float _age,
            _life,
            _size,
            _spin;
        SKColor _color;

        public SpriteRenderer Renderer { get; } = owner.Object.AddChild("particle").Add<SpriteRenderer>();

        public bool Alive => _age < _life;

        public void Begin(SKColor color, float size)
        {
            var random = owner.World.Random;
            float way = owner.Direction.Draw(random) * (MathF.PI / 180);
            (_age, _life, _size, _color) = (0, Math.Max(.001f, owner.Life.Draw(random)), size, color);
            _place = new Vector2(random.NextSingle() - .5f, random.NextSingle() - .5f) * owner.Area;
            _speed = new Vector2(MathF.Cos(way), MathF.Sin(way)) * owner.Speed.Draw(random);
            _spin = owner.Spin.Draw(random);
            _start = owner.Transform.Position;
            Renderer.Transform.LocalRotation = owner.Angle.Draw(random);
            Renderer.Sprite = owner.Sprite;
            Renderer.Layer = owner.Layer;
            Renderer.Order = owner.Order;
            Show();
        }

        public void Live(float seconds)
        {
            if (!Alive)
                return;
            _age += seconds;
            _place += _speed * seconds;
            _speed += owner.Pull * seconds;
            Renderer.Transform.LocalRotation += _spin * seconds;
            Show();
        }

        public void End()
        {
            _age = _life;
            if (!Renderer.Destroyed)
                Show();
        }

        void Show()
        {
            float share = Math.Min(1, _age / _life);
            // Appears quickly, fades over its last third.
            float opacity = Math.Min(Math.Min(1, share * 10 + .1f), (1 - share) * 3);
            Renderer.Color = _color.WithAlpha((byte)(_color.Alpha * Math.Clamp(opacity, 0, 1)));
            if (!Alive)
                return;
            float size = _size * (1 + (owner.Growth - 1) * share);
            Renderer.Transform.LocalScale = new Vector3(size, size, 1);
            Renderer.Transform.LocalPosition = new Vector3(_place, 0);
            if (owner.Trails)
                Renderer.Transform.Position += _start - owner.Transform.Position;
        }
    }
}
