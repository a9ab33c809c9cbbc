using Mercavia.Engine;

namespace Mercavia;

/// <summary>Shows a chance card as it is drawn in a match, beside the list in which its board's maker found it.</summary>
public sealed record CardPreview(CardData Card) : IWindowRequest<LogicAtomWindowLobby>
{
    public LogicAtomWindowLobby Window => LogicAtomWindowLobby.WndCardPreview;
}

[LobbyWindow(LogicAtomWindowLobby.WndCardPreview)]
public sealed class UICardPreviewController(IContext context) : RequestWindow<CardPreview>(context)
{
    protected override void Open(IUIBinder binder, CardPreview request)
    {
        var card = request.Card;
        CreateView<UICardPreview>(binder, card.ViewData.CardPreviewPrefabName ?? WindowNames.UICardPreview, GUILayer.TopWindows, WindowId)
            .Show(card, CardStory.Describe(card, World.Assets.Load<PricesConfig>("Configs/PricesConfig")!));
    }
}
