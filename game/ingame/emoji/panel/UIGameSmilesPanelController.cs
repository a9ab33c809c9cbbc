using System.Numerics;
using Mercavia.Engine;

namespace Mercavia;

/// <summary>Lets a player show an emoji to all, or buy the pack that has it.</summary>
[MatchWindow(LogicAtomWindowGameplay.WndHudSmilesPanel)]
public sealed class UIGameSmilesPanelController(IContext context, HUDSmilesSender sender) : Window<LogicAtomWindowGameplay>(context)
{
    /// <param name="args">Where the button stands that opens it, in the world.</param>
    public override void Initialize(IUIBinder binder, params object?[] args) =>
        CreateView<UIGameSmilesPanel>(binder, WindowNames.UIHudSmilesPanel, GUILayer.TopWindows).SetSmilesButtonPosition((Vector3)args[0]!);

    protected override void OnBindAction(IUIBinder binder)
    {
        foreach (var smile in Enum.GetValues<Smile>())
            binder.BindAction(EventSource.WndGameHudSmileBtn, () => OnEmotionButtonClicked(smile), (int)smile);
    }

    void OnEmotionButtonClicked(Smile smile)
    {
        string item = smile.ToString().ToLowerInvariant();
        var store = Context.Get<IEmojiStore>();
        if (SmileSpriteFactory.PackOf(smile) == 0 || store?.Owns(item) == true)
            sender.SendSmile(smile);
        else if (store?.FindPack(item) is { } pack)
            Offer(store, pack);
        else if (store != null)
            Log.Error($"No bundle, containing item {smile}");
    }

    void Offer(IEmojiStore store, EmojiOffer pack) => Ask(Localization.GetRxLocale("stickers_category_buy", pack.Price), () =>
        {
            var money = Context.Get<IUserResources>()?.GetSubtractableResource(pack.Currency);
            if (money is { Value: var sum } && sum < pack.Price)
            {
                Ask(Localization.GetRxLocale("stickers_buy_not_enough_gold"), () => LobbyUIManager.ShowGoldStore());
                return;
            }
            UIRoot.ShowSpinner(SpinnerFlag.Purchase);
            void End() => UIRoot.HideSpinner(SpinnerFlag.Purchase);
            store.Purchase(pack.ProductId, End, End);
        });

    void Ask(IRxLocale? question, Action onYes) =>
        LobbyUIManager
            .ShowWindow(
                LogicAtomWindowLobby.WndModalDialog,
                new DialogData()
                    .WithDescription(question)
                    .WithButton("gui_btn_yes", ButtonCommands.Confirm)
                    .WithButton("gui_btn_no", ButtonCommands.Close)
            )
            ?.OnAfterClosed(answer =>
            {
                if (answer == WindowResult.Yes)
                    onYes();
            });
}
