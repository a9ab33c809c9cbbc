using Mercavia.Engine;

namespace Mercavia;

/// <summary>What a place or a league brings, to look at.</summary>
/// <param name="Prizes">Amounts by item or currency.</param>
/// <param name="Title">Where they come from.</param>
public sealed record ItemsPreview(IReadOnlyDictionary<string, ulong> Prizes, Phrase Title) : IWindowRequest<LogicAtomWindowLobby>
{
    public LogicAtomWindowLobby Window => LogicAtomWindowLobby.UIItemsPreview;
}

/// <summary>Shows a list of prizes, the rarest first.</summary>
[LobbyWindow(LogicAtomWindowLobby.UIItemsPreview)]
public sealed class UIItemsPreviewController(IContext context) : RequestWindow<ItemsPreview>(context)
{
    protected override void Open(IUIBinder binder, ItemsPreview request)
    {
        var view = CreateView<UIItemsPreview>(binder, WindowNames.UIItemsPreview, GUILayer.ModalDialog, WindowId);
        var prizes =
            from prize in request.Prizes
            let item = SkinIndicatorFactory.GetDefinition(prize.Key)
            where item != null
            let thing = SkinIndicatorFactory.Describe(item, prize.Value)
            orderby ItemRarityProvider.GetItemRarity(item.ItemId) descending, thing.Rank descending
            select (item, thing);
        view.Show(request.Title, [.. prizes], this.LookCloser);
    }
}
