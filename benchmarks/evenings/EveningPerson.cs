using Mercavia.Services;

namespace Mercavia.Benchmarks;

/// <summary>
/// An honest player. <see cref="EveningGame"/> plays as the real one does; here is what comes to his mind meanwhile: see <see cref="Habits"/>.
/// </summary>
sealed class EveningPerson
{
    /// <summary>
    /// What people do now and then, with a number up to 20,000 that says for how long, with whom, or in which way. What doesn't fit the moment is passed over.
    /// Evenings pick from these by themselves.
    /// </summary>
    public static readonly Dictionary<string, Action<EveningPerson, int>> Habits = new()
    {
        ["cancel"] = static (he, _) => he.Cancel(),
        ["anew"] = static (he, _) => he.BeginAnew(),
        ["doubt"] = static (he, time) => he._doubtsAfter = time / 2,
        ["pause"] = static (he, time) => he.Pause(time),
        ["stake"] = static (he, which) => he.ChangeStake(300 + which % 2 * 700),
        ["visit"] = static (he, whom) => he.Visit(he.Pick(whom)),
        ["invite"] = static (he, whom) => he.Invite(he.Pick(whom)),
        ["dismiss"] = static (he, whom) => he.Dismiss(whom),
        ["block"] = static (he, whom) => he.Block(he.Pick(whom)),
        ["spend"] = static (he, time) => he.Spend(time),
        ["quit"] = static (he, _) => he.Game.GiveUp(),
        ["cut"] = static (he, time) => he.Lose(time),
        ["restart"] = static (he, time) => he.StartAnew(time),
        ["device"] = static (he, time) => he.ChangeDevice(time),
    };

    /// <summary>Milliseconds after which he may still hear that he couldn't pay.</summary>
    const int Bills = 30_000;

    readonly Evening _evening;

    // Devices that he has left, and when the game there notices that and ends.
    readonly List<(EveningGame Game, long End)> _left = [];
    long _awayUntil,
        _poorUntil = -Bills,
        _agreedAt,
        _couldNotPayAt;
    bool _hasSpent;

    // What he has chosen last, and whether he will again; and after how much of a count he cancels it.
    string? _game;
    bool _isBack;
    int? _doubtsAfter;

    public EveningPerson(Evening evening, string name)
    {
        (_evening, Name) = (evening, name);
        Game = new(evening, this);
    }

    public string Name { get; }

    /// <summary>That at the device where he sits.</summary>
    public EveningGame Game { get; private set; }

    public bool IsAway => _evening.Now < _awayUntil;

    /// <summary>He is at no other device, either.</summary>
    public bool IsCutOff => IsAway && _left.Count == 0;

    public bool IsPoor => _evening.Now < _poorUntil;

    public bool WasPoor => _evening.Now < _poorUntil + Bills;

    /// <summary>Whom he avoids.</summary>
    public HashSet<string> Blocked { get; } = [];

    /// <summary>Matches that he has left before their end, and whether the service has surely heard it.</summary>
    public Dictionary<string, bool> GivenUp { get; } = [];

    /// <summary>Tables that have shown him how long they still count.</summary>
    public HashSet<string> Counted { get; } = [];

    /// <summary>When he has said so; null when he hasn't.</summary>
    public long? IntroducedAt { get; set; }

    /// <summary>For which he has agreed to play.</summary>
    public int Stake { get; private set; }

    /// <summary>When he has taken that back; null when he hasn't.</summary>
    public long? RefusedAt { get; private set; }

    /// <summary>The service has heard it by now. A game that he has left at another device doesn't say so.</summary>
    public bool Avoids(EveningPerson other) => _left.Count == 0 && Blocked.Contains(other.Name) && IntroducedAt < _evening.Heard;

    EveningPerson? Pick(int whom) => _evening.People[whom % _evening.People.Count] is var other && other != this ? other : null;

    public void Tell(string what) => _evening.Tell($"{Name} {what}");

    /// <param name="what">A game or a habit.</param>
    public void Do(string what, int how)
    {
        if (IsAway)
            return;
        Tell($"{what} {how}");
        if (Habits.TryGetValue(what, out var habit))
            habit(this, how);
        else if (Game.IsIdle)
        {
            _game = what;
            var table = EveningTable.All[what];
            Game.Play(table);
            if (table.IsForFriends)
                _evening.FindFriend(this)?.Visit(this);
        }
    }

    public void Agree(int stake) => (Stake, RefusedAt, _agreedAt) = (stake, null, _evening.Now);

    /// <summary>He couldn't pay. Until he says again that he plays, nobody counts on him. But who is cut off finds his seat as he has left it.</summary>
    /// <param name="asked">He may have said so since, at another table.</param>
    public void OnPoor(long asked)
    {
        if (_agreedAt < _couldNotPayAt)
            _evening.Blame("insolvent", $"{Name} couldn't pay, and others still count on him");
        _couldNotPayAt = IsAway || Game.Lobby == null || _agreedAt > asked ? 0 : _evening.Heard;
    }

    void Cancel()
    {
        if (Game.Lobby == null)
            return;
        RefusedAt ??= _evening.Now;
        Game.Leave();
    }

    /// <summary>He has waited for too long, and tries once more.</summary>
    void BeginAnew()
    {
        if (IsAway)
            return;
        _isBack = Game.Lobby != null && _game != null;
        Cancel();
    }

    /// <summary>Beside a friend he can say so and stay. Elsewhere he leaves.</summary>
    void Pause(int time)
    {
        if (Game.Lobby is not { } table || !MatchProtocol.IsHidden(table.Properties))
            return;
        Game.Client.Agree(false);
        RefusedAt ??= _evening.Now;
        Game.Pause(time);
    }

    /// <summary>He has no chips any more, or just enough for one match, and buys new ones after a while.</summary>
    void Spend(int time)
    {
        _poorUntil = _evening.Now + 3 * time;
        _evening.Bank.Fill(Name, time % 2 * 300);
        _hasSpent = true;
    }

    void ChangeStake(int stake)
    {
        if (Game.Lobby is { IsMaster: true } table && MatchProtocol.IsForFriends(table.Properties))
            Game.Client.SetProperties(new Dictionary<string, object?> { ["C2"] = $"0.60.1.0.{stake}" });
    }

    void Visit(EveningPerson? host)
    {
        if (Game.IsIdle && !IsAway && host != null)
            Game.Visit(host);
    }

    void Invite(EveningPerson? guest)
    {
        if (IsAway || Game.Lobby is not { IsMaster: true } table || guest == null)
            return;
        Game.Client.Invite(guest.Name);
        _evening.Rules.OnInvited(Game, guest.Name, table.Name);
        guest.Visit(this);
    }

    void Dismiss(int whom)
    {
        if (Game.Lobby is not { IsMaster: true } table || !MatchProtocol.IsHidden(table.Properties))
            return;
        var guest = table.Members.ElementAt(whom % table.Members.Count);
        // Who is cut off only loses his seat.
        if (guest.UserId == Name || guest.IsInactive)
            return;
        _evening.Rules.OnDismissed(guest.UserId, table.Name);
        Game.Client.SendEvent(MatchProtocol.Removal, $"{guest.Number}", EventReceivers.All);
        // He thinks better of it, or the guest wants to come back all the same.
        var other = _evening.Find(guest.UserId);
        _evening.Plan(whom % 3 > 0 ? () => Invite(other) : () => other?.Visit(this), whom);
    }

    void Block(EveningPerson? other)
    {
        if (other != null && Blocked.Add(other.Name))
            Game.Introduce();
    }

    /// <summary>His line breaks, and is there again after a while.</summary>
    void Lose(int time)
    {
        Cut(isNoticed: time % 3 > 0);
        _awayUntil = _evening.Now + time;
    }

    /// <summary>Whatever was under way is lost with the line.</summary>
    public void LoseWord() => (RefusedAt, IntroducedAt, _couldNotPayAt) = (null, null, 0);

    void Cut(bool isNoticed)
    {
        LoseWord();
        _evening.Rooms.NoticesLosses = isNoticed;
        Game.Cut();
        _evening.Rooms.NoticesLosses = true;
    }

    /// <summary>He ends his game, or it's killed. The next one remembers where he was.</summary>
    public void StartAnew(int time)
    {
        if (time % 2 == 0)
            Cut(isNoticed: time % 3 > 0);
        Game.End();
        Game = new(_evening, this, Game.Table);
        _awayUntil = _evening.Now + 2000 + time;
    }

    /// <summary>He opens the game elsewhere, and nothing there knows where he was. He may have had enough of the match that goes on here.</summary>
    void ChangeDevice(int time)
    {
        var match = time % 2 > 0 ? Game.Match : null;
        // It notices sooner that nobody is there while it waits.
        _left.Add((Game, _evening.Now + (match == null ? time / 2 : time)));
        // If he has just left friends, he's led back to them, and sees that he plays.
        RefusedAt = null;
        Game = new(_evening, this);
        if (match != null)
            Game.Forsake(match);
    }

    /// <summary>It has crashed.</summary>
    public void LoseServer()
    {
        Cut(isNoticed: true);
        _left.ForEach(static device => device.Game.Client.Cut());
    }

    public void Step()
    {
        if (_hasSpent && !IsPoor)
        {
            _hasSpent = false;
            _evening.Bank.Fill(Name);
        }
        foreach (var device in _left.ToList())
            if (_evening.Now < device.End)
                device.Game.Client.Pump();
            else if (_left.Remove(device))
                device.Game.End();
        if (IsAway)
            return;
        if (_doubtsAfter is { } time && Game.Lobby?.Countdown != null)
        {
            _doubtsAfter = null;
            _evening.Plan(BeginAnew, time);
        }
        if (_isBack && Game.IsIdle)
        {
            _isBack = false;
            Do(_game!, 0);
        }
        Game.Step();
    }

    public void GoHome()
    {
        Game.End();
        _left.ForEach(static device => device.Game.End());
    }
}
