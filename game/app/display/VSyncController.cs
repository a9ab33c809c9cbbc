namespace Mercavia;

/// <summary>Makes frames wait for the screen, or not, as the player chose.</summary>
sealed class VSyncController(IContext context) : Entity(context)
{
    public void Start()
    {
        SetVSyncCount(Variables.VSyncCount);
        Variables.VSyncCountChanged += (_, count) => SetVSyncCount(count);
    }

    void SetVSyncCount(VSyncCount count)
    {
        World.Screen.VSync = (int)count;
        Log.Info($"VSyncCount set to {count}");
    }
}
