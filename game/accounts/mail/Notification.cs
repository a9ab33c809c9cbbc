using Mercavia.Engine;
using Newtonsoft.Json.Linq;

namespace Mercavia;

/// <summary>A letter from those who run the game, perhaps with something to take, or from a friend.</summary>
public sealed class Notification : Entity
{
    readonly string _header,
        _text;
    readonly object?[] _replacements;
    readonly string? _offer;

    public Notification(IContext context, JObject mail)
        : base(context)
    {
        Id = (string?)mail["id"] ?? "";
        IsNew = (bool?)mail["read"] != true;
        ImageUrl = (string?)mail["imageUrl"] ?? "";
        SenderId = (string?)mail["sender"];
        _header = (string?)mail["header"] ?? "";
        _text = (string?)mail["text"] ?? "";
        _replacements = [.. (mail["textReplacements"] as JArray ?? []).Select(text => (object)new LocaleKey(text.ToString()))];
        _offer = (string?)mail["offer"];
        if (mail["items"] is JObject items)
            Items = items.Properties().ToDictionary(item => item.Name, item => MailItem.Read(item.Value, context.IsSkinItem(item.Name)));
        Timestamp = mail["expirationDate"] is { Type: JTokenType.Date } date ? date.Value<DateTime>().ToLocalTime() : DateTime.MaxValue;
    }

    public string Id { get; }

    public string ImageUrl { get; }

    /// <summary>The player who wrote it; null for the game.</summary>
    public string? SenderId { get; }

    public bool IsNew { get; private set; }

    public Phrase Header => Say(_header, []);

    public Phrase Text => Say(_text, _replacements);

    public IReadOnlyDictionary<string, MailItem> Items { get; } = new Dictionary<string, MailItem>();

    public bool HasItems => Items.Count > 0;

    /// <summary>When the letter is cleared away, in local time. The last of all days when nobody said.</summary>
    public DateTime Timestamp { get; }

    /// <summary>What is said beside that time.</summary>
    public LocaleKey TimestampAnnotation =>
        HasItems ? "notifications_txt_counter_letter_autoremoval" : "notifications_txt_counter_empty_letter_autoremoval";

    /// <summary>What the button says that takes the things; none when there are none.</summary>
    public LocaleKey AcceptButtonLocale => HasItems ? "notifications_btn_take" : LocaleKey.Empty;

    /// <summary>Throws the letter away. Null for one with an offer, which stays until the offer is over.</summary>
    public Action? OnClose => string.IsNullOrWhiteSpace(_offer) ? () => MailboxManager.DeleteMail(Id) : null;

    /// <summary>Takes what lies in the letter; null when nothing does.</summary>
    public Action? OnAccept => HasItems ? () => MailboxManager.TakeItems(Id) : null;

    /// <summary>Until the next letters come.</summary>
    public void SetAsRead() => IsNew = false;

    /// <summary>The game writes keys of texts. What players write is taken as it is, but for bad words and tags.</summary>
    Phrase Say(string words, object?[] replacements) =>
        SenderId == null ? Localization.GetRxLocale(words, replacements) : ProfanityFilter.CheckAndReplace(words).Replace('<', '‹');
}

/// <summary>Something that lies in a letter.</summary>
/// <param name="Platform">Where it belongs; undefined for what works at once.</param>
public readonly record struct MailItem(ulong Amount, InventoryPlatform Platform)
{
    public static MailItem Read(JToken value, bool isSkin)
    {
        var amount = value is JObject item ? item["value"] : value;
        return new(
            amount is { Type: JTokenType.Integer } && amount.Value<decimal>() is >= 0 and <= ulong.MaxValue ? amount.Value<ulong>() : 1,
            value is JObject { } full
                ? (bool?)full["activateNow"] == true
                    ? InventoryPlatform.Undefined
                    : isSkin
                        ? InventoryPlatform.SteamItems
                        : InventoryPlatform.PlayfabItems
                : value.Type == JTokenType.Integer
                    ? InventoryPlatform.PlayfabItems
                    : InventoryPlatform.Undefined
        );
    }
}
