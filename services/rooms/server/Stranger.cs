namespace Mercavia.Services;

/// <summary>Somebody who waits for company among strangers.</summary>
/// <param name="Word">What he says of himself.</param>
/// <param name="Since">Since when he has waited, here or elsewhere.</param>
/// <param name="IsBrought">The service has brought him there from another table.</param>
/// <param name="IsForPeople">Residents don't play with him for that.</param>
sealed record Stranger(ServerRoom Table, RoomPeer Peer, Company.Guest Word, long Since, bool IsBrought, bool IsForPeople);
