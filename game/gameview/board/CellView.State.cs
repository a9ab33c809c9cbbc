using Mercavia.Engine;
using R3;

namespace Mercavia;

public sealed partial class CellView
{
    const double TournamentUpdateDuration = 2;

    static readonly CardViewData ShieldLook = new() { CardEffectPrefabName = CardEffectTemplates.Shield, ShowCardEffectOnCell = true };

    Timeline _timeline = null!;
    string _skin = "";
    PlayerColor _owner = PlayerColor.Undefined;

    /// <summary>What the owner takes, on the near wall. Null where nobody can own anything.</summary>
    public TextView? Rent { get; init; }

    public TextView? DiceNumber { get; init; }

    public TextView? Blackout { get; init; }

    public ElementView? Monopoly { get; init; }

    public TournamentView? Tournament { get; init; }

    public FestivalView? Festival { get; init; }

    public TrapView? Trap { get; init; }

    public StartCellView? StartCell { get; init; }

    public RentSign? RentSign { get; init; }

    /// <summary>Dresses the cell in a picture of that name, and in what stands on it.</summary>
    public void SetSkin(string skin)
    {
        _skin = skin;
        SetOwner(_owner);
    }

    /// <summary>Shows whose the cell is.</summary>
    public void SetOwner(PlayerColor owner)
    {
        _owner = owner;
        string owned = owner == PlayerColor.Undefined ? "" : $"_Color{(int)owner}";
        Tile.Sprite = World.Assets.Load<Sprite>(_skin + owned);
        if (Landmark != null)
            Landmark.Sprite = World.Assets.Load<Sprite>($"{_skin}_Landmark{owned}");
        if (Rent == null)
            return;
        Rent.SetVisible(owner != PlayerColor.Undefined);
        var glaze = owner.Glaze();
        Rent.Color = glaze.Text;
        Rent.Text.Relief = glaze.Relief;
        Rent.Field!.Sprite = owner.Sign() is { } sign ? World.Assets.Load<Sprite>("board/signs/" + sign) : null;
        Rent.Field.Color = glaze.Text;
    }

    /// <summary>Shows the changes of a cell of the match, in step with everything else.</summary>
    public void SetupAnimations(Cell cell, Timeline timeline)
    {
        _timeline = timeline;
        void Follow<T>(Action<T> handler, Action<Action<T>> add, Action<Action<T>> remove)
        {
            add(handler);
            Bind(Disposable.Create(() => remove(handler)));
        }
        void Queue<T>(Action<T> show, Action<Action<T>> add, Action<Action<T>> remove) =>
            Follow(value => timeline.Add(() => show(value)), add, remove);
        Follow<bool>(
            value =>
            {
                timeline.Add(() =>
                {
                    HandleTournamentChanged(value);
                    UpdateOwner(cell);
                });
                timeline.AddDelay(TournamentUpdateDuration);
            },
            h => cell.HasTournamentChanged += h, h => cell.HasTournamentChanged -= h);
        Queue<int>(HandleBlackoutDurationChanged, h => cell.BlackoutDurationChanged += h, h => cell.BlackoutDurationChanged -= h);
        Queue<bool>(HandleMonopolyChanged, h => cell.HasMonopolyChanged += h, h => cell.HasMonopolyChanged -= h);
        Queue<bool>(SetBlackAndWhite, h => cell.BlackAndWhiteChanged += h, h => cell.BlackAndWhiteChanged -= h);
        Follow<bool>(
            isShielded =>
            {
                if (!isShielded)
                    timeline.Add(() => CardEffects.GetValueOrDefault(CardType.Shield)?.SetTrigger(CardEffectTrigger.Exit));
            },
            h => cell.HasShieldChanged += h, h => cell.HasShieldChanged -= h);
        // A trap snaps at once, whatever else is still to be shown.
        Follow<bool>(isShow => Trap?.PlayOnStepEffect(isShow), h => cell.TrapFired += h, h => cell.TrapFired -= h);
        void ShowRent()
        {
            var (rent, total) = (RentOf(cell), cell.GetTotalMultiplier());
            timeline.Add(() => HandleCurrentRentChanged(rent, total));
        }
        cell.CurrentRentChanged += ShowRent;
        void ShowOwner(Cell _, Player? owner, Player? before)
        {
            var color = owner?.Color ?? PlayerColor.Undefined;
            timeline.Add(() => SetOwner(color));
        }
        cell.OwnerChanged += ShowOwner;
        Bind(Disposable.Create(() =>
        {
            cell.CurrentRentChanged -= ShowRent;
            cell.OwnerChanged -= ShowOwner;
        }));
    }

    /// <summary>Shows whose a cell is now, and what that costs, before the news of it have had their turn.</summary>
    public void UpdateOwner(Cell cell)
    {
        SetOwner(cell.Owner?.Color ?? PlayerColor.Undefined);
        HandleCurrentRentChanged(RentOf(cell), cell.GetTotalMultiplier());
    }

    /// <summary>Shows a cell as it is now, without any ado.</summary>
    public void UpdateView(Cell cell)
    {
        UpdateOwner(cell);
        HandleFestivalChanged(cell.HasFestival);
        HandleTournamentChanged(cell.HasTournament);
        HandleMonopolyChanged(cell.HasMonopoly);
        HandleBlackoutDurationChanged(cell.BlackoutDuration);
        SetBlackAndWhite(cell.BlackoutDuration > 0);
        if (cell.HasShield && !CardEffects.GetValueOrDefault(CardType.Shield).Alive())
            CreateCardEffect(new CardData(CardType.Shield, 1, ShieldLook, default))?.SetColor(_owner.Glaze().Light);
    }

    public void HandleFestivalChanged(bool value)
    {
        Festival?.SetVisible(value);
        RentSign?.Set(CellMultiplier.Festivale, value);
    }

    public void HandleTournamentChanged(bool value)
    {
        Tournament?.SetVisible(value);
        RentSign?.Set(CellMultiplier.Tournament, value);
    }

    public void HandleMonopolyChanged(bool value)
    {
        Monopoly?.SetVisible(value);
        RentSign?.Set(CellMultiplier.Monopoly, value);
    }

    public void HandleCurrentRentChanged(string rent, float multiplier)
    {
        Rent?.DisplayByText(rent);
        RentSign?.SetTotal(multiplier);
    }

    /// <param name="duration">Turns until the lights go on again.</param>
    public void HandleBlackoutDurationChanged(int duration)
    {
        Blackout?.SetVisible(duration > 0);
        Blackout?.DisplayByText(Formatter.FormatInt(duration));
        if (duration < 1)
            CardEffects.GetValueOrDefault(CardType.ElectricityOutage)?.SetTrigger(CardEffectTrigger.End);
    }

    public void SetTrapVisible(bool isVisible) => Trap?.SetVisible(isVisible);

    /// <summary>Tells with which sum of the dice one gets here.</summary>
    public void ShowDiceNumber(int sum)
    {
        DiceNumber?.SetVisible(true);
        DiceNumber?.DisplayByText(Formatter.FormatInt(sum));
    }

    public void HideDiceNumber() => DiceNumber?.SetVisible(false);

    /// <summary>A player passes the start and gets this sum.</summary>
    public void ShowPassEffect(string money)
    {
        StartCell?.SetMoneyText(money);
        StartCell?.SetVisible(true);
    }

    /// <summary>Nothing for free land; a cell without light says 0.</summary>
    static string RentOf(Cell cell) =>
        cell.GetCurrentRent() is var rent && (rent != 0 || cell.BlackoutDuration > 0) ? Formatter.MoneyToShortString(rent) : "";
}
