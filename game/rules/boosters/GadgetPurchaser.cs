namespace Mercavia;

/// <summary>
/// Buys boosters with gold during a match. The backend is told of each purchase but not waited for, so the gold here runs ahead of the
/// account until the backend has caught up.
/// </summary>
public sealed class GadgetPurchaser : Entity, IGadgetPurchaser, IDisposable
{
    readonly IGadgetAccount? _account;

    // The balances that the backend will tell after each purchase under way.
    readonly List<int> _expected = [];

    /// <param name="account">Null while nobody is signed in: then there is nothing to buy with.</param>
    public GadgetPurchaser(IContext context, IGadgetAccount? account)
        : base(context)
    {
        _account = account;
        if (account == null)
            return;
        CurrentGold = account.Gold;
        account.Changed += OnAccountChanged;
        account.Refresh();
    }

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
        GameService.ExecuteCloudScript(
            CloudScripts
                .PurchaseGadget.WithPayload(item.ToString())
                .OnSuccess(_account!.Refresh)
                .OnFailure(error => Log.Error($"{item} wasn't bought: {error}"))
        );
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
