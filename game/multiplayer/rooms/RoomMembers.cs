using System.Globalization;
using Mercavia.Services;

namespace Mercavia;

/// <summary>Seats and messages name the members of a room by their numbers, as texts.</summary>
static class RoomMembers
{
    public static string GetId(int number) => number.ToString(CultureInfo.InvariantCulture);

    /// <summary>Null also for bots and guests, who have no client of their own.</summary>
    public static RoomMember? Find(this JoinedRoom? room, string? id) =>
        int.TryParse(id, CultureInfo.InvariantCulture, out int number) ? room?.Find(number) : null;
}
