using Mercavia.Engine;
using Mercavia.Services;

namespace Mercavia;

/// <summary>Fills the panel of the gold pass, wherever it stands, and hands over its prizes. Whoever has the panel disposes it.</summary>
public sealed class UIGoldPassController : Entity, IDisposable
{
    readonly UIGoldPassView _view;

    public UIGoldPassController(IContext context, UIGoldPassView view)
        : base(context)
    {
        _view = view;
        GoldPassManager.Changed += RefreshView;
        if (GoldPassManager.Pass == null)
        {
            _view.Note.ShowLoading();
            GoldPassManager.RequestCurrentPass();
        }
        else
            RefreshView();
    }

    public void Dispose() => GoldPassManager.Changed -= RefreshView;

    void RefreshView()
    {
        if (GoldPassManager.Pass is not var (content, progress))
            return;
        _view.Note.ShowEmpty(false);
        _view.Timer.Run(TimeProvider, content.EndDate);
        _view.Show(
            from rank in content.RanksRequirements
            orderby rank.Value
            let prizes = content.Rewards[rank.Key]
            let prize = SkinIndicatorFactory.GetDefinition(prizes.Content![0].Type!)
            where prize != null
            select new GoldPassRank(
                SkinIndicatorFactory.Describe(prize, (ulong)(prizes.Content![0].Value ?? 1)),
                rank.Value,
                progress.Progress,
                progress.Taken.Contains(rank.Key),
                tile => this.LookCloser(tile, prize),
                () => Take(rank.Key)
            )
        );
    }

    void Take(string rank)
    {
        UIRoot.ShowSpinner(SpinnerFlag.TakeItem);
        GameService.ExecuteCloudScript(
            CloudScripts
                .GrantGoldPassReward.WithPayload(rank)
                .MakeSeveralAttempts()
                .OnSuccess(prizes =>
                {
                    UIRoot.HideSpinner(SpinnerFlag.TakeItem);
                    RewardsDisplayer.HandOver(prizes);
                    GoldPassManager.RequestPlayerProgress();
                })
                .OnFailure(error =>
                {
                    Log.Error("Failed to grant gold pass reward:\n" + error);
                    UIRoot.HideSpinner(SpinnerFlag.TakeItem);
                    LobbyUIManager.SomethingWentWrong();
                    GoldPassManager.RequestPlayerProgress();
                })
        );
    }
}
