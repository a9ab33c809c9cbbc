using Mercavia.Engine;

namespace Mercavia;

/// <summary>Covers the screen while something is under way, and says what.</summary>
public sealed class SpinnerView : Component
{
    Text _text = null!;

    public void SetFlags(IReadOnlyCollection<SpinnerFlag> flags) =>
        _text.Translate(flags.Contains(SpinnerFlag.Reconnect) ? "network_dlg_photon_reconnect_check" : "network_dlg_connecting");

    internal static SpinnerView Build(SceneObject parent)
    {
        var root = parent.AddRect("Spinner");
        root.Rect.Fill();
        root.Active = false;
        var view = root.Add<SpinnerView>();
        root.Add<Canvas>();
        Kit.Veil(root);
        Kit.Spinner(root, Emoji.GameDie, 120).At(.5f, .5f, 0, -40);
        view._text = Kit.Heading(root).OnWater().Aligned(Alignment.Center).At(.5f, .5f, 0, 90, 900, 60);
        return view;
    }
}
