/*
 * Names the scripts of account removal: preparing yields the text that the deletion's proof is
 * reckoned from.
 */
using Mercavia.Services;

namespace Mercavia;

public static partial class CloudScripts
{
    public static CloudScript<string, Nothing> DeleteAccount => new("DeleteAccount") { IsOrder = true };
    public static CloudScript<string> PrepareToDeleteAccount => new("PrepareToDeleteAccount");
}
