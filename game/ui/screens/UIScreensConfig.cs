using Mercavia.Engine;

namespace Mercavia;

/// <summary>The titles of screens. A window that has none is no screen.</summary>
public sealed class UIScreensConfig : Asset
{
    readonly Dictionary<string, string> _titles = new();

    public LocaleKey GetKey(LogicAtomWindowLobby window) => _titles.GetValueOrDefault(window.ToString(), "");
}
