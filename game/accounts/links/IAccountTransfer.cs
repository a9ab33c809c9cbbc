namespace Mercavia;

/// <summary>What an account holds, as far as it matters when it is given up for another.</summary>
public interface IAccountData
{
    IEnumerable<(string Code, int Amount)> Resources { get; }
}

/// <summary>A change to another account that the player still has to confirm.</summary>
public interface IAccountTransfer
{
    IAccountData Current { get; }

    IAccountData New { get; }

    /// <summary>The code that leads to the new one.</summary>
    string Code { get; }
}
