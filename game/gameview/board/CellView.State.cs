/*
 * Brings what the cell shows in line with the state of its Cell. UpdateView draws everything at
 * once, while SetupAnimations subscribes to changes and mostly puts them on a timeline, so that
 * they appear in turn with other events. Both ways end in the same Handle methods and SetOwner.
 * Parts that a kind of cell lacks are null and are passed over.
 */
using Mercavia.Engine;
using R3;

namespace Mercavia;

public sealed partial class CellView
{
    const double TournamentUpdateDuration = 2;

    /// <summary>
    /// Stands in for a played card's look when UpdateView finds a shield that has no effect yet.
    /// </summary>
    static readonly CardViewData ShieldLook = new() { CardEffectPrefabName = CardEffectTemplates.Shield, ShowCardEffectOnCell = true };

    string _skin = "";
    PlayerColor _owner = PlayerColor.Undefined;

    public void SetLabelRxLocale(IRxLocale? locale) => _labelView.Display(locale);

    public void SetSkin(string skin)
    {
        _skin = skin;
        // The skin is part of the names of the owner's pictures, so they are loaded again for the
        // owner remembered from before.
        SetOwner(_owner);
    }

    /// <summary>Shows whose the cell is.</summary>
    public void SetOwner(PlayerColor owner)
    {
        _owner = owner;
        // For a skin "X" and an owner of number 2 the tile is "X_Color2" and the landmark
        // "X_Landmark_Color2"; without an owner they are "X" and "X_Landmark".
        string owned = owner == PlayerColor.Undefined ? "" : $"_Color{(int)owner}";
        _cellRenderer.Sprite = World.Assets.Load<Sprite>(_skin + owned);
        _landmark?.Sprite = World.Assets.Load<Sprite>($"{_skin}_Landmark{owned}");
        if (_rentView == null)
            return;
        _rentView.SetVisible(owner != PlayerColor.Undefined);
        var glaze = owner.Glaze();
        _rentView.Color = glaze.Text;
        _rentView.Text.Relief = glaze.Relief;
        _rentView.FieldRenderer.Sprite =
            owner == PlayerColor.Undefined ? null : World.Assets.Load<Sprite>($"board/signs/Color{(int)owner}");
        _rentView.FieldRenderer.Color = glaze.Text;
    }

    /// <summary>Writes a price on the near wall of a cell that nobody owns, for who makes a board.</summary>
    public void ShowPrice(LiveWords price)
    {
        if (_rentView == null)
            return;
        _rentView.SetVisible(true);
        _rentView.Display(price);
        _rentView.Color = Ink.Text;
        _rentView.Text.Relief = null;
    }

    public void SetupAnimations(Cell cell, ITimeline timeline)
    {
        // Ties a subscription to this view: the same handler is removed when what Bind holds is
        // disposed, so the cell doesn't keep calling a view that is gone.
        void Follow<T>(Action<T> handler, Action<Action<T>> add, Action<Action<T>> remove)
        {
            add(handler);
            Bind(Disposable.Create(() => remove(handler)));
        }
        // The value is taken when the event comes, but shown when the timeline gets to it.
        void Queue<T>(Action<T> show, Action<Action<T>> add, Action<Action<T>> remove) =>
            Follow(value => timeline.Add(show, value), add, remove);
        Follow<bool>(
            value =>
            {
                // The owner and rent are read from the cell when this step runs, not when the
                // event came. The delay queued after it holds back later steps, so that the
                // tournament can be seen.
                timeline.Add(() =>
                {
                    HandleTournamentChanged(value);
                    UpdateOwner(cell);
                });
                timeline.AddDelay(TournamentUpdateDuration);
            },
            h => cell.HasTournamentChanged += h,
            h => cell.HasTournamentChanged -= h
        );
        Queue<int>(HandleBlackoutDurationChanged, h => cell.BlackoutDurationChanged += h, h => cell.BlackoutDurationChanged -= h);
        Queue<bool>(HandleMonopolyChanged, h => cell.HasMonopolyChanged += h, h => cell.HasMonopolyChanged -= h);
        Queue<bool>(SetBlackAndWhite, h => cell.BlackAndWhiteChanged += h, h => cell.BlackAndWhiteChanged -= h);
        Follow<bool>(
            isShielded =>
            {
                // Just the loss of a shield is handled here; the timeline lets it go in its turn.
                if (!isShielded)
                    timeline.Add(HideShield);
            },
            h => cell.HasShieldChanged += h,
            h => cell.HasShieldChanged -= h
        );
        // Its sum reads otherwise.
        Follow<LanguageInfo>(_ => cell.UpdateRent(), h => Localization.OnLanguageChange += h, h => Localization.OnLanguageChange -= h);
        // A trap snaps at once, whatever else is still to be shown.
        Follow<bool>(_trapView.PlayOnStepEffect, h => cell.TrapFired += h, h => cell.TrapFired -= h);
        void ShowRent(string rent)
        {
            // Read now and not within the queued step, so the multiplier belongs to the same
            // moment as the rent beside it.
            float total = cell.GetTotalMultipler();
            timeline.Add(() => HandleCurrentRentChanged(rent, total));
        }
        cell.CurrentRentChanged += ShowRent;
        // This event carries three values, which Follow can't pass on, so it is added here and
        // removed by hand below.
        void ShowOwner(Cell _, Player? owner, Player? before) => timeline.Add(SetOwner, owner?.Color ?? PlayerColor.Undefined);
        cell.OwnerChanged += ShowOwner;
        Bind(
            Disposable.Create(() =>
            {
                cell.CurrentRentChanged -= ShowRent;
                cell.OwnerChanged -= ShowOwner;
            })
        );
    }

    public void UpdateOwner(Cell cell)
    {
        SetOwner(cell.GetOwner()?.Color ?? PlayerColor.Undefined);
        // Comes after SetOwner, which decides whether the rent is visible and in what colours;
        // this fills in the text and the multiplier.
        HandleCurrentRentChanged(cell.GetRentText(), cell.GetTotalMultipler());
    }

    public void UpdateView(Cell cell)
    {
        UpdateOwner(cell);
        HandleFestivalChanged(cell.HasFestival);
        HandleTournamentChanged(cell.HasTournament);
        HandleMonopolyChanged(cell.HasMonopoly);
        HandleBlackoutDurationChanged(cell.BlackoutDuration);
        SetBlackAndWhite(cell.BlackoutDuration > 0);
        // An effect that is over may still be in the dictionary, so being alive is what counts.
        // Repeated updates thus don't pile up shields.
        if (cell.HasShield && !CardEffects.GetValueOrDefault(CardType.Shield).Alive())
            CreateCardEffect(new CardData(CardType.Shield, 1, ShieldLook, default))?.SetColor(_owner.Glaze().Light);
    }

    public void HandleFestivalChanged(bool value)
    {
        _festivalView?.SetVisible(value);
        _rentSign?.Set(CellMultiplier.Festivale, value);
    }

    public void HandleTournamentChanged(bool value)
    {
        _tournamentView?.SetVisible(value);
        _rentSign?.Set(CellMultiplier.Tournament, value);
    }

    public void HandleMonopolyChanged(bool value)
    {
        _monopolyView?.SetVisible(value);
        _rentSign?.Set(CellMultiplier.Monopoly, value);
    }

    public void HandleCurrentRentChanged(string rent, float multiplier)
    {
        _rentView?.DisplayByText(rent);
        _rentSign?.SetTotal(multiplier);
    }

    /// <summary>
    /// Remembered apart from the sign, because a dice number hides the sign for a while and
    /// HideDiceNumber needs to know whether to bring it back.
    /// </summary>
    public bool IsDark { get; private set; }

    /// <param name="duration">Turns until the lights go on again.</param>
    public void HandleBlackoutDurationChanged(int duration)
    {
        IsDark = duration > 0;
        _blackoutsView?.SetVisible(IsDark);
        _blackoutsView?.DisplayByText(Formatter.FormatInt(duration));
        // At 0 the sign is already hidden and the outage's effect, if there was one, is told to
        // end.
        if (duration < 1)
            CardEffects.GetValueOrDefault(CardType.ElectricityOutage)?.SetTrigger(AnimatorCardEffect.TriggerType.End);
    }

    public void SetTrapVisible(bool isVisible) => _trapView.SetVisible(isVisible);

    public void ShowDiceNumber(int sum)
    {
        // The number stands over the same roof as the multiplier and the blackout sign, so one
        // makes room and the other is hidden until HideDiceNumber undoes both.
        _rentSign?.MakeRoom(true);
        _blackoutsView?.SetVisible(false);
        _diceNumbersView.SetVisible(true);
        _diceNumbersView.DisplayByText(Formatter.FormatInt(sum));
    }

    public void HideDiceNumber()
    {
        _rentSign?.MakeRoom(false);
        _blackoutsView?.SetVisible(IsDark);
        _diceNumbersView.SetVisible(false);
    }

    /// <summary>
    /// Starts the effect's exit and leaves its entry in the dictionary.
    /// </summary>
    void HideShield() => CardEffects.GetValueOrDefault(CardType.Shield)?.SetTrigger(AnimatorCardEffect.TriggerType.Exit);
}
