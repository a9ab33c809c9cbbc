/*
 * Runs the board editor as a go-between for three parts: the model, which holds the map and knows
 * whether it is changed; the view with its tools; and the board in the scene. Initialize ties
 * their events together and only then asks the model to load; MapLoaded leads to ShowMap, which
 * makes the board or gives it the new map. A picked cell becomes the open cell, and its edits go
 * into the map, then to Model.Touch and to the board's Refresh. Derived editors supply the model,
 * the view's name, the list of boards and what choosing one does.
 */
using Mercavia.Engine;

namespace Mercavia;

/// <summary>Lets somebody change a board: he picks a cell on it, comes near, and sees at once what he does.</summary>
public abstract class UIBaseMapEditorController(IContext context) : Window<LogicAtomWindowLobby>(context)
{
    /// <summary>
    /// Made by the first ShowMap and kept for later maps, so it is null until a map has been
    /// loaded. It is disposed of when the window closes.
    /// </summary>
    MapEditorLocationManager? _board;
    /// <summary>
    /// The open cell, or null when none is. The handlers of the cell's page count on it being set,
    /// and a set cell means that the board exists, as only the board's CellPicked sets it.
    /// </summary>
    CellData? _cell;

    protected abstract string PrefabName { get; }

    protected UIMapEditorView View { get; private set; } = null!;

    protected UIBaseMapEditorModel Model { get; private set; } = null!;

    protected abstract UIBaseMapEditorModel CreateModel();

    /// <summary>Goes on with a board that was chosen.</summary>
    protected abstract void Open(BaseMapDefinition board);

    protected abstract BoardToOpen AskForBoard(Action<BaseMapDefinition> chosen);

    public override void Initialize(IUIBinder binder, params object?[] args)
    {
        (_board, _cell) = (null, null);
        // The tools take its place.
        LobbyUIManager.CloseWindow(LogicAtomWindowLobby.WndTopPanel);
        View = CreateView<UIMapEditorView>(binder, PrefabName, GUILayer.Windows);
        View.PlayerName.Content = UserInfo.Name;
        this.ShowAvatar(AvatarBehaviours.OnlyAvatar, new MyAvatarConfig(UserInfo, View.Avatar.Object));
        // The board isn't a part of the view and has to be hidden along with it. Before the first
        // map there is no board to hide; ShowMap gives a new one the state that the view has by
        // then.
        View.VisibilityChanged += () => _board?.IsHidden = !View.IsVisible;
        View.NameChanged += name =>
        {
            Model.Rename(name);
            // The name is read back from the model, so the view shows what the model made of the
            // input.
            View.MapName = Model.MapName;
        };
        var cell = View.CellSettings;
        cell.MakePage = MakePage;
        cell.KindChosen += ChangeKind;
        cell.NameChanged += RenameCell;
        cell.Changed += OnCellChanged;
        cell.Hidden += CloseCell;
        cell.SavePressed += Save;
        Model = CreateModel();
        Model.MapLoaded += ShowMap;
        Model.CanSaveChanged += () => (View.CanSave, View.CanReset) = (Model.CanSave, Model.IsDirty);
        AtClose(Model.Release);
        AtClose(() => _board?.Dispose());
        // Comes last: the handlers above must be in place when MapLoaded is raised, or the first
        // board would never be shown.
        Model.LoadCurrentMap();
    }

    protected override void OnBindAction(IUIBinder binder)
    {
        binder.BindAction(EventSource.WndMapEditorHomeBtn, Escape);
        binder.BindAction(EventSource.WndMapEditorLoadMapBtn, () => LobbyUIManager.Show(AskForBoard(WhileOpen<BaseMapDefinition>(Open))));
        binder.BindAction(EventSource.WndMapEditorLoadPresetBtn, ChooseTheme);
        binder.BindAction(EventSource.WndMapEditorCancelBtn, Reset);
        binder.BindAction(EventSource.WndMapEditorSaveBtn, Save);
        binder.BindAction(EventSource.WndMapEditorBotTestBtn, TryOut);
        binder.BindAction(EventSource.WndMapEditorQuickSettingsBtn, ShowRules);
        binder.BindAction(EventSource.WndMapEditorOpenSettingsPanelButton, () => View.ShowTools(true));
        binder.BindAction(EventSource.WndMapEditorCloseSettingsPanelButton, () => View.ShowTools(false));
    }

    /// <summary>Back closes the open cell first, and the editor only when nothing gets lost by it.</summary>
    public override void Escape()
    {
        if (InputOrder == -1)
            return;
        if (_cell != null)
            CloseCell();
        else
            AskForChanges(() => Close(WindowResult.Cancel));
    }

    /// <summary>Goes on with the next board, as the present one is no more.</summary>
    protected void OpenNext(Action then)
    {
        // Takes itself off at the first load, so that "then" runs once and not again at each later
        // board. ShowMap was attached earlier, in Initialize, so the new board is already shown
        // when "then" runs.
        void OnLoaded()
        {
            Model.MapLoaded -= OnLoaded;
            then();
        }
        Model.MapLoaded += OnLoaded;
        Model.Forget();
        Model.LoadCurrentMap();
    }

    /// <summary>Does something that leads away from the board. Whoever agrees loses what isn't saved.</summary>
    protected void AskForChanges(Action leave)
    {
        if (!Model.IsDirty)
        {
            leave();
            return;
        }
        AtClose(
            LobbyUIManager.Tell(
                new DialogData(Emoji.WorldMap, Locales.GameUI.EditorSettingsTxtUnsavedChangesHeader)
                    .WithDescription(Locales.GameUI.EditorSettingsTxtUnsavedChangesDescription)
                    .WithButton(Locales.GameUI.GuiBtnYes, ButtonCommands.Confirm)
                    .WithButton(Locales.GameUI.GuiBtnBack, ButtonCommands.Close)
                    .InDoubt(),
                answer =>
                {
                    if (answer != WindowResult.Yes)
                        return;
                    Model.Forget();
                    leave();
                }
            )
        );
    }

    protected virtual void ChooseTheme() => LobbyUIManager.Show(new ThemeChoice(WhileOpen<BaseMapDefinition>(Open)));

    void Reset() =>
        AtClose(
            LobbyUIManager.Ask(
                new DialogData(Emoji.Broom, Locales.GameUI.EditorSettingsTxtButtonReset)
                    .WithDescription(Locales.GameUI.EditorSettingsTxtButtonResetWarning)
                    .InRed(),
                Model.Reset
            )
        );

    protected override void OnAfterWindowClosed(WindowResult result)
    {
        base.OnAfterWindowClosed(result);
        // Escape closes with Cancel, and this brings the screen back. Other results don't set it
        // up again.
        if (result == WindowResult.Cancel)
            ScreenManager.Initialize(true);
    }

    protected virtual void ShowMap()
    {
        // The open cell belongs to the map shown before, so it has to go before the new map comes
        // in; edits would otherwise land in the old one.
        CloseCell();
        View.MapName = Model.MapName;
        if (_board != null)
        {
            _board.SetMapData(Model.CurrentMapData!);
            return;
        }
        _board = new MapEditorLocationManager(Context, Model.CurrentMapData!) { IsHidden = !View.IsVisible };
        _board.CellPicked += OpenCell;
        _board.PressedBeside += CloseCell;
    }

    void OpenCell(int cell)
    {
        // Looked up in the model's present map at each pick, as the edits are written into this
        // very object.
        _cell = Model.CurrentMapData!.MapConfig.GetCellData(cell)!;
        View.ShowCell(_cell, Model.CurrentMapData);
        AudioManager?.PlayFx(Sounds.GadgetClick);
        _board!.ZoomOnCell(cell);
    }

    void CloseCell()
    {
        if (_cell == null)
            return;
        // Cleared before HideCell: should that raise Hidden, which leads back here, the check
        // above ends the second call. The same check makes it harmless to call this with no cell
        // open, as ShowMap and Save may do.
        _cell = null;
        View.HideCell();
        _board!.ZoomOnCell(null);
    }

    void ChangeKind(CellKind kind)
    {
        // Type and skin are compared together: the same type in another skin is a change, while
        // picking the present kind again must not mark the board as changed.
        if (kind == new CellKind(_cell!.CellType, _cell.CellSkin))
            return;
        CellKinds.Change(World, _cell, kind);
        AudioManager?.PlayFx(Sounds.ThingPlaced);
        OnCellChanged(changesLook: true);
        // The page depends on the cell's type, so the cell is shown anew after the change.
        View.ShowCell(_cell, Model.CurrentMapData!);
    }

    /// <summary>Only a name that isn't the usual one belongs to the cell itself: others follow the language.</summary>
    void RenameCell(string name)
    {
        // An empty string means that the cell has no name of its own. Blank input and the usual
        // translated name are both stored so, while " Old Harbour " is stored as "Old Harbour".
        _cell!.OverridenCellName =
            string.IsNullOrWhiteSpace(name) || name == Localization.GetTranslation(_cell.CellNameLocalizationKey) ? "" : name.Trim();
        OnCellChanged(changesLook: false);
    }

    /// <summary>
    /// Edits of the open cell end here: the model learns that there is something to save, and the
    /// board updates the cell. A new name passes false, a new kind true.
    /// </summary>
    void OnCellChanged(bool changesLook)
    {
        Model.Touch();
        _board!.Refresh(_cell!.CellId, changesLook);
    }

    /// <summary>
    /// The view's cell settings call this for the page that fits a type. Pages that show obelisks
    /// or cards get their config here, and their previews are opened from here as windows of their
    /// own.
    /// </summary>
    BaseEditCellData MakePage(CellType type)
    {
        switch (type)
        {
            case CellType.City or CellType.AliceRoom:
                return new EditCellDataCity();
            case CellType.Resort or CellType.Obelisk:
                var resort = new EditCellDataResort { Obelisks = World.Assets.Load<ObelisksConfig>("ObelisksConfig")!.Obelisks };
                resort.LookedAt += obelisk => LobbyUIManager.Show(new ObeliskPreview(obelisk));
                return resort;
            case CellType.Chance:
                var cards = new EditCellDataChance { Catalog = World.Assets.Load<CardsCatalog>("match/CardsCatalog")! };
                cards.CardPreviewOpened += card => LobbyUIManager.Show(new CardPreview(card));
                return cards;
            default:
                return new EditCellDataSpecial { Views = CellViewProvider };
        }
    }

    void Save() =>
        Model.SaveCurrentMap(
            WhileOpen<bool>(isSaved =>
            {
                // After a failed save the cell stays open, so that the player can go on where he
                // was.
                if (isSaved)
                    CloseCell();
            })
        );

    void ShowRules()
    {
        var map = Model.CurrentMapData!;
        // The result of the rules window doesn't tell whether a rule was changed, so the rules are
        // written as JSON before and after, and the two texts are compared. Opening and closing
        // the window alone therefore doesn't make the board unsaved.
        string Write() => World.Assets.Json.Write(map.RulesConfig);
        string before = Write();
        LobbyUIManager
            .Show(new MapRules(map))
            ?.OnAfterClosed(
                WhileOpen<WindowResult>(_ =>
                {
                    if (before != Write())
                        Model.Touch();
                })
            );
    }

    /// <summary>Plays on the board against a bot. The editor opens again after it.</summary>
    void TryOut() =>
        Model.SaveCurrentMap(
            WhileOpen<bool>(isSaved =>
            {
                // The match starts only from a saved board, since the editor is opened afresh
                // afterwards and loads its map again.
                if (!isSaved || StartupManager.IsBusy)
                    return;
                // Both steps come before the start of the match, and Reopen takes both back.
                // Whoever changes one must change its counterpart there.
                ScreenManager.AllowInitialization(false);
                ScreenManager.ScreenInitialized += Reopen;
                StartupManager.StartTestGame(Model.CurrentMapData!);
            })
        );

    void Reopen()
    {
        // Taken off first, or each later screen would open the editor again.
        ScreenManager.ScreenInitialized -= Reopen;
        ScreenManager.AllowInitialization(true);
        LobbyUIManager.ShowWindow(TypeWindow);
    }
}
