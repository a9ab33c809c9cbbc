namespace Mercavia.Services;

/// <summary>A newer version has changed what is to be opened, for good.</summary>
public sealed class OutgrownException(string message) : IOException(message);
