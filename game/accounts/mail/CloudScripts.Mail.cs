/*
 * Describes the backend scripts for letters and news, each by its name and the types it takes and
 * returns. Scripts that change the mailbox answer with MailboxContents, so the list can be renewed
 * without a further getMails.
 */
using Mercavia.Services;

namespace Mercavia;

public static partial class CloudScripts
{
    public static CloudScript<string, MailboxContents> DeleteMail => new("deleteMail") { IsOrder = true };
    public static CloudScript<string, MailboxContents> GetItemsFromMail => new("getItemsFromMail") { IsOrder = true };
    public static CloudScript<MailboxContents> GetMails => new("getMails");
    public static CloudScript<string[]> GetNewsReaded => new("getNewsReaded");
    public static CloudScript<MailboxContents> MarkAllMailAsRead => new("markAllMailAsRead");
    public static CloudScript MarkAllNewsAsRead => new("markAllNewsAsRead");
    public static CloudScript<FriendLetter, Nothing> SendMail => new("sendMail") { IsOrder = true };
}
