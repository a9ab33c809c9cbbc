using Mercavia.Engine;
using R3;

namespace Mercavia;

/// <summary>The news on one page; on the other letters, and beside them people who wait for an answer.</summary>
public sealed partial class UINotificationsWindowView : UIWindowCommonView
{
    const int News = 0,
        Mail = 1;

    readonly Dictionary<string, NotificationItemView> _letters = [];
    readonly Dictionary<string, NotificationFriendActionItemView> _friendActions = [];

    Tabs _tabsContainer = null!;
    Surface _letterSheet = null!,
        _friendSheet = null!;
    SceneObject _mail = null!,
        _friends = null!;
    Placeholder _nothing = null!;
    Text _fillnesIndicatorText = null!;
    Engine.Progress _fillnes = null!;
    IUIBinder _binder = null!;

    /// <summary>The player has turned to a page himself, and stays there.</summary>
    bool _hasChosen;

    public AnnouncementsBlock Announcements { get; private set; } = null!;

    public IReadOnlyDictionary<string, NotificationFriendActionItemView> FriendActions => _friendActions;

    public override void BindInteractiveUIElements(IUIBinder binder, int id)
    {
        base.BindInteractiveUIElements(binder, id);
        _binder = binder;
        Announcements.BindInteractiveUIElements(binder);
    }

    /// <summary>The letters are in sight, not the news.</summary>
    public bool IsAtMail => _tabsContainer.Selected == Mail;

    /// <param name="shown">Hears of each page that is opened, from the first one on.</param>
    public void Open(bool atMail, Action shown)
    {
        _hasChosen = false;
        _tabsContainer.SetSilently(atMail ? Mail : News);
        _tabsContainer.Changed.Set(_ =>
        {
            _hasChosen = true;
            shown();
        });
        shown();
    }

    /// <summary>Something has come while he looks at the first page that he was shown.</summary>
    public void TurnToMail()
    {
        if (!_hasChosen && !IsAtMail)
            _tabsContainer.SetSilently(Mail);
    }

    /// <summary>Shows how much waits on each page.</summary>
    public void Follow(Observable<int> news, Observable<int> mail)
    {
        _tabsContainer[News].Badge.Follow(news);
        _tabsContainer[Mail].Badge.Follow(mail);
    }

    public void SetMailFillness(ulong fullness)
    {
        _fillnesIndicatorText.Say(Locales.GameUI.NotificationsTxtAmountStatus(fullness));
        _fillnes.Value = Math.Min(1, fullness / (float)IMailboxManager.Room);
    }

    /// <summary>Letters that were there stay where they are, with what they say now.</summary>
    public void ShowLetters(IReadOnlyList<Notification> letters, Entity services, Action<string> reply)
    {
        foreach (string gone in _letters.Keys.Except(letters.Select(letter => letter.Id)).ToArray())
            RemoveLetter(gone);
        foreach (var (i, letter) in letters.Index())
        {
            if (!_letters.TryGetValue(letter.Id, out var view))
            {
                _letters[letter.Id] = view = NotificationItemView.Add(_mail);
                view.BindButtons(_binder, letter.Id);
            }
            view.ShowContent(letter, services, reply);
            view.Object.SiblingIndex = i;
        }
        Arrange();
    }

    public void RemoveLetter(string id)
    {
        if (_letters.Remove(id, out var view))
            view.Release();
        Arrange();
    }

    public NotificationFriendActionItemView AddFriendAction(string id, MailFriendActionType type, string name)
    {
        if (!_friendActions.TryGetValue(id, out var view))
            _friendActions[id] = view = NotificationFriendActionItemView.Add(_friends);
        view.Show(id, type, name);
        view.BindButtons(_binder);
        Arrange();
        return view;
    }

    public void RemoveFriendAction(string id)
    {
        if (_friendActions.Remove(id, out var view))
            view.Release();
        Arrange();
    }

    /// <summary>Letters have all the room while nobody waits.</summary>
    void Arrange()
    {
        _nothing.ShowEmpty(_letters.Count == 0);
        _friendSheet.Object.Active = _friendActions.Count > 0;
        _letterSheet.Fill(0, 0, _friendActions.Count > 0 ? PeopleWidth + Space.Gutter : 0, 0);
    }
}
