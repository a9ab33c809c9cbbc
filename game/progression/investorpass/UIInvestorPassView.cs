using Mercavia.Engine;
using Mercavia.Services;

namespace Mercavia;

/// <summary>How far one is, then what lies on the way: everybody's prizes over the tiers, the investor's below in violet.</summary>
public sealed partial class UIInvestorPassView : UIWindowCommonView
{
    readonly Dictionary<TrackPrize, (InvestorPassTrack, int)> _places = new(ReferenceEqualityComparer.Instance);
    Text _tier = null!;
    ProgressBar _way = null!;
    TimerView _timer = null!;
    TileButton _info = null!;
    StepTrack _track = null!;

    /// <summary>Somebody wants the bundle of a tier, from 0, reached or not.</summary>
    public event Action<InvestorPassTrack, int>? Pressed;

    public override void BindInteractiveUIElements(IUIBinder binder, int id)
    {
        base.BindInteractiveUIElements(binder, id);
        _info.BindSource(binder, EventSource.InvestorWndInfo);
    }

    public void Show(InvestorPassSeason season, DateTime end, ITimeProvider clock, SkinIndicatorFactory things)
    {
        int tier = season.GetCurrentTierIndex();
        var (has, needs) = season.GetWay();
        // At the end of the way there is nothing left to reach.
        bool isLast = needs == 0;
        float part = isLast ? 1 : (float)has / needs;
        _tier.Say(
            isLast
                ? Locales.GameUI.BattlePassTxtCupsWon($"{season.Cups}")
                : Locales.GameUI.BattlePassTxtRank($"{tier + 1}", $"{has}", $"{needs}")
        );
        _way.Value = part;
        _timer.Run(clock, end);
        _places.Clear();
        _track.Show(
            [
                .. season.Tiers.Select(
                    (step, i) =>
                        new TrackStep(Describe(InvestorPassTrack.Free, i), Describe(InvestorPassTrack.Investor, i), Hint: () =>
                            Localization.GetTranslation("battle_pass_txt_rank_number", $"{i + 1}", $"{season.Cups}", $"{step.Requirements}")
                        )
                ),
            ],
            isLast ? tier : tier + part
        );

        // A bundle shows its first thing.
        TrackPrize? Describe(InvestorPassTrack track, int i)
        {
            if (things.Describe(season.GetBundle(track, i)) is not [var thing, ..])
                return null;
            var prize = new TrackPrize(thing, season.GetStage(track, i));
            _places.Add(prize, (track, i));
            return prize;
        }
    }

    void Press(TrackPrize prize)
    {
        if (_places.TryGetValue(prize, out var place))
            Pressed?.Invoke(place.Item1, place.Item2);
    }
}
