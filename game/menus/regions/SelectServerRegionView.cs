/*
 * Shows one region as a card to choose, with picture, name, ping and signal icon. Build makes the
 * card and starts it with an unknown ping; the window then calls SetupPing as answers come in, and
 * names the region behind the automatic choice in the otherwise empty line under the title.
 */
using System.Globalization;
using Mercavia.Engine;

namespace Mercavia;

/// <summary>One region to choose.</summary>
public sealed class SelectServerRegionView : Component
{
    Text _currentRegion = null!,
        _ping = null!;
    Icon _quality = null!;

    public Choice Choice { get; private set; } = null!;

    /// <summary>
    /// Null means that no usable answer is known: the text shows "?" and the icon takes the idle
    /// tone. A number is written without regard to the player's culture.
    /// </summary>
    public void SetupPing(int? ping)
    {
        _ping.Translate(Locales.GameUI.WindowChooseRegionTxtPing(ping?.ToString(CultureInfo.InvariantCulture) ?? "?"));
        _quality.Tone = PingView.QualityOf(ping)?.Base ?? Ink.Idle;
    }

    /// <summary>Names the region that an automatic choice takes.</summary>
    public void SetCurrentServerTextKey(LocaleKey region) => _currentRegion.Translate(region);

    /// <summary>
    /// Switches the three parts together; picture, name and the choice itself stay.
    /// </summary>
    public void ShowDetails(bool isShown) => _currentRegion.Object.Active = _ping.Object.Active = _quality.Object.Active = isShown;

    internal static SelectServerRegionView Build(SceneObject parent, PvpRegionSetting region, Picture art)
    {
        const float Width = 226;
        var choice = Kit.Choice(parent).Sized(Width, 280);
        var view = choice.Object.Add<SelectServerRegionView>();
        view.Choice = choice;
        Kit.Art(choice.Body, art, 124).At(.5f, 0, 0, 20);
        Kit.Text(
                choice.Body,
                TextStyle.Strong,
                PhotonPvpRegionSettingRepository.GetName(PhotonPvpRegionSettingRepository.GetRegionDef(region).PhotonCode)
            )
            .Aligned(Alignment.Center)
            .Place(Space.Small, 156, Width - 2 * Space.Small, 34);
        // Left without text here, and filled only through SetCurrentServerTextKey.
        view._currentRegion = Kit.Text(choice.Body, TextStyle.Small)
            .Aligned(Alignment.Center)
            .Place(Space.Small, 188, Width - 2 * Space.Small, 28);
        var line = choice.Body.AddRect("Ping");
        line.Rect.Place(0, 222, Width, 40);
        var row = line.Add<RowLayout>();
        (row.Alignment, row.Spacing) = (Alignment.Center, Space.Tight);
        view._quality = Kit.Icon(line, Symbol.WifiHighBold, 28);
        view._ping = Kit.Text(line, TextStyle.Label);
        // Puts text and tone into their unknown state, so the card is complete before the first
        // answer.
        view.SetupPing(null);
        return view;
    }
}
