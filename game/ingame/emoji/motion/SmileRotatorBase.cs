using Mercavia.Engine;

namespace Mercavia;

/// <summary>Turns a part of a thrown emoji to where it goes.</summary>
public abstract class SmileRotatorBase : Component
{
    public SmileAnimationOptions Options { get; private set; }

    public virtual void Init(SmileAnimationOptions options) => Options = options;

    public abstract void StartRotation();

    public abstract void StopRotation();
}

/// <summary>Looks the same from all sides.</summary>
public sealed class NullSmileRotator : SmileRotatorBase
{
    public override void StartRotation() { }

    public override void StopRotation() { }
}
