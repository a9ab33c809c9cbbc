using System.Numerics;
using Mercavia.Engine;

namespace Mercavia;

/// <summary>Lets the parts of a player's card come in one after another. It sits on the card, and does so once each time that the card appears.</summary>
public sealed class UIPlayerInfoPanelAnimator : Component
{
    /// <summary>Seconds for each part, and from one to the next.</summary>
    const float AnimationTime = .45f,
        AnimationStepDelay = .15f;

    /// <summary>How far words come from.</summary>
    const float Way = 90;

    const float AvatarAppearanceScale = .2f;

    bool _stateSet;

    /// <summary>It grows from its middle, where its pivot should be.</summary>
    public required Avatar Avatar { get; init; }

    public required Text Name { get; init; }

    /// <summary>Null for a card that tells no sum.</summary>
    public Component? Balance { get; init; }

    public required Text Wins { get; init; }

    /// <summary>Call it when all parts are in their places.</summary>
    public void StartAnimations()
    {
        if (_stateSet)
            return;
        _stateSet = true;
        Avatar.Transform.LocalScale = new Vector3(AvatarAppearanceScale, AvatarAppearanceScale, 1);
        Avatar.Transform.ScaleTo(1, AnimationTime).By(Eases.OutBack).Alone();
        SlideIn(Name, 0);
        if (Balance != null)
            SlideIn(Balance, AnimationStepDelay);
        FadeIn(Wins, AnimationStepDelay * 2);
    }

    protected override void OnDisable() => _stateSet = false;

    static void SlideIn(Component part, float delay)
    {
        var place = part.Rect.AnchoredPosition;
        part.Rect.AnchoredPosition = place + new Vector2(Way, 0);
        part.Rect.SlideTo(place, AnimationTime).After(delay).Alone();
        FadeIn(part, delay);
    }

    static void FadeIn(Component part, float delay)
    {
        var group = part.Object.GetOrAdd<OpacityGroup>();
        group.Opacity = 0;
        group.FadeTo(1, AnimationTime).After(delay).Alone();
    }
}
