namespace Mercavia;

/// <summary>A desktop asks nobody.</summary>
public sealed class DesktopPermissions : IPermissionsChecker
{
    public bool CheckPermission(UserPermissions permission, bool nativeOnly) => true;
}
