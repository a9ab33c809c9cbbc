using System.Text.Json.Serialization;

namespace Mercavia.Services;

/// <summary>A code that many players may redeem, once each.</summary>
public sealed record PromoCode(string Code, IReadOnlyDictionary<string, int> Rewards, DateTime? Until = null);

/// <summary>A code that one player may redeem. It has to be long: whoever guesses it has it.</summary>
public sealed record Coupon(string Code, IReadOnlyList<string> Items);

/// <summary>Codes that players type in for a gift. They stand in the server's settings, and the store knows who has redeemed which.</summary>
static class PromoCodes
{
    [CloudFunction("tryRedeemUniversalPromocode")]
    static RedeemedCode Redeem(BackendCall call, string text)
    {
        if (!MayTry(call))
            return new(PromocodeError.InvalidParameters);
        if (call.Settings.PromoCodes.FirstOrDefault(code => IsCode(code.Code, text)) is not { } code)
        {
            NoteWrong(call);
            return new(PromocodeError.CodeNotFound);
        }
        if (code.Until < call.Now)
            return new(PromocodeError.Expired);
        if (call.Database.First<int>($"select count(*) from redeemed where code = {code.Code} and account = {call.PlayerId}") > 0)
            return new(PromocodeError.AlreadyRedeemed);
        Note(call, code.Code, call.PlayerId);
        call.Grant(code.Rewards, "code " + code.Code);
        return new(PromocodeError.None, code.Rewards);
    }

    /// <summary>What is in the gifts that coupons bring: amounts by item or currency, by gift.</summary>
    [CloudFunction("getParsedPromocodeGiftsContent")]
    static Dictionary<string, IReadOnlyDictionary<string, int>> GetGifts(BackendCall call) =>
        call
            .Settings.Coupons.SelectMany(coupon => coupon.Items)
            .Distinct()
            .ToDictionary(id => id, id => Catalogue.Find(id)?.Contents ?? new Dictionary<string, int> { [id] = 1 });

    /// <summary>Whether the caller hasn't guessed too often. Then no code works for him, lest he learn which are right.</summary>
    public static bool MayTry(BackendCall call)
    {
        if (call.Limits.WrongCodes.Of(call.PlayerId, Time(call)) < call.Limits.Now.WrongCodesPerHour)
            return true;
        call.Limits.Note(nameof(ServerLimits.WrongCodesPerHour), call.PlayerId);
        return false;
    }

    public static void NoteWrong(BackendCall call) => call.Limits.WrongCodes.Add(call.PlayerId, Time(call));

    static long Time(BackendCall call) => new DateTimeOffset(call.Now).ToUnixTimeMilliseconds();

    public static bool IsCode(string code, string text) => string.Equals(code, text.Trim(), StringComparison.OrdinalIgnoreCase);

    /// <param name="owner">The only one who may ever redeem it; null when it's for one player, whoever comes first.</param>
    public static void Note(BackendCall call, string code, string? owner) =>
        call.Database.Run(
            $"insert into redeemed (code, account, player, time) values ({code}, {owner ?? ""}, {call.PlayerId}, {call.Now})"
        );
}

/// <summary>How the redemption of a code ended.</summary>
[JsonConverter(typeof(JsonStringEnumConverter<PromocodeError>))]
public enum PromocodeError
{
    Other = -1,
    None = 0,
    CodeNotFound = 1,
    AlreadyRedeemed = 2,
    InvalidParameters = 3,
    Expired = 4,
    TooManyTries = 5,
}

/// <param name="Rewards">Amounts by item or currency, the player's already. Null when there are none.</param>
public sealed record RedeemedCode(PromocodeError Error, IReadOnlyDictionary<string, int>? Rewards = null);

/// <summary>Redeems a code that works once. The reply is the gifts that it brought.</summary>
public sealed record RedeemCoupon(string Code) : BackendRequest<List<string>>
{
    internal override List<string> Answer(BackendCall call)
    {
        if (string.IsNullOrWhiteSpace(Code))
            throw new BackendException(BackendErrorCode.InvalidRequest, "There is no code.");
        if (!PromoCodes.MayTry(call))
            throw new BackendException(BackendErrorCode.TooMany, "These were too many wrong codes for an hour.");
        if (call.Settings.Coupons.FirstOrDefault(coupon => PromoCodes.IsCode(coupon.Code, Code)) is not { } coupon)
        {
            PromoCodes.NoteWrong(call);
            throw new BackendException(BackendErrorCode.UnknownCode, "There is no such code.") { IsLasting = true };
        }
        if (call.Database.First<int>($"select count(*) from redeemed where code = {coupon.Code} and account = ''") > 0)
            throw new BackendException(BackendErrorCode.SpentCode, "The code is spent.");
        PromoCodes.Note(call, coupon.Code, null);
        foreach (var item in coupon.Items)
            call.Grant(new Dictionary<string, int> { [item] = 1 }, "coupon");
        return [.. coupon.Items];
    }
}
