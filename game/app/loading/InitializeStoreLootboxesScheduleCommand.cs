namespace Mercavia;

/// <summary>Asks the backend when the shop has which lootboxes; after a few attempts in vain it has none.</summary>
/// <param name="take">Gets the schedule, or null where there is none.</param>
sealed class InitializeStoreLootboxesScheduleCommand(IContext context, Action<StoreLootboxesSchedule?> take) : Command(context)
{
    int _attempts = 3;

    protected override void OnExecute(object?[] args) =>
        new RequestManyTitleDataCommand(Context)
            .OnKey<StoreLootboxesSchedule>(TitleDataKeys.Config.LootboxesSchedule, schedule =>
            {
                take(schedule);
                Complete();
            })
            .OnFailure(() =>
            {
                if (--_attempts > 0)
                    CoroutineManager.WaitFor(Config.CloudScriptRetryDelay, () => OnExecute(args));
                else
                    Complete();
            })
            .Execute();
}
