namespace Mercavia;

/// <summary>Asks how a player's platform shows him.</summary>
public sealed class RequestSteamProfileCommand(IContext context) : Command(context)
{
    Action<Response>? _onSuccess;
    Action? _onFailure;

    public RequestSteamProfileCommand OnSuccess(Action<Response> callback)
    {
        _onSuccess += callback;
        return this;
    }

    public RequestSteamProfileCommand OnFailure(Action callback)
    {
        _onFailure += callback;
        return this;
    }

    protected override void OnExecute(object?[] args) =>
        GameService.ExecuteCloudScript(
            CloudScripts
                .GetSteamPlayerSummary.OnSuccess<Response>(profile =>
                {
                    _onSuccess?.Invoke(profile);
                    Complete();
                })
                .OnFailure(error =>
                {
                    Log.Error("#steam unable to get player summary: " + error);
                    _onFailure?.Invoke();
                    Complete();
                })
        );

    protected override void OnDispose() => (_onSuccess, _onFailure) = (null, null);

    /// <summary>Read from JSON by these names.</summary>
    public sealed record Response(
        string SteamID,
        string Nickname,
        long LastLogOff,
        int CommunityVisibilityState,
        int ProfileState,
        string ProfileUrl,
        string AvatarSmallUrl,
        string AvatarMediumUrl,
        string AvatarLargeUrl
    );
}
