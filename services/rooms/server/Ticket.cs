namespace Mercavia.Services;

/// <summary>What a lobby wants: somebody waits for others to play with, or two friends do. It's made anew whenever something changes there.</summary>
/// <param name="Home">That lobby's room.</param>
/// <param name="Terms">For the room of their match: their lobby may say something else by then.</param>
/// <param name="Since">When they began to wait.</param>
sealed record Ticket(Room Home, WantedGame Game, RoomOptions Terms, IReadOnlyList<SeatedPlayer> Players, long Since)
{
    /// <summary>They want to play. Else somebody only reads what is played here, or waits for a friend.</summary>
    public bool IsPlaying { get; init; }

    /// <summary>When the service first counted down for them; null before that.</summary>
    public long? CountedSince { get; set; }

    /// <summary>
    /// By then they should play, as whoever comes alone does with residents. Until then somebody who has left them may come back. Null while nobody has counted.
    /// </summary>
    public long? Due => CountedSince is { } since && !IsResident ? Math.Max(since + Times.Count, Since + Times.OfLine) : null;

    /// <summary>A host waits for a friend, and may take a resident.</summary>
    public bool LacksFriend { get; init; }

    /// <summary>By whose number they have come.</summary>
    public Room? With { get; init; }

    /// <summary>They have waited there since then.</summary>
    public bool Continues(Ticket before) => Home == before.Home && Since == before.Since;

    /// <summary>One of them has come by the other's number. That holds also when somebody has left his lobby and is back in another one.</summary>
    public bool BelongsTo(Ticket other) => other.Home.Maker == With?.Maker || Home.Maker == other.With?.Maker;

    /// <summary>Whom one of them doesn't want to meet. Of residents others come first, and they if there's nobody else.</summary>
    public IReadOnlyList<string> Avoided => [.. Players.SelectMany(player => player.Word.Avoided)];

    public IReadOnlyList<string> UserIds => [.. Players.Select(player => player.UserId)];

    public bool IsResident => Players.All(player => player.IsResident);

    /// <summary>Whether they may sit together.</summary>
    public bool Suits(Ticket other) => Players.All(player => other.Players.All(player.Suits));
}

/// <summary>What somebody wants to play, and for how much. Only who wants the same is seated together.</summary>
/// <param name="Fewest">Players who make a match.</param>
/// <param name="Most">That it takes.</param>
sealed record WantedGame(string Terms, int Fewest, int Most);
