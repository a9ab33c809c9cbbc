using Mercavia.Engine;

namespace Mercavia;

/// <summary>The number by which others find a table. It is hidden from whoever looks over the shoulder, and can be copied all the same.</summary>
public sealed class TableIdHandler : Component
{
    const float TimeShowTooltip = 1;

    string _id = "";
    bool _isShown;
    Text _textPanelTableID = null!;
    TileButton _panelTableIDButton = null!,
        _hideTableIDButton = null!;
    UITooltipView? _tooltip;

    public void Bind(IUIBinder binder)
    {
        _panelTableIDButton.BindSource(binder, EventSource.WndDummyNoBetPanelTableIdButton);
        binder.BindAction(EventSource.WndDummyNoBetPanelTableIdButton, Copy);
        _hideTableIDButton.BindSource(binder, EventSource.WndDummyNoBetPanelTableIdHideButton);
        binder.BindAction(EventSource.WndDummyNoBetPanelTableIdHideButton, () => ShowTableID(!_isShown));
    }

    /// <param name="id">Empty for a table that nobody else can reach: then nothing is shown.</param>
    public void SetTextPanelTableID(string? id)
    {
        _id = id ?? "";
        Object.Active = _id.Length > 0;
        ShowTableID(_isShown);
    }

    void ShowTableID(bool isShown)
    {
        _isShown = isShown;
        _textPanelTableID.Content = isShown ? _id : new string('•', _id.Length);
        _hideTableIDButton.Icon.Picture = isShown ? Symbol.EyeSlashFill : Symbol.EyeFill;
    }

    void Copy()
    {
        World.Clipboard.Text = _id;
        _tooltip ??= UITooltipView.Add(_panelTableIDButton, Locales.GameUI.ModeofflinePopupIDCopied);
        _tooltip.ShowForSeconds(TimeShowTooltip);
    }

    public static TableIdHandler Add(SceneObject parent)
    {
        var panel = Kit.Hollow(parent, Radius.Button).Object.Add<TableIdHandler>();
        // Above its number, which has no side of its own.
        Kit.Label(panel.Object, Locales.GameUI.MainmenuEnterTableid).Place(24, 14, 300, 28).KeepsSide = true;
        panel._textPanelTableID = Kit.Title(panel.Object).Place(24, 42, 320, 52);
        panel._hideTableIDButton = Kit.IconButton(panel.Object, Glaze.Shell, Symbol.EyeFill, 68).At(1, .5f, -98, 0);
        panel._panelTableIDButton = Kit.IconButton(panel.Object, Glaze.Sea, Symbol.CopyFill, 68).At(1, .5f, -18, 0);
        panel.SetTextPanelTableID("");
        return panel;
    }
}
