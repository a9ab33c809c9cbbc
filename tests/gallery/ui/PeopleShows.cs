using Mercavia.Engine;

namespace Mercavia.Gallery;

/// <summary>Friends, and what they want of each other.</summary>
static class PeopleShows
{
    static Stage Open(SceneObject root)
    {
        var stage = new Stage(root).Serve();
        var people = new SamplePeople();
        stage.Context.Add<IFriendManager>(() => people);
        stage.Context.Add<IFriendsHelper>(() => people);
        stage.Context.AddSingle<ICoroutineManager>(() => new SceneObject(root.World, "Routines").Add<CoroutineManager>());
        return stage;
    }

    /// <summary>Beside a private table, as its host sees them; the first two have been called just now.</summary>
    [Showcase("friends", At = [1])]
    static void Friends(SceneObject root)
    {
        var stage = Open(root);
        Kit.Sea(root);
        var place = Kit.Panel(root).Place(1300, 136, 592, 752).Object.AddRect("Friends");
        place.Rect.Fill(24, 148, 24, 24);
        stage.Windows.ShowWindow(
            LogicAtomWindowLobby.WndSocialPanel,
            true,
            new StartData { Game = StartData.MODE_NO_BET, Key = "00AB12CD" },
            null,
            place,
            LogicAtomWindowLobby.WndWithoutBet
        );
        foreach (var button in place.GetAllInChildren<TileButton>().Take(2))
            button.Click();
    }
}
