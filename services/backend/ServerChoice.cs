using System.Text.Json;

namespace Mercavia.Services;

/// <summary>
/// Says whose server a game of this machine plays on. A data folder has its own, and its players' accounts with it. But whoever first plays
/// while another game runs shares that one's server for good: so a second player beside the first meets him, and finds his account again.
/// </summary>
/// <param name="home">Where the games of this machine find each other, and the data of who names no other folder.</param>
public sealed class ServerChoice(string home)
{
    /// <summary>In the folder of a player whose account is kept elsewhere: the path to there.</summary>
    const string Elsewhere = "server-folder.txt";

    const string Running = "running.json";

    static readonly TimeSpan Patience = TimeSpan.FromSeconds(2);

    /// <summary>The folder of the server. The game must be in charge of its own folder by now.</summary>
    /// <param name="data">The folder of the game.</param>
    /// <param name="joins">Plays with whoever is there, wherever his own account is.</param>
    public string Find(string data, bool joins = false)
    {
        try
        {
            Directory.CreateDirectory(home);
            // Of two games that start together one is the first.
            FolderCharge? turn = null;
            SpinWait.SpinUntil(() => (turn = FolderCharge.Take(home, "running")) != null, Patience);
            using (turn)
                return Choose(data, joins);
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            return data;
        }
    }

    string Choose(string data, bool joins)
    {
        var first = FindRunning();
        string? known =
            data == home || File.Exists(Path.Combine(data, ServerNote.Store)) ? data
            : File.Exists(Path.Combine(data, Elsewhere)) ? File.ReadAllText(Path.Combine(data, Elsewhere))
            : null;
        // It may have been deleted.
        if (!Directory.Exists(known))
            known = null;
        string server = (joins ? first?.Server : null) ?? known ?? first?.Server ?? data;
        if (known == null && server != data)
            File.WriteAllText(Path.Combine(data, Elsewhere), server);
        if (first == null)
            File.WriteAllText(Path.Combine(home, Running), BackendJson.Write(new Game(data, server)));
        return server;
    }

    /// <summary>Null when no game runs on this machine, and no server is left of one.</summary>
    Game? FindRunning()
    {
        string note = Path.Combine(home, Running);
        try
        {
            var game = File.Exists(note) ? BackendJson.Read<Game>(File.ReadAllText(note)) : null;
            return game != null && (IsTaken(game.Data, "game") || IsTaken(game.Server, "server")) ? game : null;
        }
        catch (JsonException)
        {
            return null;
        }
    }

    static bool IsTaken(string folder, string program)
    {
        if (!Directory.Exists(folder))
            return false;
        using var charge = FolderCharge.Take(folder, program);
        return charge == null;
    }

    /// <summary>A game that runs.</summary>
    /// <param name="Server">The folder of the server that it plays on.</param>
    sealed record Game(string Data, string Server);
}
