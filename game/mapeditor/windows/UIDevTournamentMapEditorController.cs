/*
 * Fits the common editor to the boards of tournaments, with a model, a view and a list of their
 * own.
 */
namespace Mercavia;

/// <summary>Lets developers prepare the boards of tournaments. No button leads here: open it by its id.</summary>
[LobbyWindow(LogicAtomWindowLobby.WndDevTournamentMapEditor)]
public sealed class UIDevTournamentMapEditorController(IContext context) : UIBaseMapEditorController(context)
{
    protected override string PrefabName => WindowNames.UIDevMapEditorView;

    protected override UIBaseMapEditorModel CreateModel() => new UIDevTournamentMapEditorModel(Context);

    protected override void Open(BaseMapDefinition board)
    {
        // Boards of this type go to the model's own Load as a whole definition, others are taken
        // in as presets. Either way unsaved changes are asked about first. The cast holds because
        // CreateModel makes no other model.
        if (board.DefinitionType == MapDefinitionType.PlayfabMap)
            AskForChanges(() => ((UIDevTournamentMapEditorModel)Model).Load(board));
        else
            AskForChanges(() => Model.LoadPresetMapData(board));
    }

    protected override BoardToOpen AskForBoard(Action<BaseMapDefinition> chosen) =>
        new(() => Model.CurrentMapData!, chosen, OpenNext, OfTournaments: true);
}
