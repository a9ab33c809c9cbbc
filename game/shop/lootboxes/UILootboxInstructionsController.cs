/*
 * Builds a window that names two ways to get chests, each with a button that leads to the window
 * for it. Initialize creates the view, whose Build makes the buttons, and then decides which of
 * them can be pressed. The view ties each button to an event source, and OnBindAction ties the
 * same sources to what a click does, so a further way needs a change on both sides.
 */
using Mercavia.Engine;

namespace Mercavia;

/// <summary>Tells where chests come from, and leads there.</summary>
[LobbyWindow(LogicAtomWindowLobby.WndLootboxInstructions)]
public sealed class UILootboxInstructionsController(IContext context) : UIWindowCommonController<LogicAtomWindowLobby>(context)
{
    UILootboxInstructionsView _view = null!;

    public override void Initialize(IUIBinder binder, params object?[] args)
    {
        // The view has to exist first, since SetButtonsInteractable writes to the buttons that
        // Build makes.
        _view = CreateView<UILootboxInstructionsView>(binder, WindowNames.UILootboxInstructions, GUILayer.TopWindows, WindowId);
        // Before a match nobody walks away to other games.
        bool isFree = UIRoot.GuiLayerHolder.GetLayer(GUILayer.TopPanel)?.Transform.Object.Children.Count > 0;
        // Without a TopPanel layer the count is null, and null > 0 is false, so both buttons are
        // off. Otherwise each depends on HasWindow for its own target: with daily tasks but no
        // tournament this passes true, false.
        _view.SetButtonsInteractable(
            isFree && LobbyUIManager.HasWindow(LogicAtomWindowLobby.WndDailyTasks),
            isFree && LobbyUIManager.HasWindow(LogicAtomWindowLobby.WndTournament)
        );
    }

    protected override void OnBindAction(IUIBinder binder)
    {
        base.OnBindAction(binder);
        binder.BindAction(
            EventSource.WndLootboxInstructionsDailyTasks,
            () => LobbyUIManager.ShowWindow(LogicAtomWindowLobby.WndDailyTasks),
            WindowId
        );
        binder.BindAction(EventSource.WndLootboxInstructionsTournaments, OnTournamentsClicked, WindowId);
    }

    void OnTournamentsClicked()
    {
        LobbyUIManager.ShowWindow(LogicAtomWindowLobby.WndTournament);
        Close();
    }
}

public sealed class UILootboxInstructionsView : UIWindowCommonView
{
    const float LineWidth = 800,
        LineHeight = 132;

    TileButton _dailyTasksButton = null!,
        _tournamentsButton = null!;

    public void SetButtonsInteractable(bool tasks, bool tournaments) =>
        (_dailyTasksButton.Interactable, _tournamentsButton.Interactable) = (tasks, tournaments);

    public override void BindInteractiveUIElements(IUIBinder binder, int id)
    {
        base.BindInteractiveUIElements(binder, id);
        _dailyTasksButton.BindSource(binder, EventSource.WndLootboxInstructionsDailyTasks, id);
        _tournamentsButton.BindSource(binder, EventSource.WndLootboxInstructionsTournaments, id);
    }

    [Template(WindowNames.UILootboxInstructions)]
    static void Build(SceneObject root)
    {
        var view = root.Add<UILootboxInstructionsView>();
        // Space.Wide is added twice, once for each side, so that lines of the full LineWidth fit
        // between the margins.
        var body = view.Frame(Locales.GameUI.LootboxInstructionsWaysToReceiveLootbox, LineWidth + 2 * Space.Wide).Body;
        view._dailyTasksButton = AddWay(body, Emoji.Scroll, Locales.GameUI.LootboxInstructionsCompleteDailyTasks);
        view._tournamentsButton = AddWay(body, Emoji.Ship, Locales.GameUI.LootboxInstructionsTournaments);
        Kit.Text(body, TextStyle.Label with { Wraps = true }, Locales.GameUI.LootboxInstructionsAlso)
            .Aligned(Alignment.Center)
            .Sized(LineWidth, 64);
    }

    /// <summary>
    /// The widths share out the 800 of a line: the art takes 24 to 124, the words 148 to 528, and
    /// the button, set 24 in from the right edge, 556 to 776. Longer words wrap within their 380
    /// and don't push the button.
    /// </summary>
    static TileButton AddWay(SceneObject body, Picture art, Phrase words)
    {
        var line = Kit.Hollow(body, Radius.Panel).Sized(LineWidth, LineHeight).Object;
        Kit.Art(line, art, 100).At(0, .5f, 24, -2);
        Kit.Text(line, TextStyle.Name with { Wraps = true }, words).Beside().At(0, .5f, 148, 0, 380, 100);
        return Kit.Button(line, Glaze.Sea, Locales.GameUI.LootboxInstructionsGoBtnTxt).At(1, .5f, -24, 0, 220, 76);
    }
}
