namespace Mercavia;

/// <summary>Ends the game when it can't go on, with a word to the player.</summary>
public interface ICriticalErrorHandler
{
    /// <summary>Remembers that the account's answers were forged.</summary>
    IVariable<bool> FatalAccountErrorVariable { get; }

    /// <param name="description">Null says that something went wrong.</param>
    void ShutdownGame(LocaleKey? description = null);
}
