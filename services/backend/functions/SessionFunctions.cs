namespace Mercavia.Services;

/// <summary>The start of a player's session.</summary>
static class SessionFunctions
{
    [CloudFunction("login", NeedsSession = false, IsSecret = true)]
    static Session Login(BackendCall call) => new(call.Accounts.StartSession(call.PlayerId));

    /// <summary>Gives a new player what he starts with.</summary>
    [CloudFunction("processLogin")]
    static void ProcessLogin(BackendCall call)
    {
        const string key = "FirstLogin";
        if (call.Data.ReadState<FirstLogin>(call.PlayerId, key) != null)
            return;
        call.Data.WriteState(call.PlayerId, key, new FirstLogin(call.Now));
        call.Grant(call.Settings.StartSet, "welcome");
    }

    /// <summary>The session is checked before any function runs.</summary>
    [CloudFunction("CheckSessionKey")]
    static void CheckSessionKey(BackendCall call) { }

    sealed record FirstLogin(DateTime Time);
}

/// <param name="SessionKey">Goes with every later call.</param>
[JsonCamelCase]
public sealed record Session(string SessionKey);
