using Mercavia.Engine;

namespace Mercavia;

/// <summary>Shows one picture after another, again and again.</summary>
public sealed class SimpleSpritesheetAnimation : Component
{
    double _lastUpdTime;
    int _currFrame;

    public IReadOnlyList<Sprite> Sprites { get; set; } = [];

    /// <summary>Pictures a second.</summary>
    public float Framerate { get; set; } = 12;

    protected override void OnUpdate()
    {
        double now = World.Clock.Time;
        if (Sprites.Count == 0 || now - _lastUpdTime <= 1 / Framerate)
            return;
        Get<SpriteRenderer>().SetSprite(Sprites[_currFrame++ % Sprites.Count]);
        _lastUpdTime = now;
    }
}
