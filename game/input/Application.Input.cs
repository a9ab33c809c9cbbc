namespace Mercavia;

public sealed partial class Application
{
    partial void InitializeInputModule()
    {
        Context.AddSingle<IKeysController>(() =>
        {
            var keys = new KeysController(World);
            keys.Global.Back.Enable();
            return keys;
        });
        var input = Mercavia.InputModule.Open(Context);
        Context.Add<IInputModule>(() => input);
        // Many texts name a key or a button.
        input.StateChangeEvent += static _ => Localization.UpdateTranslations();
    }

    partial void InitializeUILayersNavigation()
    {
        Context.AddSingle<IUILayersNavigationController>(() => new UILayersNavigationController(Context, InputModule));
        // It needs the interface, and that needs everything else.
        Initialized += (_, _) => Context.Get<IUILayersNavigationController>();
    }
}
