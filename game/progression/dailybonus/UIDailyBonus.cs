using Mercavia.Engine;

namespace Mercavia;

/// <summary>The days of the track are piers across the lagoon, and the player's pawn has come to today's.</summary>
public sealed partial class UIDailyBonus : UIWindowCommonView
{
    /// <summary>Seconds until the prizes are in the purse.</summary>
    const float TakingTime = 1.1f;

    /// <summary>The piers lie high and low in turn, measured from above. Today's is larger and has a pawn on it.</summary>
    const float High = 190,
        Low = 356,
        TodayHigh = 250,
        TodayLow = 334;

    /// <summary>Of the factors from 2 on.</summary>
    static readonly Glaze[] Factors = [Glaze.Leaf, Glaze.Iris, Glaze.Coral];

    SceneObject _lagoon = null!;
    TileButton _take = null!,
        _multiply = null!;
    Surface _factor = null!;
    Text _factorText = null!;
    DailyBonusMilestone _today = null!;

    public override void BindInteractiveUIElements(IUIBinder binder, int id)
    {
        _take.BindSource(binder, EventSource.WndDailyBonusTakeBtn, id);
        _multiply.BindSource(binder, EventSource.WndDailyBonusWatchAd, id);
    }

    /// <summary>Shows how many times over the prizes are given, and beside it the next step. Without a call nothing of that shows.</summary>
    public void SetMultiplier(DailyBonusMultiplier multiplier)
    {
        static string Say(DailyBonusMultiplier factor) => $"{(int)factor}X";
        _factor.Object.Active = multiplier > DailyBonusMultiplier.x1;
        if (multiplier > DailyBonusMultiplier.x1)
            (_factor.Look, _factorText.Content) = (new TileLook(Factors[(int)multiplier - 2], Radius.Button, Edge.Small), Say(multiplier));
        bool isLast = multiplier == DailyBonusMultiplier.x4;
        _multiply.Object.Active = true;
        _multiply.Icon.Picture = isLast ? Symbol.TimerFill : Symbol.PlayFill;
        _multiply.Caption.Content = isLast ? "" : Say(multiplier + 1);
        _multiply.Glaze = isLast ? Glaze.Shell : Factors[(int)multiplier - 1];
        SetMultiplierButtonInteractable(!isLast);
    }

    public void SetMultiplierButtonInteractable(bool isInteractable) => _multiply.Interactable = isInteractable;

    /// <param name="today">From 1.</param>
    public void ShowTrack(IReadOnlyList<IReadOnlyList<Thing>> days, int today, ICharacterView pawn)
    {
        DailyBonusMilestone[] piers =
        [
            .. days.Select((prizes, i) => DailyBonusMilestone.Add(_lagoon, prizes, day: i + 1, today, isLast: i == days.Count - 1)),
        ];
        _today = piers[today - 1];
        _today.Welcome(pawn);
        float x = (_lagoon.Rect.Width - piers.Sum(pier => pier.Room)) / 2;
        foreach (var (i, pier) in piers.Index())
        {
            float y = i % 2 == 0 ? Low : High;
            pier.Place(x + pier.Room / 2, pier == _today ? Math.Clamp(y, TodayHigh, TodayLow) : y, 0, 0);
            x += pier.Room;
        }
    }

    /// <summary>Sends the prizes to the purse.</summary>
    public void TakeHome(Action then)
    {
        _today.TakeHome();
        World.Tweens.Sequence(this).Rest(TakingTime).Call(then);
        _take.Glaze = Glaze.Shell;
        _take.Say(Locales.GameUI.DailyTasksBtnCollectDone);
        // From now on a press anywhere is one on the button.
        _take.Object.AddRect("Anywhere").Add<HitArea>().At(.5f, .5f, 0, 0, Canvas.ReferenceWidth * 2, Canvas.ReferenceHeight * 2);
    }
}
