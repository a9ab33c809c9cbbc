using Newtonsoft.Json;
using Newtonsoft.Json.Linq;

namespace Mercavia;

/// <summary>One step of the lesson, as its script has it. What a kind of step doesn't need stays away.</summary>
[JsonConverter(typeof(Json))]
public sealed class TutorialStepData
{
    const int CellCount = 32;

    /// <summary>Named by errors, and kept as the place where an interrupted lesson goes on.</summary>
    public readonly int Id;

    public readonly TutorialStepType Type;

    /// <summary>An interrupted lesson goes on from here.</summary>
    public readonly bool IsCheckpoint;

    /// <summary>What the captain says: keys of texts, one for each thing that the player does in the step.</summary>
    public readonly string[] Says = [];

    /// <summary>What {0}, {1} and so on stand for in the texts.</summary>
    public readonly TutorialSum[] Sums = [];

    /// <summary>A cell is only shown, and needn't be pressed.</summary>
    public readonly bool HasNext = true;

    /// <summary>Who does it: his place in the order of seats.</summary>
    public readonly int Player;

    /// <summary>What the dice show.</summary>
    public readonly int[] Dice = [];

    /// <summary>What they showed before the player took his throw back, with the booster for that.</summary>
    public readonly int[] FirstDice = [];

    /// <summary>The booster that throws.</summary>
    public readonly GadgetID Booster;

    /// <summary>How far a city is built up.</summary>
    public readonly int Level = -1;

    /// <summary>Whether a city is bought out.</summary>
    public readonly bool BuysOut;

    /// <summary>All but the last are put back for a booster.</summary>
    public readonly CardType[] Cards = [];

    public readonly int Cell = -1;

    public readonly int[] Cells = [];

    /// <summary>Cells that blink together.</summary>
    public readonly int[][] Groups = [];

    /// <summary>Where <see cref="Element"/> stands.</summary>
    public readonly LogicAtomWindowGameplay Window;

    public readonly EventSource Element;

    public readonly int ElementId;

    /// <summary>What is switched on or off.</summary>
    public readonly TutorialControl[] Controls = [];

    /// <summary>The card that the board draws.</summary>
    [JsonIgnore]
    public CardType Card => Cards.Length > 0 ? Cards[^1] : CardType.None;

    /// <summary>The step hands something to the board.</summary>
    public bool Decides =>
        Type is TutorialStepType.ThrowDice or TutorialStepType.GetCard or TutorialStepType.SelectCell or TutorialStepType.ApplyModification;

    /// <summary>What the step answers to a question of the board; null when it has no answer to that, or one that isn't allowed there.</summary>
    internal ITurnDecision? Answer(DecisionRequest question) =>
        question.Config switch
        {
            ThrowDiceTurnConfig when Dice.Length > 0 => new TutorialThrowDiceTurnDecision(
                new DiceRollResult(Dice),
                Booster.IsEmpty ? [] : [new AppliedGadget(Booster, IsFree: true)],
                0
            ),
            BuyCityTurnConfig city when Level >= 0 => Allowed(city, new BuyCityTurnDecision(Level, 0)),
            RepurchaseTurnConfig => new RepurchaseTurnDecision(BuysOut, 0),
            CardTurnConfig when Card != CardType.None => new CardTurnDecision([], 0),
            ShieldTurnConfig shield when Cell >= 0 => Allowed(shield, shield.Pick(Cell)),
            EarthquakeTurnConfig earthquake when Cell >= 0 => Allowed(earthquake, earthquake.Pick(Cell)),
            TournamentTurnConfig tournament when Cell >= 0 => Allowed(tournament, tournament.Pick(Cell)),
            _ => null,
        };

    static T? Allowed<T>(TurnConfigBase<T> question, T answer)
        where T : class, ITurnDecision => question.Check(answer) == answer ? answer : null;

    /// <summary>What is wrong with it, whatever the board; null when nothing is.</summary>
    internal string? FindFault() =>
        Says.FirstOrDefault(key => !Localization.HasWord(key)) is { } text ? $"there is no text \"{text}\""
        : new[] { Dice, FirstDice }.Any(dice => dice.Length != 0 && (dice.Length != 2 || dice.Any(die => die is < 1 or > 6)))
            ? "two dice show 1 to 6"
        : FirstDice.Length != 0 != (Booster == GadgetID.ThrowAgain) ? "whoever throws again has thrown before"
        : Type switch
        {
            _ when Cells.Concat(Groups.SelectMany(group => group)).Append(Cell).Any(cell => cell is < -1 or >= CellCount) =>
                "there is no such cell",
            TutorialStepType.Undefined => "it has no kind",
            TutorialStepType.Introductory
            or TutorialStepType.IntroductoryGadgets
            or TutorialStepType.ShowTimer
            or TutorialStepType.ShowIndicatorBankrupt
            or TutorialStepType.ShowDialog when Says.Length != 1 => "it says one thing",
            TutorialStepType.ArrowToUIElement when Says.Length != 1 || Window == default || Element == default =>
                "it says one thing of one element of a window",
            TutorialStepType.ArrowToCell when Says.Length != 1 || Cell < 0 => "it says one thing of one cell",
            TutorialStepType.ShowWindowInfo when Cell < 0 => "it needs a cell",
            TutorialStepType.BlinkingCells when Groups.Length == 0 || Says.Length != 1 => "it says one thing of its groups of cells",
            TutorialStepType.SetupFestivals when Cells.Length == 0 || Says.Length != 1 => "it says one thing of its cells",
            TutorialStepType.ThrowDice when Dice.Length == 0 => "it needs dice",
            TutorialStepType.GetCard when Card == CardType.None => "it needs a card",
            TutorialStepType.PurchaseWindow when Level < 0 => "it needs a level",
            TutorialStepType.SelectCell when Cell < 0 => "it needs a cell",
            TutorialStepType.ElementManagement when Controls.Any(control => control.Window == default || control.Element == default) =>
                "it needs elements of windows",
            _ when Cell < 0 && Sums.Any(sum => sum is TutorialSum.Rent or TutorialSum.Fee) => "it needs a cell for its sums",
            _ => null,
        };

    /// <summary>Errors name the step.</summary>
    sealed class Json : JsonConverter<TutorialStepData>
    {
        public override bool CanWrite => false;

        public override TutorialStepData ReadJson(
            JsonReader reader,
            Type type,
            TutorialStepData? old,
            bool hasOld,
            JsonSerializer serializer
        )
        {
            var json = JObject.Load(reader);
            var step = new TutorialStepData();
            // One of its own: the other one would hide what is wrong.
            var strict = new JsonSerializer
            {
                ContractResolver = serializer.ContractResolver,
                ObjectCreationHandling = ObjectCreationHandling.Replace,
                MissingMemberHandling = MissingMemberHandling.Error,
            };
            try
            {
                using var members = json.CreateReader();
                strict.Populate(members, step);
            }
            catch (JsonException error)
            {
                throw new TutorialScriptException((int?)json[nameof(Id)] ?? 0, error.Message);
            }
            return step;
        }

        public override void WriteJson(JsonWriter writer, TutorialStepData? step, JsonSerializer serializer) =>
            throw new NotSupportedException();
    }
}
