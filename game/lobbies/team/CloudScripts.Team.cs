/*
 * Gives the cloud script validateNotNegativeChips, as a new object at each access.
 */
namespace Mercavia;

public static partial class CloudScripts
{
    public static CloudScript ValidateNotNegativeChips => new("validateNotNegativeChips");
}
