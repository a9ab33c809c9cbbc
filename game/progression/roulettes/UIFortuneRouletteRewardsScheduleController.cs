/*
 * Opens the list of a roulette's days and fills it from the manager named in the request. Ask
 * shows the loading state, then either one line for each day or a failure that offers to ask
 * again. A click on a line opens a preview of that day's content, where a weight of 8 becomes a
 * chance of 0.08.
 */
using Mercavia.Engine;
using Mercavia.Services;

namespace Mercavia;

/// <summary>What a wheel has on the coming days.</summary>
public sealed record RouletteSchedule(IRouletteManagerBase Manager, Picture Wheel) : IWindowRequest<LogicAtomWindowLobby>
{
    public LogicAtomWindowLobby Window => LogicAtomWindowLobby.WndFortuneRouletteRewardsSchedule;
}

[LobbyWindow(LogicAtomWindowLobby.WndFortuneRouletteRewardsSchedule)]
public sealed class UIFortuneRouletteRewardsScheduleController(IContext context) : RequestWindow<RouletteSchedule>(context)
{
    UIFortuneRouletteRewardsSchedule _view = null!;

    protected override void Open(IUIBinder binder, RouletteSchedule request)
    {
        _view = CreateView<UIFortuneRouletteRewardsSchedule>(
            binder,
            WindowNames.UIFortuneRouletteRewardsSchedule,
            GUILayer.ModalDialog,
            WindowId
        );
        // Kept apart from Open so that another attempt repeats the request and not the creation of
        // the view.
        Ask(request);
    }

    void Ask(RouletteSchedule request)
    {
        _view.Days.ShowLoading();
        // The answer may come after the window has closed, hence WhileOpen round both callbacks.
        // The first day of the answer counts as today, whatever its date, so the order of the days
        // matters.
        request.Manager.RequestSchedule(
            WhileOpen<IReadOnlyList<RouletteDay>>(days =>
                _view.Days.ChangeList([
                    .. days.Select(
                        (day, i) => new RouletteDayLine(day.StartDate, i == 0, Describe(day), () => Preview(day, request.Wheel))
                    ),
                ])
            ),
            WhileOpen(() => _view.Days.ShowFailure(() => Ask(request)))
        );
    }

    /// <summary>
    /// A pie that can't be described gives null and is left out, so a line may show fewer prizes
    /// than the day has. The preview is made from the whole content instead.
    /// </summary>
    IReadOnlyList<Thing> Describe(RouletteDay day) =>
        [.. day.Content.Select(pie => SkinIndicatorFactory.Describe(pie.Type, (ulong)pie.Value)).OfType<Thing>()];

    /// <summary>All prizes of a day, with their chances.</summary>
    void Preview(RouletteDay day, Picture wheel) =>
        LobbyUIManager.Show(
            new StackContentPreview(
                Locales.GameUI.FortuneRouletteTxtSchedule,
                wheel,
                new LootboxExternalSettings(
                    null,
                    ItemRarity.Undefined,
                    day.Content.Select(pie => new LootboxItemData(pie.Type, pie.Weight / 100f, pie.Value, pie.Value)),
                    BackendStore
                )
            )
        );
}
