using Mercavia.Engine;

namespace Mercavia;

/// <summary>
/// Asks over a control again and again whether the microphone is on, where the system keeps it back without a word. A press on the question
/// ends it for good.
/// </summary>
public static class UIEnableMicrophoneTooltipView
{
    const float ShowTime = 8,
        IntervalBetweenShow = 12;

    /// <summary>Only where it is needed, and for whoever hasn't answered it.</summary>
    public static void ShowOver(Component control, Variables variables)
    {
        if (MVPlatform.Current == MercaviaPlatform.Steam_mac && variables.ShowCheckMicrophonePermissionTooltip.Value)
            StartShowingTooltip(control, () => variables.ShowCheckMicrophonePermissionTooltip.Value = false);
    }

    public static void StartShowingTooltip(Component control, Action close)
    {
        var tooltip = UITooltipView.Add(control, Locales.GameUI.VoiceChatTooltipCheckMicrophoneIsEnabled);
        tooltip.Object.Add<HitArea>();
        tooltip
            .Object.Add<Button>()
            .Clicked.Keep(() =>
            {
                close();
                tooltip.Hide();
            });
        tooltip.Blink(ShowTime, IntervalBetweenShow);
    }
}
