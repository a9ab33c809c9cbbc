using Mercavia.Engine;

namespace Mercavia;

/// <summary>A result as it is seen: the winners rejoice on a ribbon over the table.</summary>
public sealed partial class UIResultWindow : UIAnimatedWindowView
{
    readonly List<SceneObject> _characterPlaces = [];
    Ribbon _ribbon = null!;
    Surface _light = null!;
    Text _note = null!;
    TileButton _finish = null!;
    SceneObject _table = null!;
    RectTransform _sheet = null!;

    public override void BindInteractiveUIElements(IUIBinder binder, int id) => _finish.BindSource(binder, EventSource.WndResultFinish, id);

    public void Show(Entity services, ResultWindowData data, ResultActions actions)
    {
        Winner[] winners = [.. data.Winners.Where(line => line.WinType != WinType.None)];
        SetWinState(data.IsMyWin, winners.FirstOrDefault()?.PlayerColor);
        SetTable(data, actions);
        SetCharacters(
            winners.Select(winner =>
            {
                var character = services.CharactersViewProvider.CreateUiCharacterView(
                    winner.CharacterId,
                    winner.PlayerColor,
                    UISource.Offers,
                    isResultWindow: true
                );
                character.LoopVictoryAnimation();
                return character;
            })
        );
    }

    /// <param name="color">Of the winner; null when there is none.</param>
    public void SetWinState(bool isWin, PlayerColor? color)
    {
        _ribbon.Glaze = color?.Glaze() ?? Glaze.Sea;
        _light.Look = new GlowLook(SkiaSharp.SKColors.White.Mix(Glaze.Sun.Light, .3f).Faint(.7f));
        _ribbon.Text.Translate(isWin ? "result_txt_header_win" : (LocaleKey)"result_txt_header_lose");
    }

    /// <summary>The sheet is as high as its table demands.</summary>
    public void SetTable(ResultWindowData data, ResultActions actions)
    {
        float foot = Foot;
        if (data.FindFlaw() is { } flaw)
        {
            _note.Translate(flaw);
            foot += NoteHeight;
        }
        _sheet.Height = ResultScreenTable.Build(_table, data, actions) + TableTop + foot;
    }

    /// <summary>Puts the winners on the ribbon, as many as have room there.</summary>
    public void SetCharacters(IEnumerable<ICharacterView> characters)
    {
        foreach (var (character, place) in characters.Zip(_characterPlaces))
            CanvasPawn.Add(place, character, CharacterScale);
    }
}
