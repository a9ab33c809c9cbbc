/*
 * Fills the window from DailyBonusManager and claims today's prize. The button and Escape both
 * lead to Take: the first press sends the claim, which clears Rewards at once, and a later press
 * finds null there and closes the window.
 */
namespace Mercavia;

/// <summary>Shows what each day brings, and gives the player today's. Nobody leaves without it.</summary>
[LobbyWindow(LogicAtomWindowLobby.WndDailyBonus)]
public sealed class UIDailyBonusController(IContext context) : UIWindowCommonController<LogicAtomWindowLobby>(context)
{
    UIDailyBonus _view = null!;

    internal UIDailyBonus View => _view;

    public override void Initialize(IUIBinder binder, params object?[] args)
    {
        _view = CreateView<UIDailyBonus>(binder, WindowNames.UIDailyBonus, GUILayer.TopWindows, WindowId);
        // Rewards must be set, and Day must lie between 1 and the number of days, because
        // ShowTrack picks the pier at today - 1.
        _view.ShowTrack(
            [.. DailyBonusManager.Rewards!.Progression.Select(SkinIndicatorFactory.Describe)],
            DailyBonusManager.Day,
            CharactersViewProvider.CreateUiCharacterView(CharacterIconIdProvider.GetCurrentIconId(), PlayerColor.Blue)
        );
    }

    protected override void OnBindAction(IUIBinder binder) => binder.BindAction(EventSource.WndDailyBonusTakeBtn, Take, WindowId);

    public override void Escape() => Take();

    void Take()
    {
        // Who presses once more doesn't want to look on.
        if (DailyBonusManager.Rewards is not { } rewards)
        {
            Close();
            return;
        }
        // Read before ReceiveRewards, which clears Rewards. Day counts from 1, so day 3 is at
        // index 2.
        var today = rewards.Progression[DailyBonusManager.Day - 1];
        DailyBonusManager.ReceiveRewards(
            1,
            WhileOpen<bool>(
                isGiven =>
                {
                    // On failure the manager has already called SomethingWentWrong, so closing is
                    // all that is left.
                    if (isGiven)
                        _view.TakeHome(() => Close());
                    else
                        Close();
                },
                isGiven =>
                {
                    if (isGiven)
                        RewardsDisplayer.HandOver(today);
                }
            )
        );
    }
}
