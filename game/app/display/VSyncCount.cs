namespace Mercavia;

/// <summary>For how many refreshes of the screen a frame waits.</summary>
public enum VSyncCount
{
    DontSync = 0,
    EveryVBlank = 1,
    EverySecondVBlank = 2,
}
