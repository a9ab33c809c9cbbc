namespace Mercavia.Services;

/// <summary>What a room needs of its server.</summary>
/// <param name="Clock">Its own: in no room may time jump.</param>
/// <param name="Agenda">Where it asks to be looked at again: see <see cref="Room.Expire"/>.</param>
/// <param name="Draw">Gives a number that nobody can know before.</param>
sealed record RoomContext(RoomClock Clock, Agenda Agenda, MatchRegister Matches, Func<int> Draw, LimitWatch Limits);
