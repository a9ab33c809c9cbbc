/*
 * Loads the profiles of one or several players and hands them to callbacks. Both requests go
 * through Load, which logs a failure and returns it as a result, and through Clean, which filters
 * the displayed name.
 */
using Mercavia.Services;

namespace Mercavia;

/// <summary>Asks the backend anew each time. Names pass the filter before anybody sees them.</summary>
public sealed class PlayerProfileService(IContext context) : Entity(context), IPlayerProfileService
{
    BackendClient Client => Context.Get<BackendClient>()!;

    public async void RequestPlayerProfile(string playerId, Action<Profile> onLoaded, Action<string>? onFailure)
    {
        if (await Load(playerId) is { IsSuccess: true } loaded)
            onLoaded(Clean(loaded.Value));
        else
            onFailure?.Invoke("Failed to load account " + playerId);
    }

    public async void RequestMultipleProfiles(IReadOnlyCollection<string> playerIds, Action<IReadOnlyList<Profile>> callback)
    {
        // All requests run side by side, and the callback waits for the slowest. WhenAll keeps
        // their order: if the second of A, B and C fails, the callback gets A and C.
        var answers = await Task.WhenAll(playerIds.Select(Load));
        callback([.. answers.Where(answer => answer.IsSuccess).Select(answer => Clean(answer.Value!))]);
    }

    async Task<BackendResult<Profile>> Load(string playerId)
    {
        var result = await Client.Send(new GetProfile(playerId));
        if (!result.IsSuccess)
            Log.Error($"Failed to load account {playerId}: {result.Error}");
        return result;
    }

    /// <summary>
    /// A missing name stays null. Without a filter in the context the name is kept as it came.
    /// </summary>
    Profile Clean(Profile profile) =>
        profile.DisplayName == null
            ? profile
            : profile with
            {
                DisplayName = Context.Get<IProfanityFilter>()?.CheckAndReplace(profile.DisplayName) ?? profile.DisplayName,
            };
}
