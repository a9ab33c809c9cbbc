namespace Mercavia.Engine;

/// <summary>No window can be shown. The message is a sentence for the person at the machine.</summary>
public sealed class WindowException(string message) : Exception(message);
