using Mercavia.Engine;

namespace Mercavia;

/// <summary>The way of one die that is thrown up and falls back.</summary>
/// <param name="StartPoint">Where it rests.</param>
/// <param name="EndPoint">The top of its way.</param>
/// <param name="Value">What it shows at rest.</param>
public sealed record DiceTrajectory(SceneObject StartPoint, SceneObject EndPoint, int Value)
{
    public Ease UpEase { get; init; } = Eases.OutCirc;

    public Ease DownEase { get; init; } = Eases.InCirc;

    /// <summary>Seconds.</summary>
    public float UpDuration { get; init; } = .5f;

    /// <summary>Seconds.</summary>
    public float DownDuration { get; init; } = .5f;
}
