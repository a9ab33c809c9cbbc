/*
 * Holds the push token as a value that others can watch, and fills it through Request. The token
 * is also kept in a cache that hangs on the world, so another instance in the same world finds it
 * there.
 */
using Mercavia.Engine;
using R3;

namespace Mercavia.Firebase;

/// <summary>This device's token for messages. It's asked for once in a run, and never stands in the log.</summary>
public sealed class PushToken(World world, string value = "") : ReactiveProperty<string>(value)
{
    readonly Cache _cache = world.Item(static _ => new Cache());

    public void Request(IPushTokenProvider provider)
    {
        // An empty answer isn't taken for a token: the next call asks again, and Value stays as it
        // was.
        if (_cache.Token.Length > 0)
        {
            world.Log.Info("#firebase cached push token is used");
            Value = _cache.Token;
            return;
        }
        world.Log.Info("#firebase requesting push token");
        try
        {
            provider.GetPushTokenAsync(token =>
            {
                world.Log.Info("#firebase push token was received");
                _cache.Token = token;
                if (token.Length > 0)
                    Value = token;
            });
        }
        catch (Exception e)
        {
            world.Log.Error("#firebase error on requesting push token");
            world.Log.Exception(e);
        }
    }

    sealed class Cache
    {
        public string Token { get; set; } = "";
    }
}
