namespace Mercavia;

/// <summary>Something that beats between <see cref="Initialize"/> and <see cref="Release"/>.</summary>
public interface ITickable
{
    /// <summary>Tells the seconds since the last beat.</summary>
    event EventHandler<float> Tick;

    void Initialize();

    void Release();
}
