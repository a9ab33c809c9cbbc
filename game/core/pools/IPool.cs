namespace Mercavia;

/// <summary>Lends elements that are used again and again.</summary>
public interface IPool<in TKey, out T>
    where TKey : notnull
{
    T Get(TKey key);

    /// <summary>Takes back and destroys all that was ever made.</summary>
    void Release();
}
