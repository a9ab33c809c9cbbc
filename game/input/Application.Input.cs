using R3;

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
        // Some texts name a button or a way of pressing.
        InputHelpHintManager.Of(World).CurrentInput.Skip(1).Subscribe(static _ => Localization.UpdateTranslations());
    }

    partial void InitializeUILayersNavigation()
    {
        Context.AddSingle<IUILayersNavigationController>(() => new UILayersNavigationController(Context, InputModule));
        // It needs the interface, and that needs everything else.
        Initialized += (_, _) => Context.Get<IUILayersNavigationController>();
    }
}
