using System.Collections;
using System.Globalization;
using Mercavia.Engine;
using Mercavia.Services;
using SkiaSharp;

namespace Mercavia;

/// <summary>How fast the table answers.</summary>
public sealed class PingView : Component
{
    /// <summary>Seconds between two measurements.</summary>
    const double Interval = 30;

    /// <summary>Up to this many milliseconds nobody notices, up to the second hardly anybody.</summary>
    const int Good = 100,
        Fair = 250;

    Icon _icon = null!;
    Text _text = null!;

    /// <summary>Shows the last ping of the client's region, and measures anew now and then while the view is seen.</summary>
    public void Follow(IPvpRegionSettingService regions)
    {
        void Show(IReadOnlyList<RoomRegion> pings)
        {
            // The match may be over by now.
            if (this.Alive())
                SetPing(
                    pings
                        .FirstOrDefault(region => string.Equals(region.Code, regions.CurrentRegionCode, StringComparison.OrdinalIgnoreCase))
                        ?.Ping
                );
        }
        Show(regions.GetPings());
        StopRoutines();
        StartRoutine(Measure());

        IEnumerator Measure()
        {
            while (true)
            {
                regions.UpdatePings(Show);
                yield return Wait.RealSeconds(Interval);
            }
        }
    }

    /// <param name="ping">In milliseconds; null when nobody knows.</param>
    void SetPing(int? ping)
    {
        _text.Translate("window_game_txt_ping", ping?.ToString(CultureInfo.InvariantCulture) ?? "?");
        _icon.Tone = QualityOf(ping)?.Light ?? Ink.Idle;
    }

    /// <summary>Green, yellow or red; null when nobody knows.</summary>
    public static Glaze? QualityOf(int? ping) =>
        ping switch
        {
            null => null,
            <= Good => Glaze.Leaf,
            <= Fair => Glaze.Sun,
            _ => Glaze.Coral,
        };

    internal static PingView Build(SceneObject parent)
    {
        var plate = Kit.Plate(parent, .45f).Sized(122, 36);
        plate.TakesHits = false;
        var view = plate.Object.Add<PingView>();
        view._icon = Kit.Icon(plate.Object, Symbol.WifiHighBold, 22).At(0, .5f, 13, 0);
        view._text = Kit.Text(plate.Object, TextStyle.Label with { Color = SKColors.White }).Fill(42, 0, 12, 0);
        return view;
    }
}
