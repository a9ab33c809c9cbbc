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
        binder.BindAction(EventSource.WndMapEditorCancelBtn, Reset);
    }

    void ChooseTheme() =>
        LobbyUIManager.Show(new ThemeChoice(WhileOpen<IMapDefinition>(preset => AskForChanges(() => Own.LoadPresetMapData(preset)))));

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
