using Mercavia.Engine;
using SkiaSharp;

namespace Mercavia;

/// <summary>What can be won at a table that isn't full: from those who are there, and from all whom it has room for.</summary>
public readonly record struct Stakes(int Least, int Most)
{
    public static implicit operator Stakes(int sum) => new(sum, sum);

    public string Write(Func<int, string> write) => Least < Most ? $"{write(Least)} – {write(Most)}" : write(Most);
}

/// <summary>The stake of who has nothing left to choose: its chips on a pier, and what they may become.</summary>
public sealed class ChosenStake : Component
{
    const float Width = 448;

    Art _chips = null!;
    Text _stake = null!,
        _who = null!,
        _prize = null!,
        _terms = null!;

    /// <param name="isOpen">He can still take it back.</param>
    /// <param name="isForHonour">As in <see cref="StakeLobbyModel.IsForHonour"/>.</param>
    public void ShowTerms(bool isOpen, bool isForHonour) =>
        _terms.Say(
            isForHonour ? (LocaleKey)"lobby_txt_for_honour"
            : isOpen ? Locales.GameUI.CreateroomHntChargeOff
            : Locales.GameUI.CreateroomHntChargeOn
        );

    /// <param name="prize">What somebody gets who wins.</param>
    /// <param name="isShared">There are two winners.</param>
    public void Show(int stake, Stakes prize, bool isShared)
    {
        _chips.Picture = Hoards.Chips(Math.Clamp((int)Math.Log10(Math.Max(1, stake)) - 1, 0, Hoards.Sizes - 1));
        _stake.Say(Formatter.MoneyToShortString(stake));
        _who.Say((LocaleKey)(isShared ? "lobby_txt_prize_team" : "lobby_txt_prize"));
        _prize.Content = prize.Write(Formatter.FormatInt);
    }

    public static ChosenStake Add(SceneObject panel)
    {
        var view = panel.AddRect("Chosen").Add<ChosenStake>().Place(26, 84, Width, 796);
        var suit = SuitLook.Of(CellSuit.Suit5);
        var stage = Kit.Surface(view.Object, new PlateLook(suit.Top.Lit(.6f), Radius.Panel, Lower: suit.Top))
            .Place(0, 0, Width, 548)
            .Object;
        Kit.Surface(stage, new OrnamentLook(SKColors.White, .3f, Radius.Panel)).Fill();
        Kit.Surface(stage, new GlowLook(SKColors.White)).At(.5f, 0, 0, -10, 440, 440);
        Kit.Surface(stage, new PierLook()).At(.5f, 0, 0, 180, 400, 200);
        view._chips = Kit.Art(stage, Hoards.Chips(0), 380).At(.5f, 0, 0, -16);
        view._chips.Shadow = null;
        view._stake = Kit.Text(stage, TextStyle.Hero with { Size = 92 }).Aligned(Alignment.Center).At(.5f, 0, 0, 412, 400, 100);
        var prize = Kit.Hollow(view.Object, Radius.Button).Place(0, 572, Width, 104).Object;
        Kit.Art(prize, Emoji.Trophy, 84).Place(16, 8);
        view._who = Kit.Label(prize).Beside().Place(118, 14, 310, 30);
        Kit.Art(prize, Coins.Chip, 42).Place(118, 48);
        view._prize = Kit.Heading(prize).Beside().Place(170, 46, 258, 46);
        view._terms = Kit.Body(view.Object).Aligned(Alignment.Center).Place(0, 696, Width, 90);
        view.ShowTerms(isOpen: true, isForHonour: false);
        return view;
    }
}
