/*
 * Keeps the player's letters and the news as two lists, which are replaced whole when answers
 * come. The mail scripts that change or read the box hand back all its contents, and Store makes a
 * new MessagesList of them and raises the events. News takes two steps: a script tells which ids
 * were read, then LoadNews fetches the news and compares. Both lists feed one window's count of
 * waiting things, each under its own MailKind.
 */
using Mercavia.Services;

namespace Mercavia;

/// <summary>Asks for letters and news whenever somebody signs in or has played for something, and when it is told to.</summary>
public sealed class NotificationManager : Entity, IMailboxManager, IAnnouncementsService
{
    public NotificationManager(IContext context)
        : base(context)
    {
        // What hasn't been taken out of a letter still waits when it was read.
        MailLoaded += (_, _) =>
            WaitingThings.Set(
                LogicAtomWindowLobby.WndNotifications,
                MailKind.Letters,
                MessagesList.Count(letter => letter.IsNew || letter.HasItems)
            );
        AnnouncementsLoaded += (_, _) => CountNews();
        // Who has lost his last chips gets new ones.
        BetManager.GameFinished += _ => RequestMail();
        // The lists are emptied before asking, so that whoever signs in doesn't see the letters of
        // the player before him while the answers are on their way.
        GameService.ExecuteAfterEachLogin(() =>
        {
            (MessagesList, AnnouncementsList) = ([], []);
            RequestNotifications();
        });
    }

    public event EventHandler? MailLoaded;
    public event EventHandler<Notification>? ItemsExchangeStared;
    public event EventHandler<Notification>? ItemsExchangeFinished;
    public event EventHandler<Notification>? ItemsExchangeFailed;
    public event EventHandler<ulong>? FullnessUpdated;
    public event EventHandler? AnnouncementsLoaded;

    public IReadOnlyList<Notification> MessagesList { get; private set; } = [];

    public bool HaveNewMail => MessagesList.Any(letter => letter.IsNew);

    public ulong MailFullness { get; private set; }

    public IReadOnlyList<PlayfabAnnouncementItem> AnnouncementsList { get; private set; } = [];

    public bool HaveNewAnnouncements => AnnouncementsList.Any(news => news.IsNew);

    public void RequestMail() => RequestNotifications();

    public void RequestAnnouncements() => RequestNotifications();

    public void RequestNotifications()
    {
        // The two scripts don't wait for each other: when one fails, the other's list is still
        // renewed.
        GameService.ExecuteCloudScript(CloudScripts.GetNewsReaded.MakeSeveralAttempts().OnSuccess(LoadNews).OnFailure(Log.Error));
        GameService.ExecuteCloudScript(CloudScripts.GetMails.MakeSeveralAttempts().OnSuccess(Store).OnFailure(Log.Error));
    }

    public void DeleteMail(string id) =>
        GameService.ExecuteCloudScript(CloudScripts.DeleteMail.WithPayload(id).OnSuccess(Store).OnFailure(Log.Error));

    public void MarkAllMailAsRead()
    {
        // No marks are set here. The answer holds the letters anew, and Store takes from them
        // whether they are read.
        if (HaveNewMail)
            GameService.ExecuteCloudScript(CloudScripts.MarkAllMailAsRead.MakeSeveralAttempts().OnSuccess(Store));
    }

    public void TakeItems(string id)
    {
        // An id that isn't in the list sends nothing and raises no event. The letter found here is
        // kept for the later events, because Store fills the list with new objects; so listeners
        // get the same object at the start and at the end.
        if (MessagesList.FirstOrDefault(letter => letter.Id == id) is not { } letter)
            return;
        ItemsExchangeStared?.Invoke(this, letter);
        GameService.ExecuteCloudScript(
            CloudScripts
                .GetItemsFromMail.WithPayload(id)
                .OnSuccess(box =>
                {
                    // Stored first, so that listeners to the end of the exchange find the new
                    // list. Only then is the emptied letter deleted, which brings one more answer
                    // through Store.
                    Store(box);
                    ItemsExchangeFinished?.Invoke(this, letter);
                    DeleteMail(id);
                    ItemDataProvider.RequestUpdatedData();
                })
                .OnFailure(error =>
                {
                    Log.Error(error);
                    ItemsExchangeFailed?.Invoke(this, letter);
                })
        );
    }

    public void WriteTo(string friendId, string text, Action<bool> callback) =>
        GameService.ExecuteCloudScript(
            CloudScripts
                .SendMail.WithPayload(new FriendLetter(friendId, text))
                .OnSuccess(() => callback(true))
                .OnFailure(error =>
                {
                    Log.Error($"The letter to {friendId} wasn't sent: {error}");
                    callback(false);
                })
        );

    public void MarkAllAnnouncementsAsRead()
    {
        if (HaveNewAnnouncements)
            GameService.ExecuteCloudScript(
                CloudScripts
                    .MarkAllNewsAsRead.MakeSeveralAttempts()
                    .OnSuccess(() =>
                    {
                        // This answer brings no news with it, so the marks are set on the objects
                        // in hand. AnnouncementsLoaded isn't raised either, hence the count by
                        // hand.
                        foreach (var news in AnnouncementsList)
                            news.SetAsRead();
                        CountNews();
                    })
            );
    }

    void CountNews() =>
        WaitingThings.Set(LogicAtomWindowLobby.WndNotifications, MailKind.News, AnnouncementsList.Count(news => news.IsNew));

    /// <summary>
    /// Takes the ids of news already read. When the news can't be fetched, the old list stays and
    /// no event is raised.
    /// </summary>
    async void LoadNews(string[] read)
    {
        var news = await Context.Get<BackendClient>()!.Send(new GetTitleNews());
        if (!news.IsSuccess)
        {
            Log.Error("Error on load playfab title news");
            return;
        }
        // Sorted before the cut, so what falls out beyond Room is the oldest.
        AnnouncementsList =
        [
            .. news
                .Value.OrderByDescending(each => each.Time)
                .Take(IMailboxManager.Room)
                .Select(each => new PlayfabAnnouncementItem(each, !read.Contains(each.Id))),
        ];
        AnnouncementsLoaded?.Invoke(this, EventArgs.Empty);
    }

    void Store(MailboxContents box)
    {
        // Here the cut comes first, in the order of the answer. Then what expires soonest leads:
        // letters ending on the 5th, never and on the 3rd become 3rd, 5th, never, since no date
        // counts as the last of all days.
        MessagesList =
        [
            .. box.Mail.Take(IMailboxManager.Room).Select(letter => new Notification(Context, letter)).OrderBy(letter => letter.Timestamp),
        ];
        MailLoaded?.Invoke(this, EventArgs.Empty);
        MailFullness = (ulong)box.MailFullness;
        FullnessUpdated?.Invoke(this, MailFullness);
    }
}
