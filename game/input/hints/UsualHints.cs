/*
 * Puts hints on a window's close button and on its page tabs, then ties them to the focus of its
 * map through one InputHelpHintDisplayer. A window with neither gets no displayer.
 */
namespace Mercavia;

/// <summary>The hints that the kit's windows have by themselves: what closes them, and what turns their pages.</summary>
static class UsualHints
{
    public static void Add(NavigationMap map)
    {
        var hints = new List<InputHelpHint>();
        if (map.Get<UIWindowCommonView>() is { AnswersBack: true, CloseButton: { } close })
            hints.Add(InputHelpHint.Over(close.Object, InputEventType.EastButtonPressed, 0, 1, 2, -4));
        if (TurnPageAction.TabsOf(map.Object) is { } pages)
        {
            var back = InputHelpHint.Over(pages.Object, InputEventType.LeftBumperPressed, 0, 0, 4, 0, () =>
                TurnPageAction.CanTurn(pages, -1)
            );
            var on = InputHelpHint.Over(pages.Object, InputEventType.RightBumperPressed, 1, 0, -4, 0, () =>
                TurnPageAction.CanTurn(pages, 1)
            );
            // A hint asks CanTurn only when its Show runs, so a change of page has to call that
            // for both.
            pages.Changed.Keep(_ => back.Show());
            pages.Changed.Keep(_ => on.Show());
            hints.AddRange([back, on]);
        }
        if (hints.Count == 0)
            return;
        var displayer = map.Object.Add<InputHelpHintDisplayer>();
        // Adding hides them, since the displayer's state is still false; Initialize then gives
        // them the map's.
        hints.ForEach(displayer.AddInputHint);
        displayer.Initialize(map);
    }
}
