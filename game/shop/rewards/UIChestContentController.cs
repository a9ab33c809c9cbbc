using Mercavia.Engine;

namespace Mercavia;

/// <summary>What the player was given.</summary>
/// <param name="Content">Amounts by item or currency.</param>
/// <param name="Then">Follows when he has taken it.</param>
/// <param name="OneByOne">Shows several of a kind beside one another.</param>
public sealed record ChestContent(IReadOnlyDictionary<string, ulong> Content, Action? Then = null, bool OneByOne = false)
    : IWindowRequest<LogicAtomWindowLobby>
{
    public LogicAtomWindowLobby Window => LogicAtomWindowLobby.WndChestContent;

    /// <summary>What a single sum is made of.</summary>
    public Phrase Note { get; init; }
}

/// <summary>Shows what the player was given, wherever it came from.</summary>
[LobbyWindow(LogicAtomWindowLobby.WndChestContent)]
public sealed class UIChestContentController(IContext context) : RequestWindow<ChestContent>(context)
{
    UIChestContentView _view = null!;
    Action? _then;

    protected override void Open(IUIBinder binder, ChestContent request)
    {
        _then = request.Then;
        // The sums may be told before the player has taken what makes them rise.
        AtClose(Purse.Hold(World));
        var view = _view = CreateView<UIChestContentView>(binder, WindowNames.UIRewardsViewStandard, GUILayer.ModalDialog);
        foreach (var (id, amount) in request.Content)
            // A purse has no single chips to show.
            if (request.OneByOne && SkinIndicatorFactory.GetDefinition(id) is not VirtualCurrenciesDefinition)
                for (ulong i = 0; i < amount; i++)
                    SkinIndicatorFactory.Create(view.Container, id, 1);
            else
                SkinIndicatorFactory.Create(view.Container, id, amount);
        view.Arrange(CharactersViewProvider);
        view.Note = request.Note;
    }

    protected override void OnBindAction(IUIBinder binder) => binder.BindAction(EventSource.WndChestContentAcceptBtn, OnClickAcceptBtn);

    void OnClickAcceptBtn()
    {
        if (IsClosing)
            return;
        _view.TakeHome();
        OnAfterClosed(_ => _then?.Invoke());
        Close();
    }
}
