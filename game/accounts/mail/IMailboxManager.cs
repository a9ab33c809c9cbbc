namespace Mercavia;

/// <summary>The player's letters. Every answer of the backend brings all of them, soonest to be cleared away first.</summary>
public interface IMailboxManager
{
    /// <summary>So many letters there are at most, and so many of whatever else the mailbox lists.</summary>
    const int Room = 100;

    event EventHandler MailLoaded;

    /// <summary>What lies in a letter is being taken.</summary>
    event EventHandler<Notification> ItemsExchangeStared;

    event EventHandler<Notification> ItemsExchangeFinished;

    /// <summary>It couldn't be taken, and lies there still.</summary>
    event EventHandler<Notification> ItemsExchangeFailed;

    event EventHandler<ulong> FullnessUpdated;

    IReadOnlyList<Notification> MessagesList { get; }

    bool HaveNewMail { get; }

    /// <summary>Of <see cref="Room"/> letters; more than that have to wait.</summary>
    ulong MailFullness { get; }

    /// <summary>Asks for letters and news.</summary>
    void RequestMail();

    void DeleteMail(string id);

    void MarkAllMailAsRead();

    void TakeItems(string id);

    /// <summary>Writes a letter to a friend.</summary>
    /// <param name="callback">Whether he got it.</param>
    void WriteTo(string friendId, string text, Action<bool> callback);
}
