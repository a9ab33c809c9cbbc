using System.Collections;
using System.Text.Json;
using Mercavia.Engine;
using Mercavia.Services;

namespace Mercavia;

/// <summary>
/// A board of the player's own, in one of his places. What he hasn't saved is kept on his machine all the while, and opens again with the
/// editor, whatever ended it.
/// </summary>
public sealed class UIPlayerMapEditorModel(IContext context) : UIBaseMapEditorModel(context)
{
    /// <summary>Seconds until a change is kept on the machine, with all that follow it.</summary>
    const float Rest = 2;

    Routine? _keeping;

    /// <summary>It's the game's own still, and nobody has chosen it.</summary>
    public bool IsUntouched => CurrentMapData is { Id: null } && !IsDirty;

    /// <summary>After its maker and its place, which is the next one that is free.</summary>
    protected override string UsualName => $"{UserInfo.Name} {UserMapManager.MapSlots.Count + 1}".ToUpperInvariant();

    string KeptKey => "editor_unsaved_" + UserInfo.MasterId;

    public override void LoadCurrentMap()
    {
        if (FindKept() is var (map, name))
            Adopt(map, name, isDirty: true);
        else if (UserMapManager.LastEditedMapId is { } id)
            Load(id);
        else
            LoadDefaultMapData();
    }

    /// <summary>Opens a board that is stored, or the one that was played last.</summary>
    public void Load(string id) => Read(id, map =>
        {
            var own = UserGeneratedContentProvider.Find(id);
            if (own == null)
                map.Id = null;
            Place(map);
            Adopt(map, own?.Content.Title ?? UsualName);
            if (own == null)
                Touch();
        });

    public override void SaveCurrentMap(Action<bool>? callback = null)
    {
        var map = CurrentMapData!;
        if (map.Id != null && !IsDirty)
        {
            callback?.Invoke(true);
            return;
        }
        if (map.Id == null && !HasRoom())
        {
            callback?.Invoke(false);
            return;
        }
        Place(map);
        UIRoot.ShowSpinner(SpinnerFlag.InitSubsystem);
        UserMapManager.SaveCurrentMap(MapName, map, isSaved =>
        {
            UIRoot.HideSpinner(SpinnerFlag.InitSubsystem);
            Log.Info($"Map \"{MapName}\" successfully saved: {isSaved}");
            if (isSaved)
                Forget();
            else
                Keep();
            callback?.Invoke(isSaved);
        });
    }

    /// <summary>Whether there is a place for another board. If not, the player is told so.</summary>
    public bool HasRoom()
    {
        if (UserMapManager.MapSlots.Count < UserMapManager.Places)
            return true;
        LobbyUIManager.Complain(
            Emoji.CardIndexDividers,
            Locales.GameUI.EditorLoadMapNoSlotsTxtHeader,
            Locales.GameUI.EditorLoadMapSelectFailTxtNoSlots
        );
        return false;
    }

    /// <summary>Goes on with a copy, which gets a place of its own.</summary>
    public void ResetMapId()
    {
        var copy = CurrentMapData! with { Id = null, Unanswered = null };
        Place(copy);
        Adopt(copy, UsualName);
        Touch();
    }

    public override void Touch()
    {
        base.Touch();
        if (_keeping is not { Ended: false })
            _keeping = World.Routines.Start(Run());

        IEnumerator Run()
        {
            yield return Wait.RealSeconds(Rest);
            Keep();
        }
    }

    public override void Release()
    {
        base.Release();
        if (_keeping is { Ended: false })
            Keep();
        _keeping?.Stop();
    }

    /// <summary>A new board gets the first place that is free.</summary>
    void Place(UserMapData map)
    {
        int place = map.Id == null ? -1 : Array.IndexOf([.. UserMapManager.MapSlots], map.Id);
        UserMapManager.SetCurrentSlot(Math.Min(place >= 0 ? place : UserMapManager.MapSlots.Count, UserMapManager.Places - 1));
    }

    void Keep()
    {
        var map = CurrentMapData!;
        World.Preferences.Set(
            KeptKey,
            BackendJson.Write(new Unsaved(map.Id, map.File, MapName, UserGeneratedContentMap.Pack(World, map), map.Unanswered))
        );
        World.Preferences.Save();
    }

    public override void Forget()
    {
        base.Forget();
        _keeping?.Stop();
        World.Preferences.Delete(KeptKey);
        World.Preferences.Save();
    }

    (UserMapData Map, string Name)? FindKept()
    {
        if (!World.Preferences.Has(KeptKey))
            return null;
        try
        {
            var kept = BackendJson.Read<Unsaved>(World.Preferences.GetString(KeptKey));
            if (UserGeneratedContentMap.Unpack(World, kept.Board) is { } map)
            {
                (map.Id, map.File, map.Unanswered) = (kept.Id, kept.File, kept.Unanswered);
                return (map, kept.Name);
            }
        }
        catch (JsonException e)
        {
            Log.Error($"#editor what wasn't saved can't be read: {e.Message}");
        }
        return null;
    }

    sealed record Unsaved(string? Id, string? File, string Name, string Board, string? Unanswered = null);
}
