using System.Collections;
using Mercavia.Engine;
using Mercavia.Services;
using R3;

namespace Mercavia;

/// <summary>Looks now and then whether somebody calls, writes or pays: nothing tells the game by itself. Whoever plays is left in peace.</summary>
public sealed class InboxWatch(IContext context) : Entity(context)
{
    /// <summary>Seconds for which a note stands alone. Then it gives way to that of another friend.</summary>
    const double Glance = 30;

    static readonly Wait Pause = Wait.Seconds(10),
        ShortPause = Wait.Seconds(3);

    /// <summary>Each is told once.</summary>
    readonly HashSet<PlayfabInviteData> _told = [];

    /// <summary>To tables that were full when they were last asked for. Others come first.</summary>
    readonly HashSet<PlayfabInviteData> _full = [];

    /// <summary>When somebody's were looked for last: who calls again and again hides nobody else's.</summary>
    readonly Dictionary<string, double> _lookedAt = [];

    /// <summary>Those whose note gave way to another one, or to a new screen. They come again after it.</summary>
    readonly List<PlayfabInviteData> _covered = [];

    UIInvitationNote? _note;
    double _notedAt;

    public IEnumerator Run()
    {
        yield return Pause;
        // What waits since the start isn't news. Invitations have a sound of their own.
        WaitingThings
            .Behind(LogicAtomWindowLobby.WndNotifications, MailKind.News, MailKind.Letters, MailKind.FriendRequests)
            .Pairwise()
            .Where(count => count.Current > count.Previous && LobbyUIManager.IsWindowOpened(LogicAtomWindowLobby.WndMainMenu))
            .Subscribe(_ => AudioManager?.PlayFx(Sounds.Letter));
        for (int round = 0; ; round++)
        {
            if (GameService.IsLoggedIn && !StartupManager.IsBusy)
                InvitesHandler.RequestPlayfabInvites(TellInvites);
            // Letters can wait longer than somebody at a table.
            if (round % 2 == 0 && LobbyUIManager.IsWindowOpened(LogicAtomWindowLobby.WndMainMenu))
            {
                FriendsManager.RequestFriendsSettings();
                MailboxManager.RequestMail();
            }
            // A match that he has left, on whatever device, may end without him, and still bring him chips, and get his tasks on.
            if (round % 6 == 0 && !StartupManager.IsBusy && LobbyUIManager.IsWindowOpened(LogicAtomWindowLobby.WndMainMenu))
            {
                CurrencyDataProvider.RequestUpdatedData();
                if (DailyTaskManager.AwaitsMatch)
                    DailyTaskManager.RequestTasks();
            }
            // Where he waits for others a match may begin any moment.
            yield return StartupManager is { IsBusy: false, CurrentRoomSettings: not null } ? ShortPause : Pause;
        }
    }

    void TellInvites(IReadOnlyList<PlayfabInviteData> invites)
    {
        // Answered in the mailbox, or too old by now. Or his friend has called again, and that is told at once.
        if (_note.OrNull() is { } old && !invites.Contains(old.Invite))
        {
            old.Object.Destroy();
            _note = null;
        }
        if (_note.OrNull() is { } note)
        {
            LookFor(
                note.Invite,
                () => note.OrNull()?.Object.Destroy(),
                wait: () =>
                {
                    // It's told again when there is a place.
                    _told.Remove(note.OrNull()?.Invite!);
                    note.OrNull()?.Object.Destroy();
                }
            );
            if (World.Clock.RealTime < _notedAt + Glance)
                return;
        }
        else
        {
            _told.ExceptWith(_covered);
            _covered.Clear();
        }
        var next = invites.Where(invite => !_told.Contains(invite)).ToList();
        if (next.TrueForAll(_full.Contains))
            _full.Clear();
        // Of one friend's the newest.
        var invite = next.Where(each => !_full.Contains(each)).Reverse().MinBy(each => _lookedAt.GetValueOrDefault(each.SenderId));
        if (StartupManager.IsBusy || invite == null)
            return;
        _lookedAt[invite.SenderId] = World.Clock.RealTime;
        LookFor(
            invite,
            () => _told.Add(invite),
            wait: () => _full.Add(invite),
            found: () => PlayerProfileService.RequestMultipleProfiles([invite.SenderId], profiles =>
                {
                    if (profiles.Count == 0 || _note.Alive() && World.Clock.RealTime < _notedAt + Glance || !_told.Add(invite))
                        return;
                    if (_note.OrNull() is { } former)
                    {
                        _covered.Add(former.Invite);
                        former.Object.Destroy();
                    }
                    (_note, _notedAt) = (
                        UIInvitationNote.Show(this, invite, profiles[0], () => _covered.Add(invite)),
                        World.Clock.RealTime
                    );
                })
        );
    }

    /// <summary>His friend may have gone home since, or begun without him.</summary>
    /// <param name="wait">His table is full at present.</param>
    void LookFor(PlayfabInviteData invite, Action lost, Action wait, Action? found = null)
    {
        if (StartData.ParseInviteKeyToRoomId(Log, invite.RoomKey) is { } id)
            InvitesHandler.LookFor(id, obstacle =>
            {
                if (obstacle == null)
                    found?.Invoke();
                else if (obstacle.Key == Locales.GameCommon.FeedbackTxtInviteNoTableAvailable.Key)
                    wait();
                else
                    lost();
            });
        else
            lost();
    }
}
