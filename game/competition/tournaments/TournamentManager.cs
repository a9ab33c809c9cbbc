using System.Collections;
using Mercavia.Engine;
using Mercavia.Services;

namespace Mercavia;

/// <summary>Follows the week's tournament from its announcement to its results, and on to the next one.</summary>
public sealed class TournamentManager : Entity
{
    /// <summary>Seconds until a backend that doesn't answer is asked again.</summary>
    const double Patience = 30;

    /// <summary>Seconds over which all clients spread their questions when something begins or ends.</summary>
    const double Spread = 3;

    /// <summary>Only the answer to the last question counts.</summary>
    int _questions;

    Routine? _next;

    public TournamentManager(IContext context)
        : base(context)
    {
        GameService.ExecuteAfterEachLogin(() =>
        {
            Tournament = null;
            Initialize();
        });
        GameStateNotifier.NotifyEvent += (_, state) =>
        {
            // Out of a match that never was, tickets come back.
            if (state is GameState.Exit or GameState.Kicked or GameState.MainMenu or GameState.PlayerLeft)
                RequestBet();
        };
    }

    /// <summary>Another one, or another <see cref="TournamentStatus"/>.</summary>
    public event Action? AfterTournamentChanged;

    /// <summary>It's known anew what the player can pay, and when he can exchange chests.</summary>
    public event Action? BetDataObtained;

    /// <summary>Null until the backend has told of it.</summary>
    public Tournament? Tournament { get; private set; }

    /// <summary>When the exchange takes chests again, in UTC. It may have passed.</summary>
    public DateTime ExchangeEnd { get; private set; }

    public bool CanExchange => TimeProvider.GetTime() >= ExchangeEnd;

    /// <summary>Tickets that the player has.</summary>
    public int Tickets => CurrencyDataProvider.GetCurrencyValue(VirtualCurrency.TournamentTickets.ID);

    /// <summary>What the present one hangs out; null when it has nothing.</summary>
    public Sprite? GetTournamentBanner() => Tournament is { Data.Icon: { Length: > 0 } icon } ? ResourceManager.Load<Sprite>(icon) : null;

    /// <summary>Asks the backend what is played.</summary>
    public void Initialize()
    {
        int question = ++_questions;
        _next?.Stop();
        GameService.ExecuteCloudScript(
            CloudScripts
                .InitLocalTournamentManager.MakeSeveralAttempts()
                .OnSuccess(data =>
                {
                    if (question != _questions)
                        return;
                    var before = Tournament;
                    var now = Tournament = Tournament.Read(data, TimeProvider.GetTime());
                    _next = World.Routines.Start(AskAt(now.NextTicket < now.Changes ? now.NextTicket.Value : now.Changes));
                    Take(data.Bet);
                    if (before != null && (before.TournamentId, before.ProgressStatus) != (now.TournamentId, now.ProgressStatus))
                        MailboxManager.RequestMail();
                    AfterTournamentChanged.Raise(World);
                })
                .OnFailure(error =>
                {
                    Log.Error("The tournament can't be had: " + error);
                    if (question == _questions)
                        _next = World.Routines.Start(AskAt(TimeProvider.GetTime().AddSeconds(Patience)));
                })
        );
    }

    /// <summary>Asks what the player can pay: also after he has exchanged something.</summary>
    public void RequestBet()
    {
        if (Tournament is not { ProgressStatus: TournamentStatus.Active } tournament)
            return;
        GameService.ExecuteCloudScript(
            CloudScripts
                .GetTournamentBet.MakeSeveralAttempts()
                .WithSecretHash()
                .OnSuccess(bet =>
                {
                    if (bet.TournamentId == Tournament?.TournamentId)
                        Take(bet);
                })
                .OnFailure(error => Log.Error("The tournament's price can't be had: " + error))
        );
    }

    void Take(TournamentBet bet)
    {
        Tournament = Tournament! with { Data = Tournament.Data with { Bet = bet } };
        ExchangeEnd = TimeProvider.GetTime().AddMilliseconds(bet.MillisecondsToCooldown);
        // One of them was free.
        if (bet.TicketsAvailable != Tickets)
            CurrencyDataProvider.RequestUpdatedData();
        BetDataObtained.Raise(World);
    }

    IEnumerator AskAt(DateTime time)
    {
        double spread = World.Random.NextDouble() * Math.Min(Spread, (time - TimeProvider.GetTime()).TotalSeconds / 10);
        yield return Wait.Until(() => TimeProvider.GetTime() >= time);
        yield return Wait.RealSeconds(Math.Max(0, spread));
        Initialize();
    }
}
