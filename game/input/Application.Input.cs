namespace Mercavia;

public sealed partial class Application
{
    partial void InitializeInputModule() =>
        Context.AddSingle(() =>
        {
            var keys = new KeysController(World);
            keys.Global.Back.Enable();
            return keys;
        });
}
