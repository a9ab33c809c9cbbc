using System.Numerics;
using Mercavia.Engine;

namespace Mercavia;

public sealed partial class CellView
{
    const float SaleEffectMaxDuration = 5;

    public required SceneObject SaleEffectHolder { get; init; }

    public required SceneObject CardEffectHolder { get; init; }

    /// <summary>The effect made last for each kind of card. It may be over.</summary>
    public Dictionary<CardType, CardEffect> CardEffects { get; } = new();

    /// <summary>The cell is sold: its money flies.</summary>
    public void ShowSell(Template? saleEffect)
    {
        if (saleEffect == null)
        {
            World.Log.Error("Failed to load cell sale effect by address");
            return;
        }
        var effect = saleEffect.Instantiate(SaleEffectHolder);
        if (effect.GetInChildren<IPlayableView>(alsoHidden: true) is { } playable)
            playable.Play();
        else
            World.Log.Error("Failed to load cell sale effect by address");
        World.Tweens.Sequence(effect).Rest(SaleEffectMaxDuration).Call(effect.Destroy);
    }

    /// <summary>Plays what a card does, here or in the middle of the screen; null for a card that shows nothing.</summary>
    public CardEffect? CreateCardEffect(CardData card)
    {
        string? name = card.ViewData.CardEffectPrefabName;
        if (string.IsNullOrEmpty(name))
            return null;
        if (World.Assets.Load<Template>(name) is not { } template)
        {
            World.Log.Error("Can't create card effect. Error: there is no template " + name);
            return null;
        }
        var effect = template.Instantiate<CardEffect>(CardEffectHolder);
        effect.Object.Name = name;
        var place = effect.Transform;
        if (!card.ViewData.ShowCardEffectOnCell)
        {
            var eye = World.Camera.Transform.Position;
            place.Position = eye with { Z = place.Position.Z };
            place.Scale = Vector3.One;
        }
        else if (place.Scale.X < 0)
        {
            // What it shows reads from left to right on every side.
            place.LocalScale *= new Vector3(-1, 1, 1);
            place.LocalPosition *= new Vector3(-1, 1, 1);
        }
        foreach (var part in effect.Object.GetAllInChildren<IOrderableView>(alsoHidden: true))
            part.SetOrder(Order);
        if (card.ViewData.CardIcon is { } icon)
            effect.CardPicture?.Sprite = World.Assets.Load<Sprite>(icon)?.Sized(1);
        return CardEffects[card.CardType] = effect;
    }
}
