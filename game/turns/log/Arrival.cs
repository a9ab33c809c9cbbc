namespace Mercavia;

/// <summary>What is heard of a match, in the one order of all clients. It waits until the board asks for a decision.</summary>
abstract record Arrival;

record Decision(string Sender, ModelModification Entry) : Arrival;

/// <summary>Somebody else decides for a player who keeps the match waiting.</summary>
sealed record Complaint(string Sender, ModelModification Entry) : Decision(Sender, Entry);

/// <summary>Who is here, away or gone.</summary>
sealed record SeatNews(SeatStates Seats, long Time) : Arrival;

/// <summary>Somebody says that he has won, for lack of opponents.</summary>
sealed record VictoryClaim(string Sender, long Time) : Arrival;

/// <summary>Players want to come back.</summary>
sealed record ReturnRequest(GameplayEventData Message) : Arrival;

/// <summary>Somebody wants to compare boards.</summary>
sealed record BoardQuestion(string Sender, int Number) : Arrival;

sealed record BoardAnswer(string Sender, int Number) : Arrival;
