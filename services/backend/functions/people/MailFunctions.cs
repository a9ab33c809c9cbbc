/*
 * Lets a player read, mark, empty and delete the letters in his own box, and write to friends.
 * Mailbox holds the limits and lifetimes; the functions here check the call and change rows, and
 * all but sending then return a fresh Mailbox.Read. Letters are looked up with the caller's id, so
 * the id of a letter in another box finds nothing.
 */
namespace Mercavia.Services;

/// <summary>Letters. Every answer holds the whole box as it is then.</summary>
static class MailFunctions
{
    const int LongestText = 500,
        UnreadFromOne = 5;

    [CloudFunction("getMails")]
    static MailboxContents Get(BackendCall call)
    {
        Rescue.Help(call, call.PlayerId);
        return Mailbox.Read(call);
    }

    [CloudFunction("markAllMailAsRead")]
    static MailboxContents MarkAllAsRead(BackendCall call)
    {
        if (call.Database.First<int>($"select count(*) from letter where account = {call.PlayerId} and is_read = {false}") > 0)
            call.Database.Run($"update letter set is_read = {true} where account = {call.PlayerId}");
        return Mailbox.Read(call);
    }

    /// <summary>Also for one that is gone already.</summary>
    [CloudFunction("deleteMail")]
    static MailboxContents Delete(BackendCall call, string id)
    {
        if (call.Database.First<int>($"select count(*) from letter where account = {call.PlayerId} and id = {id}") > 0)
            call.Database.Run($"delete from letter where account = {call.PlayerId} and id = {id}");
        return Mailbox.Read(call);
    }

    /// <summary>Gives the player what lies in a letter, and empties it.</summary>
    [CloudFunction("getItemsFromMail")]
    static MailboxContents TakeItems(BackendCall call, string id)
    {
        var content = call.Database.First<string>(
            $"select content from letter where account = {call.PlayerId} and id = {id} and expires > {call.Now}"
        );
        // Content is null for a letter that is gone, expired or another player's. One emptied
        // before has no items left, so a second call grants nothing.
        if (content == null || BackendJson.Read<Mail>(content) is not { Items: { Count: > 0 } items } letter)
            throw new FunctionException("There is nothing to take");
        letter = letter with { Items = null };
        // Without items EndOf gives 30 days from now, not 365: a letter with 300 days left drops
        // to 30, one with 2 left gains 28.
        call.Database.Run(
            $"update letter set content = {BackendJson.Write(letter)}, expires = {Mailbox.EndOf(call, letter)} where id = {id}"
        );
        call.Grant(items, "letter " + letter.Header);
        return Mailbox.Read(call);
    }

    /// <summary>A player writes to a friend.</summary>
    [CloudFunction("sendMail")]
    static void Send(BackendCall call, FriendLetter words)
    {
        if (!Friendship.AreFriends(call, call.PlayerId, words.PlayerId) || Friendship.Blocks(call, words.PlayerId, call.PlayerId))
            throw new FunctionException("Only friends get letters");
        if (PlainText.Tidy(words.Text, 1, LongestText) is not { } text)
            throw new FunctionException("The letter is empty or too long");
        // Counts what this sender alone has waiting unread: after five the sixth is refused, until
        // the friend reads or deletes one.
        var unread = call.Database.First<int>(
            $"select count(*) from letter where account = {words.PlayerId} and sender = {call.PlayerId} and is_read = {false}"
        );
        var name = call.Accounts.Profile(call.PlayerId)!.DisplayName ?? "";
        // The sender is stored twice: in the content for the reader, in the column for the counts
        // here and in Mailbox.
        if (
            unread >= UnreadFromOne
            || !Mailbox.Send(call, words.PlayerId, new Mail(name, text, Sender: call.PlayerId), sender: call.PlayerId)
        )
            throw new FunctionException("The mailbox is full");
    }
}

/// <summary>A letter to a friend.</summary>
public sealed record FriendLetter(string PlayerId, string Text);
