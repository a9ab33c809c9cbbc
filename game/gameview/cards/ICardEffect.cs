using SkiaSharp;

namespace Mercavia;

/// <summary>What the board shows when a card does its work. It ends by itself, or when its time comes.</summary>
public interface ICardEffect
{
    void SetFlag(string flagName, bool flagValue);

    /// <summary>Brings a lasting effect to its end.</summary>
    void SetTrigger(AnimatorCardEffect.TriggerType triggerType);

    /// <summary>Light in the colour of whoever played the card.</summary>
    void SetColor(SKColor color);

    /// <summary>Calls back at a moment that the effect names.</summary>
    void WaitEvent(string eventName, Action onComplete);
}
