namespace Mercavia;

public sealed partial class Application
{
    partial void InitializeNativeNetworkAccessor() => Context.AddSingle<INativeNetworkAccessor>(() => new NativeNetworkAccessor(Context.Get<Launch>()!));

    partial void InitializePermissionsChecker() => Context.AddSingle<IPermissionsChecker>(() => new DesktopPermissions());
}
