using Mercavia.Engine;

namespace Mercavia;

/// <summary>What a table plays: its board and its rules. Only the host changes them, and everybody sees it.</summary>
public sealed class UIButtonsPanel : Component
{
    Surface _mapPicture = null!;
    Text _mapName = null!;
    TileButton _selectMapButton = null!,
        _quickSettingsButton = null!;
    Toggle _timeButton = null!,
        _boostersButton = null!,
        _teamButton = null!;

    public void Bind(IUIBinder binder)
    {
        _timeButton.BindSource(binder, EventSource.PanelTimeButton);
        _boostersButton.BindSource(binder, EventSource.PanelBoostersButton);
        _teamButton.BindSource(binder, EventSource.PanelTeamButton);
        _selectMapButton.BindSource(binder, EventSource.PanelSelectMapButton);
        _quickSettingsButton.BindSource(binder, EventSource.PanelQuickSettingsButton);
    }

    /// <summary>The rules in full can always be read.</summary>
    public void SetButtonsInteractable(bool isEnable)
    {
        foreach (Selectable button in new Selectable[] { _selectMapButton, _timeButton, _boostersButton, _teamButton })
            button.Interactable = isEnable;
    }

    public void ShowMode(GameModeSettings mode)
    {
        _timeButton.SetSilently(mode.TimeMode == GameTimeMode.QuickGame);
        _boostersButton.SetSilently(mode.GadgetsMode != GadgetsMode.NoGadgets);
        _teamButton.SetSilently(mode.ModeTwoWithTwo);
    }

    public void ShowMap(LocaleKey name, Sprite? picture)
    {
        _mapName.Say(name);
        _mapPicture.Look = picture == null ? null : new FramedLook(picture);
    }

    /// <summary>1244 by 392.</summary>
    public static UIButtonsPanel Add(SceneObject parent)
    {
        const float Left = 648,
            Width = 568;
        var table = Kit.Panel(parent).Object;
        var panel = table.Add<UIButtonsPanel>();
        panel._mapPicture = Kit.Surface(table, null!).Place(28, 28, 582, 328);
        panel._mapName = Kit.Heading(table).Place(Left, 30, 300, 48);
        panel._selectMapButton = Kit.Button(table, Glaze.Shell, Locales.GameUI.GuiBtnSelect).Place(974, 26, 160, 64);
        panel._quickSettingsButton = Kit.IconButton(table, Glaze.Shell, Symbol.SlidersHorizontalFill, 68).Place(1148, 24);
        Kit.Divider(table).Place(Left, 108, Width, 3);
        var rules = table.AddRect("Rules");
        rules.Rect.Place(Left, 126, Width, 240);
        rules.Add<ColumnLayout>().StretchesWidth = true;
        var length = parent.World.Assets.Load<GameConfig>("Configs/GameConfig")!.GetMatchDuration(GameTimeMode.QuickGame);
        var time = Kit.Setting(
            rules,
            Locales.GameUI.CreateroomTxtQuickGame,
            Locales.GameUI.QuickSettingsTxtTimeMinutes((int)length.TotalMinutes),
            Symbol.LightningFill
        );
        panel._timeButton = Kit.Toggle(time.Control);
        panel._boostersButton = Kit.Toggle(Kit.Setting(rules, Locales.GameUI.LobbyTxtPanelBonuses, default, Symbol.DiceFiveFill).Control);
        panel._teamButton = Kit.Toggle(Kit.Setting(rules, Locales.GameUI.CreateroomTxt2X2, default, Symbol.UsersThreeFill).Control);
        return panel;
    }
}
