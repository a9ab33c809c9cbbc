using System.Numerics;
using Mercavia.Engine;

namespace Mercavia;

/// <summary>One arc of a die's flight, over the ground from place to place. Places are measured from whatever it lands on, which may go with the camera.</summary>
/// <param name="Lift">How high the arc is in the middle.</param>
/// <param name="TimeAnimation">Seconds.</param>
public sealed record DiceThrowIteration(Vector3 StartPosition, Vector3 FinishPosition, float Lift, float TimeAnimation);

/// <summary>One die's flight, arc by arc.</summary>
public sealed record DiceData(IReadOnlyList<DiceThrowIteration> Iterations)
{
    public Vector3 InitialPosition => Iterations[0].StartPosition;

    public float TotalTime => Iterations.Sum(arc => arc.TimeAnimation);
}

/// <summary>Plans how dice fly: in two arcs, with a bounce between them shortly before the goal.</summary>
public sealed class DiceViewThrowCalculate(World world, CalculateDiceStartPoint calculateStartPoint)
{
    /// <summary>Seconds of an arc, and how much they differ from die to die.</summary>
    const float ANIM_DURATION = .5f,
        RND_TIME = .2f;

    /// <summary>Share of the way where a die bounces.</summary>
    const float Bounce = .8f;

    /// <summary>How high the arcs are, as shares of the screen's height.</summary>
    const float FirstLift = .1f,
        SecondLift = .04f;

    /// <summary>Distance of the dice in the hand.</summary>
    const float InHand = .8f;

    /// <summary>The flights of all dice of one throw.</summary>
    public IReadOnlyList<DiceData> Calculate(int playerPlace, IReadOnlyList<DiceEndPointData> diceEndPointDatas)
    {
        var hand = calculateStartPoint.GetDiceStartingPointByUIElementID(playerPlace);
        float height = world.Camera.Height;
        DiceData Plan(DiceEndPointData end, int die)
        {
            var start = hand + new Vector3(InHand * (die - (diceEndPointDatas.Count - 1) / 2f), 0, 0);
            var (from, to) = (start - end.Parent.Transform.Position, end.Position - end.Parent.Transform.Position);
            var bounce = Vector3.Lerp(from, to, Bounce);
            float time = ANIM_DURATION + (world.Random.NextSingle() - .5f) * RND_TIME;
            return new DiceData([new(from, bounce, FirstLift * height, time), new(bounce, to, SecondLift * height, time)]);
        }
        return [.. diceEndPointDatas.Select(Plan)];
    }
}
