using Mercavia.Engine;
using Mercavia.Services;

namespace Mercavia;

/// <summary>Lets the player choose his stake, which also says which rules are his to choose.</summary>
public sealed class SoloBetPanelController(SoloLobbyModel model, IUIBinder binder, SceneObject placeholder, IContext context)
    : ScreenElement<SoloBetPanelView>(binder, placeholder, context)
{
    /// <summary>
    /// Up to here nothing can be chosen, up to the next one only teams. From the last one on everybody plays for himself: a stranger for a partner may be
    /// his rivals' friend.
    /// </summary>
    public const int NoSettingsValue = 500,
        OnlyTeamModeSettingValue = 3000,
        OnlySoloValue = 50_000;

    protected override string ViewPrefabName => SoloBetPanelView.Name;

    protected override void AfterShow()
    {
        FillItems();
        // His own last rules may not suit what he can still pay.
        foreach (var button in View.ButtonsArray)
            if (button.IsActive)
                Choose(button.Id);
        UpdateAvailableBets();
        HandleRelatedRoomsData(model.GetRelatedRoomsData());
        model.RoomPropertiesChanged += OnModeChanged;
        model.ReadyChanged += UpdateAvailableBets;
        model.StateChanged += ShowStake;
        model.RelatedRoomsDataUpdated += HandleRelatedRoomsData;
        UserResources?.UserResourcesChanged += OnResourcesChanged;
    }

    protected override void AfterHide()
    {
        model.RoomPropertiesChanged -= OnModeChanged;
        model.ReadyChanged -= UpdateAvailableBets;
        model.StateChanged -= ShowStake;
        model.RelatedRoomsDataUpdated -= HandleRelatedRoomsData;
        UserResources?.UserResourcesChanged -= OnResourcesChanged;
        foreach (var button in View.ButtonsArray)
            Binder.Release(EventSource.WndDummyWithBetSelectBet, button.Id);
        View.SetBets([]);
    }

    void FillItems()
    {
        bool isQuick = model.CurrentPathState == UserPathState.FastLaunch;
        BetChecker.Initialize(isQuick ? BetMode.FastLaunch : BetMode.LobbySolo);
        View.SetBetGridTemplate(isQuick ? 1 : 2);
        View.SetBets(BetChecker.Values);
        View.BindButtons(Binder);
        foreach (var button in View.ButtonsArray)
        {
            Binder.BindAction(EventSource.WndDummyWithBetSelectBet, OnBetButtonClicked, button.Id);
            button.SetSeats(model.CountSeats(BetChecker.GetBetValueByIndex(button.Id)));
        }
        ShowChosenBet();
    }

    void ShowChosenBet()
    {
        foreach (var button in View.ButtonsArray)
            if (BetChecker.GetBetValueByIndex(button.Id) == model.BetValue)
                button.SelectWithoutEvent();
    }

    void OnResourcesChanged(object? sender, EventArgs e) => UpdateAvailableBets();

    // At a table its bet is the player's.
    void OnModeChanged()
    {
        ShowChosenBet();
        UpdateAvailableBets();
    }

    /// <summary>What he can't pay is grey, and says so when he wants to play for it.</summary>
    void UpdateAvailableBets()
    {
        foreach (var button in View.ButtonsArray)
        {
            int bet = BetChecker.GetBetValueByIndex(button.Id);
            if (model.HasTable)
                button.Enable(bet == model.BetValue, false);
            else
                button.Enable(BetChecker.CanSetBet(bet) && IsForMode(bet), IsForMode(bet));
        }
        View.MakeWay(!model.HasTable);
        ShowStake();
        View.SetMaxBet(BetChecker.Values.Where(bet => BetChecker.CanSetBet(bet) && IsForMode(bet)).DefaultIfEmpty().Max());
    }

    /// <summary>At a table there is nothing to choose: only what he plays for counts.</summary>
    void ShowStake()
    {
        if (!model.HasTable)
        {
            View.ShowChoice();
            return;
        }
        View.ShowAlone(model.BetValue, model.Prize, model.TeamMode);
        View.ShowTerms(model.CurrentState != PlayButtonState.BlockCancel, model.IsForHonour);
    }

    bool IsForMode(int bet) => bet < OnlySoloValue || !model.TeamMode;

    void HandleRelatedRoomsData(LobbyRelatedRoomsData data)
    {
        foreach (var (button, count) in View.ButtonsArray.Zip(data.PlayersAtRoomsCount))
            button.SetPlayersCount(count);
        View.SetAwaitingPlayers(data.LobbyPlayersCount);
        ShowStake();
    }

    // The button that was on tells too, when it goes off.
    void OnBetButtonClicked(int id)
    {
        if (!id.InRange(View.ButtonsArray) || !View.ButtonsArray[id].IsActive)
            return;
        model.ConfirmStake(BetChecker.GetBetValueByIndex(id));
        Choose(id);
    }

    void Choose(int id)
    {
        int bet = BetChecker.GetBetValueByIndex(id);
        model.ChangeBet(id, bet);
        if (bet <= OnlyTeamModeSettingValue)
            model.ChangeGameMode(model.TeamMode && bet > NoSettingsValue, quick: true, withoutBoosters: true);
        else if (bet >= OnlySoloValue)
            model.ChangeGameMode(teamMode: false, model.QuickGame, model.WithoutBoosters);
    }
}
