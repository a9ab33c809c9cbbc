using Mercavia.Services;

namespace Mercavia;

/// <summary>What a game is started with. The program hands in its server's services, a test its own.</summary>
public sealed record Launch(BackendClient Backend, IRooms Rooms)
{
    /// <summary>The services run on this machine and need no network.</summary>
    public bool ServedHere { get; init; } = true;

    /// <summary>Tells one server from others: its folder on this machine, or its address.</summary>
    public string Server { get; init; } = "";

    /// <summary>
    /// The folder of the server that the game starts by itself where no address is set. Only players of this machine meet there, and nobody reads
    /// what they write to those who run it. Null on any other.
    /// </summary>
    public string? OwnServer => Path.IsPathFullyQualified(Server) ? Server : null;

    /// <summary>One of <see cref="SceneNames"/>.</summary>
    public string FirstScene { get; init; } = SceneNames.Main;

    /// <summary>The player meets there whoever names the same, and plays without a lobby. Null for the menu.</summary>
    public string? Table { get; init; }

    /// <summary>Things may open by themselves in the menu. Tests that only pass through it do without.</summary>
    public bool Greets { get; init; } = true;

    /// <summary>Called once, when the player first stands in the menu and has time.</summary>
    public Action? MenuReached { get; init; }

    /// <summary>The window stays as it was opened, whatever the player chose.</summary>
    public bool KeepsWindow { get; init; }
}
