/*
 * Builds a running test game with its user interface for the window tests. UIGame registers key
 * handling, the root and the window manager inside Game.Do, then lets the manager collect windows
 * from this assembly and, if wanted, from the one that holds UIRoot. SampleWindow serves all three
 * sample ids and builds its SampleView from one of two templates. A click on Credits goes through
 * the binder by event source and window id and ends in Clicks. Disposing the fixture disposes the
 * game.
 */
using Mercavia.Engine;

namespace Mercavia.Tests.UI;

/// <summary>A game with an interface and two windows of each kind: one that comes and goes at once, one that takes its time.</summary>
sealed class UIGame : IDisposable
{
    public const LogicAtomWindowLobby Plain = LogicAtomWindowLobby.WndRules,
        Animated = LogicAtomWindowLobby.WndCredits,
        Other = LogicAtomWindowLobby.WndOptions;

    /// <param name="hasGameWindows">Besides the samples.</param>
    public UIGame(bool hasGameWindows = true)
    {
        Game = new TestGame();
        Game.Do(() =>
        {
            var context = Game.Context;
            context.AddSingle<IKeysController>(() => new KeysController(World));
            context.AddSingle<IUIRoot>(() => UIRoot.Open(context));
            context.AddSingle<IWindowAggregator>(() => new WindowAggregator());
            Manager = new UIManager<LogicAtomWindowLobby>(World);
            context.Add<IUIManager<LogicAtomWindowLobby>>(() => Manager);
            World.Templates.AddFrom(typeof(UIGame).Assembly);
            Manager.AddWindows(context, typeof(UIGame).Assembly);
            if (hasGameWindows)
                Manager.AddWindows(context, typeof(UIRoot).Assembly);
        });
    }

    public TestGame Game { get; }

    public World World => Game.World;

    public UIManager<LogicAtomWindowLobby> Manager { get; private set; } = null!;

    /// <summary>The view of an open window, to press its buttons.</summary>
    public SampleView View(LogicAtomWindowLobby id) => ((SampleWindow)Manager.GetWindow(id)).View;

    public void Dispose() => Game.Dispose();
}

/// <summary>
/// Animated and Other share a template and an event source, so only the window id keeps their
/// buttons apart.
/// </summary>
[LobbyWindow(UIGame.Plain, "SamplePlain")]
[LobbyWindow(UIGame.Animated, "SampleAnimated")]
[LobbyWindow(UIGame.Other, "SampleAnimated")]
sealed class SampleWindow(IContext context, string template) : UIWindowCommonController<LogicAtomWindowLobby>(context)
{
    public SampleView View { get; private set; } = null!;

    public object?[] Args { get; private set; } = [];

    /// <summary>
    /// Initialize does not reset it, so it counts over every opening of this controller.
    /// </summary>
    public int Clicks { get; private set; }

    public override void Initialize(IUIBinder binder, params object?[] args)
    {
        // Stored before the view is made, so whatever runs during CreateView already reads the
        // arguments of this opening.
        Args = args;
        View = CreateView<SampleView>(binder, template, GUILayer.TopWindows, WindowId);
    }

    protected override void OnBindAction(IUIBinder binder)
    {
        base.OnBindAction(binder);
        binder.BindAction(EventSource.WndOptionsCredits, () => Clicks++, WindowId);
    }
}

sealed class SampleView : UIWindowCommonView
{
    public Button Credits { get; private set; } = null!;

    public Button CloseTile => CloseButton!;

    public override void BindInteractiveUIElements(IUIBinder binder, int id)
    {
        base.BindInteractiveUIElements(binder, id);
        Credits.BindSource(binder, EventSource.WndOptionsCredits, id);
    }

    /// <summary>
    /// Lets GetElement find the button by its source while the window is open; the key carries id
    /// 0, not the window's id.
    /// </summary>
    public override void RegisterManagedUIElements(IDictionary<(EventSource Source, int Id), SceneObject?> elements) =>
        elements[(EventSource.WndOptionsCredits, 0)] = Credits.Object;

    [Template("SampleAnimated")]
    static void BuildAnimated(SceneObject root)
    {
        var view = root.Add<SampleView>();
        view.Credits = Kit.Button(view.Frame(Locales.GameUI.GuiBtnOk, 600, 400).Body, Glaze.Sea, "");
    }

    [Template("SamplePlain")]
    static void BuildPlain(SceneObject root)
    {
        var view = root.Add<SampleView>();
        // This template does without Frame, so it sets the answer to the back key and the close
        // button itself.
        view.AnswersBack = true;
        view.CloseButton = Kit.Button(root, Glaze.Coral, "");
        view.Credits = Kit.Button(root, Glaze.Sea, "");
    }
}
