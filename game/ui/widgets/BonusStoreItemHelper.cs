/*
 * Shows a booster's front page first and passes the clicks on its two buttons to a binder as
 * events. The owner fills in count and cost, switches buying on or off and binds both buttons
 * under one id. After creation nothing in this class turns the page again.
 */
using Mercavia.Engine;

namespace Mercavia;

/// <summary>A booster to buy: its front with count and price, and a page behind it that explains it.</summary>
public sealed class BonusStoreItemHelper : Component
{
    public Button InfoButton { get; set; } = null!;

    public SceneObject InfoPage { get; set; } = null!;

    public SceneObject FrontPage { get; set; } = null!;

    public Image Image { get; set; } = null!;

    public Sprite? EnabledSprite { get; set; }

    public Sprite? DisabledSprite { get; set; }

    public SceneObject CountContainer { get; set; } = null!;

    public Text Count { get; set; } = null!;

    public SceneObject PriceContainer { get; set; } = null!;

    public Text Cost { get; set; } = null!;

    Button Button => Get<Button>()!;

    protected override void OnCreate()
    {
        InfoPage.Active = false;
        FrontPage.Active = true;
    }

    /// <summary>What the button did before is forgotten.</summary>
    public void SetInteractable(bool value)
    {
        Image.Sprite = value ? EnabledSprite : DisabledSprite;
        Button.Interactable = value;
        // Clears when switching on as well as off, so whatever should answer a click has to be
        // attached after this call.
        Button.Clear();
    }

    public bool IsInteractable() => Button.Interactable;

    public void SetBonusCount(string count) => Count.SetText(count);

    public void SetBonusCost(string cost) => Cost.SetText(cost);

    public void ShowPriceAndCount() => CountContainer.Active = PriceContainer.Active = true;

    public void HidePriceAndCount() => CountContainer.Active = PriceContainer.Active = false;

    public void BindInteractiveUIElements(IUIBinder binder, int id)
    {
        // Both buttons carry the same id, so a listener tells them apart by their source.
        InfoButton.BindSource(binder, EventSource.WndQuickGameInfoBtn, id);
        Button.BindSource(binder, EventSource.WndQuickGameItemBtn, id);
    }
}
