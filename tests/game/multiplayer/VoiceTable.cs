/*
 * Runs several complete games side by side, joined by one in-memory room service, so that tests
 * can ask who hears whom. The constructor brings all players into one room, seats them and begins
 * the voice chat, in this order. Time passes only in Step, which moves each player's microphone,
 * game and loudspeaker on by a frame. Listen turns the recorded sound into text by looking for
 * each speaker's tone.
 */
using Mercavia.Engine;
using Mercavia.Services;

namespace Mercavia.Tests.Multiplayer;

/// <summary>Players at a table who can talk. Each speaks in a tone of his own, so that it can be told who is heard.</summary>
sealed class VoiceTable : IDisposable
{
    const double Frame = 1 / 60.0;

    readonly InMemoryRooms _rooms = new();

    public VoiceTable(int players, bool inTeams = false)
    {
        for (int i = 0; i < players; i++)
            Players.Add(new Seat(_rooms.CreateClient($"USER{i}"), i, inTeams));
        // Waits until each player sees the full number of members; seating them and beginning the
        // chat rely on all being there.
        Until(() => Players.All(player => player.Client.Room?.Members.Count == players));
        Sit();
        Begin();
    }

    public List<Seat> Players { get; } = [];

    /// <summary>Everybody learns that all are here.</summary>
    public void Sit()
    {
        // Writes the seats straight into each player's own list and sends nothing. Place i gets Id
        // i + 1, which counts on the players having entered in the order of their index.
        foreach (var player in Players)
            for (int i = 0; i < Players.Count; i++)
                player.Room.RoomPlayersSettings.SetPlayerProperties(i, new RoomPlayerInfo { Id = $"{i + 1}" });
    }

    public void Begin() => Players.ForEach(player => player.Game.Do(() => player.Voice.Begin(player.Room)));

    public void End() => Players.ForEach(player => player.Game.Do(() => player.Voice.End(player.Room)));

    /// <summary>Somebody comes who doesn't play by the rules.</summary>
    public RoomClient Enter(string userId)
    {
        // This client has no game around it, so Step doesn't pump it; it is pumped here until it
        // is inside.
        var client = _rooms.CreateClient(userId);
        client.ConnectedToMaster += () => client.JoinRoom("12345678-0000-1234-5678-00");
        client.Connect("eu", "1");
        while (client.Room == null)
            client.Pump();
        return client;
    }

    /// <summary>Who hears whom in the next moment: "0&lt;1" when the first player hears the second.</summary>
    public string Listen()
    {
        // One second lets sound from before the last change fade out; the half second after the
        // clearing is what gets judged.
        Step(60);
        Players.ForEach(player => player.Heard.Clear());
        Step(30);
        // Pairs come ordered by listener and then by speaker, so the text can be compared exactly.
        // A player is also checked for his own tone: an echo would appear as "0<0".
        return string.Join(
            ' ',
            from listener in Players
            from speaker in Players
            where Tone.IsIn(listener.Heard, speaker.Microphones.Frequency)
            select $"{Players.IndexOf(listener)}<{Players.IndexOf(speaker)}"
        );
    }

    public void Step(int frames)
    {
        for (int i = 0; i < frames; i++)
            foreach (var player in Players)
                player.Step(Frame);
    }

    /// <summary>
    /// Gives up after 100 frames, so a condition that never comes true fails the test and doesn't
    /// hang it.
    /// </summary>
    void Until(Func<bool> condition)
    {
        for (int i = 0; i < 100 && !condition(); i++)
            Step(1);
        Assert.True(condition());
    }

    public void Dispose() => Players.ForEach(player => player.Game.Dispose());

    /// <summary>
    /// One player with his own game, client, microphone and voice service. He also serves as the
    /// list of muted players, which he keeps in memory.
    /// </summary>
    public sealed class Seat : IBlockPlayersService
    {
        /// <summary>
        /// Holds one frame in stereo, two values for each sample.
        /// </summary>
        readonly float[] _sound = new float[(int)(Audio.Rate * Frame) * 2];

        public Seat(RoomClient client, int index, bool inTeams)
        {
            Client = client;
            var mode = new GameModeSettings { ModeTwoWithTwo = inTeams };
            // All players connect at the same time, so the others may ask before the first has
            // created the room; they repeat the request while it is unknown.
            client.ConnectedToMaster += async () =>
            {
                if (index == 0)
                    await client.CreateRoom(
                        "12345678-0000-1234-5678-00",
                        "lobby",
                        new RoomOptions(4, mode.ToTable(), [], PlayerTimeToLive: 60_000)
                    );
                else
                    while (await client.JoinRoom("12345678-0000-1234-5678-00") == RoomRefusal.UnknownRoom) { }
            };
            // Gives 400, 700, 1000 and 1300 for four players, far enough apart to be told from
            // each other.
            Microphones = new ToneMicrophones(400 + 300 * index);
            Game.World.Audio.Microphones = Microphones;
            Game.Do(() =>
            {
                var context = Game.Context;
                context.AddSingle(() => new Config());
                context.AddSingle(() => new Variables(context));
                context.Add<IBlockPlayersService>(() => this);
                Game.Loop.Run();
                // Ties the network to the game's clock: each step of the game also pumps the
                // client.
                Game.Loop.Tick += (_, _) => client.Pump();
                Room = new RoomSettings(client, new GameplayMessaging(client, Game.World.Log), 4, Game.World.Log);
                Voice = new VoiceChatService(
                    context,
                    JsonParser.Deserialize<VoiceChatDefinition>("""{"platforms": ["Steam_windows", "Steam_mac"]}""")!,
                    new PhotonVoiceChatSubService(context, client)
                );
                // Lets the tone itself start the sending, so that nobody has to press a key.
                Voice.SetMode(VoiceChatMode.VoiceActivity);
                // Comes last, when the room and the voice service are ready for the client's
                // events.
                client.Connect("eu", "1");
            });
        }

        public TestGame Game { get; } = new();
        public RoomClient Client { get; }
        public ToneMicrophones Microphones { get; }
        public RoomSettings Room { get; private set; } = null!;
        public VoiceChatService Voice { get; private set; } = null!;
        public List<float> Heard { get; } = [];

        public void Step(double seconds)
        {
            // The microphone's clock goes first, so that the game finds a frame of new sound to
            // send.
            Microphones.Now += seconds;
            Game.Step(1, seconds);
            Game.World.Audio.Mix(_sound);
            // Keeps one of the two channels, as Tone expects plain successive samples.
            Heard.AddRange(_sound.Where((_, i) => i % 2 == 0));
        }

        public IReadOnlyCollection<string> MutedPlayers { get; private set; } = [];

        public void SaveMutedPlayers(IEnumerable<string> playerIds) => MutedPlayers = [.. playerIds];

        event EventHandler<IReadOnlyList<Profile>> IBlockPlayersService.PlayersProfilesReceived
        {
            add { }
            remove { }
        }

        /// <summary>
        /// Nobody is blocked here, so silence at the table has other reasons, such as muting or the
        /// speaker mode.
        /// </summary>
        bool IBlockPlayersService.HasBlockedPlayers => false;
        IReadOnlyCollection<string>? IBlockPlayersService.BlockedPlayers => [];

        string IBlockPlayersService.GetSqlCommandValue() => "";

        void IBlockPlayersService.BlockPlayer(string playerId) { }

        void IBlockPlayersService.UnblockPlayer(string playerId) { }

        void IBlockPlayersService.RequestPlayersProfiles() { }

        void IBlockPlayersService.Initialize(Action? onSuccess) { }
    }
}
