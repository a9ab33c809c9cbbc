namespace Mercavia.Firebase;

/// <summary>Knows the token under which the service finds this device.</summary>
public interface IPushTokenProvider
{
    /// <param name="callback">Gets an empty text where there is none.</param>
    void GetPushTokenAsync(Action<string> callback);
}

/// <summary>Brings messages while the game doesn't run.</summary>
public interface IMessaging : IPushTokenProvider
{
    /// <param name="callback">Runs when the player has answered, whatever he said.</param>
    void RequestPermissionAsync(Action callback);
}

/// <summary>Brings none.</summary>
public sealed class NullMessaging : IMessaging
{
    public void GetPushTokenAsync(Action<string> callback) => callback("");

    public void RequestPermissionAsync(Action callback) => callback();
}

/// <inheritdoc cref="IMessaging"/>
public sealed class RealMessaging(IContext context, IFirebaseLibrary library) : Entity(context), IMessaging
{
    public async void GetPushTokenAsync(Action<string> callback)
    {
        Log.Info("#firebase requesting token");
        string token = "";
        try
        {
            token = await library.GetToken();
            Log.Info("#firebase push token received");
        }
        catch (Exception e)
        {
            Log.Error("#firebase error on requesting token");
            Log.Exception(e);
        }
        callback(token);
    }

    public async void RequestPermissionAsync(Action callback)
    {
        Log.Info("#firebase requesting messaging permission");
        try
        {
            await library.RequestPermission();
            Log.Info("#firebase messaging permission received");
        }
        catch (Exception e)
        {
            Log.Error("#firebase error on requesting messaging permission");
            Log.Exception(e);
        }
        callback();
    }
}
