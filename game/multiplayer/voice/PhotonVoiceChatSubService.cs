using System.Globalization;
using Concentus;
using Mercavia.Engine;
using Mercavia.Services;
using Newtonsoft.Json;

namespace Mercavia;

/// <summary>
/// Carries voices between the players of a room: sends this player's speech, and plays that of the others. Whom he wants to reach and to
/// hear, <see cref="VoiceChatService"/> knows.
/// </summary>
public sealed class PhotonVoiceChatSubService : Entity, IDisposable
{
    /// <summary>Seconds after which the service is told again whom this client listens to. It also mends a line for speech that broke.</summary>
    const float Reminder = 5;

    /// <summary>Decibels by which music steps back while somebody speaks, and seconds that it waits for his next word.</summary>
    const float MusicBehindVoices = 8,
        Breath = .8f;

    const string MixerGroup = "VoiceChat";

    readonly RoomClient _client;
    readonly GameplayMessaging _events;
    readonly IOpusEncoder _encoder = SpeechCodec.CreateEncoder();
    readonly byte[] _packet = new byte[1000];

    // By their users at the room service, who stay the same when they come back.
    readonly Dictionary<string, VoiceSpeaker> _views = [];
    string? _room;
    bool _isAnnounced,
        _wasTransmitting;
    double _remindedAt = double.NegativeInfinity;

    public PhotonVoiceChatSubService(IContext context, RoomClient client)
        : base(context)
    {
        _client = client;
        Microphone = new PhotonMicrophone(World);
        Microphone.Spoken += Send;
        _events = new GameplayMessaging(client, Log);
        _events.Observe(MessageCode.CreatePhotonVoiceView, CreateRemoteSpeaker);
        client.RoomJoined += OnRoomJoined;
        client.VoiceReceived += Hear;
    }

    public PhotonMicrophone Microphone { get; }

    /// <summary>Whether speech is sent. Without <see cref="CreateLocalSpeaker"/> none ever is.</summary>
    public bool TransmitEnabled
    {
        get;
        set
        {
            if (field == value)
                return;
            field = value;
            Log.Info($"#voice set transmition: {value}");
        }
    }

    /// <summary>The player's voice is on its way to the others just now.</summary>
    public bool IsTransmitting => TransmitEnabled && _isAnnounced && _client.Room != null && Microphone.IsSpeaking;

    /// <summary>Says of a user whether the player wants to hear him.</summary>
    public Func<string, bool> IsHeard { get; set; } = static _ => true;

    /// <summary>Tells the users who may hear what the player says to <see cref="OwnGroup"/>.</summary>
    public Func<IEnumerable<string>> FindTeam { get; set; } = static () => [];

    /// <summary>The group that the player talks to: 0 is everybody.</summary>
    public byte InterestGroup
    {
        get;
        set
        {
            if (field == value)
                return;
            field = value;
            Log.Info($"#voice switching to interest group: {value} ({(value == 0 ? "global chat" : "team chat")})");
        }
    }

    /// <summary>The group that he listens to, besides those who talk to everybody; 0 for none.</summary>
    public byte OwnGroup
    {
        get;
        set
        {
            if (field != value)
                (field, _remindedAt) = (value, double.NegativeInfinity);
        }
    }

    /// <summary>The user behind a seat, as the service knows him: a seat could claim to be somebody else's.</summary>
    public string? FindUser(string seatId) =>
        int.TryParse(seatId, CultureInfo.InvariantCulture, out int number) ? _client.Room?.Find(number)?.UserId : null;

    /// <summary>How loud the voice of a user is that comes in just now; 0 when he is silent or not heard.</summary>
    public float GetLevel(string userId) => _views.TryGetValue(userId, out var speaker) ? speaker.Level : 0;

    /// <summary>Tells the table that the player can be heard from now on.</summary>
    public void CreateLocalSpeaker()
    {
        if (_isAnnounced)
            return;
        _isAnnounced = true;
        Announce();
    }

    /// <summary>Nobody hears the player any more.</summary>
    public void RemoveLocalSpeaker() => _isAnnounced = false;

    /// <summary>To be called once a frame.</summary>
    public void Update()
    {
        Microphone.Update();
        if (_wasTransmitting != IsTransmitting)
        {
            _wasTransmitting = IsTransmitting;
            Log.Info($"#voice recorder is currently transmitting: {_wasTransmitting}");
        }
        double now = World.Clock.RealTime;
        if (!_isAnnounced || now - _remindedAt < Reminder || !_client.ChooseVoiceGroups(OwnGroup == 0 ? [] : [OwnGroup], [.. FindTeam()]))
            return;
        _remindedAt = now;
    }

    void OnRoomJoined()
    {
        // Who comes back into a room finds those whom he heard before.
        if (_room != _client.Room!.Name)
            ClearSpeakers();
        _room = _client.Room.Name;
        // Whoever lost his seat with the line has to say it again.
        if (_isAnnounced)
            Announce();
    }

    void ClearSpeakers()
    {
        foreach (var speaker in _views.Values)
            speaker.Object.Destroy();
        _views.Clear();
    }

    void Announce()
    {
        if (_client.AllocateViewId() is not { } number)
            return;
        Log.Info($"#voice.speaker.local player speaker allocated: {number}");
        string data = JsonParser.Serialize(new VoiceChatSpeakerData(number, _client.UserId));
        if (!_events.SendEvent(MessageCode.CreatePhotonVoiceView, data, EventReceivers.Others, keep: true))
            Log.Error("#voice unable to send local speaker to others");
    }

    void CreateRemoteSpeaker(GameplayEventData message)
    {
        if (FindUser(message.SenderID) is not { } user || Read(message.Content)?.PlayerID != user)
        {
            Log.Warning($"#voice.speaker.remote {message.SenderID} announces a voice that isn't his");
            return;
        }
        if (_views.ContainsKey(user))
        {
            Log.Info("#voice.speaker.remote player speaker already exist");
            return;
        }
        Log.Info($"#voice.speaker.remote creating new player speaker: {user}");
        var speaker = new SceneObject(World, $"Voice of {user}") { Persistent = true }.Add<VoiceSpeaker>();
        speaker.Open(AudioManager?.GetAudioMixerGroupByName(MixerGroup));
        _views[user] = speaker;
    }

    static VoiceChatSpeakerData? Read(object? content)
    {
        try
        {
            return content is string json ? JsonParser.Deserialize<VoiceChatSpeakerData>(json) : null;
        }
        catch (JsonException)
        {
            return null;
        }
    }

    void Hear(int sender, byte[] piece)
    {
        if (_client.Room?.Find(sender)?.UserId is not { } user || !_views.TryGetValue(user, out var speaker) || !IsHeard(user))
            return;
        speaker.Hear(piece);
        AudioManager?.DuckMusic(MusicBehindVoices, Breath);
    }

    void Send(ReadOnlyMemory<float> piece)
    {
        if (IsTransmitting)
            _client.SendVoice(
                InterestGroup,
                _packet.AsSpan(0, _encoder.Encode(piece.Span, SpeechCodec.PieceLength, _packet, _packet.Length))
            );
    }

    public void Dispose()
    {
        _client.RoomJoined -= OnRoomJoined;
        _client.VoiceReceived -= Hear;
        ClearSpeakers();
        Microphone.Dispose();
        _events.Dispose();
    }
}
