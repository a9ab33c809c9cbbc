/*
 * Connects the three rule buttons with the lobby model. A press only changes the model; the view
 * follows when the model raises an event and UpdateModeButtonsState reads everything from it anew.
 * AfterHide takes back each binding and subscription that AfterShow made, so the two must be
 * changed together.
 */
using Mercavia.Engine;

namespace Mercavia;

/// <summary>Lets the player choose the rules that his stake leaves open.</summary>
public sealed class GameModePanelController(SoloLobbyModel model, IUIBinder binder, SceneObject placeholder, IContext context)
    : ScreenElement<GameModePanelView>(binder, placeholder, context)
{
    protected override string ViewPrefabName => GameModePanelView.Name;

    protected override void AfterShow()
    {
        View.Bind(Binder);
        Binder.BindAction(EventSource.PanelTimeButton, model.ChangeTimeMode);
        Binder.BindAction(EventSource.PanelBoostersButton, model.ChangeBoosterMode);
        Binder.BindAction(EventSource.PanelTeamButton, model.ChangeTeamMode);
        model.RoomsReceived += OnRoomsReceived;
        model.RoomPropertiesChanged += UpdateModeButtonsState;
        model.ReadyChanged += UpdateModeButtonsState;
        UpdateModeButtonsState();
    }

    protected override void AfterHide()
    {
        Binder.Release(EventSource.PanelTimeButton);
        Binder.Release(EventSource.PanelBoostersButton);
        Binder.Release(EventSource.PanelTeamButton);
        model.RoomsReceived -= OnRoomsReceived;
        model.RoomPropertiesChanged -= UpdateModeButtonsState;
        model.ReadyChanged -= UpdateModeButtonsState;
    }

    /// <summary>
    /// The rooms themselves aren't looked at; their arrival is just another occasion to read the
    /// model.
    /// </summary>
    void OnRoomsReceived(IReadOnlyList<Room> rooms) => UpdateModeButtonsState();

    void UpdateModeButtonsState()
    {
        int bet = model.BetValue;
        // Tables of others may have other rules.
        bool isFixed = model.HasTable;
        // With a table, the panel and its buttons are all shown but locked. Without one, the stake
        // decides, and the comparisons are strict: a stake equal to a limit leaves the part
        // hidden.
        Placeholder.Active = isFixed || bet > SoloBetPanelController.NoSettingsValue;
        View.ShowTeamButton(isFixed || bet < SoloBetPanelController.OnlySoloValue);
        View.ShowQuickGameButton(isFixed || bet > SoloBetPanelController.OnlyTeamModeSettingValue);
        View.ShowNoGadgetsButton(isFixed || bet > SoloBetPanelController.OnlyTeamModeSettingValue);
        // Set after the buttons are shown or hidden, so that a height depending on them is up to
        // date.
        Placeholder.Get<LayoutElement>()!.PreferredHeight = View.Height;
        View.SetButtonsInteractable(!isFixed);
        View.ShowMode(model.QuickGame, model.WithoutBoosters, model.TeamMode);
    }
}
