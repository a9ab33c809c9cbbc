/*
 * Fits the common editor to the player's own boards, which have a limited number of places.
 * Whatever would begin a new board first passes the model's HasRoom, and an untouched board leads
 * straight to the choice of a theme.
 */
namespace Mercavia;

/// <summary>Lets players make boards of their own.</summary>
[LobbyWindow(LogicAtomWindowLobby.WndMapEditor)]
public sealed class UIMapEditorController(IContext context) : UIBaseMapEditorController(context)
{
    protected override string PrefabName => WindowNames.UIMapEditorView;

    /// <summary>
    /// The cast holds because CreateModel makes no other model, but it can be used only after the
    /// base Initialize has set Model.
    /// </summary>
    UIPlayerMapEditorModel Own => (UIPlayerMapEditorModel)Model;

    protected override UIBaseMapEditorModel CreateModel() => new UIPlayerMapEditorModel(Context);

    protected override BoardToOpen AskForBoard(Action<BaseMapDefinition> chosen) => new(() => Model.CurrentMapData!, chosen, OpenNext);

    public override void Initialize(IUIBinder binder, params object?[] args)
    {
        base.Initialize(binder, args);
        // Nobody has to begin with nothing.
        if (Own.IsUntouched)
            ChooseTheme();
    }

    protected override void ChooseTheme()
    {
        if (Own.HasRoom())
            base.ChooseTheme();
    }

    /// <summary>
    /// One of the player's own boards is loaded by its id, and nothing happens if it is the open
    /// one. The other types need room. A free slot only resets the map's id and so asks nothing;
    /// the last played map and presets replace the board and ask about unsaved changes first.
    /// </summary>
    protected override void Open(BaseMapDefinition board)
    {
        if (board.DefinitionType == MapDefinitionType.PlayfabMap)
        {
            if (board.ItemId != Model.CurrentMapData!.Id)
                AskForChanges(() => Own.Load(board.ItemId));
        }
        else if (!Own.HasRoom())
            return;
        else if (board.DefinitionType == MapDefinitionType.FreeSlot)
            Own.ResetMapId();
        else if (board.DefinitionType == MapDefinitionType.LastPlayedMap)
            AskForChanges(() => Own.Load(board.ItemId));
        else
            AskForChanges(() => Model.LoadPresetMapData(board));
    }
}
