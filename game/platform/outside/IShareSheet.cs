using Mercavia.Engine;

namespace Mercavia;

/// <summary>The system's way to pass a text on to other programs.</summary>
public interface IShareSheet
{
    void Share(string text);
}

/// <summary>A desktop has its clipboard. The player is told what he will find there.</summary>
public sealed class ClipboardSheet(IContext context) : Entity(context), IShareSheet
{
    public void Share(string text)
    {
        World.Clipboard.Text = text;
        var title = Locales.GameUI.EditorLoadMapCopySuccessTxtHeader;
        LobbyUIManager.Tell(Emoji.Clipboard, title, Localization.GetRxLocaleWithCallback((_, _) => text, title.Key));
    }
}
