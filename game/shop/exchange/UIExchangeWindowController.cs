using Mercavia.Engine;

namespace Mercavia;

/// <summary>
/// Takes things that the player owns for something else, always so many at once. Derive from it, and say what it takes and what it gives.
/// </summary>
public abstract class UIExchangeWindowController(IContext context) : SellingWindow<UIExchangeWindowView>(context)
{
    /// <summary>How many things are given for one.</summary>
    protected abstract int ExchangePrice { get; }

    /// <summary>How many he can get at once.</summary>
    protected abstract int MaxItemsReceived { get; }

    /// <summary>What can be given.</summary>
    protected abstract IEnumerable<IItemDefinition> Definitions { get; }

    protected abstract Phrase Rules { get; }

    /// <summary>What is said to whoever has none of them.</summary>
    protected virtual Phrase Nothing => Locales.GameUI.ExchangeTxtNoLootboxes;

    /// <summary>What he gets, by item or currency, for one exchange.</summary>
    protected abstract (string Id, int Amount) Gain { get; }

    protected abstract ExchangeFunctions Functions { get; }

    protected virtual void OnExchanged() { }

    IItemPlatformAggregator Items => ItemPlatformAggregator.UsingPlatforms(InventoryHelper.NonActivatedItemsPlatforms);

    public override void Initialize(IUIBinder binder, params object?[] args)
    {
        View = CreateView<UIExchangeWindowView>(binder, WindowNames.UIExchangeWindow, GUILayer.ModalDialog, WindowId);
        View.Show(Rules, SkinIndicatorFactory.Describe(Gain.Id)!.Picture, Nothing);
        UpdateInventoryView();
        // More than one answer may come after an exchange, and only the last one knows of it.
        Items.InventoryDataUpdated += OnInventoryDataUpdated;
        AtClose(() => Items.InventoryDataUpdated -= OnInventoryDataUpdated);
        ShowGoods();
    }

    protected override void OnBindAction(IUIBinder binder)
    {
        base.OnBindAction(binder);
        binder.BindAction(EventSource.WndExchangeItems, Exchange, WindowId);
    }

    void OnInventoryDataUpdated(object? sender, EventArgs e) => UpdateInventoryView();

    /// <summary>What was chosen stays so, as far as it's still there.</summary>
    void UpdateInventoryView() =>
        View.Show(
            new ExchangeChoice(
                [
                    .. from item in Definitions
                    let count = Items.GetItemsQuantity(item.ItemId)
                    where count > 0
                    select new ExchangeStack(item, SkinIndicatorFactory.Describe(item), count)
                    {
                        Chosen = Math.Min(count, View.Choice.CountOf(item)),
                    },
                ],
                ExchangePrice,
                MaxItemsReceived
            )
        );

    void Exchange()
    {
        var choice = View.Choice;
        if (!choice.IsComplete)
        {
            Tell(Locales.GameUI.ExchangeDlgSelectFirst(ExchangePrice));
            return;
        }
        UIRoot.ShowSpinner(SpinnerFlag.Purchase);
        var beginAnew = WhileOpen(() =>
        {
            View.Show(choice.Cleared);
            ShowGoods();
        });
        int gain = choice.Count / ExchangePrice * Gain.Amount;
        new ProcessExchangeCommand(Context, [.. choice.Stacks.SelectMany(Pick)], Functions, isDone =>
        {
            if (isDone)
            {
                OnExchanged();
                beginAnew();
                RewardsDisplayer.HandOver(new Dictionary<string, ulong> { [Gain.Id] = (ulong)gain });
                return;
            }
            UIRoot.HideSpinner(SpinnerFlag.Purchase);
            Tell(Locales.GameUI.ExchangeDlgNotAvailable);
        }).Execute();
    }

    /// <summary>What was chosen of an item may lie in several places.</summary>
    IEnumerable<(IItemsStack Stack, int Count)> Pick(ExchangeStack chosen)
    {
        int left = chosen.Chosen;
        foreach (var stack in Items.GetItemsStack(chosen.Item.ItemId))
        {
            int count = Math.Min(left, stack.Count);
            if (count > 0)
                yield return (stack, count);
            left -= count;
        }
    }

    void Tell(RxLocale words) => LobbyUIManager.Complain(Emoji.Teapot, Locales.GameUI.ExchangeTxtHeader, words);
}
