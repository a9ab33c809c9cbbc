namespace Mercavia;

/// <summary>Tells what the user may do on this machine.</summary>
public interface IPermissionsChecker
{
    /// <param name="nativeOnly">Asks the system only, without the user's account.</param>
    bool CheckPermission(UserPermissions permission, bool nativeOnly);
}
