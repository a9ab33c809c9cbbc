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
        LobbyUIManager.ShowWindow(
            LogicAtomWindowLobby.WndModalDialog,
            new DialogData()
                .WithArt(Emoji.Clipboard)
                .WithTitle(Locales.GameUI.EditorLoadMapCopySuccessTxtHeader)
                .WithDescription(Localization.GetRxLocaleWithCallback((_, _) => text, Locales.GameUI.EditorLoadMapCopySuccessTxtHeader.Key))
                .WithButton(Locales.GameUI.GuiBtnOk, ButtonCommands.Close)
        );
    }
}
