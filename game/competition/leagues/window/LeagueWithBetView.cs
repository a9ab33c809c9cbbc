/*
 * Add builds the whole card under a given row and hands back the view with its fields filled. The
 * sums and the main reward start empty: the caller fills them through SetStakes and
 * DisplayMainReward once Add has returned. The quest part and the fade are only created here and
 * are driven from outside through QuestView and Fade.
 */
using Mercavia.Engine;
using SkiaSharp;

namespace Mercavia;

/// <summary>A league to choose: its emblem and what its best player gets, what a match costs and brings, and the quest of the day.</summary>
public sealed class LeagueWithBetView : Component
{
    public const float Width = 452,
        Height = 640;

    /// <summary>
    /// Two plates stand side by side: 452 less a margin of 20 on both sides and a gap of 10 leaves
    /// 402, so each is 201 wide.
    /// </summary>
    static readonly float Plate = (Width - 50) / 2;

    SceneObject _reward = null!;
    Art _mainReward = null!;
    Text _bet = null!,
        _prize = null!;

    /// <summary>Lets the whole card fade towards the edges of the screen.</summary>
    public OpacityGroup Fade { get; private set; } = null!;

    public LeagueQuestView QuestView { get; private set; } = null!;

    public void SetStakes(int bet, int prize)
    {
        _bet.Say(Formatter.MoneyToShortString(bet));
        _prize.Say(Formatter.MoneyToShortString(prize));
    }

    /// <param name="reward">The finest thing that the best player of the week gets; null for none.</param>
    public void DisplayMainReward(Thing? reward)
    {
        // Hiding the whole group also hides the medal above the picture, so a league without such
        // a reward shows neither.
        _reward.Active = reward != null;
        _mainReward.LatePicture = reward?.Picture ?? default;
    }

    public static LeagueWithBetView Add(SceneObject row, LeagueViewData look)
    {
        var glaze = look.Glaze;
        var ground = Kit.Surface(row, new TileLook(glaze, Radius.Window, Edge.Large, Gloss: false, Ornament: .1f)).Sized(Width, Height);
        var card = ground.Object;
        var view = card.Add<LeagueWithBetView>();
        view.Fade = card.Add<OpacityGroup>();
        Kit.Surface(card, new GlowLook(SKColors.White.Faint(.6f))).At(.5f, 0, 0, -40, 440, 440).TakesHits = false;
        Kit.Art(card, look.Emblem, 236).Place(46, 26);

        view._reward = card.AddRect("Reward");
        view._reward.Rect.At(1, 0, -18, 56, 130, 206);
        Kit.Art(view._reward, Emoji.StPlaceMedal1, 68).At(.5f, 0);
        view._mainReward = Kit.Art(view._reward, default, 130).At(.5f, 1);

        Kit.Title(card, look.NameLocaleKey).On(glaze).Aligned(Alignment.Center).Place(20, 282, Width - 40, 54);
        view._bet = AddSum(card, glaze, Locales.GameUI.LeaguesBetTitle, 20);
        // Starts at 30 + 201 = 231 and so ends at 432, 20 short of the card's right edge.
        view._prize = AddSum(card, glaze, Locales.GameUI.LeaguesPrizeTitle, 30 + Plate);
        view.QuestView = LeagueQuestView.Add(card);
        view.QuestView.Place(20, 432);
        return view;
    }

    /// <summary>
    /// Returns just the text for the sum, still empty; the label is set here for good, so the
    /// caller only keeps what changes.
    /// </summary>
    static Text AddSum(SceneObject card, Glaze glaze, Phrase label, float x)
    {
        var plate = Kit.Surface(card, new PlateLook(glaze.Edge.Faint(.6f), Radius.Field)).Place(x, 346, Plate, 72).Object;
        Kit.Art(plate, Coins.Chip, 48).At(0, .5f, 12, 0).Shadow = null;
        Kit.Text(plate, TextStyle.Strong, label).Toned(SKColors.White.Faint(.85f)).Beside().Place(70, 6, 124, 32);
        return Kit.Text(plate, TextStyle.Name).Toned(SKColors.White).Beside().Place(70, 34, 124, 36);
    }
}
