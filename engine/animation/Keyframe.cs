namespace Mercavia.Engine;

/// <summary>A value that is reached at a time, in seconds from the clip's start.</summary>
/// <param name="Value">Number, place, colour, sprite, flag or text; a colour or sprite may also be given as its text or path.</param>
/// <param name="Ease">The curve of the way here from the key before; none is straight.</param>
public readonly record struct Keyframe(float Time, object? Value, Ease? Ease = null);

/// <summary>A call that a clip makes while it plays: a method of a component, or an event of a skeleton.</summary>
public sealed record TimedCall(float Time, string Name, object? Argument = null);
