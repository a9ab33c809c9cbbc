namespace Mercavia;

/// <summary>A list of texts among the player's data at the backend.</summary>
public interface IPlayerDataReader
{
    event Action PlayerDataReceived;

    /// <summary>What was read or written last; null before the first answer.</summary>
    List<string>? GetData();

    void RequestData();
}

/// <inheritdoc/>
public interface IPlayerDataReaderWriter : IPlayerDataReader
{
    /// <summary>Whether a write has succeeded.</summary>
    event Action<bool> DataWriteResult;

    void WriteData(IEnumerable<string> list);
}
