/*
 * Redeems a code in up to two stages. RedeemPromocode first asks the backend function for
 * universal codes, and success, a used code or an expired one ends it there. Other errors lead to
 * the single-use stage, which needs the contents of gifts before it sends the coupon. Those
 * contents are loaded by RequestParsedGifts, stay in _promocodeGifts for later codes, and let
 * Unpack turn names of gifts into amounts.
 */
using Mercavia.Services;

namespace Mercavia;

/// <summary>Turns codes into gifts.</summary>
public interface IPromocodesManager
{
    /// <summary>One of the callbacks runs, once.</summary>
    /// <param name="onSuccess">Gets amounts by item or by the long name of a currency. They are the player's already.</param>
    void RedeemPromocode(string code, Action<IReadOnlyDictionary<string, ulong>> onSuccess, Action<PromocodeError> onError);
}

/// <summary>Tries a code first as one for everybody, then as one that works once.</summary>
public sealed class PromocodesManager(IContext context) : Entity(context), IPromocodesManager
{
    /// <summary>What is in each gift of a code that works once.</summary>
    Dictionary<string, IReadOnlyDictionary<string, int>>? _promocodeGifts;

    public void RedeemPromocode(string code, Action<IReadOnlyDictionary<string, ulong>> onSuccess, Action<PromocodeError> onError) =>
        TryRedeemUniversalPromocode(code, response =>
        {
            switch (response.Error)
            {
                case PromocodeError.None:
                    Log.Info("Successfully redeem universal promocode " + code);
                    // An answer without rewards still counts as success and gives an empty
                    // dictionary, not null.
                    onSuccess(
                        (response.Rewards ?? new Dictionary<string, int>()).ToDictionary(
                            reward => reward.Key,
                            reward => (ulong)reward.Value
                        )
                    );
                    break;
                // Both answers are final, so the single-use stage is skipped.
                case PromocodeError.AlreadyRedeemed or PromocodeError.Expired:
                    onError(response.Error);
                    break;
                // The player hears the error of the second stage, not this one: CodeNotFound here
                // may still end as a success or as AlreadyRedeemed there.
                default:
                    Log.Info($"Failed to redeem universal promocode {code} error {response.Error}, trying single use system...");
                    RequestParsedGifts(() => RedeemSingleUsePromocode(code, onSuccess, onError), () => onError(PromocodeError.Other));
                    break;
            }
        });

    void TryRedeemUniversalPromocode(string code, Action<RedeemedCode> callback) =>
        GameService.ExecuteCloudScript(
            CloudScripts
                .TryRedeemUniversalPromocode.WithPayload(code)
                .OnSuccess(callback)
                .OnFailure(error =>
                {
                    Log.Error("Failed attempt to redeem universal promocode: " + error);
                    // A failed call becomes an ordinary answer with Other, so the caller's default
                    // case still tries the code as a single-use one.
                    callback(new RedeemedCode(PromocodeError.Other));
                })
        );

    void RequestParsedGifts(Action onSuccess, Action onFailure)
    {
        // Once loaded, the contents are reused and onSuccess runs before this method returns. A
        // failure leaves the field null, so the next code asks again.
        if (_promocodeGifts != null)
        {
            onSuccess();
            return;
        }
        GameService.ExecuteCloudScript(
            CloudScripts
                .GetParsedPromocodeGiftsContent.MakeSeveralAttempts()
                .OnSuccess(gifts =>
                {
                    // Has to be set before onSuccess, because Unpack reads it.
                    _promocodeGifts = gifts;
                    onSuccess();
                })
                .OnFailure(error =>
                {
                    Log.Error("Failed to get promocode gifts: " + error);
                    onFailure();
                })
        );
    }

    /// <summary>
    /// Nothing can await this, so the result leaves only through the callbacks. Call it after
    /// RequestParsedGifts has succeeded.
    /// </summary>
    async void RedeemSingleUsePromocode(string code, Action<IReadOnlyDictionary<string, ulong>> onSuccess, Action<PromocodeError> onError)
    {
        var gifts = await Orders.Send(new RedeemCoupon(code));
        if (gifts.IsSuccess)
            onSuccess(Unpack(gifts.Value));
        else
            onError(
                gifts.Error.Code switch
                {
                    BackendErrorCode.SpentCode => PromocodeError.AlreadyRedeemed,
                    BackendErrorCode.UnknownCode => PromocodeError.CodeNotFound,
                    BackendErrorCode.InvalidRequest => PromocodeError.InvalidParameters,
                    BackendErrorCode.TooMany => PromocodeError.TooManyTries,
                    _ => PromocodeError.Other,
                }
            );
    }

    /// <summary>
    /// Adds up what several gifts share: {gold: 100} and {gold: 50, chest: 1} give gold 150 and
    /// chest 1. A gift without a description is logged and left out, and the others still count.
    /// </summary>
    Dictionary<string, ulong> Unpack(IEnumerable<string> gifts)
    {
        var rewards = new Dictionary<string, ulong>();
        foreach (string gift in gifts)
            if (_promocodeGifts!.TryGetValue(gift, out var content))
                foreach (var (id, amount) in content)
                    rewards[id] = rewards.GetValueOrDefault(id) + (ulong)amount;
            else
                Log.Error($"Can't find description of promo item \"{gift}\"");
        return rewards;
    }
}
