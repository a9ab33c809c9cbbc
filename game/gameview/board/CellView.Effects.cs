/*
 * Shows passing effects on a cell: a sale, a reward, money at the start and the effects of cards.
 * Effects from templates are made under holders that CellTemplates places at the building's foot.
 * Card effects are also kept by card type, so that the code for the cell's state can later tell
 * them to end.
 */
using System.Numerics;
using Mercavia.Engine;

namespace Mercavia;

public sealed partial class CellView
{
    /// <summary>
    /// In seconds. The effect is destroyed then, whether or not it has finished or had anything to
    /// play.
    /// </summary>
    const float SaleEffectMaxDuration = 5;

    /// <summary>Cards whose effects run along the board's side, and so are mirrored with their cell.</summary>
    static readonly CardType[] AlongTheSide = [CardType.LostIsland, CardType.UpgradeRandomCity, CardType.UpgradeSelectedCity];

    /// <summary>The effect made last for each kind of card. It may be over.</summary>
    public Dictionary<CardType, CardEffect> CardEffects { get; } = [];

    public void ShowSell(Template? saleEffect)
    {
        if (saleEffect == null)
        {
            World.Log.Error("Failed to load cell sale effect by address");
            return;
        }
        var effect = saleEffect.Instantiate(_saleEffectHolder);
        if (effect.GetInChildren<IPlayableView>(alsoHidden: true) is { } playable)
            playable.Play();
        else
            World.Log.Error("Failed to load cell sale effect by address");
        World.Tweens.Sequence(effect).Rest(SaleEffectMaxDuration).Call(effect.Destroy);
    }

    public void AnimateRewardApplied(CellPassRewardType reward) =>
        Array.Find(_effectSettingsArray, effect => effect.Reward == reward)?.EffectView.Play();

    public void ShowPassEffect(string money)
    {
        _startCellView?.SetMoneyText(money);
        _startCellView?.SetVisible(true);
    }

    /// <summary>
    /// Null when the card names no effect or its template is missing, so callers have to allow for
    /// it.
    /// </summary>
    public ICardEffect? CreateCardEffect(CardData card)
    {
        string? name = card.ViewData.CardEffectPrefabName;
        if (string.IsNullOrEmpty(name))
            return null;
        if (World.Assets.Load<Template>(name) is not { } template)
        {
            World.Log.Error("Can't create card effect. Error: there is no template " + name);
            return null;
        }
        var effect = template.Instantiate<CardEffect>(_cardEffectHolder);
        effect.Object.Name = name;
        var place = effect.Transform;
        if (!card.ViewData.ShowCardEffectOnCell)
        {
            // An effect for the whole board goes to the camera's x and y but keeps its own depth;
            // a scale of one drops the cell's size and mirroring.
            var eye = World.Camera.Transform.Position;
            place.Position = eye with { Z = place.Position.Z };
            place.Scale = Vector3.One;
        }
        else if (place.Scale.X < 0 && !AlongTheSide.Contains(card.CardType))
        {
            // What it shows reads from left to right on every side.
            place.LocalScale *= new Vector3(-1, 1, 1);
            // The offset turns with the scale: under a parent mirrored by -1, an x of .3 becomes
            // -.3 and so appears at .3 again.
            place.LocalPosition *= new Vector3(-1, 1, 1);
        }
        SetOrder(effect.Object);
        if (card.ViewData.CardIcon is { } icon)
            effect.CardPicture?.Sprite = World.Assets.Load<Sprite>(icon)?.Sized(1);
        // Replaces an earlier entry for the same card, so later triggers reach the newest effect.
        return CardEffects[card.CardType] = effect;
    }
}
