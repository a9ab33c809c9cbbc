/*
 * Settles by platform which template the options window is built from and where the tile for
 * controls leads. The factory turns a platform into a config, UIOptionsWindowController takes the
 * template's name from it, and OptionsAccountPage passes clicks on. The special configs derive
 * from the default one and override only what differs.
 */
namespace Mercavia;

/// <summary>What the options have of their own on a platform.</summary>
public interface IOptionsWindowConfig
{
    /// <summary>The template of their window.</summary>
    string ViewName { get; }

    /// <summary>The player wants to choose what he plays with.</summary>
    void OnControlClicked(Entity services);
}

/// <summary>
/// Serves the platforms that the factory doesn't name, and gives the others what they don't
/// override.
/// </summary>
public class DefaultOptionsWindowConfig : IOptionsWindowConfig
{
    public virtual string ViewName => WindowNames.UIOptionsWindow;

    public virtual void OnControlClicked(Entity services) => services.LobbyUIManager.ShowWindow(LogicAtomWindowLobby.WndControlMenuPC);
}

/// <summary>
/// Differs only in the template; its controls open the same window as the default's.
/// </summary>
public sealed class MobileOptionsWindowConfig : DefaultOptionsWindowConfig
{
    public override string ViewName => WindowNames.UIOptionsWindowMobile;
}

public sealed class PlaystationOptionsWindowConfig : DefaultOptionsWindowConfig
{
    public override string ViewName => WindowNames.UIOptionsWindowPlaystation;
}

public sealed class XboxOptionsWindowConfig : DefaultOptionsWindowConfig
{
    public override string ViewName => WindowNames.UIOptionsWindowXbox;
}

/// <summary>This console has a screen of its own for its controllers.</summary>
public sealed class NintendoSwitchOptionsWindowConfig : DefaultOptionsWindowConfig
{
    public override string ViewName => WindowNames.UIOptionsWindowNintendoSwitch;

    public override void OnControlClicked(Entity services) => services.InputModule.ShowNativeControllersSettings();
}

public static class OptionsWindowConfigFactory
{
    /// <summary>
    /// A platform without a case of its own gets the default config and no error, so a new one
    /// needs a case only if its template or its controls differ.
    /// </summary>
    public static IOptionsWindowConfig Create(MercaviaPlatform platform) =>
        platform switch
        {
            MercaviaPlatform.Android or MercaviaPlatform.IOS => new MobileOptionsWindowConfig(),
            MercaviaPlatform.Playstation => new PlaystationOptionsWindowConfig(),
            MercaviaPlatform.Xbox => new XboxOptionsWindowConfig(),
            MercaviaPlatform.NintendoSwitch => new NintendoSwitchOptionsWindowConfig(),
            _ => new DefaultOptionsWindowConfig(),
        };
}
