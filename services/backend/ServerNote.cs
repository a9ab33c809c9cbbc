using System.Text.Json;

namespace Mercavia.Services;

/// <summary>What a running server leaves in its data folder, so that the games of this machine find it.</summary>
/// <param name="Id">Tells this run of the server from any other program that got its port later.</param>
/// <param name="Version">Games of another one can't play there.</param>
public sealed record ServerNote(Uri Address, string Id, int ProcessId = 0, string? Version = null)
{
    /// <summary>Where the server answers with its id.</summary>
    public const string Path = "id";

    /// <summary>The file of the accounts, in the same folder.</summary>
    public const string Store = "backend.db";

    const string Name = "server.json";

    /// <summary>Null when there is none, or none that can be read.</summary>
    public static ServerNote? Read(string folder)
    {
        try
        {
            var note = BackendJson.Read<ServerNote>(File.ReadAllText(System.IO.Path.Combine(folder, Name)));
            return note is { Address: { IsAbsoluteUri: true, Scheme: "http" } } ? note : null;
        }
        catch (Exception e) when (e is FileNotFoundException or DirectoryNotFoundException or JsonException)
        {
            return null;
        }
    }

    public void Write(string folder)
    {
        var path = System.IO.Path.Combine(folder, Name);
        File.WriteAllText(path + ".new", BackendJson.Write(this));
        File.Move(path + ".new", path, overwrite: true);
    }

    public static void Delete(string folder) => File.Delete(System.IO.Path.Combine(folder, Name));
}
