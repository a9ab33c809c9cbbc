using Mercavia.Engine;

namespace Mercavia;

/// <summary>Asks again and again what the player owns, until he has as many of something as he should. New things may take a while to arrive.</summary>
/// <param name="getExpectedItemsCount">Asked once, at the start.</param>
/// <param name="getItemsCount">Asked after each answer.</param>
public sealed class ValidateInventoryItemsCountCommand(IContext context, Func<int> getExpectedItemsCount, Func<int> getItemsCount)
    : OutcomeCommand<ValidateInventoryItemsCountCommand>(context)
{
    IEnumerable<InventoryPlatform>? _platforms = InventoryHelper.AllPlatforms;
    TimeSpan _updatePeriod = TimeSpan.FromSeconds(4);
    uint _maxUpdateInventoryAttempts = 15,
        _attempt;
    int _expectedItemsCount;
    UpdateInventoryCommand? _update;
    Routine? _waiting;

    public ValidateInventoryItemsCountCommand WithAttempts(uint count)
    {
        _maxUpdateInventoryAttempts = count;
        return this;
    }

    /// <param name="period">Between an answer and the next question.</param>
    public ValidateInventoryItemsCountCommand WithUpdatePeriod(TimeSpan period)
    {
        _updatePeriod = period;
        return this;
    }

    public ValidateInventoryItemsCountCommand ForPlatforms(IEnumerable<InventoryPlatform>? platforms)
    {
        _platforms = platforms;
        return this;
    }

    protected override void OnExecute(object?[] args)
    {
        (_attempt, _expectedItemsCount) = (0, getExpectedItemsCount());
        Log.Info($"#inventory.validation expected items count: {_expectedItemsCount}");
        Update();
    }

    void Update()
    {
        _update = new UpdateInventoryCommand(Context).ForPlatforms(_platforms).OnFinish(Compare);
        _update.Execute();
    }

    void Compare()
    {
        int count = getItemsCount();
        Log.Info(
            $"#inventory.validation on inventory updated ({++_attempt} / {_maxUpdateInventoryAttempts}). items count: {count} (expected: {_expectedItemsCount})"
        );
        if (count != _expectedItemsCount && _attempt < _maxUpdateInventoryAttempts)
        {
            _waiting = CoroutineManager.WaitForSeconds((float)_updatePeriod.TotalSeconds, Update);
            return;
        }
        if (count == _expectedItemsCount)
            Succeed();
        else
            Fail();
    }

    protected override void OnDispose()
    {
        _update?.Dispose();
        _waiting?.Stop();
        base.OnDispose();
    }
}
