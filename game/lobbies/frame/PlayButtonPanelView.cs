using Mercavia.Engine;

namespace Mercavia;

/// <summary>The one large button of a lobby.</summary>
public sealed class PlayButtonPanelView : ScreenElementView
{
    public const string Name = "PlayButtonPanel";

    TileButton _playButton = null!;

    public void Bind(IUIBinder binder) => _playButton.BindSource(binder, EventSource.LobbyPlayButton, "");

    public void SetPlayButtonInteractable(bool isInteractable) => _playButton.Interactable = isInteractable;

    /// <param name="isQuiet">It leads back, and doesn't call to be pressed.</param>
    public void SetPlayButtonText(Phrase text, bool isQuiet)
    {
        _playButton.Say(text);
        _playButton.Glaze = isQuiet ? Glaze.Shell : Glaze.Sun;
        _playButton.Icon.Picture = isQuiet ? Symbol.XBold : Symbol.PlayFill;
    }

    [Template(Name)]
    static void Build(SceneObject root)
    {
        root.Rect.Fill();
        var view = root.Add<PlayButtonPanelView>();
        view._playButton = Kit.Button(root, Glaze.Sun, Locales.GameUI.CreateroomBtnCreateMatchmaking, Symbol.PlayFill).Fill();
    }
}
