using System.Numerics;
using Mercavia.Engine;

namespace Mercavia;

/// <summary>Turns a card over.</summary>
static class CardFlip
{
    const float Away = .13f,
        Back = .24f;

    /// <summary>Seconds that a card needs to turn.</summary>
    public const float Time = Away + Back;

    /// <param name="atEdge">Called when nothing of the card is seen: it shows its other side from then on.</param>
    /// <param name="scale">Its size at rest.</param>
    public static void TurnOver(this SceneObject card, Action atEdge, float scale = 1, float delay = 0)
    {
        var world = card.World;
        world.Tweens.Kill(card);
        card.Transform.LocalScale = new Vector3(scale, scale, 1);
        world
            .Tweens.Sequence(card)
            .Rest(delay)
            .Append(card.Transform.ScaleTo(new Vector3(0, scale * 1.05f, 1), Away).By(Eases.InQuad))
            .Call(() =>
            {
                card.World.PlayFx(Sounds.CardFlip);
                atEdge();
            })
            .Append(card.Transform.ScaleTo(scale, Back).By(Eases.OutBack));
    }
}
