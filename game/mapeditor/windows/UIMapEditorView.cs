using Mercavia.Engine;

namespace Mercavia;

/// <summary>What lies round the board under construction: its name, the tools in its basin, and beside it all that is to say of an open cell.</summary>
public sealed partial class UIMapEditorView : UIAnimatedWindowView
{
    SceneObject _tools = null!,
        _player = null!;
    TileButton _open = null!,
        _close = null!;
    InputField _name = null!;
    TileButton _home = null!,
        _new = null!,
        _load = null!,
        _rules = null!,
        _reset = null!,
        _save = null!,
        _test = null!;

    public event Action<string>? NameChanged;

    public Avatar Avatar { get; private set; } = null!;

    public Text PlayerName { get; private set; } = null!;

    public UIMapEditorCellSettingsPanelView CellSettings { get; private set; } = null!;

    /// <summary>Else there is nothing to save.</summary>
    public bool CanSave
    {
        set => _save.Interactable = value;
    }

    /// <summary>Else there is nothing to throw away.</summary>
    public bool CanReset
    {
        set => _reset.Interactable = value;
    }

    public string MapName
    {
        set => _name.SetSilently(value);
    }

    public override void BindInteractiveUIElements(IUIBinder binder, int id)
    {
        _home.BindSource(binder, EventSource.WndMapEditorHomeBtn);
        _new.BindSource(binder, EventSource.WndMapEditorLoadPresetBtn);
        _load.BindSource(binder, EventSource.WndMapEditorLoadMapBtn);
        _rules.BindSource(binder, EventSource.WndMapEditorQuickSettingsBtn);
        _reset.BindSource(binder, EventSource.WndMapEditorCancelBtn);
        _save.BindSource(binder, EventSource.WndMapEditorSaveBtn);
        _test.BindSource(binder, EventSource.WndMapEditorBotTestBtn);
        _open.BindSource(binder, EventSource.WndMapEditorOpenSettingsPanelButton);
        _close.BindSource(binder, EventSource.WndMapEditorCloseSettingsPanelButton);
    }

    /// <summary>Lays the tools aside, so that the whole board is seen.</summary>
    public void ShowTools(bool isShown) => (_tools.Active, _open.Object.Active) = (isShown, !isShown);

    /// <summary>The board's name makes way for the panel, and the player's for the cells that come near.</summary>
    public void ShowCell(CellData cell, UserMapData map)
    {
        _name.At(1, 0, -640, 33);
        // While the tools have the focus, it can go on from them.
        CellSettings.Show(cell, map);
        (_tools.Active, _open.Object.Active, _player.Active) = (false, false, false);
    }

    public void HideCell()
    {
        bool hasFocus = World.Selection is { ByPointer: false, Current: { } focus } && focus.IsWithin(CellSettings.Object);
        CellSettings.Hide();
        _name.At(1, 0, -28, 33);
        ShowTools(true);
        _player.Active = true;
        // The nearest button would be the one that starts over.
        if (hasFocus)
            World.Selection.Select(_test.Object);
    }
}
