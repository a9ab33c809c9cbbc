using Mercavia.Engine;
using R3;

namespace Mercavia;

/// <summary>
/// Talking at the table: how the player wants it, whom he hears, and who hears him. What is sent and played follows from that anew in every
/// frame, so nothing can be left switched on. Nobody is heard outside a match.
/// </summary>
public sealed class VoiceChatService : Entity, IDisposable
{
    /// <summary>The group of a team is its number and this.</summary>
    const int TeamGroupOffset = 10;

    static readonly VoiceChatSpeakerMode[] ModesOfTeams =
        [VoiceChatSpeakerMode.Disabled, VoiceChatSpeakerMode.Team, VoiceChatSpeakerMode.All],
        ModesOfOthers = [VoiceChatSpeakerMode.Disabled, VoiceChatSpeakerMode.Enabled];

    readonly VoiceChatDefinition _defs;
    readonly PhotonVoiceChatSubService _transport;
    readonly ReactiveProperty<bool> _enabled,
        _withoutMicrophone,
        _uiDisabled;
    readonly ReactiveProperty<Decibell> _volume,
        _gain,
        _sensitivity;
    readonly ReactiveProperty<VoiceChatMode> _mode;
    readonly ReactiveProperty<string> _selectedMicrophone;
    readonly ReactiveProperty<VoiceChatSpeakerMode> _speakerMode = new();
    readonly ReactiveProperty<IReadOnlyList<string>> _devices;
    readonly IDisposable _disposables;
    RoomSettings? _room;
    bool _isMeasuring;

    // By a switch, or for as long as he holds a key.
    bool _wantsToSpeak;
    string? _recorded;

    public VoiceChatService(IContext context, VoiceChatDefinition defs, PhotonVoiceChatSubService transport)
        : base(context)
    {
        (_defs, _transport) = (defs, transport);
        var stored = new CompositeDisposable();
        ReactiveProperty<T> Keep<T>(IVariable<T> variable, Action<T>? apply = null, string note = "")
        {
            var property = new ReactiveProperty<T>(variable.Value);
            property.Skip(1).Subscribe(value => variable.Value = value).AddTo(stored);
            if (note.Length > 0)
                property.Subscribe(value => Log.Info($"{note}: {value}")).AddTo(stored);
            if (apply != null)
                property.Subscribe(apply).AddTo(stored);
            return property;
        }
        var microphone = transport.Microphone;
        _enabled = Keep(Variables.VoiceChatEnabled, note: "#voice enabled changed");
        _enabled.Value &= IsAvailable;
        _withoutMicrophone = Keep(Variables.MicrophoneDisabled, note: "#voice without microphone");
        _uiDisabled = Keep(Variables.VoiceChatUiDisabled, note: "#voice ui disabled");
        _mode = Keep(Variables.VoiceChatMode, mode => _wantsToSpeak = mode == VoiceChatMode.VoiceActivity, "#voice mode changed");
        _volume = Keep(Variables.VoiceChatVolume, level => AudioManager?.SetVoiceChatVolume(level), "#voice volume changed");
        _gain = Keep(Variables.VoiceChatGain, level => microphone.UpdateGain(level.ToAmplitude()));
        _sensitivity = Keep(Variables.VoiceChatSensitivity, level => microphone.UpdateSensitivity(level.ToAmplitude()));
        _selectedMicrophone = Keep(Variables.SelectedMicrophone);
        _devices = new ReactiveProperty<IReadOnlyList<string>>(IsAvailable ? World.Audio.Microphones.Names : []);
        ChooseMicrophone();
        World.Audio.DevicesChanged += FindMicrophones;
        transport.IsHeard = IsHeard;
        transport.FindTeam = FindTeam;
        _speakerMode.Subscribe(OnCurrentSpeakerModeChange).AddTo(stored);
        GameLoop.Tick += OnTick;
        _disposables = stored;
    }

    /// <summary>Whether there is voice chat on this platform.</summary>
    public bool IsAvailable => _defs.IsAvailable;

    public ReadOnlyReactiveProperty<bool> Enabled => _enabled;

    /// <summary>The player only listens.</summary>
    public ReadOnlyReactiveProperty<bool> WithoutMicrophone => _withoutMicrophone;

    /// <summary>Matches show no buttons for it.</summary>
    public ReadOnlyReactiveProperty<bool> UIDisabled => _uiDisabled;

    public ReadOnlyReactiveProperty<VoiceChatMode> Mode => _mode;

    /// <summary>Of the others' voices.</summary>
    public ReadOnlyReactiveProperty<Decibell> Volume => _volume;

    public ReadOnlyReactiveProperty<Decibell> Gain => _gain;

    /// <summary>What is softer isn't sent.</summary>
    public ReadOnlyReactiveProperty<Decibell> Sensitivity => _sensitivity;

    public ReadOnlyReactiveProperty<VoiceChatSpeakerMode> SpeakerMode => _speakerMode;

    /// <summary>Empty when there is none.</summary>
    public ReadOnlyReactiveProperty<string> SelectedMicrophone => _selectedMicrophone;

    /// <summary>Names of the microphones, the machine's usual one first.</summary>
    public ReadOnlyReactiveProperty<IReadOnlyList<string>> Devices => _devices;

    /// <summary>How far the sliders go.</summary>
    public VoiceChatDefinition Definition => _defs;

    /// <summary>Whatever the player says now is heard.</summary>
    public bool IsMicrophoneOpen => _wantsToSpeak && CanSpeak && _transport.Microphone.IsRecording;

    /// <summary>Whether there is something to speak into, and somebody who may hear it.</summary>
    public bool CanSpeak => WantsMicrophone && _speakerMode.Value != VoiceChatSpeakerMode.Disabled && HasCompany;

    /// <summary>Somebody else is at the table who could be talked to.</summary>
    public bool HasCompany =>
        _room != null
        && _room.RoomPlayersSettings.RoomPlayerInfos.Any(seat => IsHuman(seat) && seat.IsConnected && seat.Id != _room.MyPlayerId);

    /// <summary>Somebody wants to see how loud the microphone is, match or not.</summary>
    public bool IsMeasuring
    {
        get => _isMeasuring;
        set
        {
            _isMeasuring = value;
            FindMicrophones();
        }
    }

    /// <summary>How loud the microphone is just now, from 0 to 1.</summary>
    public float Amplitude => _transport.Microphone.Amplitude;

    bool WantsMicrophone => _enabled.Value && !_withoutMicrophone.Value && _selectedMicrophone.Value.Length > 0;

    bool IsTeamMatch => _room is { GameModeSettings.ModeTwoWithTwo: true };

    public void SetEnabled(bool value) => _enabled.Value = value && IsAvailable;

    /// <summary>Nobody takes a microphone back that the system keeps from him: he is told so, and the setting stays.</summary>
    public void SetNoMicrophone(bool value)
    {
        if (value || !_withoutMicrophone.Value || PermissionsChecker?.CheckPermission(UserPermissions.MicrophoneUsage, false) != false)
        {
            _withoutMicrophone.Value = value;
            return;
        }
        // The switch that was pressed shows the truth again.
        _withoutMicrophone.ForceNotify();
        LobbyUIManager.Tell(
            Emoji.StudioMicrophone,
            Locales.GameUI.OptionsTxtGrantPermissionsTitle,
            Locales.GameUI.OptionsTxtGrantPermissionsDescription
        );
    }

    public void SetUiDisabled(bool value) => _uiDisabled.Value = value;

    public void SetMode(VoiceChatMode value) => _mode.Value = value;

    public void SetVolume(Decibell value) => _volume.Value = value;

    public void SetGain(Decibell value) => _gain.Value = value;

    public void SetSensitivity(Decibell value) => _sensitivity.Value = value;

    public void SetDevice(string name) => _selectedMicrophone.Value = name;

    /// <summary>Brings back what everybody begins with, keys too.</summary>
    public void ResetVoiceChatSettings()
    {
        var defaults = _defs.Defaults;
        SetEnabled(defaults.Enabled);
        var keys = Context.Get<IKeysController>();
        keys?.VoiceChat.PushToTalk.Reset();
        keys?.VoiceChat.Mute.Reset();
        keys?.SaveBindings();
        SetNoMicrophone(defaults.WithoutMicrophone);
        SetUiDisabled(defaults.UiDisabled);
        SetVolume(defaults.Volume);
        SetSensitivity(defaults.Sensitivity);
        SetGain(defaults.Gain);
        SetMode(defaults.Mode);
        SetDevice(_devices.Value.FirstOrDefault() ?? "");
    }

    /// <summary>A match begins: its players can talk.</summary>
    public void Begin(RoomSettings room)
    {
        _room = room;
        _speakerMode.Value = IsTeamMatch ? VoiceChatSpeakerMode.Team : VoiceChatSpeakerMode.Enabled;
        _wantsToSpeak = _mode.Value == VoiceChatMode.VoiceActivity;
        _transport.CreateLocalSpeaker();
        FindMicrophones();
    }

    /// <summary>The match is over for this player.</summary>
    public void End(RoomSettings room)
    {
        if (_room != room)
            return;
        _room = null;
        _transport.RemoveLocalSpeaker();
    }

    /// <summary>The next one of those whom the player can hear and talk to.</summary>
    public void SwitchSpeakerMode()
    {
        var modes = IsTeamMatch ? ModesOfTeams : ModesOfOthers;
        _speakerMode.Value = modes[(Array.IndexOf(modes, _speakerMode.Value) + 1) % modes.Length];
    }

    /// <summary>Lets the player be heard, or not. If the system keeps the microphone from him, he is told so.</summary>
    public void ChangeMicrophoneState(bool isOpen)
    {
        _wantsToSpeak = isOpen;
        if (!isOpen || !CanSpeak)
            return;
        UpdateRecording();
        if (!_transport.Microphone.IsRecording)
            DisplayEnableMicrophoneMessage();
    }

    /// <summary>Whether the player doesn't want to hear somebody, in this match and in all others.</summary>
    public bool IsNetPlayerMutedByBlockList(string userId) => BlockPlayersService?.MutedPlayers.Contains(userId) == true;

    public void ChangeMutedStateForNetPlayer(string userId, bool isMuted)
    {
        var others = BlockPlayersService.MutedPlayers.Where(user => user != userId);
        BlockPlayersService.SaveMutedPlayers(isMuted ? others.Append(userId) : others);
    }

    /// <summary>The user behind a seat; null when nobody can be heard from there.</summary>
    public string? FindUser(RoomPlayerInfo? seat) => seat != null && IsHuman(seat) ? _transport.FindUser(seat.Id!) : null;

    /// <summary>How loud the player of a seat talks just now, from 0 to 1, as far as he is heard.</summary>
    public float GetLevel(RoomPlayerInfo seat)
    {
        if (seat.Id == _room?.MyPlayerId)
            return _transport.IsTransmitting ? Amplitude : 0;
        return FindUser(seat) is { } user ? _transport.GetLevel(user) : 0;
    }

    static bool IsHuman(RoomPlayerInfo seat) => !seat.IsBot && string.IsNullOrEmpty(seat.OwnerId) && !string.IsNullOrEmpty(seat.Id);

    bool IsHeard(string userId) =>
        _room != null
        && _enabled.Value
        && !IsNetPlayerMutedByBlockList(userId)
        // Who has no seat can't be muted.
        && _room.RoomPlayersSettings.RoomPlayerInfos.FirstOrDefault(seat => FindUser(seat) == userId) is { } seat
        && _speakerMode.Value switch
        {
            VoiceChatSpeakerMode.Disabled => false,
            VoiceChatSpeakerMode.Team => _room.GetTeamId(seat.SlotIndex) == OwnTeam,
            _ => true,
        };

    int? OwnTeam => _room?.RoomPlayersSettings.GetRoomPlayerInfo(_room.MyPlayerId) is { } seat ? _room.GetTeamId(seat.SlotIndex) : null;

    IEnumerable<string> FindTeam() =>
        _room
            ?.RoomPlayersSettings.RoomPlayerInfos.Where(seat => _room.GetTeamId(seat.SlotIndex) == OwnTeam)
            .Select(FindUser)
            .OfType<string>()
        ?? [];

    void OnTick(object? sender, double seconds)
    {
        // The others may go and come back.
        if (FindWantedMicrophone() != _recorded)
            UpdateRecording();
        _transport.TransmitEnabled = IsMicrophoneOpen;
        _transport.OwnGroup = IsTeamMatch && OwnTeam is { } team ? (byte)(TeamGroupOffset + team) : (byte)0;
        _transport.InterestGroup = _speakerMode.Value == VoiceChatSpeakerMode.Team ? _transport.OwnGroup : (byte)0;
        _transport.Update();
    }

    void OnCurrentSpeakerModeChange(VoiceChatSpeakerMode mode)
    {
        Log.Info($"#voice speaker mode changed: {mode}");
        foreach (var seat in _room?.RoomPlayersSettings.RoomPlayerInfos ?? [])
            if (seat.Id != _room!.MyPlayerId && FindUser(seat) is { } user)
                Log.Info($"#voice mode; after mode change to {mode} remote speaker mute is {!IsHeard(user)} for player {user}");
    }

    void FindMicrophones()
    {
        if (!IsAvailable)
            return;
        var names = World.Audio.Microphones.Names;
        if (!names.SequenceEqual(_devices.Value))
            _devices.Value = names;
        ChooseMicrophone();
    }

    // One that is gone gives way to the usual one.
    void ChooseMicrophone()
    {
        if (!_devices.Value.Contains(_selectedMicrophone.Value))
            _selectedMicrophone.Value = _devices.Value.FirstOrDefault() ?? "";
    }

    /// <summary>The microphone is open only while somebody may hear it or sees its level.</summary>
    string? FindWantedMicrophone() => WantsMicrophone && (_isMeasuring || HasCompany) ? _selectedMicrophone.Value : null;

    void UpdateRecording()
    {
        var microphone = _transport.Microphone;
        string? wanted = FindWantedMicrophone();
        if (wanted == null)
            microphone.StopRecording();
        else if (wanted != _recorded || !microphone.IsRecording)
            microphone.StartRecording(wanted);
        _recorded = wanted;
    }

    void DisplayEnableMicrophoneMessage() =>
        LobbyUIManager.Tell(
            Emoji.StudioMicrophone,
            Locales.GameUI.OptionsTxtEnableMicInSettingsTitle,
            Locales.GameUI.OptionsTxtEnableMicInSettingsDescription
        );

    public void Dispose()
    {
        GameLoop.Tick -= OnTick;
        World.Audio.DevicesChanged -= FindMicrophones;
        _disposables.Dispose();
        _transport.Dispose();
    }
}
