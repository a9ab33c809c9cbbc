namespace Mercavia;

public sealed partial class Application
{
    partial void InitializeAccountManagement() => Context.AddSingle<IBackendAuth>(() => new DeviceAuth(Context));
}
