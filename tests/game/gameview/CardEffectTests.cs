/*
 * Takes one card effect through its life on a figure that draws nothing: it is created with its
 * animation names, then given the End and the Exit trigger, with time to play out after each. The
 * loop name decides the course: with an empty one the effect finishes by itself, with a named one
 * it lives until Exit.
 */
using Mercavia.Engine;

namespace Mercavia.Tests.GameView;

public class CardEffectTests
{
    /// <summary>An effect that goes on stays until what it stands for is used up; that its time is over doesn't end it.</summary>
    [Theory]
    [InlineData("hop", "", "glad")]
    [InlineData("hop", "idle", "glad")]
    public void A_figure_plays_its_phases_and_goes(string start, string loop, string end)
    {
        using var game = new TestGame();
        bool isComplete = false;
        SpineCardEffect effect = null!;
        game.Do(() =>
        {
            var body = Sprite.Drawn("body", 10, 10, static _ => { });
            var skeleton = new SceneObject(game.World, "effect").Add<Skeleton>();
            skeleton.Figure = Figurine.Make(body, null, 0);
            effect = (SpineCardEffect)
                skeleton.Object.Add(
                    new SpineCardEffect
                    {
                        SkeletonAnimation = skeleton,
                        StartAnimationName = start,
                        LoopAnimationName = loop,
                        EndAnimationName = end,
                    }
                );
            effect.WaitEvent(CardEffect.CompleteEventName, () => isComplete = true);
        });
        game.Step(20);
        Assert.Equal((loop.Length == 0, loop.Length > 0), (isComplete, effect.Alive()));
        // Without a loop the effect is already gone here, so both triggers also reach a finished
        // one and must change nothing. With "idle", End alone doesn't complete it.
        effect.SetTrigger(AnimatorCardEffect.TriggerType.End);
        game.Step(20);
        Assert.Equal(loop.Length == 0, isComplete);
        effect.SetTrigger(AnimatorCardEffect.TriggerType.Exit);
        game.Step(20);
        Assert.Equal((true, false), (isComplete, effect.Alive()));
    }
}
