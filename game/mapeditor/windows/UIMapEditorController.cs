using Mercavia.Engine;

namespace Mercavia;

/// <summary>Lets players make boards of their own.</summary>
[LobbyWindow(LogicAtomWindowLobby.WndMapEditor)]
public sealed class UIMapEditorController(IContext context) : UIBaseMapEditorController(context)
{
    protected override string PrefabName => WindowNames.UIMapEditorView;

    UIPlayerMapEditorModel Own => (UIPlayerMapEditorModel)Model;

    protected override UIBaseMapEditorModel CreateModel() => new UIPlayerMapEditorModel(Context);

    public override void Initialize(IUIBinder binder, params object?[] args)
    {
        base.Initialize(binder, args);
        // Nobody has to begin with nothing.
        if (Own.IsUntouched)
            ChooseTheme();
    }

    protected override void OnBindAction(IUIBinder binder)
    {
        base.OnBindAction(binder);
        binder.BindAction(EventSource.WndMapEditorLoadPresetBtn, ChooseTheme);
        binder.BindAction(EventSource.WndMapEditorLoadMapBtn, () =>
            LobbyUIManager.Show(new BoardToOpen(Own.CurrentMapData!, WhileOpen<BaseMapDefinition>(Open)))
        );
        binder.BindAction(EventSource.WndMapEditorCancelBtn, Reset);
    }

    void ChooseTheme()
    {
        if (Own.HasRoom())
            LobbyUIManager.Show(new ThemeChoice(WhileOpen<BaseMapDefinition>(Open)));
    }

    void Open(BaseMapDefinition board)
    {
        if (board.DefinitionType == MapDefinitionType.PlayfabMap)
        {
            if (board.ItemId != Own.CurrentMapData!.Id)
                AskForChanges(() => Own.Load(board.ItemId));
        }
        else if (!Own.HasRoom())
            return;
        else if (board.DefinitionType == MapDefinitionType.FreeSlot)
            Own.ResetMapId();
        else if (board.DefinitionType == MapDefinitionType.LastPlayedMap)
            AskForChanges(() => Own.Load(board.ItemId));
        else
            AskForChanges(() => Own.LoadPresetMapData(board));
    }

    void Reset() =>
        AtClose(
            LobbyUIManager.Ask(
                new DialogData(Emoji.Broom, Locales.GameUI.EditorSettingsTxtButtonReset)
                    .WithDescription(Locales.GameUI.EditorSettingsTxtButtonResetWarning)
                    .InRed(),
                Own.Reset
            )
        );
}
