using System.Runtime.InteropServices;
using Mercavia.Engine;
using Mercavia.Services;

namespace Mercavia;

/// <summary>
/// Plays the way to a private table, the first turns there and the way back, in a small world of its own that nobody sees or hears and that
/// reaches no server. What the runtime has to learn of code, attributes and JSON it learns there; else it would learn it in the first frame of
/// the player's own first match.
/// </summary>
public static class Rehearsal
{
    const int Width = 640,
        Height = 360,
        FramesPerSecond = 10;

    /// <summary>
    /// Milliseconds between two scenes. The runtime counts calls of what is new as soon as a while nothing newer comes, and holds up every
    /// thread as long as that takes: a frame of the player's would wait for all of it at once.
    /// </summary>
    const int Breath = 200;

    /// <summary>Seconds of the match between two of them.</summary>
    const int Scene = 4;

    /// <summary>Of the match, in seconds. It goes on until the player's own turn comes, whatever the dice and the deck bring.</summary>
    const int ShortestMatch = 17,
        LongestMatch = 60;

    /// <summary>Of a match in which others begin, so that their turns are seen as well as the player's own.</summary>
    const int Seed = 2;

    /// <summary>Gives the number of decisions that were seen.</summary>
    public static int Run(CancellationToken cancel)
    {
        int decisions = 0;
        using var world = new World(
            new WorldOptions
            {
                Width = Width,
                Height = Height,
                Seed = Seed,
            }
        );
        Entry.Setup(
            world,
            new Launch(new BackendClient(new SilentConnection()), new InMemoryRooms(world.Time, draw: world.Random.Next))
            {
                KeepsWindow = true,
                Greets = false,
            }
        );
        using var frame = new MemoryFrame(world, threads: 1);
        byte[] pixels = GC.AllocateUninitializedArray<byte>(Width * Height * 4, pinned: true);

        // The player has had a turn, after others.
        bool hasSeenAll = false;

        void Live(int seconds, Action<Entity> begin)
        {
            if (!cancel.IsCancellationRequested)
                world.Do(() => begin(new Entity(Context.Instance)));
            for (int i = 0; i < seconds * FramesPerSecond && !cancel.IsCancellationRequested && !hasSeenAll; i++)
            {
                if (i % (Scene * FramesPerSecond) == 0)
                    cancel.WaitHandle.WaitOne(Breath);
                world.Step(1.0 / FramesPerSecond);
                frame.Draw(Marshal.UnsafeAddrOfPinnedArrayElement(pixels, 0), Width, Height, Width * 4);
            }
        }

        world.Step(0);
        Live(2, static game =>
        {
            // Nobody is signed in, and so the game would wait there.
            game.LobbyUIManager.CloseWindow(LogicAtomWindowLobby.WndConnecting);
            game.StartupManager.StartGameWithoutBetMode();
        });
        Live(1, static game =>
        {
            var room = game.StartupManager.CurrentRoomSettings!;
            for (int seat = 1; seat < MatchmakingConst.MaxPlayersInGameRoom; seat++)
                if (room.CreateBot(seat) is { } bot)
                    room.Dress(bot, game.CharacterSet.Definitions);
        });
        Live(1, static game => game.StartupManager.Start(LogicAtomWindowLobby.WndWithoutBet));
        for (int seconds = 1; seconds < LongestMatch && !hasSeenAll; seconds += Scene)
            Live(Scene, game =>
            {
                var match = game.StartupManager.GamePlayManager;
                decisions = match?.History.Length ?? 0;
                hasSeenAll = seconds >= ShortestMatch && decisions > 2 && match!.BoardManager.CurrentActivePlayer.NetPlayer.IsMine;
            });
        hasSeenAll = false;
        Live(1, static game => game.StartupManager.LeaveGame(GameState.Exit));
        return decisions;
    }

    /// <summary>To a server that never answers.</summary>
    sealed class SilentConnection : IBackendConnection
    {
        public Task<string> Exchange(BackendMessage message, CancellationToken cancel) =>
            new TaskCompletionSource<string>().Task.WaitAsync(cancel);
    }
}
