using Mercavia.Services;
using Newtonsoft.Json;

namespace Mercavia;

/// <summary>Whom the player doesn't want to meet, and whom he doesn't want to hear. The lists belong to the account, not to the device.</summary>
public interface IBlockPlayersService
{
    event EventHandler<IReadOnlyList<Profile>> PlayersProfilesReceived;

    bool HasBlockedPlayers { get; }

    /// <summary>Null until they are loaded.</summary>
    IReadOnlyCollection<string>? BlockedPlayers { get; }

    IReadOnlyCollection<string> MutedPlayers { get; }

    /// <summary>The blocked ids for the properties and filters of rooms, with blanks between them.</summary>
    string GetSqlCommandValue();

    void BlockPlayer(string playerId);

    void UnblockPlayer(string playerId);

    /// <summary>Replaces the whole list.</summary>
    void SaveMutedPlayers(IEnumerable<string> playerIds);

    /// <summary>Asks for names and pictures of the blocked players.</summary>
    void RequestPlayersProfiles();

    /// <param name="onSuccess">Runs when both lists are there; at once when they are.</param>
    void Initialize(Action? onSuccess = null);
}

/// <summary>Loads the lists whenever somebody signs in. What is changed before that waits, and is then written.</summary>
public sealed class BlockPlayersService(IContext context) : Entity(context), IBlockPlayersService
{
    const string BLOCKED_DATA_KEY = "BlockedPlayers",
        MUTED_DATA_KEY = "MutedPlayers";

    static readonly TimeSpan RetryTime = TimeSpan.FromSeconds(10);

    HashSet<string>? _blocked;
    HashSet<string> _muted = [];
    bool _isStarted;
    Action? _initialized;

    public event EventHandler<IReadOnlyList<Profile>>? PlayersProfilesReceived;

    public bool HasBlockedPlayers => BlockedPlayers is { Count: > 0 };

    public IReadOnlyCollection<string>? BlockedPlayers
    {
        get
        {
            if (_blocked != null)
                return [.. _blocked];
            Log.Error("Block Players Service wasn't initialized yet! Gonna try to init now...");
            Initialize();
            return null;
        }
    }

    public IReadOnlyCollection<string> MutedPlayers => [.. _muted];

    public string GetSqlCommandValue() => string.Join(' ', _blocked ?? []);

    public void BlockPlayer(string playerId)
    {
        Log.Info("BlockPlayer: " + playerId.Highlight("yellow"));
        if (!IsPlayerId(playerId))
            return;
        ChangeBlocked(() => _blocked!.Add(playerId));
        // The match with him may go on for an hour.
        Initialize(() => SaveMutedPlayers(_muted.Append(playerId)));
    }

    public void UnblockPlayer(string playerId)
    {
        Log.Info("UnblockPlayer: " + playerId.Highlight("yellow"));
        ChangeBlocked(() => _blocked!.Remove(playerId));
        Initialize(() => SaveMutedPlayers(_muted.Except([playerId])));
    }

    void ChangeBlocked(Action change) =>
        Initialize(
            () =>
            {
                change();
                // He may sit at the same table.
                Context.Get<RoomManagement>()?.TellWishes();
            },
            BLOCKED_DATA_KEY,
            () => _blocked!
        );

    public void SaveMutedPlayers(IEnumerable<string> playerIds)
    {
        HashSet<string> muted = [.. playerIds.Where(IsPlayerId)];
        _muted = muted;
        Initialize(() => _muted = muted, MUTED_DATA_KEY, () => _muted);
    }

    public void RequestPlayersProfiles() =>
        Initialize(() =>
            PlayerProfileService.RequestMultipleProfiles([.. _blocked!], profiles => PlayersProfilesReceived?.Invoke(this, profiles))
        );

    public void Initialize(Action? onSuccess = null)
    {
        if (_blocked != null)
        {
            onSuccess?.Invoke();
            return;
        }
        _initialized += onSuccess;
        if (_isStarted)
            return;
        _isStarted = true;
        GameService.ExecuteAfterEachLogin(Load);
    }

    /// <summary>Changes a list once it is there, and writes it.</summary>
    void Initialize(Action change, string key, Func<IEnumerable<string>> list) =>
        Initialize(() =>
        {
            change();
            GameService.UpdatePlayerData(new Dictionary<string, string?> { [key] = JsonConvert.SerializeObject(list()) });
        });

    void Load()
    {
        // The lists of another account must not get into this one's.
        _blocked = null;
        string player = UserInfo.MasterId;
        GameService.RequestUserData(
            null,
            DataAccessLevel.Write,
            [BLOCKED_DATA_KEY, MUTED_DATA_KEY],
            (_, data) =>
            {
                if (player != UserInfo.MasterId)
                    return;
                (_blocked, _muted) = (Read(data, BLOCKED_DATA_KEY), Read(data, MUTED_DATA_KEY));
                var waiting = _initialized;
                _initialized = null;
                waiting?.Invoke();
            },
            async _ =>
            {
                // An empty list in their place would be written over them.
                await Task.Delay(RetryTime, World.Time);
                if (player == UserInfo.MasterId)
                    Load();
            }
        );
    }

    HashSet<string> Read(IReadOnlyDictionary<string, string> data, string key)
    {
        try
        {
            return data.TryGetValue(key, out string? json)
                ? [.. (JsonConvert.DeserializeObject<string[]>(json) ?? []).Where(IsPlayerId)]
                : [];
        }
        catch (JsonException e)
        {
            Log.Error($"The list {key} can't be read and starts anew: {e.Message}");
            return [];
        }
    }

    /// <summary>Ids come from other clients, and go into the filters of rooms.</summary>
    static bool IsPlayerId(string id) => id.Length is > 0 and <= 64 && id.All(char.IsAsciiLetterOrDigit);
}
