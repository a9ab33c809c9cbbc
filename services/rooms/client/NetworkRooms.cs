namespace Mercavia.Services;

/// <summary>The realtime service of server programs, one for each region or one for all.</summary>
/// <param name="findServer">Where the backend answers. Asked at each connection, as in <see cref="HttpConnection"/>.</param>
/// <param name="backend">Names the servers, and proves who the player is: he must be signed in there before he connects.</param>
public sealed class NetworkRooms(Func<CancellationToken, Task<Uri>> findServer, BackendClient backend) : IRooms
{
    readonly RoomRegions _regions = new(findServer, backend);

    public RoomClient CreateClient(string userId) => new(userId, () => new NetworkLink(_regions, backend));
}
