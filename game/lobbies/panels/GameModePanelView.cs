using Mercavia.Engine;

namespace Mercavia;

/// <summary>By which rules a lobby plays: a line with a switch for each.</summary>
public sealed class GameModePanelView : ScreenElementView
{
    public const string Name = "GameModePanelLobby";

    Setting _time = null!,
        _boosters = null!,
        _team = null!;
    Toggle _timeButton = null!,
        _boostersButton = null!,
        _teamButton = null!;

    public void Bind(IUIBinder binder)
    {
        _timeButton.BindSource(binder, EventSource.PanelTimeButton);
        _boostersButton.BindSource(binder, EventSource.PanelBoostersButton);
        _teamButton.BindSource(binder, EventSource.PanelTeamButton);
    }

    public void SetButtonsInteractable(bool isEnable) =>
        (_timeButton.Interactable, _boostersButton.Interactable, _teamButton.Interactable) = (isEnable, isEnable, isEnable);

    public void SetTimeButtonState(bool quickGame) => _timeButton.SetSilently(quickGame);

    public void SetBoostersButtonState(bool withoutBoosters) => _boostersButton.SetSilently(!withoutBoosters);

    public void SetTeamButtonState(bool twoWithTwo) => _teamButton.SetSilently(twoWithTwo);

    public void ShowTeamButton(bool isVisible) => _team.Object.Active = isVisible;

    public void ShowQuickGameButton(bool isVisible) => _time.Object.Active = isVisible;

    public void ShowNoGadgetsButton(bool isVisible) => _boosters.Object.Active = isVisible;

    [Template(Name)]
    static void Build(SceneObject root)
    {
        root.Rect.Fill();
        var view = root.Add<GameModePanelView>();
        var panel = Kit.Panel(root).Fill().Object;
        Kit.Heading(panel, Locales.GameUI.LobbyTxtParams).Place(32, 18, 486, 48);
        var rules = panel.AddRect("Rules");
        rules.Rect.Place(32, 70, 486, 230);
        rules.Add<ColumnLayout>().StretchesWidth = true;
        (Setting, Toggle) Add(Picture icon, Phrase name)
        {
            var setting = Kit.Setting(rules, name, default, icon);
            return (setting, Kit.Toggle(setting.Control));
        }
        (view._time, view._timeButton) = Add(Symbol.LightningFill, Locales.GameUI.CreateroomTxtQuickGame);
        (view._boosters, view._boostersButton) = Add(Symbol.DiceFiveFill, Locales.GameUI.LobbyTxtPanelBonuses);
        (view._team, view._teamButton) = Add(Symbol.UsersThreeFill, Locales.GameUI.CreateroomTxt2X2);
    }
}
