using Mercavia.Engine;
using Mercavia.Services;

namespace Mercavia;

/// <summary>A letter from those who run the game, perhaps with something to take, or from a friend.</summary>
public sealed class Notification(IContext context, Mail mail) : Entity(context)
{
    /// <summary>Of what players write: 500 letters, some with marks of their own.</summary>
    const int LongestText = 1100;

    public string Id => mail.Id ?? "";

    public string ImageUrl => mail.ImageUrl ?? "";

    /// <summary>The player who wrote it; null for the game.</summary>
    public string? SenderId => mail.Sender;

    public bool IsNew { get; private set; } = !mail.IsRead;

    public Phrase Header => Say(mail.Header, []);

    public Phrase Text => Say(mail.Text, [.. (mail.TextReplacements ?? []).Select(Read)]);

    /// <summary>Amounts by item or currency.</summary>
    public IReadOnlyDictionary<string, ulong> Items { get; } =
        (mail.Items ?? []).Take(IMailboxManager.Room).ToDictionary(item => item.Key, item => (ulong)item.Value);

    public bool HasItems => Items.Count > 0;

    /// <summary>When the letter is cleared away, in local time. The last of all days when nobody said.</summary>
    public DateTime Timestamp => mail.ExpirationDate?.ToLocalTime() ?? DateTime.MaxValue;

    /// <summary>What is said beside that time.</summary>
    public LocaleKey TimestampAnnotation =>
        HasItems ? "notifications_txt_counter_letter_autoremoval" : "notifications_txt_counter_empty_letter_autoremoval";

    /// <summary>What the button says that takes the things; none when there are none.</summary>
    public LocaleKey AcceptButtonLocale => HasItems ? "notifications_btn_take" : LocaleKey.Empty;

    /// <summary>Throws the letter away. Null for one with an offer, which stays until the offer is over.</summary>
    public Action? OnClose => string.IsNullOrWhiteSpace(mail.Offer) ? () => MailboxManager.DeleteMail(Id) : null;

    /// <summary>Takes what lies in the letter; null when nothing does.</summary>
    public Action? OnAccept => HasItems ? () => MailboxManager.TakeItems(Id) : null;

    /// <summary>Until the next letters come.</summary>
    public void SetAsRead() => IsNew = false;

    /// <summary>A key of a text, or a number.</summary>
    static object Read(string replacement) => replacement.All(char.IsAsciiDigit) ? (object)replacement : new LocaleKey(replacement);

    /// <summary>The game writes keys of texts. What players write is taken as it is, but for bad words and tags.</summary>
    Phrase Say(string words, object?[] replacements)
    {
        words = words[..Math.Min(words.Length, LongestText)];
        return SenderId == null ? Localization.GetRxLocale(words, replacements) : ProfanityFilter.CheckAndReplace(words).Replace('<', '‹');
    }
}
