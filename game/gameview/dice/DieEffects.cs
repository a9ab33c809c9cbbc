/*
 * Switches the looks a die carries on and off through one contract. Both classes instantiate their
 * template for the die in the constructor and leave it hidden until StartEffect. They end
 * differently: the landing mark vanishes at once, while the tail only stops emitting.
 */
using Mercavia.Engine;

namespace Mercavia;

/// <summary>What a die brings with it.</summary>
public interface IDieEffect
{
    Transform RootTransform { get; }

    /// <summary>From its beginning, also while it plays.</summary>
    void StartEffect();

    void StopEffect();
}

/// <summary>Shows where a die has landed.</summary>
public sealed class DieEndEffect : IDieEffect
{
    readonly SceneObject _rootObject;

    public DieEndEffect(Template template, SceneObject die)
    {
        _rootObject = template.Instantiate(die);
        StopEffect();
    }

    public Transform RootTransform => _rootObject.Transform;

    public void StartEffect() => _rootObject.Active = true;

    public void StopEffect() => _rootObject.Active = false;
}

/// <summary>Follows a flying die. What it has thrown fades by itself.</summary>
public sealed class DieTailEffect : IDieEffect
{
    readonly SceneObject _rootObj;
    readonly Particles[] _emiters;
    readonly Animator[] _animators;

    public DieTailEffect(Template template, SceneObject die)
    {
        _rootObj = template.Instantiate(die);
        // Gathered once, hidden ones included, so that StartEffect and StopEffect reach the same
        // emitters; any added to the root later are missed.
        _emiters = [.. _rootObj.GetAllInChildren<Particles>(alsoHidden: true)];
        _animators = [.. _rootObj.GetAllInChildren<Animator>(alsoHidden: true)];
        _rootObj.Active = false;
    }

    public Transform RootTransform => _rootObj.Transform;

    public void StartEffect()
    {
        _rootObj.Active = true;
        foreach (var emitter in _emiters)
            emitter.Play();
        foreach (var animator in _animators)
            animator.Restart();
    }

    public void StopEffect()
    {
        // The root stays active here, since hiding it would also take away the particles already
        // in the air.
        foreach (var emitter in _emiters)
            emitter.Stop();
    }
}
