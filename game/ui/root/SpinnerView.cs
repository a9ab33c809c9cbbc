using Mercavia.Engine;

namespace Mercavia;

/// <summary>Covers the screen while something is under way, and says what.</summary>
public sealed class SpinnerView : Component
{
    /// <summary>Seconds for which nobody needs to be told that he waits.</summary>
    const float Patience = .35f;

    Text _text = null!;
    OpacityGroup _sight = null!;
    Tween? _motion;

    public void SetFlags(IReadOnlyCollection<SpinnerFlag> flags) =>
        _text.Translate(
            flags.Contains(SpinnerFlag.Reconnect) ? "network_dlg_photon_reconnect_check"
            : flags.Contains(SpinnerFlag.Result) ? "events_txt_countdown_end"
            : flags.Contains(SpinnerFlag.Order) ? "order_txt_waiting"
            : "network_dlg_connecting"
        );

    protected override void OnEnable()
    {
        _motion?.Kill();
        _sight?.Opacity = 0;
        if (_sight != null)
            _motion = World.Tweens.Sequence(this).Insert(Patience, _sight.FadeTo(1, Pace.Change));
    }

    internal static SpinnerView Build(SceneObject parent)
    {
        var root = parent.AddRect("Spinner");
        root.Rect.Fill();
        root.Active = false;
        var view = root.Add<SpinnerView>();
        root.Add<Canvas>();
        // Nothing behind it answers, also while it isn't seen yet.
        root.Add<HitArea>();
        var sight = root.AddRect("Sight");
        sight.Rect.Fill();
        view._sight = sight.Add<OpacityGroup>();
        Kit.Veil(sight);
        Kit.Spinner(sight, Emoji.GameDie, 120).At(.5f, .5f, 0, -40);
        // Behind the veil there may be other words.
        var plate = Plates.Add(sight).At(.5f, .5f, 0, 90, 0, 64).Object;
        var row = plate.Add<RowLayout>();
        (row.Alignment, row.Padding) = (Alignment.Center, new Padding(Space.Gutter, 0, Space.Gutter, 0));
        plate.Add<SizeFitter>().FitsWidth = true;
        view._text = Kit.Heading(plate).Toned(SkiaSharp.SKColors.White);
        return view;
    }
}
