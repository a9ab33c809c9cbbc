namespace Mercavia.Engine;

/// <summary>How a world's frames come into a window.</summary>
abstract class WindowSurface : IDisposable
{
    /// <summary>What draws; null where the processor does it.</summary>
    public virtual GraphicsDevice? Device => null;

    /// <summary>Brings the window up to date; false when nothing changed, so that nothing had to be done.</summary>
    public abstract bool Show(World world);

    protected bool Lost { get; set; }

    /// <summary>The system has lost what the window showed.</summary>
    public void ShowAgain() => Lost = true;

    /// <summary>Waits for the monitor before a frame shows, if it can.</summary>
    public virtual bool SetVSync(int pictures) => false;

    public abstract void Dispose();
}
