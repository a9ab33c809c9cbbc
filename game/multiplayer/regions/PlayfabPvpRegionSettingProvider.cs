namespace Mercavia;

/// <summary>Keeps the region that the player chose, and knows those of others.</summary>
public sealed class PlayfabPvpRegionSettingProvider(IContext context) : Entity(context)
{
    /// <summary>Who waits for the first read.</summary>
    readonly List<Action<PhotonPvpRegionSettingDef>?> _getQueue = [];
    bool _isRequestSending;

    PhotonPvpRegionSettingDef? _own,
        _friends;

    /// <summary>The player has been led to another region.</summary>
    public event EventHandler? RegionSettingChanged;

    /// <summary>The player's own, or that of a friend whom he follows. Null until it has been read.</summary>
    public PhotonPvpRegionSettingDef? SelectedRegionSettingDef => _friends ?? _own;

    string UserDataKey => UserDataKeys.Config.PvpRegionSettings;

    public void LoadSelectedPvpRegionSetting(Action<PhotonPvpRegionSettingDef>? callback = null)
    {
        if (SelectedRegionSettingDef is { } known)
        {
            callback?.Invoke(known);
            return;
        }
        _getQueue.Add(callback);
        if (_getQueue.Count > 1)
            return;
        GameService.RequestUserData(
            null,
            DataAccessLevel.Write,
            [UserDataKey],
            (_, data) => Answer(_own = Read(data)),
            // Nobody waits for ever; the next one asks again.
            _ => Answer(PhotonPvpRegionSettingRepository.GetRegionDef(PvpRegionSetting.Auto))
        );
    }

    void Answer(PhotonPvpRegionSettingDef region)
    {
        var waiting = _getQueue.ToArray();
        _getQueue.Clear();
        foreach (var callback in waiting)
            callback?.Invoke(region);
    }

    /// <summary>Another player's choice.</summary>
    public void LoadUserPvpRegionSetting(string userPlayFabId, Action<PhotonPvpRegionSettingDef> callback) =>
        GameService.RequestUserData(userPlayFabId, DataAccessLevel.Write, [UserDataKey], (_, data) => callback(Read(data)));

    /// <param name="callback">Hears whether the choice will outlive the program. It holds for this run in any case.</param>
    public void SaveSelectPvpRegionSetting(PhotonPvpRegionSettingDef regionSettingDef, Action<bool>? callback = null)
    {
        if (_getQueue.Count > 0 || _isRequestSending)
        {
            Log.Error($"Tried to set the value {UserDataKey} during a read or a write");
            callback?.Invoke(false);
            return;
        }
        _isRequestSending = true;
        GameService.UpdatePlayerData(
            new Dictionary<string, string?> { [UserDataKey] = regionSettingDef.Id.ToString() },
            isSaved =>
            {
                _isRequestSending = false;
                (_own, _friends) = (regionSettingDef, null);
                callback?.Invoke(isSaved);
            },
            isPublic: true
        );
    }

    /// <summary>Takes a friend's region in place of the player's own, which stays stored; null gives it back.</summary>
    public void Follow(PhotonPvpRegionSettingDef? region) => _friends = region;

    public bool EqualsSelectedPvpRegionSetting(PhotonPvpRegionSettingDef regionSettingDef) =>
        regionSettingDef.Equals(SelectedRegionSettingDef);

    /// <summary>Says that the player has been led to another region.</summary>
    public void RegionSettingChangedInvoke() => RegionSettingChanged?.Invoke(this, EventArgs.Empty);

    PhotonPvpRegionSettingDef Read(IReadOnlyDictionary<string, string> data) =>
        PhotonPvpRegionSettingRepository.GetRegionDef(
            Enum.TryParse<PvpRegionSetting>(data.GetValueOrDefault(UserDataKey), true, out var setting) ? setting : PvpRegionSetting.Auto
        );
}
