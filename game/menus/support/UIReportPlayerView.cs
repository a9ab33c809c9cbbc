/*
 * Builds the form on which a player is reported and holds what has been filled in: a picture and a
 * name, one reason out of four, and a text field. Build makes the parts and ends by choosing the
 * first reason. After that each click on a row goes through Choose, which keeps the marked row,
 * the text field and SelectedOffenseType in step. UIReportPlayerController sets the name and
 * picture, and reads SelectedOffenseType and AdditionalInfo when the submit button is pressed.
 */
using Mercavia.Engine;

namespace Mercavia;

/// <summary>What a player is blamed for. The name tells the backend.</summary>
public enum OffenseType
{
    /// <summary>
    /// The number is also the place of the reason's row in _offenses, and the member's name goes
    /// into the report through ToString. Renumbering would mark the wrong row, and renaming would
    /// change what is sent.
    /// </summary>
    UnfairCooperation = 0,
    SuspectedCheater = 1,
    OffensiveName = 2,
    Other = 3,
}

/// <summary>Four reasons, of which one always holds, and a field for what has none of these names.</summary>
public sealed class UIReportPlayerView : UIWindowCommonView
{
    const float Face = 112;

    const string NoAdditionalInfo = "No additional info provided";

    readonly List<Row> _offenses = [];
    InputField _additionalInfoField = null!;
    TileButton _submitBtn = null!;
    Text _player = null!;

    public Avatar Avatar { get; private set; } = null!;

    public OffenseType SelectedOffenseType { get; private set; }

    /// <summary>The player has written something.</summary>
    public bool IsBegun => _additionalInfoField.Content.Length > 0;

    /// <summary>
    /// Blanks alone count as nothing written and give the fixed sentence; other text is returned
    /// untrimmed. Choose does not clear the field, so words written under Other still go along if
    /// another reason is chosen afterwards.
    /// </summary>
    public string AdditionalInfo =>
        string.IsNullOrWhiteSpace(_additionalInfoField.Content) ? NoAdditionalInfo : _additionalInfoField.Content;

    public override void BindInteractiveUIElements(IUIBinder binder, int id)
    {
        base.BindInteractiveUIElements(binder, id);
        _submitBtn.BindSource(binder, EventSource.WndReportPlayerSubmitBtn);
    }

    public void SetPlayerName(string? name) => _player.Content = name ?? "";

    /// <summary>
    /// Rows are matched by index: OffensiveName is 2, so the third row is marked and the other
    /// three are cleared.
    /// </summary>
    void Choose(OffenseType offense)
    {
        SelectedOffenseType = offense;
        foreach (var (i, row) in _offenses.Index())
            row.Chosen = i == (int)offense;
        // Only Other opens the field for writing, and the selection then moves there so that the
        // player can type at once.
        _additionalInfoField.Interactable = offense == OffenseType.Other;
        if (offense == OffenseType.Other)
            World.Selection.Select(_additionalInfoField.Object);
    }

    [Template(WindowNames.UIReportPlayerView)]
    static void Build(SceneObject root)
    {
        var view = root.Add<UIReportPlayerView>();
        var body = view.Frame(Locales.GameUI.ReportHeaderText, 760, band: Glaze.Coral).Body;
        var who = body.AddRect("Who");
        who.Rect.Size = new(0, Face);
        view.Avatar = Kit.Avatar(who, Glaze.Sea, default, Face).Place(0, 0);
        view._player = Kit.Title(who).Beside().Fill(Face + Space.Gutter, 0, 0, 0);
        view._player.Tags = false;
        var reasons = Kit.Hollow(body, Radius.Button).Object;
        var column = reasons.Add<ColumnLayout>();
        (column.Padding, column.Spacing, column.StretchesWidth) = (new Padding(8), 6, true);
        (OffenseType Offense, Phrase Words)[] offenses =
        [
            (OffenseType.UnfairCooperation, Locales.GameUI.ReportText3),
            (OffenseType.SuspectedCheater, Locales.GameUI.ReportText2),
            (OffenseType.OffensiveName, Locales.GameUI.ReportText1),
            (OffenseType.Other, Locales.GameUI.ReportText4),
        ];
        // Rows must be added in the order of the enum's numbers, because Choose compares the index
        // in _offenses with the value. A new reason belongs at the place of its number.
        foreach (var (offense, words) in offenses)
        {
            var row = Kit.Row(reasons, words);
            row.Clicked.Add(() => view.Choose(offense));
            view._offenses.Add(row);
        }
        view._additionalInfoField = Kit.Field(body, Locales.GameUI.ReportTextOpinion);
        view._additionalInfoField.MaxLength = 500;
        view._additionalInfoField.Object.Add<RtlInputFixer>();
        view._submitBtn = Kit.Button(body, Glaze.Sun, Locales.GameUI.ReportBtnText, Symbol.PaperPlaneTiltFill);
        // This has to come after the rows and the field exist, since Choose uses both. It also
        // makes sure that a reason is marked before the player has clicked anything.
        view.Choose(OffenseType.UnfairCooperation);
    }
}
