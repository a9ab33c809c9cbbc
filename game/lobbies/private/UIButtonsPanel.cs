using Mercavia.Engine;

namespace Mercavia;

/// <summary>What a table plays: its board and its rules. Only the host changes them, and everybody sees it.</summary>
public sealed class UIButtonsPanel : Component
{
    Surface _mapPicture = null!;
    Text _mapName = null!;
    TileButton _selectMapButton = null!;
    GameModePanelView _mode = null!;

    /// <summary>Leads to the rules in full.</summary>
    public TileButton Rules { get; private set; } = null!;

    public void BindInteractiveUIElements(IUIBinder binder)
    {
        _mode.Bind(binder);
        _selectMapButton.BindSource(binder, EventSource.PanelSelectMapButton);
        Rules.BindSource(binder, EventSource.PanelQuickSettingsButton);
    }

    /// <summary>The rules in full can always be read.</summary>
    public void SetButtonsInteractable(bool isEnable)
    {
        _selectMapButton.Interactable = isEnable;
        _mode.SetButtonsInteractable(isEnable);
    }

    /// <summary>The way to the rules in full stood elsewhere.</summary>
    public void TakeBackRules()
    {
        Rules.Object.SetParent(Object, keepWorldPlace: false);
        Rules.Place(1148, 24, 68, 68);
    }

    public void ShowMode(GameModeSettings mode) =>
        _mode.ShowMode(mode.TimeMode == GameTimeMode.QuickGame, mode.GadgetsMode == GadgetsMode.NoGadgets, mode.ModeTwoWithTwo);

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
        panel.Rules = Kit.IconButton(table, Glaze.Shell, Symbol.SlidersHorizontalFill, 68).Place(1148, 24);
        Kit.Divider(table).Place(Left, 108, Width, 3);
        panel._mode = GameModePanelView.Add(table).Place(Left, 126, Width, 240);
        return panel;
    }
}
