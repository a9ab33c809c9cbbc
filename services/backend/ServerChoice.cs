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
        string? known = FindKnown(data);
        try
        {
            Directory.CreateDirectory(home);
            // Of two games that start together one is the first.
            FolderCharge? turn = null;
            SpinWait.SpinUntil(() => (turn = FolderCharge.Take(home, "running")) != null, Patience);
            using (turn)
                return Choose(data, known, joins);
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            return known ?? data;
        }
    }

    /// <summary>Where the player's account is; null before he has one, and when that folder was deleted.</summary>
    string? FindKnown(string data)
    {
        if (data == home || File.Exists(Path.Combine(data, ServerNote.Store)))
            return data;
        string path = Path.Combine(data, Elsewhere);
        return File.Exists(path) && File.ReadAllText(path) is var server && Directory.Exists(server) ? server : null;
    }

    string Choose(string data, string? known, bool joins)
    {
        var games = FindRunning(data);
        string? first = games.FirstOrDefault()?.Server;
        string server = (joins ? first : null) ?? known ?? first ?? data;
        if (known == null && server != data)
            File.WriteAllText(Path.Combine(data, Elsewhere), server);
        File.WriteAllText(Path.Combine(home, Running), BackendJson.Write(games.Append(new Game(data, server)).ToList()));
        return server;
    }

    /// <summary>The other games that run on this machine, the first of them first.</summary>
    List<Game> FindRunning(string data)
    {
        string note = Path.Combine(home, Running);
        try
        {
            var games = File.Exists(note) ? BackendJson.Read<List<Game>>(File.ReadAllText(note)) : [];
            return games.FindAll(game => game.Data != data && IsRunning(game.Data));
        }
        catch (JsonException)
        {
            return [];
        }
    }

    static bool IsRunning(string data)
    {
        if (!Directory.Exists(data))
            return false;
        using var charge = FolderCharge.Take(data, "game");
        return charge == null;
    }

    /// <summary>A game that was started.</summary>
    /// <param name="Server">The folder of the server that it plays on.</param>
    sealed record Game(string Data, string Server);
}
