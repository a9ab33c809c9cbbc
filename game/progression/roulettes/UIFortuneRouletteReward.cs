/*
 * Presents one prize as a card in front of slowly turning rays. Build lays out the window and sets
 * the fields that the other methods use, so it has to come before OnCreate, which starts the rays.
 * Show puts the card on the table and turns it over; TakeHome lets it fly from there and needs
 * Show to have run. The accept button only reports to the binder, and its owner decides what
 * follows.
 */
using Mercavia.Engine;

namespace Mercavia;

/// <summary>A card that turns over in the light, with a ribbon below it. The wheel can still be seen behind.</summary>
public sealed class UIFortuneRouletteReward : UIAnimatedWindowView
{
    const float CardSize = 1.48f,
        CardMiddle = 446;

    /// <summary>Seconds in which the rays turn once, and before the card turns over.</summary>
    const float RaysTime = 60,
        BackTime = .3f;

    /// <summary>Round the card.</summary>
    static readonly (float X, float Y, float Size)[] Sparkles = [(592, 237, 130), (1348, 173, 96), (553, 545, 88), (1401, 501, 136)];

    SceneObject _table = null!;
    Art _rays = null!;
    TileButton _accept = null!;
    PrizeCardView _card = null!;

    /// <summary>
    /// A whole turn ends where it began, so the endless repetition shows no jump.
    /// </summary>
    protected override void OnCreate() => _rays.Rect.TurnTo(-360, RaysTime).Endless();

    public override void BindInteractiveUIElements(IUIBinder binder, int id) =>
        _accept.BindSource(binder, EventSource.CardRewardAccept, id);

    public void Show(Thing prize)
    {
        BeginAt(_accept);
        // The position below has a negative y because it counts upwards from the top edge, while
        // the offsets in Build count downwards.
        _card = PrizeCardView.Add(_table, prize);
        (_card.Rect.AnchoredPosition, _card.Rect.LocalScale) = (new(Canvas.ReferenceWidth / 2, -CardMiddle), new(CardSize, CardSize, 1));
        _card.TurnOver(BackTime);
    }

    /// <summary>Sends it to the purse. It goes on flying when the window has gone.</summary>
    public void TakeHome() => PrizeFlight.Begin(World, [(_card.Thing, _card.Place)]);

    [Template(WindowNames.UIFortuneRouletteReward)]
    static void Build(SceneObject root)
    {
        var view = root.Add<UIFortuneRouletteReward>();
        view.Rect.Fill();
        view.AnswersBack = true;
        var veil = Kit.Veil(root);
        veil.Look = new VeilLook(.7f, .9f);
        var middle = root.AddRect("Middle");
        middle.Rect.At(.5f, .5f, 0, 0, Canvas.ReferenceWidth, Canvas.ReferenceHeight);
        // CardMiddle counts from the top, this offset from the centre, so half the height is taken
        // off. At a height of 1080 that would be 446 - 540 = -94. Rays and card thus share one
        // middle.
        view._rays = Kit.Art(middle, root.World.Assets.Load<Sprite>("board/effects/Rays"), 1700)
            .At(.5f, .5f, 0, CardMiddle - Canvas.ReferenceHeight / 2);
        view._rays.Rect.Pivot = new(.5f);
        (view._rays.Opacity, view._rays.Shadow) = (.42f, null);
        // Sparkles holds middles and Place takes a corner: (592, 237) with size 130 is placed at
        // (527, 172).
        foreach (var (x, y, size) in Sparkles)
            Kit.Art(middle, Emoji.Sparkles, size).Place(x - size / 2, y - size / 2).Shadow = null;
        // Keeps the card's place among its siblings, between the sparkles and the ribbon, though
        // Show adds it only later.
        view._table = middle.AddRect("Table");
        view._table.Rect.Fill();
        Kit.Ribbon(middle, Glaze.Coral, TextStyle.Hero, Locales.GameUI.FortuneRouletteCardTxtHeader).At(.5f, 0, 0, 752);
        Kit.Text(middle, TextStyle.Name, Locales.GameUI.FortuneRouletteCardTxtDescription)
            .OnWater()
            .Aligned(Alignment.Center)
            .At(.5f, 0, 0, 872, 1200, 44);
        view._accept = Kit.Button(middle, Glaze.Sun, Locales.GameUI.DailyTasksCompletedBtnTake).At(.5f, 0, 0, 938, 400, 112);
        view.Enter(middle.Add<OpacityGroup>(), veil);
    }
}
