using Mercavia.Engine;

namespace Mercavia;

/// <summary>The page of options for talking at the table.</summary>
/// <param name="rebind">Lets the player choose another key in place of this one.</param>
public sealed class UIOptionsVoiceChatSettingsController(IContext context, Action<IKeyController> rebind) : Entity(context)
{
    /// <summary>Fills a page of the options.</summary>
    /// <param name="window">Number of the window.</param>
    public void Initialize(SceneObject page, IUIBinder binder, int window, bool isMatchInProgress)
    {
        _ = rebind;
    }
}
