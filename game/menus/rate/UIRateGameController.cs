/*
 * Asks for a rating or a letter and settles that the player won't be asked again. Open keeps the
 * manager from the request, makes the view and gathers the pawns; each of the two buttons then
 * calls NeverShowRateGame and closes the window, the store one only when the view's Shine calls
 * back.
 */
using Mercavia.Engine;

namespace Mercavia;

/// <param name="Service">Hears that the player has answered.</param>
public sealed record RateGame(IRateGameManager Service) : IWindowRequest<LogicAtomWindowLobby>
{
    public LogicAtomWindowLobby Window => LogicAtomWindowLobby.WndRateGame;
}

/// <summary>Lets the player praise the game in its store, or write to those who make it. Either answer is the last one.</summary>
[LobbyWindow(LogicAtomWindowLobby.WndRateGame)]
public sealed class UIRateGameController(IContext context) : RequestWindow<RateGame>(context)
{
    UIRateGameWindow _view = null!;
    IRateGameManager _rateService = null!;

    /// <summary>
    /// Null when the definitions, the links or an entry for this platform are missing.
    /// </summary>
    string? Store => Defs?.Links?.StoreLinks.GetValueOrDefault(GameService.GetSocialType());

    protected override void Open(IUIBinder binder, RateGame request)
    {
        _rateService = request.Service;
        _view = CreateView<UIRateGameWindow>(binder, WindowNames.UIRateGameWindow, GUILayer.TopPanel, WindowId);
        if (string.IsNullOrEmpty(Store))
            _view.AskForLetter();
        string own = CharacterIconIdProvider.GetCurrentIconId();
        var others = CharacterSet.Definitions.Where(pawn => pawn.ItemId != own).Select(pawn => pawn.ItemId);
        // The player's own pawn comes first and was left out of the others, so it isn't gathered
        // twice.
        _view.Gather([own, .. others.Take(UIRateGameWindow.Guests)], CharactersViewProvider);
    }

    protected override void OnBindAction(IUIBinder binder)
    {
        binder.BindAction(EventSource.WndRateInStoreButton, OnRateInStoreButtonClicked);
        binder.BindAction(EventSource.WndRateWithFeedbackButton, OnRateWithFeedbackButtonClicked);
        base.OnBindAction(binder);
    }

    void OnRateInStoreButtonClicked()
    {
        _rateService.NeverShowRateGame();
        // The answer is already noted, so it counts even if the callback never comes.
        _view.Shine(() =>
        {
            Opener.Open(Store!);
            Close();
        });
    }

    void OnRateWithFeedbackButtonClicked()
    {
        LobbyUIManager.ShowWindow(LogicAtomWindowLobby.WndRateUsFeedback);
        _rateService.NeverShowRateGame();
        Close();
    }
}
