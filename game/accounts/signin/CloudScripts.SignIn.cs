/*
 * Names the scripts around signing in; Login is the one typed to give a Session.
 */
using Mercavia.Services;

namespace Mercavia;

public static partial class CloudScripts
{
    public static CloudScript CheckSessionKey => new("CheckSessionKey");
    public static CloudScript ProcessLogin => new("processLogin");
    public static CloudScript<Session> Login => new("login") { IsSecret = true };
}
