/*
 * Opens the choice with the currently selected trophy and passes it to the manager only when the
 * OK button is pressed. Until then the choice lives in the view alone, so closing the window
 * otherwise drops it.
 */
namespace Mercavia;

/// <summary>Lets the player choose which of his trophies hangs in his profile. Nothing changes until he agrees.</summary>
[LobbyWindow(LogicAtomWindowLobby.WndSelectAchievement)]
public sealed class UISelectAchivementController(IContext context) : UIWindowCommonController<LogicAtomWindowLobby>(context)
{
    UISelectAchivementView _view = null!;

    public override void Initialize(IUIBinder binder, params object?[] args)
    {
        _view = CreateView<UISelectAchivementView>(binder, WindowNames.UISelectAchivementWindow, GUILayer.TopWindows, WindowId);
        _view.Chosen = AchievementManager.Selected;
        _view.ShowAll(AchievementManager.Achievements);
    }

    protected override void OnBindAction(IUIBinder binder)
    {
        base.OnBindAction(binder);
        binder.BindAction(EventSource.WndSelectAchievementOk, Apply, WindowId);
    }

    void Apply()
    {
        // No call when the choice is unchanged; null goes through too, and clears the profile.
        if (_view.Chosen != AchievementManager.Selected)
            AchievementManager.Select(_view.Chosen);
        Close();
    }
}
