/*
 * Keeps the player's segments in memory, so that the questions about them are answered at once
 * without the backend. The list is requested after each login and whenever somebody calls
 * RefreshPlayerSegments.
 */
using Mercavia.Services;

namespace Mercavia;

/// <summary>The groups that the backend counts the player to.</summary>
public interface IPlayerSegmentsService
{
    void RefreshPlayerSegments(Action? onSuccess = null, Action? onError = null);

    bool IsPlayerInSegmentById(string segmentId);

    bool IsPlayerInSegmentByName(string segmentName);
}

/// <summary>Knows them from the sign-in on, as they were at the last refresh.</summary>
public sealed class PlayerSegmentsService : Entity, IPlayerSegmentsService
{
    /// <summary>
    /// Empty until the first refresh succeeds; up to then both questions are answered with false.
    /// </summary>
    IReadOnlyList<PlayerSegment> _playerSegments = [];

    public PlayerSegmentsService(IContext context)
        : base(context) => GameService.ExecuteAfterEachLogin(() => RefreshPlayerSegments());

    public async void RefreshPlayerSegments(Action? onSuccess = null, Action? onError = null)
    {
        var result = await Context.Get<BackendClient>()!.Send(new GetPlayerSegments());
        if (result.IsSuccess)
        {
            // Replaced before onSuccess runs, so the callback can already ask about the new
            // segments. A failed refresh leaves the list as it was.
            _playerSegments = result.Value;
            onSuccess?.Invoke();
            return;
        }
        Log.Error($"The player's segments can't be read: {result.Error}");
        onError?.Invoke();
    }

    public bool IsPlayerInSegmentById(string segmentId) => _playerSegments.Any(segment => segment.Id == segmentId);

    public bool IsPlayerInSegmentByName(string segmentName) => _playerSegments.Any(segment => segment.Name == segmentName);
}
