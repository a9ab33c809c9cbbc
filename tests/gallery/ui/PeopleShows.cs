/*
 * Shows friends, letters, blocked players and reports on a Stage whose services are samples. Open
 * builds that stage: it fills the context with the sample people, mail and blocked list and with
 * the helpers that the windows ask for. ShowFriends places the friends panel beside a private
 * table and returns its place, in which showcases look for buttons and tabs. The other showcases
 * open a window and then act on it, so the window has to be shown before anything in it is sought.
 */
using Mercavia.Engine;
using Mercavia.Services;

namespace Mercavia.Gallery;

/// <summary>Friends, and what they want of each other.</summary>
static class PeopleShows
{
    /// <summary>
    /// The ids in blocked are the players whom the sample service holds as blocked; with none given
    /// the list is empty.
    /// </summary>
    internal static Stage Open(SceneObject root, params string[] blocked)
    {
        var stage = new Stage(root).Serve();
        new CollectionsAndSetsFactory(stage.Context, stage.Context.GetResourceManager()).CreateAndAddToContext();
        SkinIndicatorFactory.AddTo(stage.Context);
        stage.Context.AddSingle<ISkinIndicatorCountCalculator>(static () => new SkinIndicatorCountCalculator());
        stage.Context.AddSingle<IItemRarityProvider>(static () => new SampleRarities());
        // One object stands behind both friend interfaces, and likewise one mail object behind
        // four below, so what is changed through one interface is seen through the others.
        var people = new SamplePeople();
        stage.Context.Add<IFriendManager>(() => people);
        stage.Context.Add<IFriendsHelper>(() => people);
        var mail = new SampleMail(stage.Context, people);
        stage.Context.Add<IMailboxManager>(() => mail);
        stage.Context.Add<IAnnouncementsService>(() => mail);
        stage.Context.Add<IInvitesHandler>(() => mail);
        stage.Context.Add<IPlayerProfileService>(() => mail);
        // As those services say it.
        stage
            .Context.Get<IWaitingThings>()!
            .Set(LogicAtomWindowLobby.WndNotifications, MailKind.FriendRequests, people.PendingRequests.Count);
        var isBlocked = new SampleBlocked(stage.Context, blocked);
        stage.Context.Add<IBlockPlayersService>(() => isBlocked);
        stage.Context.AddSingle<IProfanityFilter>(() => new DefaultProfanityFilter(stage.Context));
        stage.Context.AddSingle<IExternalTextureProvider>(() => new ExternalTextureProvider(stage.Context));
        // Coroutines need a scene object to live on, so they get one of their own in the same
        // world.
        stage.Context.AddSingle<ICoroutineManager>(() => new SceneObject(root.World, "Routines").Add<CoroutineManager>());
        return stage;
    }

    /// <summary>All pawns are legends here.</summary>
    sealed class SampleRarities : IItemRarityProvider
    {
        /// <summary>
        /// Goes by the start of the id alone: anything that begins with "character" is legendary,
        /// and the rest has no rarity.
        /// </summary>
        public ItemRarity GetItemRarity(string itemId) => itemId.StartsWith("character") ? ItemRarity.Legendary : ItemRarity.Undefined;
    }

    /// <summary>Beside a private table, as its host sees them; the first two have been called just now.</summary>
    [Showcase("friends", At = [1])]
    static void Friends(SceneObject root)
    {
        // Takes the first two tile buttons in the order of the scene and clicks them, which calls
        // those friends.
        foreach (var button in ShowFriends(Open(root), root).GetAllInChildren<TileButton>().Take(2))
            button.Click();
    }

    /// <summary>To whoever wants to see nobody's picture.</summary>
    [Showcase("friends-plain", At = [1])]
    static void Plain(SceneObject root)
    {
        var stage = Open(root);
        // Set before the panel is shown, so that its rows are built without pictures from the
        // start.
        stage.Context.Get<Variables>()!.DoHideAvatars = true;
        ShowFriends(stage, root);
    }

    /// <summary>The same place, when there is somebody to forgive.</summary>
    [Showcase("friends-blocked", At = [1])]
    static void Blocked(SceneObject root) => ShowFriends(Open(root, "1", "4"), root).GetInChildren<Tabs>()!.SwitchToTab(1);

    /// <summary>
    /// The start data describes a table without a bet and with a key, which makes the panel one for
    /// inviting.
    /// </summary>
    static SceneObject ShowFriends(Stage stage, SceneObject root)
    {
        Kit.Sea(root);
        var place = Kit.Panel(root).Place(1300, 136, 592, 752).Object.AddRect("Friends");
        place.Rect.Fill(24, 148, 24, 24);
        stage.Windows.Show(new FriendsPanel(new StartData { Game = StartData.MODE_NO_BET, Key = "00AB12CD" }, null, place));
        return place;
    }

    [Showcase("mailbox", At = [1])]
    static void Mailbox(SceneObject root) => Open(root).Windows.ShowWindow(LogicAtomWindowLobby.WndNotifications);

    /// <summary>What lies in the letter would go with it.</summary>
    [Showcase("mailbox-bin", At = [2])]
    static void Bin(SceneObject root)
    {
        var stage = Open(root);
        stage.Windows.ShowWindow(LogicAtomWindowLobby.WndNotifications);
        // The first letter with something in it is chosen, since deleting such a one brings up the
        // question. First throws if the samples hold none.
        string letter = stage.Context.Get<IMailboxManager>()!.MessagesList.First(letter => letter.HasItems).Id;
        // The delete buttons share one event source and are told apart by the letter's id. The
        // binding is there once the mailbox is open, and invoking it does what a press would.
        stage.Windows.UIBinder.GetBindedSource(EventSource.WndNotificationsDeleteMailButton, letter)!.Invoke();
    }

    [Showcase("mailbox-news", At = [1])]
    static void News(SceneObject root)
    {
        var stage = Open(root);
        stage.Windows.ShowWindow(LogicAtomWindowLobby.WndNotifications);
        // The mailbox lies in the layer of top windows, not among the modal dialogs, and its news
        // are tab 0.
        stage.Context.Get<IUIRoot>()!.GuiLayerHolder.GetLayer(GUILayer.TopWindows)!.Transform.Object.GetInChildren<Tabs>()!.SwitchToTab(0);
    }

    [Showcase("add-friend", At = [1])]
    static void AddFriend(SceneObject root)
    {
        var stage = Open(root);
        stage.Windows.ShowWindow(LogicAtomWindowLobby.WndAddFriendWithId);
        // Types a sample id into the field without sending it, so the window stays as it is before
        // the search.
        stage
            .Context.Get<IUIRoot>()!
            .GuiLayerHolder.GetLayer(GUILayer.TopWindows)!
            .Transform.Object.GetInChildren<InputField>()!
            .Type("4f2a09c1d77b3e58");
    }

    [Showcase("report-player", At = [1])]
    static void Report(SceneObject root) => Open(root).Windows.Show(new ReportedPlayer("2", "Captain Kiko"));
}
