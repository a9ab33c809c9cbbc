using Mercavia.Engine;
using SkiaSharp;

namespace Mercavia;

/// <summary>An effect led by an animator, whose clips raise its events and end it.</summary>
public sealed class AnimatorCardEffect : CardEffect
{
    /// <summary>How a lasting effect is brought to its end.</summary>
    public enum TriggerType
    {
        /// <summary>What it stood for is used up.</summary>
        Exit = 0,

        /// <summary>Its time is over.</summary>
        End = 1,
    }

    public required Animator Animator { get; init; }

    /// <summary>Glass and rays with a breath of the player's colour.</summary>
    public IReadOnlyList<ColorMaskedSprite> ColorMaskedSprites { get; init; } = [];

    public Particles? Sparks { get; init; }

    public override void SetColor(SKColor color)
    {
        Sparks?.Colors = [color, SKColors.White];
        foreach (var sprite in ColorMaskedSprites)
            sprite.SetMaskColor(color.Lit(.4f));
    }

    public override void SetFlag(string flagName, bool flagValue)
    {
        if (Animator.Alive())
            Animator[flagName] = flagValue;
    }

    public override void SetTrigger(TriggerType triggerType)
    {
        if (Animator.Alive())
            Animator.Pull(triggerType.ToString());
    }

    // Called by the clips.
    void DestroySelf()
    {
        World.Log.Info("CardEffect. DestroySelf: " + Object.Name);
        Object.Destroy();
    }
}
