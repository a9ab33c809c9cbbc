namespace Mercavia;

/// <summary>
/// Puts the game together and takes it from its start to the main menu. Each subsystem brings its registration steps in a file of its
/// own folder; <see cref="RegisterServices"/> holds their order.
/// </summary>
public sealed partial class Application : Entity
{
    readonly List<Func<object?>> _neededBeforeLogin = new();

    public Application(IContext context)
        : base(context) => ApplicationEvents.ApplicationFocusChanged += OnFocusChanged;

    /// <summary>All services are registered.</summary>
    public event EventHandler? Initialized;

    public void Initialize()
    {
        RegisterServices();
        Initialized?.Invoke(this, EventArgs.Empty);
    }

    /// <summary>Starts the game loop and loads, behind the connecting window, whatever the menu needs.</summary>
    public void Run()
    {
        GameLoop.Run();
        var savedRoom = Variables.SavedRoomData;
        new SequenceCommand { ShowConnecting(), GetLoadingCommand(), CreateMusicCommand() }
            .OnDone(() => AfterLoad(savedRoom))
            .Execute();
    }

    /// <summary>For services that wait for the sign-in and so must be built before it.</summary>
    void NeedBeforeLogin(Func<object?> lookup) => _neededBeforeLogin.Add(lookup);

    CallMethodCommand CreateMusicCommand() => new(Context, "PlayMusic", () => PlayMusic());

    partial void PlayMusic();
}
