namespace Mercavia;

/// <summary>Something that can be used again. It gives itself back.</summary>
public interface IPoolElement<out T>
{
    event Action Released;

    T Object { get; }

    /// <summary>Resets and hides the element, and gives it back.</summary>
    void Release();

    void Destroy();
}
