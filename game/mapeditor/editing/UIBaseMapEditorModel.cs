using Mercavia.Engine;

namespace Mercavia;

/// <summary>The board under construction. It's always a copy: what is stored changes only when it's saved.</summary>
public abstract class UIBaseMapEditorModel(IContext context) : Entity(context)
{
    IMapDefinition? _preset;

    /// <summary>Another board is under construction.</summary>
    public event Action? MapLoaded;

    /// <summary>There is something to save, or no more.</summary>
    public event Action? CanSaveChanged;

    /// <summary>Null until the first one is there.</summary>
    public UserMapData? CurrentMapData { get; private set; }

    public string MapName { get; private set; } = "";

    /// <summary>It has changes that aren't saved.</summary>
    public bool IsDirty
    {
        get;
        private set
        {
            field = value;
            CanSaveChanged.Raise(World);
        }
    }

    /// <summary>A new board can be kept as it is, too.</summary>
    public bool CanSave => IsDirty || CurrentMapData is { Id: null };

    /// <summary>What a board is called until its maker has thought of something.</summary>
    protected abstract string UsualName { get; }

    /// <summary>Opens the board on which the player worked last.</summary>
    public abstract void LoadCurrentMap();

    /// <param name="callback">Hears whether it is saved.</param>
    public abstract void SaveCurrentMap(Action<bool>? callback = null);

    /// <summary>Throws away what isn't saved.</summary>
    public void Reset()
    {
        Forget();
        if (CurrentMapData?.Id is { } id)
            Read(id, map => Adopt(map, UserGeneratedContentProvider.Find(id)?.Content.Title ?? MapName));
        else
            LoadDefaultMapData();
    }

    /// <summary>The window goes, for whatever reason.</summary>
    public virtual void Release() => (MapLoaded, CanSaveChanged) = (null, null);

    public void Rename(string name)
    {
        // Who only leaves the field has written nothing.
        if (name == MapName)
            return;
        name = string.IsNullOrWhiteSpace(name) ? UsualName : name.Trim().ToUpperInvariant();
        if (name == MapName)
            return;
        MapName = name;
        Touch();
    }

    /// <summary>Something on the board has changed.</summary>
    public virtual void Touch() => IsDirty = true;

    /// <summary>Begins a new board with one of the game's own.</summary>
    public void LoadPresetMapData(IMapDefinition preset)
    {
        _preset = preset;
        Adopt(UserMapData.Of(World, preset), UsualName);
    }

    /// <summary>The one with which the player began last, or the usual one.</summary>
    protected void LoadDefaultMapData() => LoadPresetMapData(_preset ?? MapPresetProvider.Definitions.First());

    protected void Adopt(UserMapData map, string name, bool isDirty = false)
    {
        (CurrentMapData, MapName, IsDirty) = (map.CreateCopy(), name, isDirty);
        MapLoaded.Raise(World);
    }

    /// <summary>Reads a stored board. If that fails, the player is told so, and what he has open stays.</summary>
    /// <param name="adopt">Gets a copy.</param>
    protected void Read(string id, Action<UserMapData> adopt)
    {
        UIRoot.ShowSpinner(SpinnerFlag.InitSubsystem);
        UserMapManager.InitializeUserMap(
            id,
            map =>
            {
                UIRoot.HideSpinner(SpinnerFlag.InitSubsystem);
                adopt(map.CreateCopy());
            },
            _ =>
            {
                UIRoot.HideSpinner(SpinnerFlag.InitSubsystem);
                LobbyUIManager.Complain(
                    Emoji.WorldMap,
                    Localization.GetRxLocale("editor_load_fail_txt_header"),
                    Localization.GetRxLocale("editor_load_fail_txt_description")
                );
                if (CurrentMapData == null)
                    LoadDefaultMapData();
            }
        );
    }

    /// <summary>What was changed is saved, or wanted no more.</summary>
    public virtual void Forget() => IsDirty = false;
}
