namespace Mercavia;

public sealed partial class Application
{
    partial void InitializeInputModule() =>
        Context.AddSingle<IKeysController>(() =>
        {
            var keys = new KeysController(World);
            keys.Global.Back.Enable();
            return keys;
        });
}
