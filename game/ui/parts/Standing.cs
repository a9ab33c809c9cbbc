using Mercavia.Engine;
using Mercavia.Services;

namespace Mercavia;

/// <summary>
/// Who stands at a place of a table, and with how much: medals for the first three, face, name, points below it; at the end of the row a sum
/// and whatever else there is to see or press. The player's own is a tile in his colour.
/// </summary>
public sealed class Standing : Component
{
    const float TextsLeft = 152,
        Margin = 14;

    SceneObject _face = null!,
        _texts = null!;
    Text _place = null!;
    Art _medal = null!;
    Surface? _tile;
    Text? _points,
        _sum;
    Art? _unit;
    SceneObject? _end;
    PrizeSums? _prizes;

    public Avatar Avatar { get; private set; } = null!;

    public Text Name { get; private set; } = null!;

    /// <summary>Says below the name how much he has, and of what; nothing for who has none.</summary>
    public void ShowPoints(Phrase points, Picture unit)
    {
        if (_points == null)
        {
            var line = _texts.AddRect("Points");
            var row = line.Add<RowLayout>().Sized(0, 30);
            (row.Alignment, row.Spacing) = (Alignment.Left, 6);
            _unit = Kit.Art(line, default, 26);
            _unit.Shadow = null;
            _points = Dress(Kit.Text(line, TextStyle.Label), TextStyle.Label);
        }
        _points.Say(points);
        _unit!.Picture = unit;
        // Without any his name stands in the middle.
        _points.Object.Parent!.Active = !points.IsEmpty;
    }

    /// <summary>Below the name, what his place brings. Made on first use.</summary>
    public PrizeSums Prizes => _prizes ??= MakePrizes();

    public bool HasPrizes => _prizes != null;

    /// <summary>How much he has, where that matters most. Made on first use.</summary>
    public Text Sum
    {
        get
        {
            if (_sum != null)
                return _sum;
            _sum = Dress(Kit.Text(End, TextStyle.Name).Beside(), TextStyle.Name);
            _sum.Object.SiblingIndex = 0;
            return _sum;
        }
    }

    /// <summary>Holds what stands at the end of the row, side by side. Made on first use; the name keeps clear of it.</summary>
    public SceneObject End => _end ??= MakeEnd();

    /// <summary>Whoever is behind this place reads only that.</summary>
    public int LastPlace { private get; set; } = LeaderboardPage.Horizon;

    /// <summary>Counted from 1; null for who has none yet.</summary>
    public int? Place
    {
        set
        {
            (_medal.Object.Active, _place.Object.Active) = (value <= 3, value is not <= 3);
            _medal.Picture =
                value == 1 ? Emoji.StPlaceMedal1
                : value == 2 ? Emoji.NdPlaceMedal2
                : Emoji.RdPlaceMedal3;
            _place.Content =
                value == null ? "–"
                : value > LastPlace ? Formatter.MoneyToShortString(LastPlace) + "+"
                : $"{value}";
        }
    }

    /// <summary>Lifts the row out of the others as a tile, as the player's own. Null lays it back.</summary>
    public Glaze? Glaze
    {
        get;
        set
        {
            if (field == value)
                return;
            field = value;
            _tile ??= MakeTile();
            _tile.Object.Active = value != null;
            if (value != null)
                _tile.Look = new TileLook(value, Radius.Field, Edge.Button, Gloss: false, Ornament: .1f);
            // The edge of a tile belongs to its lower end.
            _face.Rect.Fill(0, 0, 0, value == null ? 0 : Edge.Button);
            Dress(_place, TextStyle.Name with { Color = Ink.Soft });
            Dress(Name, TextStyle.Strong);
            Dress(_points, TextStyle.Label);
            Dress(_sum, TextStyle.Name);
            _prizes?.Tone = value?.Text ?? Ink.Soft;
        }
    }

    public static Standing Add(SceneObject row)
    {
        var standing = row.AddRect("Standing").Add<Standing>().Fill();
        var face = standing._face = standing.Object.AddRect("Face");
        face.Rect.Fill();
        standing._medal = Kit.Art(face, default, 58).At(0, .5f, 8, 0);
        standing._place = Kit.Text(face, TextStyle.Name with { Color = Ink.Soft }).Aligned(Alignment.Center).At(0, .5f, 8, 0, 62, 40);
        standing._place.Smallest = .55f;
        standing.Avatar = Kit.Avatar(face, Engine.Glaze.Sea, default, 62).At(0, .5f, 76, 0);
        standing._texts = face.AddRect("Texts");
        var column = standing._texts.Add<ColumnLayout>();
        (column.Alignment, column.StretchesWidth) = (Alignment.Left, true);
        standing.Name = Kit.Text(standing._texts, TextStyle.Strong).Beside();
        standing.Name.Smallest = .75f;
        standing.Name.Object.Add<RunningText>();
        standing.Arrange();
        return standing;
    }

    Surface MakeTile()
    {
        var tile = Kit.Surface(Object, null!).Fill();
        (tile.TakesHits, tile.Object.SiblingIndex) = (false, 0);
        return tile;
    }

    PrizeSums MakePrizes()
    {
        var prizes = Kit.PrizeSums(_texts).Sized(0, 30);
        (prizes.Centered, prizes.Tone) = (false, Glaze?.Text ?? Ink.Soft);
        return prizes;
    }

    SceneObject MakeEnd()
    {
        var end = _face.AddRect("End");
        end.Rect.At(1, .5f, -Margin, 0, 0, 64);
        var row = end.Add<RowLayout>();
        (row.Alignment, row.Spacing) = (Alignment.Right, Space.Tight);
        end.Add<SizeFitter>().FitsWidth = true;
        end.Rect.SizeChanged += Arrange;
        return end;
    }

    void Arrange() => _texts.Rect.Fill(TextsLeft, 0, Margin + (_end == null ? 0 : _end.Rect.Width + Space.Small), 0);

    [return: System.Diagnostics.CodeAnalysis.NotNullIfNotNull(nameof(text))]
    Text? Dress(Text? text, TextStyle style)
    {
        if (text != null && Glaze is { } glaze)
            text.On(glaze);
        else if (text != null)
            (text.Color, text.Relief) = (style.Color, null);
        return text;
    }
}
