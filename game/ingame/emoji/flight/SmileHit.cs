namespace Mercavia;

/// <summary>What is to be seen where an emoji has hit, for as long as its animation lasts.</summary>
public sealed class SmileHit : SmileAnimatorBase
{
    protected override IDisposable OnBeforePlay(SmileAnimationOptions options)
    {
        Transform.Position = options.Target.Position;
        return On(AnimationEventType.Finished, () => IsFinished = true);
    }
}
