using Mercavia.Services;

namespace Mercavia;

/// <summary>Asks how a player's platform shows him.</summary>
public sealed class RequestSteamProfileCommand(IContext context) : Command(context)
{
    Action<SteamProfile>? _onSuccess;
    Action? _onFailure;

    public RequestSteamProfileCommand OnSuccess(Action<SteamProfile> callback)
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
                .GetSteamPlayerSummary.OnSuccess(profile =>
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
}
