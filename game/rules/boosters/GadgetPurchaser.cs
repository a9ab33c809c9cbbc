namespace Mercavia;

/// <summary>
/// Sells boosters for gold during a match. Nobody waits for the backend to take note of a purchase, so the gold here runs ahead of the
/// account until the backend has caught up.
/// </summary>
public sealed class GadgetPurchaser : IGadgetPurchaser, IDisposable
{
    readonly IGadgetAccount? _account;

    // The balances that the backend will tell after each purchase under way.
    readonly List<int> _expected = [];

    /// <param name="account">Null while nobody is signed in: then there is nothing to buy with.</param>
    public GadgetPurchaser(IGadgetAccount? account)
    {
        _account = account;
        if (account == null)
            return;
        CurrentGold = account.Gold;
        account.Changed += OnAccountChanged;
        account.Refresh();
    }

    /// <summary>One was bought: the backend must know.</summary>
    public event Action<GadgetID>? Purchased;

    public int CurrentGold { get; private set; }

    public int Quantity => 0;

    public int? GetPrice(GadgetID item) => _account?.GetPrice(item);

    public bool CanPurchase(GadgetID item) => GetPrice(item) <= CurrentGold;

    public bool Purchase(GadgetID item)
    {
        if (!CanPurchase(item))
            return false;
        CurrentGold -= GetPrice(item)!.Value;
        _expected.Add(CurrentGold);
        Purchased?.Invoke(item);
        return true;
    }

    public void Dispose()
    {
        if (_account != null)
            _account.Changed -= OnAccountChanged;
    }

    void OnAccountChanged()
    {
        int place = _expected.IndexOf(_account!.Gold);
        if (place >= 0)
        {
            _expected.RemoveRange(0, place + 1);
            return;
        }
        _expected.Clear();
        CurrentGold = _account.Gold;
    }
}
