using System.Text.Json.Serialization;

namespace Mercavia.Services;

/// <summary>Letters to a player. Any feature may write one.</summary>
static class Mailbox
{
    /// <summary>More letters have to wait outside: they are refused.</summary>
    const int Room = 100;

    /// <summary>So many of them may be from players. For what the game has to send there is always a place.</summary>
    const int MostOfPlayers = 80;

    /// <summary>What has been earned waits for who comes back after months.</summary>
    static readonly TimeSpan Life = TimeSpan.FromDays(30),
        LifeOfPrizes = TimeSpan.FromDays(365);

    /// <summary>Puts a letter into a player's box. False when there is no room.</summary>
    /// <param name="id">What the letter is about, so that it comes once; null for a letter of its own.</param>
    /// <param name="sender">A player who writes to another; null for the game.</param>
    public static bool Send(BackendCall call, string player, Mail letter, string? id = null, string? sender = null)
    {
        if (Count(call, player) >= Room || sender != null && CountOfPlayers(call, player) >= MostOfPlayers)
            return false;
        call.Database.Run(
            $"""
            insert into letter (id, account, sender, content, is_read, expires)
            values ({id ?? Guid.NewGuid().ToString("N")}, {player}, {sender}, {BackendJson.Write(letter)}, {false}, {EndOf(call, letter)})
            on conflict (id) do nothing
            """
        );
        return true;
    }

    /// <summary>All that the player finds there.</summary>
    public static MailboxContents Read(BackendCall call) =>
        new(
            [
                .. call
                    .Database.Rows<Row>(
                        $"select id, content, is_read, expires from letter where account = {call.PlayerId} and expires > {call.Now}"
                    )
                    .Select(row =>
                        BackendJson.Read<Mail>(row.Content) with
                        {
                            Id = row.Id,
                            IsRead = row.IsRead,
                            ExpirationDate = row.Expires,
                        }
                    ),
            ],
            Count(call, call.PlayerId)
        );

    /// <summary>Whether there is still something to take from a letter.</summary>
    public static bool HoldsItems(BackendCall call, string id) =>
        call.Database.First<string>($"select content from letter where id = {id} and expires > {call.Now}") is { } content
        && BackendJson.Read<Mail>(content).Items?.Count > 0;

    /// <summary>When a letter is cleared away.</summary>
    public static DateTime EndOf(BackendCall call, Mail letter) => call.Now + (letter.Items?.Count > 0 ? LifeOfPrizes : Life);

    static int Count(BackendCall call, string player) =>
        call.Database.First<int>($"select count(*) from letter where account = {player} and expires > {call.Now}");

    static int CountOfPlayers(BackendCall call, string player) =>
        call.Database.First<int>($"select count(*) from letter where account = {player} and expires > {call.Now} and sender is not null");

    sealed record Row(string Id, string Content, bool IsRead, DateTime Expires);
}

/// <param name="MailFullness">How many letters there are; the box holds a hundred.</param>
[JsonCamelCase]
public sealed record MailboxContents(IReadOnlyList<Mail> Mail, int MailFullness);

/// <summary>A letter.</summary>
/// <param name="Header">Key of a text, or the name of the player who writes.</param>
/// <param name="Text">Key of a text, or the player's own words.</param>
/// <param name="TextReplacements">What fills the text's places; keys among them are translated too.</param>
/// <param name="Items">Amounts by item or currency.</param>
/// <param name="Sender">The player who writes; null for the game.</param>
/// <param name="Offer">What the letter offers. Until that's over, it can't be thrown away.</param>
[JsonCamelCase]
public sealed record Mail(
    string Header,
    string Text,
    IReadOnlyList<string>? TextReplacements = null,
    Dictionary<string, int>? Items = null,
    string? ImageUrl = null,
    string? Sender = null,
    string? Offer = null,
    string? Id = null,
    [property: JsonPropertyName("read")] bool IsRead = false,
    DateTime? ExpirationDate = null
);
