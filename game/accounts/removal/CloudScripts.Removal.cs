using Mercavia.Services;

namespace Mercavia;

public static partial class CloudScripts
{
    public static CloudScript<string, Nothing> DeleteAccount => new("DeleteAccount");
    public static CloudScript<string> PrepareToDeleteAccount => new("PrepareToDeleteAccount");
}
