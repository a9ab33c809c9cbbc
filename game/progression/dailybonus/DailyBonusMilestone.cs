using Mercavia.Engine;
using SkiaSharp;

namespace Mercavia;

/// <summary>
/// A day on its pier: its prize, or a tick when that has been taken, and below them what it brings. Its own point is the middle of the pier.
/// </summary>
public sealed class DailyBonusMilestone : Component
{
    const float TickSize = 84;

    /// <summary>Seconds until the tick lands where the prize was.</summary>
    const float TickAfter = .5f;

    IReadOnlyList<Thing> _prizes = [];
    Art _hoard = null!;
    ICharacterView? _pawn;

    /// <summary>How wide it is.</summary>
    public float Room { get; private set; }

    /// <param name="day">From 1, as <paramref name="today"/>.</param>
    /// <param name="isLast">The track ends with a chest.</param>
    public static DailyBonusMilestone Add(SceneObject parent, IReadOnlyList<Thing> prizes, int day, int today, bool isLast)
    {
        var place = parent.AddRect("Day");
        var milestone = place.Add<DailyBonusMilestone>();
        bool isToday = day == today;
        var (pier, hoard) =
            isToday ? (460f, 290f)
            : isLast ? (350, 320)
            : (300, 250);
        (milestone._prizes, milestone.Room) = (prizes, pier * .9f);
        if (isToday || isLast)
            Kit.Surface(place, new GlowLook(SKColors.White.Faint(isToday ? .95f : .5f))).Place(-250, -300, 500, 500);
        PierLook.Add(place, 0, 0, pier);
        if (day < today)
            Kit.Done(place, TickSize).Place(-TickSize / 2, -62);
        else
        {
            // Today's makes room for a pawn.
            milestone._hoard = Kit.Art(place, isLast ? Chests.Of(Glaze.Sun) : Hoards.Chips(Math.Min(day, Hoards.Sizes - 1)), hoard)
                .Place(isToday ? -50 : -hoard / 2, -hoard * .75f);
            milestone._hoard.Shadow = null;
        }
        milestone.AddTag(day, today);
        return milestone;
    }

    void AddTag(int day, int today)
    {
        bool isToday = day == today;
        float width = _prizes.Count > 1 ? 316 : 236;
        var tag = Kit.Surface(Object, new TileLook(isToday ? Glaze.Sun : Glaze.Shell, Radius.Button, Edge.Button, Gloss: isToday))
            .Place(-width / 2, isToday ? 126 : 92, width, 100)
            .Object;
        var tone =
            isToday ? Glaze.Sun.Text
            : day < today ? Ink.Soft
            : Ink.Dark;
        var name = Kit.Text(tag, TextStyle.Label).Toned(tone).Aligned(Alignment.Center).Fill(10, 8, 10, 62);
        name.Translate($"dailybonus_txt_day_{day:00}");
        if (isToday)
            Kit.Surface(tag, new PlateLook(Paper.White, 100)).Fill(14, 40, 14, 12);
        Kit.PrizeSums(tag, _prizes).At(.5f, 0, 0, 42, width - 28, 42).Tone = tone;
    }

    /// <summary>Lets the player's pawn stand here.</summary>
    public void Welcome(ICharacterView pawn) => CanvasPawn.Add(Object, _pawn = pawn, 3.3f).Place(-88, 8, 0, 0);

    /// <summary>Sends the prizes to the purse.</summary>
    public void TakeHome()
    {
        var from = _hoard.Object.AddRect("From").Rect;
        from.At(.5f, .5f, 0, 0, 140, 140);
        PrizeFlight.Begin(World, _prizes.Select(prize => (prize, from)));
        _hoard.Rect.ScaleTo(0, Pace.Screen);
        _pawn?.PlayAnimation(CharacterAnimation.BoardActionMoney);
        var tick = Kit.Done(Object, TickSize).Place(50, -62);
        tick.Rect.LocalScale = default;
        tick.Rect.ScaleTo(1, Pace.WindowIn).By(Eases.Back).After(TickAfter);
    }
}
