using Mercavia.Engine;
using R3;

namespace Mercavia.Gallery;

/// <summary>What the game's windows need to stand in the gallery: the services of the interface, and places for them to stand on.</summary>
sealed class Stage
{
    /// <param name="hasWindows">Whether the game's own are there.</param>
    public Stage(SceneObject root, bool hasWindows = true)
    {
        var world = root.World;
        // The canvas of the gallery itself: below the windows.
        root.Get<Canvas>()!.Order = -1;
        var context = Context = Mercavia.Context.Instance;
        context.AddSingle<IUIRoot>(() => UIRoot.Open(context));
        context.AddSingle<IWindowAggregator>(() => new WindowAggregator());
        context.AddSingle<IWaitingThings>(() => new WaitingThings());
        Windows = new UIManager<LogicAtomWindowLobby>(world);
        context.Add<IUIManager<LogicAtomWindowLobby>>(() => Windows);
        if (hasWindows)
            Windows.AddWindows(context, typeof(UIRoot).Assembly);
    }

    public IContext Context { get; }

    /// <summary>Gives the windows a player and what he can see of the game.</summary>
    public Stage Serve()
    {
        var world = Context.World;
        world.Drawing.SetLayers(DrawingLayers.All);
        BoardPictures.AddTo(world);
        ItemPictures.AddTo(world);
        world.Templates.AddFrom(typeof(BoardPictures).Assembly);
        Context.Add(static () => new Config());
        Context.AddSingle<IPermissionsChecker>(() => new DesktopPermissions(world));
        Context.AddSingle(() => new Variables(Context));
        Context.AddSingle<IResourceManager>(() => new ResourceManager(world));
        Context.AddSingle(() => world.Assets.Load<CharacterSet>("CharacterSet")!);
        Context.AddSingle<ICharactersViewProvider>(() => new CharactersViewProvider(Context, Context.Get<CharacterSet>()!));
        AvatarProviderFactory.AddTo(Context);
        Context.AddSingle<IDisplayOptionsProvider>(static () => new OwnPicture());
        Context.AddSingle<IScreenManager>(() => new ScreenManager(Context));
        Context.AddSingle<IUser>(() => new PlayFabUser(Context));
        Context.AddSingle<IUserInfo>(() => new UserInfo(Context));
        Context.AddSingle<INotifier<bool>>(() => new Notifier<bool>(), "StartMatchNotifier");
        Context.AddSingle<INotifier<bool>>(() => new Notifier<bool>(), "LobbyBlockedNotifier");
        return this;
    }

    /// <summary>The player has never chosen a picture.</summary>
    sealed class OwnPicture : IDisplayOptionsProvider
    {
        public event Action? OptionChanged;

        public void Set(AvatarDisplayOption option) => OptionChanged?.Invoke();

        public void Request(Action<AvatarDisplayOption> callback) => callback(AvatarDisplayOption.Google);
    }

    public void After(double seconds, Action action) =>
        Observable.Timer(TimeSpan.FromSeconds(seconds), Context.World.Time).Subscribe(_ => action());

    public UIManager<LogicAtomWindowLobby> Windows { get; }
}
