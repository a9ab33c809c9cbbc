using System.Collections;
using System.Numerics;
using Mercavia.Engine;
using SkiaSharp;

namespace Mercavia;

/// <summary>
/// What the players have, on their piers in the basin. Paid money flies over the middle of the board. The piles belong to the board and stay on it when the window is gone.
/// </summary>
public sealed partial class UIGameInventory : BaseView
{
    const float MONEY_ALPHA_TIME = .5f;

    /// <summary>Over all that stands on the board.</summary>
    const int FlyingOrder = 900;

    /// <summary>What lies at one player's place, and the pile that flies for him.</summary>
    sealed record Belongings(GafMoneyInventory Money, GafMoneyInventory Moving, CardInventory Cards, CellsOwnshipIndicator Resorts);

    readonly Dictionary<int, Belongings> _places = new();
    SceneObject _center = null!;

    /// <param name="money">Template of the piles.</param>
    /// <param name="resorts">Their sign, and how many there are.</param>
    public void AddPlace(int place, SceneObject container, Template money, PlayerColor owner, (Picture Sign, int Count) resorts)
    {
        var pile = money.Instantiate<GafMoneyInventory>(container);
        pile.SetOwner(owner);
        var moving = money.Instantiate<GafMoneyInventory>(Object);
        moving.SetOwner(PlayerColor.Undefined);
        moving.Clip.SetOrder(DrawingLayers.Signs, FlyingOrder);
        moving.SetMoneyActive(false);
        // On the side of the pier where no cells stand in the way.
        float way = place is 0 or 3 ? -1 : 1;
        var indicator = CellsOwnshipIndicator.Build(container, place, owner, resorts.Sign, resorts.Count);
        _places[place] = new Belongings(pile, moving, CardInventory.Build(container, way), indicator);
    }

    public void UpdateWithPlayer(int place, uint money, int cards)
    {
        if (!_places.TryGetValue(place, out var things))
            return;
        SetMoney(things.Money, money);
        things.Cards.AnimateByValue(cards);
    }

    /// <param name="owned">Which of the resorts, in the order of the board.</param>
    public void UpdateCellsOwnshipIndicators(int place, IReadOnlyCollection<int> owned)
    {
        if (_places.TryGetValue(place, out var things))
            things.Resorts.RefreshIndicators(owned);
    }

    /// <summary>The match is decided: the winner stands before them.</summary>
    public void HideCellsOwnshipIndicators()
    {
        foreach (var things in _places.Values)
            things.Resorts.OrNull()?.RefreshIndicators([]);
    }

    public void HidePlayerMoney(int place)
    {
        if (_places.TryGetValue(place, out var things))
            World.Tweens.To(SKColors.White, SKColors.Transparent, MONEY_ALPHA_TIME, things.Money.TweenOnUpdateColor, things.Money);
    }

    /// <summary>Totals are what the two have after the payment.</summary>
    public void MoneyFromPlayerToPlayer(int from, int to, uint fromTotal, uint toTotal, uint amount, float duration) =>
        StartRoutine(Fly(_places.GetValueOrDefault(from), _places.GetValueOrDefault(to), fromTotal, toTotal, amount, duration / 2));

    public void MoneyFromPlayerToBank(int place, uint total, uint amount, float duration) =>
        StartRoutine(Fly(_places.GetValueOrDefault(place), null, total, 0, amount, duration));

    public void MoneyFromBankToPlayer(int place, uint total, uint amount, float duration) =>
        StartRoutine(Fly(null, _places.GetValueOrDefault(place), 0, total, amount, duration));

    /// <param name="seconds">For each half of the way.</param>
    IEnumerator Fly(Belongings? payer, Belongings? receiver, uint payerTotal, uint receiverTotal, uint amount, float seconds)
    {
        if (payer != null)
        {
            SetMoney(payer.Money, payerTotal);
            yield return Fly(payer.Moving, payer.Money.Transform.Position, _center.Transform.Position, amount, seconds, fadesIn: true);
            payer.Moving.SetMoneyActive(false);
        }
        if (receiver == null)
            yield break;
        yield return Fly(receiver.Moving, _center.Transform.Position, receiver.Money.Transform.Position, amount, seconds, fadesIn: false);
        SetMoney(receiver.Money, receiverTotal);
        receiver.Moving.SetMoneyActive(false);
    }

    Wait Fly(GafMoneyInventory pile, Vector3 from, Vector3 to, uint amount, float seconds, bool fadesIn)
    {
        SetMoney(pile, amount);
        pile.Transform.Position = from;
        World.Tweens.To(
            0f,
            1,
            seconds,
            share => pile.TweenOnUpdateColor(SKColors.White.Faint(Math.Min(1, 4 * (fadesIn ? share : 1 - share)))),
            pile
        );
        return pile.Transform.MoveTo(to, seconds).By(Eases.InOutQuad).End;
    }

    /// <summary>Nothing is no pile.</summary>
    static void SetMoney(GafMoneyInventory pile, uint amount)
    {
        pile.SetMoneyActive(amount > 0);
        if (amount > 0)
            pile.SetMoneyAmount(amount);
    }
}
