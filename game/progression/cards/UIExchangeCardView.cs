using System.Collections;
using System.Numerics;
using Mercavia.Engine;

namespace Mercavia;

/// <summary>
/// A present out of which cards rise, when it is known what lies on them. They line up, the finest in the middle, and turn one after another.
/// </summary>
public sealed partial class UIExchangeCardView : UIAnimatedWindowView
{
    /// <summary>Seconds in which the rays turn once.</summary>
    const float RaysTime = 60;

    /// <summary>Seconds that the present is seen closed at least, that a card flies, and from one card to the next.</summary>
    const float ClosedTime = .7f,
        RiseTime = .45f,
        AppearanceDelay = .25f;

    /// <summary>More of them have no room.</summary>
    const int MostCards = 5;

    readonly List<PrizeCardView> _shown = [];
    TileButton _acceptButton = null!;
    Art _raysOfLight = null!;
    PresentView _present = null!;
    SceneObject _cards = null!;
    OpacityGroup _words = null!;
    Text _header = null!,
        _description = null!;

    protected override void OnCreate()
    {
        _raysOfLight.Rect.TurnTo(-360, RaysTime).Endless();
        _words.Opacity = 0;
        _acceptButton.Object.Active = false;
    }

    public override void BindInteractiveUIElements(IUIBinder binder, int id) =>
        _acceptButton.BindSource(binder, EventSource.CardRewardAccept, id);

    public void Tell(Phrase header, Phrase description)
    {
        _header.Say(header);
        _description.Say(description);
    }

    public void Unpack(IReadOnlyList<Thing> prizes)
    {
        if (prizes.Count > MostCards)
            World.Log.Warning("Can't process any more prizes because out of empty cards!");
        StartRoutine(Play([.. prizes.OrderByDescending(prize => prize.Rank).Take(MostCards)]));
    }

    /// <summary>Sends everything to the purse. It goes on flying when the window has gone.</summary>
    public void TakeHome() => PrizeFlight.Begin(World, _shown.Select(card => (card.Thing, card.Place)));

    IEnumerator Play(Thing[] prizes)
    {
        yield return Wait.Seconds(ClosedTime);
        _present.Open();
        // The finest one lies over the others.
        for (int i = prizes.Length - 1; i >= 0; i--)
            _shown.Add(Deal(prizes[i], i, prizes.Length));
        yield return Wait.Seconds(RiseTime);
        _present.Rect.ScaleTo(0, Pace.Screen).By(Eases.In);
        _words.FadeTo(1, Pace.Screen);
        foreach (var (i, card) in _shown.OrderBy(card => card.Rect.AnchoredPosition.X).Index())
            card.TurnOver(i * AppearanceDelay);
        yield return Wait.Seconds(CardFlip.Time + (prizes.Length - 1) * AppearanceDelay);
        _acceptButton.Object.Active = true;
        _acceptButton.Rect.LocalScale = default;
        _acceptButton.Rect.ScaleTo(1, Pace.WindowIn).By(Eases.Back);
    }

    /// <param name="rank">From 0 for the finest.</param>
    PrizeCardView Deal(Thing prize, int rank, int count)
    {
        // To the left and right of the middle in turn; of two both stand beside it.
        float place = (rank + 1) / 2 * (rank % 2 == 0 ? 1 : -1) + (count % 2 == 0 ? .5f : 0),
            away = Math.Abs(place),
            size = 1.26f - .24f * Math.Min(away, 1) - .12f * Math.Max(0, away - 1);
        var card = PrizeCardView.Add(_cards, prize);
        float x = 386 * Math.Min(away, 1) + 334 * Math.Max(0, away - 1);
        var goal = new Vector2(960 + x * Math.Sign(place), -(526 + 18 * away * away));
        card.Rect.AnchoredPosition = new(960, -640);
        (card.Rect.LocalScale, card.Rect.LocalRotation) = (new(.2f, .2f, 1), 0);
        card.Rect.SlideTo(goal, RiseTime).By(Eases.OutCubic);
        card.Rect.ScaleTo(size, RiseTime).By(Eases.OutCubic);
        card.Rect.TurnTo(-4 * place, RiseTime);
        return card;
    }
}
