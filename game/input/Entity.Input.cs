/*
 * Gives entities their input services, looked up in the Context at each read, where Application
 * registers them.
 */
namespace Mercavia;

public partial class Entity
{
    public virtual IKeysController Keys => Context.Get<IKeysController>()!;

    public virtual IInputModule InputModule => Context.Get<IInputModule>()!;

    public virtual IUILayersNavigationController UILayersNavigation => Context.Get<IUILayersNavigationController>()!;
}
