namespace Mercavia;

/// <summary>The kinds of account that the game can be played with.</summary>
public interface IAccountManager
{
    /// <summary>Whichever account the player has at present.</summary>
    IAccountManagement Default { get; }

    IEnumerable<AccountType> Supported { get; }

    /// <summary>Null for a kind that isn't supported.</summary>
    IAccountManagement? Get(AccountType type);
}

/// <summary>What can be done with one kind of account.</summary>
public interface IAccountManagement
{
    IPlayFabAuth Auth { get; }

    IBasicLink Link { get; }
}

/// <inheritdoc/>
public sealed record AccountManagement(IPlayFabAuth Auth, IBasicLink Link) : IAccountManagement;
