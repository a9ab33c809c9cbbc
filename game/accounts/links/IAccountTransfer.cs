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

/// <inheritdoc/>
public sealed record AccountTransfer(IAccountData Current, IAccountData New, string Code) : IAccountTransfer;

/// <summary>The balances of an account at one moment.</summary>
public sealed class AccountData(IReadOnlyDictionary<string, int> balances) : IAccountData
{
    public IEnumerable<(string Code, int Amount)> Resources => balances.Select(balance => (balance.Key, balance.Value));
}

public static class AccountDataExtensions
{
    public static int GetCurrency(this IAccountData data, string code) =>
        data.Resources.FirstOrDefault(resource => resource.Code == code).Amount;

    public static int GetChips(this IAccountData data) => data.GetCurrency("ch");

    public static int GetGold(this IAccountData data) => data.GetCurrency("gg");
}
