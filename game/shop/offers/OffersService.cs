using Mercavia.Services;
using R3;

namespace Mercavia;

/// <summary>Knows what is offered to the player at present, and buys it.</summary>
public sealed class OffersService : Entity, IDisposable
{
    /// <summary>Player data that tell the backend which offer he sees while he buys its key.</summary>
    const string LastTry = "LastOfferPurchaseTryID";

    readonly ReactiveProperty<OfferPreset?> _offer = new(null);
    IDisposable? _update;
    int _requests;

    public OffersService(IContext context)
        : base(context)
    {
        GameService.ExecuteAfterEachLogin(RequestActive);
        ApplicationEvents.ApplicationFocusChanged += OnFocusChanged;
        // The game may have ended between the payment and what it was for.
        ExchangeExisting(static () => { }, static () => { }, static () => { }, isAwaited: false);
    }

    /// <summary>Null while there is none, or while it's asked for.</summary>
    public ReadOnlyReactiveProperty<OfferPreset?> Offer => _offer;

    /// <summary>Nobody knows yet how the last purchase went.</summary>
    public bool IsBuying => BackendStore.TransactionIsInProgress || Orders.IsOpen(CloudScripts.ExchangeRMKeyForOfferContent.Name);

    public void DropActive() => _offer.Value = null;

    /// <summary>Asks for the present offer. It's asked for again when it ends, and until there is an answer.</summary>
    public void RequestActive()
    {
        Log.Info("#offers requesting active offer");
        _update?.Dispose();
        DropActive();
        int request = ++_requests;
        GameService.ExecuteCloudScript(
            CloudScripts
                .GetActiveOfferJson.OnSuccess(offer =>
                {
                    if (request != _requests)
                        return;
                    var left = TimeProvider.TillTime(offer.EndsAt);
                    Log.Info($"#offers next update in {left}");
                    UpdateIn(left);
                    if (offer.IsEmpty)
                        Log.Info($"#offers offer '{offer.ID}' is empty: probably, player contains all preset items");
                    else
                        _offer.Value = offer;
                })
                .OnFailure(error =>
                {
                    if (request != _requests)
                        return;
                    Log.Error("#offers failed to get active offer JSON: " + error);
                    UpdateIn(TimeSpan.Zero);
                })
        );
    }

    /// <summary>Never at once: a clock that is wrong would let it ask without end.</summary>
    void UpdateIn(TimeSpan time)
    {
        var pause = Config.OffersRequestRepeatOnFailure;
        _update = TimeProvider.WaitFor(time > pause ? time : pause).Subscribe(_ => RequestActive());
    }

    void OnFocusChanged(object? sender, bool isFocused)
    {
        if (GameService.IsLoggedIn)
            RequestActive();
        else
            Log.Info($"{this} can't update offers while not logged in");
    }

    /// <summary>
    /// Pays for an offer and hands over what is in it. Where an earlier one was paid for and never came, the player gets that instead, and
    /// pays nothing.
    /// </summary>
    public void Purchase(OfferPreset offer, Action onSuccess, Action onFailure)
    {
        Log.Info("#offers purchase offer: " + offer.ID);
        ExchangeExisting(onSuccess, () => Buy(offer, onSuccess, onFailure), onFailure);
    }

    void Buy(OfferPreset offer, Action onSuccess, Action onFailure)
    {
        Log.Info("#offers purchasing store product required: " + offer.ProductForPurchase);
        GameService.UpdatePlayerData(new Dictionary<string, string?> { [LastTry] = offer.ID }, isWritten =>
        {
            if (isWritten && BackendStore.Products.FirstOrDefault(product => product.Id == offer.ProductForPurchase) is { } key)
                key.Purchase(() => Exchange(offer.ID, onSuccess, onFailure), onFailure);
            else
                onFailure();
        });
    }

    /// <summary>Hands over what was paid for.</summary>
    void Exchange(string offerID, Action onSuccess, Action onFailure)
    {
        Log.Info($"#offers offer '{offerID}' exchange started");
        GameService.ExecuteCloudScript(
            CloudScripts
                .ExchangeRMKeyForOfferContent.WithPayload(new OfferKey(offerID))
                .OnSuccess(contents =>
                {
                    Log.Info($"#offers offer '{offerID}' successfully exchanged");
                    RewardsDisplayer.HandOver(contents);
                    RequestActive();
                    onSuccess();
                })
                .OnFailure(error =>
                {
                    Log.Info($"#offers failed to exchange offer '{offerID}': {error}");
                    onFailure();
                })
        );
    }

    /// <summary>Hands over what was paid for earlier, if there is such.</summary>
    /// <param name="onFailure">Nobody knows whether there is.</param>
    /// <param name="isAwaited">The player sees that he waits, as for an order.</param>
    async void ExchangeExisting(Action onExchanged, Action onNotExchanged, Action onFailure, bool isAwaited = true)
    {
        Log.Info("#offers exchanging existing offers in inventory");
        var question = new GetUserData([LastTry], UserDataStore.Writable, null);
        var answer = await (isAwaited ? Orders.Send(question) : Orders.Set(question));
        if (!answer.IsSuccess)
            onFailure();
        else if (answer.Value.GetValueOrDefault(LastTry) is { Length: > 0 } last)
            Exchange(last, onExchanged, onNotExchanged);
        else
            onNotExchanged();
    }

    public void Dispose()
    {
        ApplicationEvents.ApplicationFocusChanged -= OnFocusChanged;
        _update?.Dispose();
        _offer.Dispose();
    }
}
