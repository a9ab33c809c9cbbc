using Mercavia.Engine;
using R3;

namespace Mercavia;

/// <inheritdoc cref="IUIRoot"/>
public sealed partial class UIRoot : Component, IUIRoot
{
    readonly List<SpinnerFlag> _currentFlagsList = new();
    IContext _context = null!;

    /// <summary>Makes the root of the running game, and first makes the templates of the game known.</summary>
    public static UIRoot Open(IContext context)
    {
        var world = context.World;
        if (world.Templates.Get(Name) == null)
            world.Templates.AddFrom(typeof(UIRoot).Assembly);
        world.Drawing.SetLayers(DrawingLayers.All);
        var root = world.Templates.Get(Name)!.Instantiate(world).Get<UIRoot>()!;
        root.Listen(context);
        root.ShowVersion(new Entity(context));
        root._background.Follow(context.Get<ISelectedItemsProvider>("SelectedBackgroundProvider"));
        return root;
    }

    public IGUILayerHolder GuiLayerHolder { get; private set; } = null!;

    public bool IsSpinnerVisible => _currentFlagsList.Count > 0;

    /// <summary>Back goes to the windows of the menus, and to those of a match when none of them takes it.</summary>
    void Listen(IContext context)
    {
        _context = context;
        context
            .Get<IKeysController>()
            ?.AddTo(this)
            .Global.Back.Performed.Subscribe(_ =>
            {
                // A field that is written in and an open list take the key for themselves.
                if (!World.Selection.TakesCancel && !GoBack())
                    context.Get<IUIManager<LogicAtomWindowGameplay>>()?.EscapeTopWindow();
            })
            .AddTo(this);
    }

    public bool GoBack()
    {
        var menus = _context.Get<IUIManager<LogicAtomWindowLobby>>();
        return IsSpinnerVisible && menus?.OpenedWindows.Any(static window => window.InputOrder >= OrderAboveSpinner) != true
            || menus?.EscapeTopWindow() == true;
    }

    /// <summary>The player's id comes with the sign-in: support asks for it.</summary>
    void ShowVersion(Entity game)
    {
        if (game.Config is not { } config)
            return;
        string version = config.CommitHash == "NONE" ? config.Version : $"{config.Version} {config.CommitHash}";
        _background.Version.SetText(version);
        game.GameService?.ExecuteAfterEachLogin(() => _background.Version.SetText($"{version} {game.UserInfo.MasterId}"));
    }

    public void SetBackgroundState(UIBackgroundState state) => _background.SetState(state);

    public void SetVersionSortingOrder(int order) => _background.Version.SetSortingOrder(order);

    public void DisableVersionSortingOverride() => _background.Version.DisableSortingOverride();

    public void ShowSpinner(SpinnerFlag flag)
    {
        if (!_currentFlagsList.Contains(flag))
            _currentFlagsList.Add(flag);
        ShowBusy($"#spinner show with flag: {flag}");
    }

    public void HideSpinner(SpinnerFlag flag)
    {
        _currentFlagsList.Remove(flag);
        ShowBusy($"#spinner hide with flag: {flag}");
    }

    void ShowBusy(string line)
    {
        _spinner.SetFlags(_currentFlagsList);
        _spinner.Object.Active = IsSpinnerVisible;
        World.Log.Info($"{line} (flags ({_currentFlagsList.Count}): {string.Join(", ", _currentFlagsList)})");
    }
}
