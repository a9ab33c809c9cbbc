using System.Collections;
using Mercavia.Engine;
using Mercavia.Services;
using Mercavia.Tests.Lobbies;

namespace Mercavia.Gallery;

/// <summary>
/// The whole game on the gallery's stage, and friends of its player with games of their own. A script plays them all; each press waits until
/// its control is there.
/// </summary>
sealed class Company
{
    static readonly string[] Names = ["Marina", "Captain Kiko", "Old Tobias", "Sunniva"];

    readonly BackendService _backend = new();
    readonly InMemoryRooms _rooms;
    readonly List<Guest> _guests = [];

    Company(World stage, int people, bool isFarAway)
    {
        _rooms = new InMemoryRooms(stage.Time);
        for (int i = 0; i < people; i++)
        {
            var world = i == 0 ? stage : new World(new WorldOptions { Seed = i + 1 });
            Entry.Setup(
                world,
                new Launch(new BackendClient(new InProcessConnection(_backend)), _rooms) { ServedHere = !isFarAway, KeepsWindow = true }
            );
            _guests.Add(new Guest(world));
        }
        stage.Drawn += () => _guests.Skip(1).ToList().ForEach(guest => guest.World.Step(stage.Clock.Delta));
    }

    /// <summary>The one on the stage is the first.</summary>
    public Guest this[int person] => _guests[person];

    /// <param name="script">Begins when all stand in their menus.</param>
    /// <param name="isFarAway">They play on a server elsewhere, not on this machine's.</param>
    public static void Open(SceneObject root, int people, Func<Company, object?>? script = null, bool isFarAway = false)
    {
        var company = new Company(root.World, people, isFarAway);
        root.World.Routines.Start(Play());

        IEnumerator Play()
        {
            foreach (var (guest, name) in company._guests.Zip(Names))
            {
                yield return Wait.Until(() => guest.IsInMenu);
                guest.World.Do(() => guest.Game.UserInfo.Name = name);
                if (guest != company[0])
                    company.Befriend(guest);
            }
            yield return script?.Invoke(company);
        }
    }

    /// <summary>They are friends of the one on the stage.</summary>
    void Befriend(Guest guest)
    {
        string id = guest.Game.UserInfo.MasterId,
            own = this[0].Game.UserInfo.MasterId;
        this[0].World.Do(() => this[0].Game.FriendsManager.SendPlayfabFriendRequest(id, static _ => { }));
        guest.World.Do(() => guest.Game.FriendsManager.RespondToFriendRequest(own, true, static () => { }, static _ => { }));
    }

    public Wait Press(int person, string control) => Press(person, each => each.Object.Name == control);

    public Wait Press(int person, EventSource menuButton) => Press(person, control => this[person].IsMenuButton(control, menuButton));

    public Wait Press(int person, Predicate<Selectable> which) => Wait.Until(() => this[person].TryPress(which));

    IReadOnlyList<RoomPlayerInfo> Seats(int person) =>
        this[person].Game.StartupManager.CurrentRoomSettings!.RoomPlayersSettings.RoomPlayerInfos;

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
