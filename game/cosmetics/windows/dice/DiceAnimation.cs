using Mercavia.Engine;

namespace Mercavia;

/// <summary>Throws one die along its way, with all that it leaves behind.</summary>
/// <param name="face">What it shows at rest.</param>
public sealed class DiceAnimation(IDieView die, DiceTrajectory trajectory, Sprite? face)
{
    public IDieView DieView => die;

    public DiceTrajectory Trajectory => trajectory;

    /// <summary>Lays it down, wherever it was.</summary>
    public void Rest()
    {
        die.Transform.Object.World.Tweens.Kill(die.Transform);
        die.SetPosition(trajectory.StartPoint.Transform.Position);
        die.SetSprite(face);
    }

    public void Throw()
    {
        die.Throw();
        die.PlayTailEffect();
    }

    public void MoveUp(Action onComplete) =>
        die.Transform.MoveTo(trajectory.EndPoint.Transform.Position, trajectory.UpDuration).By(trajectory.UpEase).Then(onComplete);

    public void MoveDown(Action onComplete) =>
        die.Transform.MoveTo(trajectory.StartPoint.Transform.Position, trajectory.DownDuration).By(trajectory.DownEase).Then(onComplete);

    /// <summary>It has landed.</summary>
    public void Stop()
    {
        die.Stop();
        die.SetSprite(face);
    }
}
