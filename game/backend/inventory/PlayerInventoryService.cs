/*
 * Holds a local copy of the player's currencies and item stacks, lowered at once when he spends
 * and replaced when the backend answers a refresh. RequestUpdatedData fetches the figures, Take
 * installs them, and PayOwedUpdate then sends one request for the callers who were held back
 * meanwhile. Subtract and ConsumeItem check first, lower the local figure and hand over to Spend,
 * which counts open requests in _requestsAwaiting. Wages from SetWage are withheld from fetched
 * balances until a refresh succeeds with no other owed after it. Listeners learn of changes
 * through the two events.
 */
using Mercavia.Engine;
using Mercavia.Services;

namespace Mercavia;

/// <summary>
/// Keeps the backend's last word on what the player owns. What he spends is gone from here at once, and then confirmed; the backend's figures
/// hold again when nothing is on its way any more.
/// </summary>
public sealed class PlayerInventoryService(IContext context) : Entity(context), IPlayerInventoryService
{
    /// <summary>Some items are called so at the backend only.</summary>
    const string PlayfabItemPreffix = "Item_";

    /// <summary>Spendings that may wait for the backend together.</summary>
    const int MaxSimultaneousRequests = 5;

    static readonly TimeSpan RequestUpdateDataCooldown = TimeSpan.FromSeconds(0.3);

    readonly Dictionary<string, int> _currencies = [];
    readonly List<ItemStack> _stacks = [];
    /// <summary>
    /// Wages already taken off _currencies, which Take has to subtract again each time it loads
    /// fresh balances.
    /// </summary>
    readonly Dictionary<string, int> _wages = [];

    // What was said last: an answer that comes late changes nothing about that.
    readonly Dictionary<string, int> _lastWages = [];
    /// <summary>
    /// Callbacks of held-back callers; PayOwedUpdate swaps in a new list before it sends, so later
    /// callers join the next round.
    /// </summary>
    List<(Action? Success, Action? Failure)> _heldBack = [];
    Routine? _retry;
    long _lastUpdateDataRequestTime;
    int _requestsAwaiting;
    int _requestIndex;
    bool _isUpdateRequestInProgress;
    bool _isNewUpdateRequested;

    /// <summary>
    /// The flag is false after spending and after fetched balances are taken over, true after a
    /// wage is applied or a refresh fails.
    /// </summary>
    public event EventHandler<bool>? CurrencyDataUpdated;

    public event EventHandler? InventoryDataUpdated;

    public InventoryPlatform Id => InventoryPlatform.PlayfabItems;

    BackendClient Client => Context.Get<BackendClient>()!;

    public IReadOnlyCollection<string> GetAllCurrencies() => _currencies.Keys;

    public int GetCurrencyValue(string currencyCode) => _currencies.GetValueOrDefault(currencyCode);

    /// <summary>
    /// The list is a copy but the stacks in it are the live ones, so their Count may change as
    /// items are consumed.
    /// </summary>
    public IEnumerable<IItemsStack> GetItemsStack() => [.. _stacks];

    /// <summary>
    /// Matches the backend's id, so "Item_205" and not the shortened "205" that a stack shows as
    /// Id.
    /// </summary>
    public int GetItemsQuantity(string id) => _stacks.Where(stack => stack.BackendId == id).Sum(stack => stack.Count);

    /// <summary>
    /// The earliest date among the matching stacks; those without a date are skipped, and null
    /// comes back when none has one.
    /// </summary>
    public DateTime? GetExpiredDate(string id) => _stacks.Where(stack => stack.BackendId == id).Min(stack => stack.ExpiredDate);

    public string? GetCustomProperty(IItemsStack stack, string propertyName) =>
        CatalogService.Products.FirstOrDefault(product => product.Id == stack.Id) is { } product
            ? new PlayfabCustomDataProvider(product).GetCustomProperty(propertyName)
            : null;

    public void RequestUpdatedData() => RequestUpdatedData(null, null);

    public void RequestUpdatedData(Action? onSuccess, Action? onFailure)
    {
        // Only a request unanswered for 0.3 seconds or less holds the next one back: an older one
        // no longer blocks, and after an answer there is no waiting.
        if (_isUpdateRequestInProgress && World.Time.GetElapsedTime(_lastUpdateDataRequestTime) <= RequestUpdateDataCooldown)
        {
            Log.Warning("Too many update inventory requests, ignoring");
            _isNewUpdateRequested = true;
            _heldBack.Add((onSuccess, onFailure));
            return;
        }
        _lastUpdateDataRequestTime = World.Time.GetTimestamp();
        _isUpdateRequestInProgress = true;
        // However many have asked, one goes on asking.
        _retry?.Stop();
        string line = $"{nameof(PlayerInventoryService)}.{nameof(RequestUpdatedData)} ({_requestIndex++}). ";
        Log.Info(line + "Begin");
        Client.Invoke(
            World,
            new GetInventory(),
            owned =>
            {
                Log.Info(line + "Success");
                _isUpdateRequestInProgress = false;
                Take(owned);
                // Runs after Take, since SetWage's callback corrects the balances that Take has
                // just loaded.
                onSuccess?.Invoke();
                // Bets that are on the table must outlast the refresh that is still owed.
                if (!PayOwedUpdate())
                    _wages.Clear();
            },
            error =>
            {
                Log.Error($"{line}Failure\n\n{error}");
                _isUpdateRequestInProgress = false;
                CurrencyDataUpdated?.Invoke(this, true);
                InventoryDataUpdated?.Invoke(this, EventArgs.Empty);
                onFailure?.Invoke();
                // An owed request takes the place of the retry. The retry carries no callbacks, as
                // onFailure has already run; when signed out, neither is sent.
                if (Client.IsSignedIn && !PayOwedUpdate())
                    _retry = CoroutineManager.WaitFor(Config.CloudScriptRetryDelay, RequestUpdatedData);
            }
        );
    }

    public void SetWage(string currencyCode, int wage)
    {
        // Noted before asking, so that the answer to an earlier request already applies the newest
        // wage.
        _lastWages[currencyCode] = wage;
        RequestUpdatedData(
            () =>
            {
                if (_currencies.ContainsKey(currencyCode))
                {
                    int last = _lastWages[currencyCode];
                    // Gives back the wage that Take withheld and withholds the newest: with 100
                    // fetched, 10 in _wages and 25 set, Take leaves 90 and this makes it 90 + 10 -
                    // 25 = 75.
                    _currencies[currencyCode] += _wages.GetValueOrDefault(currencyCode) - last;
                    _wages[currencyCode] = last;
                }
                CurrencyDataUpdated?.Invoke(this, true);
            },
            null
        );
    }

    public bool CanSubtract(string currencyCode, int delta) =>
        delta >= 0
        && _requestsAwaiting < MaxSimultaneousRequests
        && _currencies.TryGetValue(currencyCode, out int balance)
        && balance >= delta;

    public bool Subtract(string currencyCode, int delta)
    {
        if (!CanSubtract(currencyCode, delta))
            return false;
        _currencies[currencyCode] -= delta;
        Spend(
            new SubtractCurrency(currencyCode, (uint)delta),
            left => _currencies[left.Currency] = left.Balance,
            () => CurrencyDataUpdated?.Invoke(this, false)
        );
        return true;
    }

    public bool CanConsumeItem(string itemDefinitionId, int amount) =>
        amount >= 0 && GetItemsQuantity(itemDefinitionId) >= amount && _requestsAwaiting < MaxSimultaneousRequests;

    public bool ConsumeItem(string itemDefinitionId, int amount)
    {
        if (!CanConsumeItem(itemDefinitionId, amount))
            return false;
        // FindAll makes a list of its own, so _stacks may change while Spend notifies listeners
        // inside the loop. An amount of 5 over stacks of 3 and 4 takes 3, then 2, with one request
        // each.
        foreach (var stack in _stacks.FindAll(stack => stack.BackendId == itemDefinitionId && stack.Count > 0))
        {
            int part = Math.Min(amount, stack.Count);
            if (part == 0)
                break;
            amount -= part;
            stack.Count -= part;
            Spend(
                new ConsumeItem(stack.InstanceId, (uint)part),
                left =>
                {
                    // Looked up by instance id, because a refresh may have replaced the stack
                    // objects since the request went out.
                    foreach (var same in _stacks.FindAll(same => same.InstanceId == left.InstanceId))
                        same.Count = left.RemainingUses;
                },
                () => InventoryDataUpdated?.Invoke(this, EventArgs.Empty)
            );
        }
        return true;
    }

    /// <summary>Confirms a spending that is already taken off here. If the backend refuses, the next refresh puts it right.</summary>
    void Spend<T>(BackendRequest<T> request, Action<T> take, Action notify)
        where T : notnull
    {
        _requestsAwaiting++;
        notify();
        Client.Invoke(
            World,
            request,
            left =>
            {
                // Only the answer that leaves nothing open is taken over: after spending 10 and
                // then 20 of 100, a first answer of 90 would hide the second spending, as 70 is
                // already shown.
                if (--_requestsAwaiting == 0)
                    take(left);
                notify();
            },
            error =>
            {
                _requestsAwaiting--;
                Log.Error($"The backend refused what was spent: {error}");
                notify();
            }
        );
    }

    void Take(Possessions owned)
    {
        _stacks.Clear();
        _stacks.AddRange(owned.Items.Select(item => new ItemStack(item)));
        InventoryDataUpdated?.Invoke(this, EventArgs.Empty);
        _currencies.Clear();
        foreach (var (code, balance) in owned.Balances)
            _currencies[code] = balance;
        foreach (var (code, wage) in _wages)
            if (_currencies.ContainsKey(code))
                _currencies[code] -= wage;
        CurrencyDataUpdated?.Invoke(this, false);
    }

    /// <summary>Asks once for all who were held back. False when nobody was.</summary>
    bool PayOwedUpdate()
    {
        // With a request already running, held-back callers stay in the list until its answer
        // comes, and true tells that an update is still owed.
        if (!_isNewUpdateRequested || _isUpdateRequestInProgress)
            return _isNewUpdateRequested;
        _isNewUpdateRequested = false;
        var waiting = _heldBack;
        _heldBack = [];
        RequestUpdatedData(
            () => waiting.ForEach(caller => caller.Success?.Invoke()),
            () => waiting.ForEach(caller => caller.Failure?.Invoke())
        );
        return true;
    }

    /// <summary>One piece, or pile of pieces, at the backend.</summary>
    sealed class ItemStack(ItemInstance item) : IItemsStack
    {
        public string BackendId => item.ItemId;

        public string InstanceId => item.InstanceId;

        public string Id { get; } = item.ItemId.StartsWith(PlayfabItemPreffix) ? item.ItemId[PlayfabItemPreffix.Length..] : item.ItemId;

        public int Count { get; set; } = item.RemainingUses ?? 1;

        public InventoryPlatform Platform => InventoryPlatform.PlayfabItems;

        public IReadOnlyList<string> InstanceIds => [item.InstanceId];

        public DateTime? ExpiredDate => item.Expires;
    }
}
