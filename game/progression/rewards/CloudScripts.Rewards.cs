/*
 * Names the backend function that is asked for hearts, as a new request at every read.
 */
namespace Mercavia;

public static partial class CloudScripts
{
    public static CloudScript TryGetHearts => new("tryGetHearts");
}
