using System.Globalization;
using System.Text;
using System.Text.Json;
using Mercavia.Engine;
using Mercavia.Services;

namespace Mercavia;

/// <summary>
/// The boards that the player has made, in their places. There are ten, and the used ones are always the first. A board leaves only when the
/// player says so: one without a place gets the next that is free.
/// </summary>
public sealed class UserMapManager : Entity
{
    public const int Places = 10;

    /// <summary>On a board of the catalogue that is made for a tournament.</summary>
    public const string TournamentMapTag = "OfficialTournamentMap";

    const string LastEditedMapKey = "LastEditedMap",
        MapSlotsKey = "MapSlots";

    readonly Dictionary<string, UserMapData> _maps = [];
    readonly UserGeneratedContentCache _cache;
    List<string> _mapSlots = [];

    public UserMapManager(IContext context)
        : base(context)
    {
        LastPlayedMapProvider = new LastPlayedMapProvider(context);
        _cache = new UserGeneratedContentCache(World, "Maps");
        _cache.Initialize();
        GameService.ExecuteAfterEachLogin(Load);
    }

    /// <summary>Ids of the boards by their places.</summary>
    public IReadOnlyList<string> MapSlots => _mapSlots;

    /// <summary>Where the editor works.</summary>
    public int CurrentSlot { get; private set; }

    /// <summary>Null for a place that is still free.</summary>
    public string? LastEditedMapId => _mapSlots.ElementAtOrDefault(CurrentSlot);

    public LastPlayedMapProvider LastPlayedMapProvider { get; }

    public void SetCurrentSlot(int slot)
    {
        if (slot is < 0 or >= Places)
        {
            Log.Error($"Cannot set slot {slot}, must be between 0 and {Places - 1}");
            return;
        }
        if (slot == CurrentSlot)
            return;
        CurrentSlot = slot;
        WriteCurrentSlot();
    }

    /// <summary>Keeps a board in the current place, and tells the player if that fails.</summary>
    /// <param name="map">Gets its id.</param>
    public async void SaveCurrentMap(string name, UserMapData map, Action<bool> callback)
    {
        var draft = new CreationDraft(name, "", UserGeneratedContentMap.ContentType, [], []);
        string? before = map.Id;
        var result = await Keep(map, isOwn: true, draft);
        if (!result.IsSuccess)
        {
            Log.Error($"{result.Error}");
            LobbyUIManager.SomethingWentWrong();
            callback(false);
            return;
        }
        string id = result.Value.Id;
        bool isBeside = before != null && before != id && UserGeneratedContentProvider.Find(before) != null;
        if (isBeside)
            LobbyUIManager.Tell(
                Emoji.CardIndexDividers,
                Localization.GetRxLocale("editor_save_beside_txt_header"),
                Localization.GetRxLocale("editor_save_beside_txt_description")
            );
        if (!_mapSlots.Contains(id))
        {
            if (CurrentSlot < _mapSlots.Count && !(isBeside && _mapSlots.Count < Places))
                _mapSlots[CurrentSlot] = id;
            else
                _mapSlots.Add(id);
            // What stood here before needs another.
            GiveFreePlaces(UserGeneratedContentProvider.Own ?? []);
            WriteSlots();
            SetCurrentSlot(_mapSlots.IndexOf(id));
        }
        callback(true);
    }

    /// <summary>Writes a board to the backend. Who had no answer and tries again has one board all the same.</summary>
    /// <param name="map">Gets its id and its file.</param>
    /// <param name="isOwn">It may take the place of what has its id.</param>
    async Task<BackendResult<Creation>> Keep(UserMapData map, bool isOwn, CreationDraft draft)
    {
        if (map.Unanswered is { } file)
        {
            var found = await UserGeneratedContentProvider.FindKept(file);
            if (!found.IsSuccess)
                return found.Failed<Creation>();
            if (found.Value.Creation is { } kept)
                (map.Id, map.File, isOwn) = (kept.Id, file, true);
        }
        var uploaded = await UserGeneratedContentProvider.Upload(Encoding.UTF8.GetBytes(UserGeneratedContentMap.SerializeJson(World, map)));
        if (!uploaded.IsSuccess)
            return uploaded.Failed<Creation>();
        map.Unanswered = uploaded.Value;
        var result = await UserGeneratedContentProvider.Save(isOwn ? map.Id : null, map.File, draft with { Files = [uploaded.Value] });
        if (result.IsSuccess)
            (map.Id, map.File, map.Unanswered) = (result.Value.Id, uploaded.Value, null);
        return result;
    }

    /// <summary>Keeps a board where everybody can read it who knows its id.</summary>
    /// <param name="tags">Empty for one of the player's own.</param>
    public async void PublishMap(string name, string description, string[] tags, UserMapData map, Action<bool> callback)
    {
        var draft = new CreationDraft(name, description, UserGeneratedContentMap.ContentType, tags, []);
        bool isOwn = UserGeneratedContentProvider.Own?.Any(own => own.Id == map.Id) == true;
        var result = await Keep(map, isOwn, draft);
        bool isPublic = result.IsSuccess && (await UserGeneratedContentProvider.Publish(map.Id!)).IsSuccess;
        if (isPublic)
            Log.Info($"#editor everybody can read the board \"{name}\" by its id {map.Id}");
        else
            LobbyUIManager.SomethingWentWrong();
        callback(isPublic);
    }

    /// <summary>Reads a board of the catalogue, or the one that was played last. The same object each time: who changes it takes a copy.</summary>
    /// <param name="onError">Gets the reason, for the log.</param>
    public async void InitializeUserMap(string id, Action<UserMapData> onSuccess, Action<string>? onError = null)
    {
        if (id == MapDefinitionUtil.LastPlayedMapId && LastPlayedMapProvider.UserMapData is { } last)
        {
            onSuccess(last);
            return;
        }
        var (map, fault) = await Read(id);
        if (map != null)
        {
            onSuccess(map);
            return;
        }
        Log.Error($"The board {id} can't be read: {fault}");
        onError?.Invoke(fault!);
    }

    /// <summary>Deletes a board for good. Those behind it move up, so where the editor worked on it, it finds the next one.</summary>
    public async void DeleteUserMap(string id, Action? onSuccess = null, Action? onFailed = null)
    {
        var result = await UserGeneratedContentProvider.Delete(id);
        if (!result.IsSuccess)
        {
            Log.Error($"Failed to delete playfab user map: {result.Error}");
            onFailed?.Invoke();
            return;
        }
        TournamentCustomMapsProvider.DeleteMapLocally(id);
        int slot = _mapSlots.IndexOf(id);
        if (slot >= 0)
        {
            _mapSlots.RemoveAt(slot);
            WriteSlots();
            // The editor stays with the board that it has open.
            if (slot < CurrentSlot || CurrentSlot == _mapSlots.Count)
                SetCurrentSlot(Math.Max(0, CurrentSlot - 1));
            // Had he chosen it for his tables, the first board takes its place.
            SelectedMapProvider.RequestUpdatedData();
        }
        onSuccess?.Invoke();
    }

    async Task<(UserMapData? Map, string? Fault)> Read(string id)
    {
        var found = await UserGeneratedContentProvider.Get(id);
        if (!found.IsSuccess)
            return (null, $"{found.Error}");
        if (found.Value.Creation is not { Content: { ContentType: UserGeneratedContentMap.ContentType, Files: [var address, ..] } })
            return (null, $"No board with id \"{id}\"");
        if (_maps.TryGetValue(address, out var known))
            return (known, null);
        byte[]? text = _cache.Find(address);
        bool isNew = text == null;
        if (text == null)
        {
            var file = await UserGeneratedContentProvider.Download(address);
            if (!file.IsSuccess)
                return (null, $"{file.Error}");
            text = file.Value;
        }
        var map = UserGeneratedContentMap.DeserializeJson(World, Encoding.UTF8.GetString(text), id, out string? fault);
        if (map == null)
            return (null, "Failed to deserialize map json. " + fault);
        map.File = address;
        if (isNew)
            _cache.Add(address, text);
        return (_maps[address] = map, null);
    }

    void Load()
    {
        string player = UserInfo.MasterId;
        (_mapSlots, CurrentSlot) = ([], 0);
        GameService.RequestUserData(null, DataAccessLevel.Write, [MapSlotsKey, LastEditedMapKey], (_, data) =>
        {
            if (player != UserInfo.MasterId)
                return;
            _mapSlots = ReadSlots(data.GetValueOrDefault(MapSlotsKey));
            string edited = data.GetValueOrDefault(LastEditedMapKey, "0");
            if (int.TryParse(edited, CultureInfo.InvariantCulture, out int slot) && slot is >= 0 and < Places)
                CurrentSlot = slot;
            else
                Log.Error($"Failed to parse last edited map slot \"{edited}\", must be an integer");
            ValidateSlots(player);
        });
    }

    List<string> ReadSlots(string? json)
    {
        try
        {
            return json == null
                ? []
                : [.. BackendJson.Read<Dictionary<int, string>>(json).OrderBy(slot => slot.Key).Select(slot => slot.Value).Distinct()];
        }
        catch (JsonException e)
        {
            Log.Error($"The places of the player's boards can't be read: {e.Message}");
            return [];
        }
    }

    /// <summary>Brings places and boards together, whatever was lost between them.</summary>
    async void ValidateSlots(string player)
    {
        var own = await UserGeneratedContentProvider.GetOwn();
        if (player != UserInfo.MasterId)
            return;
        if (!own.IsSuccess)
        {
            Log.Error($"Failed to get items to validate map slots:\n{own.Error}");
            return;
        }
        string[] before = [.. _mapSlots];
        foreach (string id in before.Where(id => own.Value.All(map => map.Id != id)))
        {
            Log.Warning($"Map in slot {_mapSlots.IndexOf(id)} can't be found on server and will be deleted");
            _mapSlots.Remove(id);
        }
        GiveFreePlaces(own.Value);
        if (!before.SequenceEqual(_mapSlots))
            WriteSlots();
        // The board that he has chosen may be one of them.
        if (_mapSlots.Count > 0)
            SelectedMapProvider.RequestUpdatedData();
    }

    /// <summary>Every board gets a place, as long as there is one.</summary>
    void GiveFreePlaces(IReadOnlyList<Creation> own)
    {
        foreach (var map in own)
            if (
                _mapSlots.Count < Places
                && map.Content.ContentType == UserGeneratedContentMap.ContentType
                && !map.Content.Tags.Contains(TournamentMapTag)
                && !_mapSlots.Contains(map.Id)
            )
                _mapSlots.Add(map.Id);
    }

    void WriteSlots() => Write(MapSlotsKey, BackendJson.Write(_mapSlots.Index().ToDictionary(slot => $"{slot.Index}", slot => slot.Item)));

    void WriteCurrentSlot() => Write(LastEditedMapKey, $"{CurrentSlot}");

    // What isn't written is put right with the next sign-in.
    void Write(string key, string value) => GameService.UpdatePlayerData(new Dictionary<string, string?> { [key] = value });
}
