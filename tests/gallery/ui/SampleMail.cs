/*
 * Answers for mail, news, invitations and player profiles from fixed data, without any backend.
 * The letters are made once in the constructor and the news once in an initializer, and no method
 * changes them. Requests answer at once, inside the call, by raising an event or invoking the
 * callback. Profiles are looked up among the friends of the SamplePeople passed in, so ids used
 * here must exist there.
 */
using Mercavia.Services;

namespace Mercavia.Gallery;

/// <summary>Letters, news and invitations, as the backend would send them.</summary>
sealed class SampleMail : IMailboxManager, IAnnouncementsService, IInvitesHandler, IPlayerProfileService
{
    /// <summary>
    /// Each letter gets its Id from its place in the array, counted from one: the first is "1", the
    /// third "3". Inserting a letter in the middle shifts the Ids after it. The Sender "2" of the
    /// second letter is the Id that SamplePeople gives to Captain Kiko, so the two must stay in
    /// step.
    /// </summary>
    public SampleMail(IContext context, SamplePeople people)
    {
        _people = people;
        MessagesList =
        [
            .. new Mail[]
            {
                new("notifications_txt_header_pass_rewards", "notifications_txt_description_pass_rewards")
                {
                    Items = new()
                    {
                        ["character_02_05"] = 1,
                        ["ch"] = 25000,
                        ["gg"] = 60,
                        ["cinema_ticket"] = 3,
                    },
                    ExpirationDate = new(2026, 12, 31, 12, 0, 0, DateTimeKind.Utc),
                },
                new("Captain Kiko", "What a throw yesterday! Another round tonight? I bring the dice.")
                {
                    Sender = "2",
                    ExpirationDate = new(2027, 1, 12, 12, 0, 0, DateTimeKind.Utc),
                },
                new("notifications_txt_monthly_results", "notifications_txt_monthly_rewards_out_of_five")
                {
                    ImageUrl = "mercavia://pictures/pictures/fluent-emoji/1st-place-medal",
                    ExpirationDate = new(2027, 1, 20, 12, 0, 0, DateTimeKind.Utc),
                },
            }.Select((letter, i) => new Notification(context, letter with { Id = $"{i + 1}" })),
        ];
    }

    readonly SamplePeople _people;

    public event EventHandler? MailLoaded;
    public event EventHandler<Notification>? ItemsExchangeStared;
    public event EventHandler<Notification>? ItemsExchangeFinished;
    public event EventHandler<Notification>? ItemsExchangeFailed;
    public event EventHandler<ulong>? FullnessUpdated;
    public event EventHandler? AnnouncementsLoaded;

    public IReadOnlyList<Notification> MessagesList { get; }

    public bool HaveNewMail => true;

    public ulong MailFullness => 34;

    public IInvitesListener? InvitesListener => null;

    /// <summary>
    /// One piece of news with three pages joined by line breaks. For i = 2 the text starts with
    /// [page2], shows the preview of Map02 and ends with [/page2]. The digit is put after a fixed
    /// 0, so the paths fit pages 1 to 9 only.
    /// </summary>
    public IReadOnlyList<PlayfabAnnouncementItem> AnnouncementsList { get; } =
    [
        new(
            new TitleNews(
                "1",
                "",
                string.Join(
                    '\n',
                    Enumerable
                        .Range(1, 3)
                        .Select(i =>
                            $"[page{i}][img]mercavia://pictures/SteamItems/Map/Skin01/Map0{i}/Preview[/img]news_txt_harbour_opens[/page{i}]"
                        )
                ),
                default
            ),
            true
        ),
    ];

    public bool HaveNewAnnouncements => true;

    public string? LastInviteRoomId => null;

    public IReadOnlyList<PlayfabInviteData> Invites => [];

    /// <summary>
    /// The event is raised before this returns, so a listener who subscribes afterwards misses it.
    /// </summary>
    public void RequestMail() => MailLoaded?.Invoke(this, EventArgs.Empty);

    public void RequestAnnouncements() => AnnouncementsLoaded?.Invoke(this, EventArgs.Empty);

    /// <summary>
    /// Only the figure moves, from the 34 of MailFullness to 33; the letter stays in MessagesList
    /// and the property goes on saying 34.
    /// </summary>
    public void DeleteMail(string id) => FullnessUpdated?.Invoke(this, 33);

    public void MarkAllMailAsRead() { }

    public void MarkAllAnnouncementsAsRead() { }

    public void TakeItems(string id)
    {
        ItemsExchangeStared?.Invoke(this, MessagesList[0]);
        ItemsExchangeFinished?.Invoke(this, MessagesList[0]);
        ItemsExchangeFailed?.Invoke(this, MessagesList[0]);
    }

    public void WriteTo(string friendId, string text, Action<bool> callback) => callback(true);

    public void StartListenToInvites() { }

    public void ResetLastInviteRoomId() { }

    public bool ForgetClosedTable() => false;

    /// <summary>
    /// The one invitation exists only in this answer; the Invites property stays empty.
    /// </summary>
    public void RequestPlayfabInvites(Action<IReadOnlyList<PlayfabInviteData>> onSuccess, Action<string>? onFailure = null) =>
        onSuccess([new PlayfabInviteData("3", "table")]);

    public void RejectPlayfabInvite(PlayfabInviteData invite) { }

    public void ForgetInvitesTo(string roomId) { }

    public void InvokeInviteTrigger(string roomKey) { }

    public void CheckCanAcceptInvite(Action onSuccess, Action onFailure) => onSuccess();

    public void LookFor(string id, Action<IRxLocale?> answer) => answer(null);

    public void JoinRoomById(string id) { }

    public void RequestPlayerProfile(string playerId, Action<Profile> onLoaded, Action<string>? onFailure = null) =>
        onLoaded(Profile(playerId));

    /// <summary>
    /// The answer has one profile per id, in the order of the ids, and an empty request gives an
    /// empty list.
    /// </summary>
    public void RequestMultipleProfiles(IReadOnlyCollection<string> playerIds, Action<IReadOnlyList<Profile>> callback) =>
        callback([.. playerIds.Select(Profile)]);

    /// <summary>
    /// First throws when no friend has the id, so only the Ids of SamplePeople, "1" to "5", can be
    /// asked for.
    /// </summary>
    Profile Profile(string id)
    {
        var friend = _people.Friends.First(friend => friend.Id == id);
        return new Profile(id, friend.Name, friend.AvatarUrl);
    }
}
