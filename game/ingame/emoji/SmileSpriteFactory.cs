using Mercavia.Engine;

namespace Mercavia;

/// <summary>Knows the pictures of the emoji that players show, and which pack each is in.</summary>
public static class SmileSpriteFactory
{
    /// <summary>In the order of <see cref="Smile"/>.</summary>
    static readonly Picture[] Pictures =
    [
        Emoji.GrinningFaceWithSmilingEyes,
        Emoji.FaceWithTearsOfJoy,
        Emoji.SmilingFaceWithHeartEyes,
        Emoji.SmilingFaceWithSunglasses,
        Emoji.WinkingFace,
        Emoji.PartyingFace,
        Emoji.StarStruck,
        Emoji.ThinkingFace,
        Emoji.SleepingFace,
        Emoji.CryingFace,
        Emoji.AngryFace,
        Emoji.ExplodingHead,
        Emoji.FaceScreamingInFear,
        Emoji.FaceBlowingAKiss,
        Emoji.ThumbsUp,
        Emoji.ClappingHands,
        Emoji.Crown,
        Emoji.Trophy,
        Emoji.MoneyBag,
        Emoji.Balloon,
        Emoji.Rose,
        Emoji.HotBeverage,
        Emoji.Comet,
        Emoji.PartyPopper,
    ];

    /// <summary>Nothing for one that other clients know and this one doesn't.</summary>
    public static Picture Create(Smile smile) => Pictures.ElementAtOrDefault((int)smile - 1);

    /// <summary>Pack 0 is everybody's.</summary>
    public static int PackOf(Smile smile) => int.TryParse(smile.ToString().Split('_').ElementAtOrDefault(1), out int pack) ? pack : 0;
}
