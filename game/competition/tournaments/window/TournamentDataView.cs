using Mercavia.Engine;
using R3;

namespace Mercavia;

/// <summary>
/// Says wherever it stands how far the week's tournament is: its name, how long it lasts, what tickets the player has, and whether cups count
/// twice. Whoever makes it gives it the parts that have room there.
/// </summary>
public sealed class TournamentDataView : Component
{
    Entity _services = null!;

    public required Text Title { get; init; }

    /// <summary>Shows what it celebrates: its banner, or only the sign on that.</summary>
    public required Art Sign { get; init; }

    public bool HasBanner { get; init; }

    /// <summary>Until it begins, or ends.</summary>
    public required TimerView Timer { get; init; }

    /// <summary>In place of the countdown while the judges count.</summary>
    public required SceneObject Complete { get; init; }

    /// <summary>Shown while cups count twice.</summary>
    public required SceneObject DoubleCups { get; init; }

    /// <summary>Where there is room for it, says on <see cref="DoubleCups"/> until when they do. Then it's also told before from when on.</summary>
    public Text? DoubleHours { get; init; }

    /// <summary>Hears how many times cups count now.</summary>
    public Action<Tournament, int>? ShowCups { get; init; }

    /// <summary>Tells how many tickets the player has.</summary>
    public required Action<Tournament, int, ITimeProvider> ShowTickets { get; init; }

    /// <param name="services">Of the screen that has it.</param>
    public void Follow(Entity services)
    {
        _services = services;
        var (manager, purse) = (
            services.TournamentManager,
            services.UserResources!.GetSubtractableResource(VirtualCurrency.TournamentTickets.ID)
        );
        void OnPurseChanged(object? sender, EventArgs e) => Show();
        manager.AfterTournamentChanged += Show;
        purse.Changed += OnPurseChanged;
        Disposable
            .Create(() =>
            {
                manager.AfterTournamentChanged -= Show;
                purse.Changed -= OnPurseChanged;
            })
            .AddTo(this);
        Show();
    }

    void Show()
    {
        if (_services.TournamentManager.Tournament is not { } tournament)
            return;
        bool isOver = tournament.ProgressStatus == TournamentStatus.Over;
        Title.Translate(tournament.NameLocaleKey);
        Sign.Picture = HasBanner && _services.TournamentManager.GetTournamentBanner() is { } banner ? banner : tournament.Sign;
        Timer.SetDescriptionLocalizationKey(
            tournament.ProgressStatus == TournamentStatus.Soon ? "events_txt_countdown_tostart" : "events_txt_countdown_toend"
        );
        (Timer.Object.Active, Complete.Active) = (!isOver, isOver);
        Timer.Run(_services.TimeProvider, tournament.Changes);
        ShowTickets(tournament, _services.TournamentManager.Tickets, _services.TimeProvider);
        ShowDoubleCups();
    }

    void ShowDoubleCups()
    {
        if (_services.TournamentManager.Tournament is not { } tournament)
            return;
        var now = _services.TimeProvider.GetTime();
        var period = tournament.FindDoubleCups(now);
        bool isOn = period?.StartDate <= now;
        DoubleCups.Active = isOn || period != null && DoubleHours != null;
        ShowCups?.Invoke(tournament, isOn ? 2 : 1);
        if (period == null)
            return;
        DoubleHours?.Say(
            isOn
                ? Localization.GetRxLocale("events_txt_double_cups_until", Formatter.FormatTime(period.EndDate.ToLocalTime()))
                : Localization.GetRxLocale("events_txt_double_cups_from", Formatter.FormatMoment(period.StartDate.ToLocalTime()))
        );
        DoubleCups.GetOrAdd<TimerView>().Run(_services.TimeProvider, isOn ? period.EndDate : period.StartDate, ShowDoubleCups);
    }
}
