using Mercavia.Engine;
using Mercavia.Services;

namespace Mercavia;

/// <summary>Chests that the backend has just opened.</summary>
/// <param name="Prizes">What the player got, in any order.</param>
public sealed record OpenedLootboxes(LootboxDefinition Chest, IReadOnlyList<LootboxPrize> Prizes) : IWindowRequest<LogicAtomWindowLobby>
{
    public LogicAtomWindowLobby Window => LogicAtomWindowLobby.WndLootboxOpening;
}

/// <summary>Lets a chest jump open, and all that was in it come out. A click shows everything at once, another one takes it.</summary>
[LobbyWindow(LogicAtomWindowLobby.WndLootboxOpening)]
public sealed class UILootboxOpeningController(IContext context) : RequestWindow<OpenedLootboxes>(context)
{
    UILootboxOpening _view = null!;

    protected override void Open(IUIBinder binder, OpenedLootboxes request)
    {
        // The new sums may be told before anything has come out.
        AtClose(Purse.Hold(World));
        _view = CreateView<UILootboxOpening>(binder, nameof(UILootboxOpening), GUILayer.ModalDialog, WindowId);
        _view.Show(ResourceManager.Load<Atlas>(request.Chest.FolderPath + "/Opening")!.Sprites, LootboxFind.List(this, request.Prizes));
    }

    protected override void OnBindAction(IUIBinder binder)
    {
        base.OnBindAction(binder);
        binder.BindAction(EventSource.WndChestContentAcceptBtn, GoOn, WindowId);
    }

    // A click beside the button mustn't take what the player hasn't seen yet.
    protected override void OnMissClicked() => _view.Skip();

    public override void Escape() => GoOn();

    void GoOn()
    {
        if (_view.Skip() || IsClosing)
            return;
        _view.TakeHome();
        Close();
    }
}
