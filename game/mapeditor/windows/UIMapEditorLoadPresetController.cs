/*
 * Offers the game's presets as tiles and passes the pressed one to the Chosen callback of the
 * request. There is no button to confirm, and the window itself loads nothing into the editor.
 */
namespace Mercavia;

/// <summary>Which of the game's own boards a new one begins with.</summary>
public sealed record ThemeChoice(Action<BaseMapDefinition> Chosen) : IWindowRequest<LogicAtomWindowLobby>
{
    public LogicAtomWindowLobby Window => LogicAtomWindowLobby.WndMapEditorLoadPreset;
}

/// <summary>One press begins the new board.</summary>
[LobbyWindow(LogicAtomWindowLobby.WndMapEditorLoadPreset)]
public sealed class UIMapEditorLoadPresetController(IContext context) : RequestWindow<ThemeChoice>(context)
{
    protected override void Open(IUIBinder binder, ThemeChoice request)
    {
        var view = CreateView<UIMapSelectionView>(binder, WindowNames.UIMapEditorLoadPresetView, GUILayer.ModalDialog, WindowId);
        foreach (var preset in MapPresetProvider.Definitions)
        {
            // Each preset is given as available, with a count of 1, so none of them is shown as
            // locked.
            var info = new AggregatedItemInfo(ResourceManager, preset, preset, static () => ItemStatus.Available, 1);
            view.Add(info, Context.GetBoardPicture(preset))
                .Clicked.Add(() =>
                {
                    // Closes first, since the callback may open a question of its own about
                    // unsaved changes.
                    Close(WindowResult.Yes);
                    request.Chosen(preset);
                });
        }
        view.Refresh();
    }
}
