namespace Mercavia;

/// <summary>Shows what the player was given, wherever it came from.</summary>
[LobbyWindow(LogicAtomWindowLobby.WndChestContent)]
public sealed class UIChestContentController(IContext context) : Window<LogicAtomWindowLobby>(context)
{
    Action? _postClickedAcceptButton;

    /// <param name="args">As <see cref="UIManagerExtensions.ShowUserRewardWindow"/> orders them.</param>
    public override void Initialize(IUIBinder binder, params object?[] args)
    {
        var rewards = (IReadOnlyDictionary<string, ulong>)args[0]!;
        _postClickedAcceptButton = args.ElementAtOrDefault(3) as Action;
        bool isEachShown = args.ElementAtOrDefault(4) is true;
        var view = CreateView<UIChestContentView>(binder, WindowNames.UIRewardsViewStandard, GUILayer.ModalDialog);
        foreach (var (id, amount) in rewards)
            // A purse has no single chips to show.
            if (isEachShown && SkinIndicatorFactory.GetDefinition(id) is not VirtualCurrenciesDefinition)
                for (ulong i = 0; i < amount; i++)
                    SkinIndicatorFactory.Create(view.Container, id, 1);
            else
                SkinIndicatorFactory.Create(view.Container, id, amount);
        view.Arrange(CharactersViewProvider);
    }

    protected override void OnBindAction(IUIBinder binder) => binder.BindAction(EventSource.WndChestContentAcceptBtn, OnClickAcceptBtn);

    void OnClickAcceptBtn()
    {
        if (IsClosing)
            return;
        var then = _postClickedAcceptButton;
        OnAfterClosed(_ => then?.Invoke());
        Close();
    }
}
