using System.Collections;
using Mercavia.Engine;
using Mercavia.Services;
using Mercavia.Tests;
using Mercavia.Tests.Lobbies;

namespace Mercavia.Gallery;

/// <summary>
/// The whole game on the gallery's stage, and friends of its player with games of their own. A script plays them all; each press waits until
/// its control is there.
/// </summary>
sealed class Company : Component, IBackendConnection
{
    static readonly string[] Names = ["Marina", "Captain Kiko", "Old Tobias", "Sunniva"];

    BackendService _backend = null!;
    readonly List<Guest> _guests = [];

    static Company() => CloudFunctions.Register(typeof(Company));

    /// <summary>The backend's.</summary>
    public ShiftedClock Clock { get; } = new();

    /// <summary>Residents play with all for honour.</summary>
    public void PlayForHonour() => _backend.Settings = _backend.Settings with { ChipsFromResidents = 0 };

    /// <summary>The first two have played in a league this week as often as they can.</summary>
    public void MeetOften()
    {
        string[] ids = [this[0].Game.UserInfo.MasterId, this[1].Game.UserInfo.MasterId];
        for (int i = 0; i < Leagues.MeetingsAWeek; i++)
        {
            _backend.Begin(new NotedMatch($"{i}", "room", ids, 250, IsLeague: true));
            _backend.CloseMatch($"{i}", static () => new MatchResult(null, []));
        }
    }

    /// <summary>The first one's server has no bots that sit down with people.</summary>
    public Wait LoseResidents() => Do(0, static game => ((DefData)game.Defs!).HasResidents = false);

    /// <summary>Whoever asks the backend gets no answer any more.</summary>
    public bool IsCutOff { get; set; }

    public Task<string> Exchange(BackendMessage message, CancellationToken cancel) =>
        IsCutOff ? new TaskCompletionSource<string>().Task : new InProcessConnection(_backend).Exchange(message, cancel);

    /// <summary>The one on the stage is the first.</summary>
    public Guest this[int person] => _guests[person];

    /// <param name="script">Begins when all stand in their menus.</param>
    /// <param name="time">When they meet, in UTC; null for now.</param>
    public static void Open(SceneObject root, int people, Func<Company, object?>? script = null, DateTime? time = null)
    {
        var company = new SceneObject(root.World, "Company") { Persistent = true }.Add<Company>();
        if (time != null)
            company.Clock.Ahead = time.Value - DateTime.UtcNow;
        company.Invite(people);
        company.StartRoutine(company.Play(script));
    }

    void Invite(int count)
    {
        var rooms = new InMemoryRooms(World.Time, draw: World.Random.Next);
        _backend = new BackendService(time: Clock, matches: new RoomMatches(rooms));
        for (int i = 0; i < count; i++)
        {
            var world = i == 0 ? World : new World(new WorldOptions { Seed = i + 1 });
            if (world != World)
                world.Log.Written += line =>
                {
                    // A refused call, for instance, would leave the scene empty without a word.
                    if (line.Kind is LogKind.Error or LogKind.Exception)
                        World.Log.Write(line);
                };
            Entry.Setup(world, new Launch(new BackendClient(this), rooms) { KeepsWindow = true, Greets = false });
            _guests.Add(new Guest(world));
        }
    }

    IEnumerator Play(Func<Company, object?>? script)
    {
        foreach (var (guest, name) in _guests.Zip(Names))
        {
            yield return Wait.Until(() => guest.IsInMenu);
            guest.World.Do(() => guest.Game.UserInfo.Name = name);
            if (guest != this[0])
                Befriend(guest);
        }
        yield return script?.Invoke(this);
    }

    protected override void OnUpdate()
    {
        foreach (var friend in _guests.Skip(1))
            friend.World.Step(World.Clock.Delta);
    }

    protected override void OnDestroy()
    {
        foreach (var friend in _guests.Skip(1))
            friend.World.Dispose();
        _backend.Dispose();
    }

    /// <summary>They are friends of the one on the stage.</summary>
    void Befriend(Guest guest)
    {
        string id = guest.Game.UserInfo.MasterId,
            own = this[0].Game.UserInfo.MasterId;
        this[0].World.Do(() => this[0].Game.FriendsManager.SendPlayfabFriendRequest(id, static _ => { }));
        // Whoever asks back says yes, whichever comes first.
        guest.World.Do(() => guest.Game.FriendsManager.SendPlayfabFriendRequest(own, static _ => { }));
    }

    public Wait Press(int person, string control) => Press(person, each => each.Object.Name == control);

    public Wait Press(int person, EventSource menuButton) => Press(person, control => this[person].IsMenuButton(control, menuButton));

    public Wait Press(int person, Predicate<Selectable> which) => Wait.Until(() => this[person].TryPress(which));

    IReadOnlyList<RoomPlayerInfo> Seats(int person) =>
        this[person].Game.StartupManager.CurrentRoomSettings!.RoomPlayersSettings.RoomPlayerInfos;

    /// <summary>Lets the backend give somebody money or items, and tells him.</summary>
    public IEnumerator Give(int person, Dictionary<string, int> goods)
    {
        bool isThere = false;
        yield return Do(person, game =>
            game.GameService.ExecuteCloudScript(
                new CloudScript<Dictionary<string, int>, Nothing>("gallery.give")
                    .WithPayload(goods)
                    .OnSuccess(() =>
                        game.ItemPlatformAggregator.UsingPlatforms(InventoryHelper.AllPlatforms).RequestUpdatedData(() => isThere = true)
                    )
            )
        );
        yield return Wait.Until(() => isThere);
    }

    [CloudFunction("gallery.give")]
    static void Give(BackendCall call, Dictionary<string, int> goods) => call.Grant(goods, "sample");

    /// <summary>Somebody has lost his chips, and got a letter with new ones.</summary>
    public IEnumerator Ruin(int person)
    {
        yield return Do(person, static game => game.GameService.ExecuteCloudScript(
                new CloudScript("gallery.ruin").OnSuccess(() =>
                {
                    game.CurrencyDataProvider.RequestUpdatedData();
                    game.MailboxManager.RequestMail();
                })
            ));
        yield return Wait.Until(() => this[person] is { Chips: 0, Game.MailboxManager.HaveNewMail: true });
    }

    [CloudFunction("gallery.ruin")]
    static void Ruin(BackendCall call) => call.Pay(Currencies.Chips, call.Inventory.Balance(call.PlayerId, Currencies.Chips), "sample");

    /// <summary>Turns a wheel until the next day.</summary>
    public IEnumerator TurnAll(int person, string wheel)
    {
        yield return Give(person, new() { [wheel.ToLowerInvariant() + "_roulette_ticket"] = 10 });
        yield return Do(person, game =>
            game.GameService.ExecuteCloudScript(
                CloudScripts
                    .GetRouletteRewardsForAllSpins.WithPayload(wheel)
                    .OnSuccess(_ => game.Context.Get<IFortuneRouletteManager>(wheel)!.RequestData())
            )
        );
    }

    /// <summary>What no control on the screen does.</summary>
    public Wait Do(int person, Action<Entity> action) =>
        Wait.Until(() =>
        {
            this[person].World.Do(() => action(this[person].Game));
            return true;
        });

    /// <summary>Lets somebody come to another's table by its number.</summary>
    public IEnumerator Join(int person, int host)
    {
        yield return Wait.Until(() => this[host].Game.StartupManager.IdForJoin != null);
        this[person].World.Do(() => this[person].Game.StartupManager.JoinRoom(this[host].Game.StartupManager.IdForJoin!));
        yield return Wait.Until(() => Seats(host).Any(seat => seat.GameServiceId == this[person].Game.UserInfo.MasterId));
    }
}
