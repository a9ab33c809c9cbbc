namespace Mercavia;

/// <summary>A list of texts among the player's data at the backend.</summary>
public interface IPlayerDataReaderWriter
{
    event Action PlayerDataReceived;

    /// <summary>Whether a write has succeeded.</summary>
    event Action<bool> DataWriteResult;

    /// <summary>What was read or written last; null before the first answer.</summary>
    List<string>? GetData();

    void RequestData();

    void WriteData(IEnumerable<string> list);
}
