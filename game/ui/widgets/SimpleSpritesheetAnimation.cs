using Mercavia.Engine;

namespace Mercavia;

/// <summary>Shows one picture after another, again and again.</summary>
public sealed class SimpleSpritesheetAnimation : Component
{
    float _frame;

    public IReadOnlyList<Sprite> Sprites { get; set; } = [];

    /// <summary>Pictures a second.</summary>
    public float Framerate { get; set; } = 12;

    /// <summary>Begins anew with any of the pictures.</summary>
    public void Play()
    {
        _frame = World.Random.Next(Sprites.Count);
        Enabled = true;
    }

    protected override void OnUpdate()
    {
        if (Sprites.Count == 0)
            return;
        _frame = (_frame + World.Clock.Delta * Framerate) % Sprites.Count;
        Get<SpriteRenderer>().SetSprite(Sprites[(int)_frame]);
    }
}
