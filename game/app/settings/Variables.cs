/*
 * Gathers the settings in one object that reads them from the preferences when it is made and
 * answers from memory afterwards. The constructor fixes each key through GetPath, so a custom id
 * that changes later doesn't move settings already loaded. Properties with an event write through
 * Change, which skips equal values; the other settings are written directly or handed out as
 * IVariable. Two getters also ask for the account's permissions, so what they return can differ
 * from what is stored.
 */
namespace Mercavia;

/// <summary>
/// The player's settings on this machine. Most are kept under the configuration's custom id, so that two players on one machine
/// don't disturb each other. Events come after the new value is stored, and only for a new one.
/// </summary>
public sealed class Variables : Entity
{
    /// <summary>
    /// With the static GetPath this gives the full key, so the stored value can be found without a
    /// Variables object.
    /// </summary>
    internal const string FullscreenKey = "fullscreen";

    readonly StoredVariable<AccountType> _accountType;
    readonly StoredVariable<InputType> _currentInput;
    readonly StoredVariable<FrameRate> _frameRate;
    readonly StoredVariable<MercaviaPlatform> _crossPlay;
    readonly StoredVariable<VSyncCount> _vsync;
    readonly StoredVariable<bool> _fullscreen,
        _showPing,
        _hideAvatars,
        _muteEmojis,
        _disableZoom;
    readonly StoredVariable<bool> _tutorialDone,
        _tutorialDialog,
        _attPrompt,
        _debugLogging,
        _firstLaunch,
        _crossPlatformWarning;
    readonly Variable<SavedRoomData> _savedRoom;
    readonly Variable<Dictionary<string, object?>> _roomOptions;
    /// <summary>
    /// A write changes the preferences in memory at once but doesn't save them. The next write to
    /// any StoredVariable brings these values to disk as well, since it saves the whole store.
    /// </summary>
    readonly DelayedSavingFloatVariable _musicVolume,
        _soundVolume;
    /// <summary>
    /// Field and property initialisers can't call the instance's GetPath, so this key has no custom
    /// id in front and the last bet is shared by the players of this machine. The same holds for
    /// Accounts and EnableBackgroundSoundsPlayback.
    /// </summary>
    readonly SavedBetVariable _savedBet = new("SavedBet");

    public Variables(IContext context)
        : base(context)
    {
        // These helpers put the path in front of the name. The second argument is what a setting
        // reads as while its key is missing.
        BoolVariable Bool(string name, bool otherwise = false) => new(GetPath(name), otherwise);
        Variable<Dictionary<string, bool>> Filter(string name) => new(GetPath(name));
        DecibellVariable Level(string name, float otherwise) => new(GetPath(name), new Decibell(otherwise));

        // The default is the enum's member with number 0. Enums are stored as numbers, so
        // renumbering the members would change the meaning of what players have already saved.
        _accountType = new EnumVariable<AccountType>(GetPath("selectedLogin"), default);
        _currentInput = new EnumVariable<InputType>(GetPath("input"), default);
        _frameRate = new EnumVariable<FrameRate>(GetPath("fps"), FrameRate.Fps60);
        _crossPlay = new EnumVariable<MercaviaPlatform>(GetPath("PlatformOnlyRestriction"), MercaviaPlatform.Any);
        _vsync = new EnumVariable<VSyncCount>(GetPath("vsync"), default);
        _fullscreen = Bool(FullscreenKey, true);
        _showPing = Bool("DoShowPing", true);
        _hideAvatars = Bool("doHideOtherPlayersAvatars");
        _muteEmojis = Bool("doMuteEmojis");
        _disableZoom = Bool("doDisableZoom");
        _tutorialDone = Bool("TutorialCompleted");
        _tutorialDialog = Bool("TutorialDialogShowed");
        _attPrompt = Bool("IsATTPromptShown");
        _debugLogging = Bool("isDebugLoggingEnabled");
        _firstLaunch = Bool("FirstLaunch", true);
        _crossPlatformWarning = Bool("CrossPlatformWarningShown");
        // Neither this nor the saved room takes a default: a missing key or unreadable JSON gives
        // null.
        _roomOptions = new(GetPath("create_room_preferred_settings"));
        _savedRoom = new(GetPath("previousRoom"));
        _musicVolume = new(GetPath("musicVol"), 50);
        _soundVolume = new(GetPath("sfxVol"), 50);

        DiceFilterSettings = Filter("DiceFiltersSettings");
        CharactersFilterSettings = Filter("CharactersFiltersSettings");
        BackgroundFilterSettings = Filter("BackgroundFiltersSettings");
        BuildingsSkinsSettings = Filter("BuildingsSkinsFilterSettings");
        MoneySkinsSettings = Filter("MoneySkinsFilterSettings");
        FriendsTable = new StringVariable(GetPath("FriendsTable"), "");
        SelectedLeague = new StringVariable(GetPath("SelectedLeague"), "");
        // Here −1 stands for none, because 0 is a valid place.
        ShownPawn = new IntVariable(GetPath("ShownPawn"), -1);
        GamesPlayed = new IntVariable(GetPath("GAMES.PLAYED.ON.DEVICE"), 0);
        TutorialIgnored = Bool("TutorialIgnored");
        SavedCheckpoint = new IntVariable(GetPath("SavedCheckpoint"), -1);
        IsTutorialPrizeDue = Bool("TutorialPrizeDue");
        RateUsShown = Bool("RATE.US.WAS.SHOWN");
        VoiceChatEnabled = Bool("VOICE_CHAT.ENABLED", true);
        // The enum needs its namespace here, since the plain name would mean the property
        // VoiceChatMode of this class.
        VoiceChatMode = new EnumVariable<VoiceChatMode>(GetPath("VOICE_CHAT.MODE"), Mercavia.VoiceChatMode.PushToTalk);
        VoiceChatVolume = Level("VOICE_CHAT.VOLUME.DB", -6);
        VoiceChatSensitivity = Level("VOICE_CHAT.SENSIVITY.DB", -50);
        VoiceChatGain = Level("VOICE_CHAT.GAIN.DB", 0);
        MicrophoneDisabled = Bool("VOICE_CHAT.WITHOUT_MICROPHONE");
        VoiceChatUiDisabled = Bool("VOICE_CHAT.UI_DISABLED");
        SelectedMicrophone = new StringVariable(GetPath("VOICE_CHAT.SELECTED_DEVICE"), "");
        ShowCheckMicrophonePermissionTooltip = Bool("VOICE_CHAT.SHOW_CHECK_MICROPHONE_PERMISSION_TOOLTIP", true);
    }

    /// <summary>
    /// Handlers run inside the setter, on the caller's thread, with this object as sender.
    /// </summary>
    public event EventHandler<AccountType>? AccountTypeChanged;
    public event EventHandler<FrameRate>? FrameRateChanged;
    public event EventHandler<VSyncCount>? VSyncCountChanged;
    public event EventHandler<bool>? FullscreenOptionsChanged;
    public event EventHandler<bool>? ShowPingChanged;
    public event EventHandler<bool>? AvatarOptionsChanged;
    public event EventHandler<bool>? MuteEmojisOptionsChanged;
    public event EventHandler<bool>? DisableZoomOptionsChanged;
    public event EventHandler<float>? MusicVolumeChanged;
    public event EventHandler<float>? SoundVolumeChanged;

    public AccountType AccountType
    {
        get => _accountType.Value;
        // The event is passed as a value: the handlers subscribed at this moment, or null when
        // there are none.
        set => Change(_accountType, value, AccountTypeChanged);
    }

    /// <summary>
    /// Has no event and no comparison, so setting the same value again still writes to disk.
    /// </summary>
    public InputType CurrentInput
    {
        get => _currentInput.Value;
        set => _currentInput.Value = value;
    }

    public FrameRate TargetFrameRate
    {
        get => _frameRate.Value;
        set => Change(_frameRate, value, FrameRateChanged);
    }

    public VSyncCount VSyncCount
    {
        get => _vsync.Value;
        set => Change(_vsync, value, VSyncCountChanged);
    }

    public bool IsFullscreen
    {
        get => _fullscreen.Value;
        set => Change(_fullscreen, value, FullscreenOptionsChanged);
    }

    public bool DoShowPing
    {
        get => _showPing.Value;
        set => Change(_showPing, value, ShowPingChanged);
    }

    public bool DoMuteEmojis
    {
        get => _muteEmojis.Value;
        set => Change(_muteEmojis, value, MuteEmojisOptionsChanged);
    }

    public bool DoDisableZoom
    {
        get => _disableZoom.Value;
        set => Change(_disableZoom, value, DisableZoomOptionsChanged);
    }

    /// <summary>Always true where the account may not see other players' pictures.</summary>
    public bool DoHideAvatars
    {
        // A missing permission hides the pictures whatever the player chose.
        get => !MayDo(UserPermissions.DisplayAvatars) || _hideAvatars.Value;
        set
        {
            // Without the permission a write is dropped, so the earlier choice stays stored and
            // counts again once the permission is there. Change compares with that stored choice
            // and not with what the getter returns.
            if (MayDo(UserPermissions.DisplayAvatars))
                Change(_hideAvatars, value, AvatarOptionsChanged);
        }
    }

    /// <summary>Whom the player wants to meet: everybody, or players of one platform.</summary>
    public MercaviaPlatform CrossPlayAllowedPlatforms
    {
        // Without the permission the player meets the own platform only. Unlike DoHideAvatars, the
        // setter stores the choice even then, and it takes effect when the permission comes.
        get => MayDo(UserPermissions.CrossPlatformPlay) ? _crossPlay.Value : MVPlatform.Current;
        set => _crossPlay.Value = value;
    }

    /// <summary>
    /// Asks the property and not the field, so that a missing permission counts here too.
    /// </summary>
    public bool IsCrossPlatformAllowed => CrossPlayAllowedPlatforms == MercaviaPlatform.Any;

    public float MusicVolume
    {
        get => _musicVolume.Value;
        // The event comes with each new value, so the sound can follow a slider while the disk
        // waits for the next save.
        set => Change(_musicVolume, value, MusicVolumeChanged);
    }

    public float SoundVolume
    {
        get => _soundVolume.Value;
        set => Change(_soundVolume, value, SoundVolumeChanged);
    }

    public bool IsTutorialCompleted
    {
        get => _tutorialDone.Value;
        set => _tutorialDone.Value = value;
    }

    public bool IsTutorialDialogShown
    {
        get => _tutorialDialog.Value;
        set => _tutorialDialog.Value = value;
    }

    public bool IsAttPromptShown
    {
        get => _attPrompt.Value;
        set => _attPrompt.Value = value;
    }

    public bool IsDebugLoggingEnabled
    {
        get => _debugLogging.Value;
        set => _debugLogging.Value = value;
    }

    public bool FirstLaunch
    {
        get => _firstLaunch.Value;
        set => _firstLaunch.Value = value;
    }

    public bool CrossPlatformWarningShown
    {
        get => _crossPlatformWarning.Value;
        set => _crossPlatformWarning.Value = value;
    }

    /// <summary>The settings of the last room that the player made; none before the first.</summary>
    public Dictionary<string, object?>? PrefferedRoomOptions
    {
        // Hands out the kept dictionary itself: a change inside it is stored only when the
        // dictionary is assigned again. After a restart the values come from JSON, so a whole
        // number that was put in as int returns as long.
        get => _roomOptions.Value;
        set => _roomOptions.Value = value;
    }

    /// <summary>The room to come back to; none when no match was interrupted.</summary>
    public SavedRoomData? SavedRoomData
    {
        get => _savedRoom.Value;
        // Assigning null clears the room: it is stored as the JSON text null, which reads back as
        // null.
        set => _savedRoom.Value = value;
    }

    public SavedBet SavedBet
    {
        get => _savedBet.Value;
        // Replaces all four parts, so to change one, take the current value and assign a copy made
        // with it.
        set => _savedBet.Value = value;
    }

    /// <summary>
    /// The filters are null until one is stored, and callers must be ready for that. As with the
    /// room options, changing an entry stores nothing until the dictionary is assigned.
    /// </summary>
    public IVariable<Dictionary<string, bool>?> DiceFilterSettings { get; }
    public IVariable<Dictionary<string, bool>?> CharactersFilterSettings { get; }
    public IVariable<Dictionary<string, bool>?> BackgroundFilterSettings { get; }
    public IVariable<Dictionary<string, bool>?> BuildingsSkinsSettings { get; }
    public IVariable<Dictionary<string, bool>?> MoneySkinsSettings { get; }

    /// <summary>The accounts that signed in on this machine, as JSON.</summary>
    public IVariable<string> Accounts { get; } = new StringVariable("ACCOUNTS", "[]");

    /// <summary>By which the player joins the table where friends wait with him; empty elsewhere.</summary>
    public IVariable<string> FriendsTable { get; }

    public IVariable<string> SelectedLeague { get; }

    /// <summary>Its place in the party; negative until one was shown.</summary>
    public IVariable<int> ShownPawn { get; }
    /// <summary>
    /// Counting up takes a read and a write by the caller; nothing here does it.
    /// </summary>
    public IVariable<int> GamesPlayed { get; }

    /// <summary>The player wants no lesson.</summary>
    public IVariable<bool> TutorialIgnored { get; }

    /// <summary>The step from which an interrupted lesson goes on; −1 for none.</summary>
    public IVariable<int> SavedCheckpoint { get; }

    /// <summary>The lesson was finished, and the backend doesn't know it yet.</summary>
    public IVariable<bool> IsTutorialPrizeDue { get; }
    public IVariable<bool> RateUsShown { get; }

    /// <summary>
    /// The voice settings are handed out as variables without events, so code that uses them must
    /// read them again to notice a change.
    /// </summary>
    public IVariable<bool> VoiceChatEnabled { get; }
    public IVariable<VoiceChatMode> VoiceChatMode { get; }
    public IVariable<Decibell> VoiceChatVolume { get; }
    public IVariable<Decibell> VoiceChatSensitivity { get; }
    public IVariable<Decibell> VoiceChatGain { get; }
    public IVariable<bool> MicrophoneDisabled { get; }
    public IVariable<bool> VoiceChatUiDisabled { get; }
    public IVariable<string> SelectedMicrophone { get; }
    public IVariable<bool> ShowCheckMicrophonePermissionTooltip { get; }

    /// <summary>Whether sounds go on while another window has the focus.</summary>
    public IVariable<bool> EnableBackgroundSoundsPlayback { get; } = new BoolVariable("ENABLE_BACKGROUND_SOUNDS_PLAYBACK", true);

    /// <summary>The partner in a lobby for two against two; not kept.</summary>
    public string TeammatePlayerId { get; set; } = "";

    /// <summary>The own id in that lobby; not kept.</summary>
    public string MyPlayerId { get; set; } = "";

    /// <summary>The key of a setting that belongs to the player and not to the machine.</summary>
    public string GetPath(string name) => GetPath(Config, name);

    /// <summary>
    /// With custom id "p1" the name "fps" becomes "p1.fps"; with a null configuration or an empty
    /// id it stays "fps". Changing this form, or a name, would leave the saved values behind under
    /// their old keys.
    /// </summary>
    internal static string GetPath(Config? config, string name) =>
        string.IsNullOrEmpty(config?.CustomID) ? name : $"{config.CustomID}.{name}";

    void Change<T>(IVariable<T> variable, T value, EventHandler<T>? changed)
    {
        // Setting fullscreen to true when it is true already ends here, without a disk write or an
        // event. A handler that sets the same value again therefore starts no endless round.
        if (EqualityComparer<T>.Default.Equals(variable.Value, value))
            return;
        // Storing comes first, so that a handler reading the property sees the new value, and the
        // value is kept even if a handler throws.
        variable.Value = value;
        changed?.Invoke(this, value);
    }

    /// <summary>
    /// Comparing with true makes a missing checker count as a refusal: pictures are hidden and play
    /// stays on the own platform.
    /// </summary>
    bool MayDo(UserPermissions permission) => PermissionsChecker?.CheckPermission(permission, nativeOnly: false) == true;
}
