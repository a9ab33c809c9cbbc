namespace Mercavia;

/// <summary>What an animation tells on its way.</summary>
public enum AnimationEventType
{
    Undefined = 0,
    Appeared = 1,
    Disappeared = 2,
    Throw = 3,
    Started = 4,
    Finished = 5,
    Hit = 6,
}
