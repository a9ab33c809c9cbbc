using System.Numerics;
using Mercavia.Engine;
using SkiaSharp;

namespace Mercavia;

/// <summary>
/// A player of a lobby on his pier: his pawn and his die, below them face and name. A die hops on one that is still free, and whoever comes
/// hops onto it.
/// </summary>
public sealed class LobbyPier : Component
{
    const float Face = 68,
        HopTime = .5f;

    Surface _pier = null!;
    SceneObject _die = null!;
    Text _name = null!;
    Avatar _face = null!;
    Art _dice = null!;
    SceneObject _plate = null!,
        _ready = null!,
        _bot = null!;
    CanvasPawn? _pawn;
    string _shown = "";
    float _size;

    /// <summary>Over the pawn of who may choose another one.</summary>
    public XAxisSwipeArea Swipe { get; private set; } = null!;

    /// <summary>A tick on the face of who wants to begin.</summary>
    public bool IsReady
    {
        set => _ready.Active = value;
    }

    /// <summary>A robot beside his name.</summary>
    public bool IsBot
    {
        set
        {
            _bot.Active = value;
            PlaceName();
        }
    }

    /// <summary>His name leads to his profile; null for who has none.</summary>
    public string? PlayerId
    {
        set => _name.LeadToProfile(value);
    }

    /// <param name="isSearching">Somebody may come any moment.</param>
    /// <param name="isNamed">Whether it says what it is.</param>
    public void ShowFree(bool isSearching, bool isNamed = true)
    {
        _die.Active = isSearching;
        _plate.Active = isNamed;
        IsReady = IsBot = _face.Object.Active = _dice.Object.Active = false;
        PlayerId = null;
        _name.Say(Locales.GameUI.LobbyTxtEmptySlot);
        SetPawn("", null);
    }

    /// <param name="pawn">Makes his pawn, when it isn't there yet.</param>
    public void Show(Phrase name, string iconId, PlayerColor color, Func<ICharacterView> pawn)
    {
        _die.Active = false;
        _plate.Active = true;
        _name.Say(name);
        SetPawn($"{iconId} {color}", pawn);
    }

    /// <summary>As the others at a table see him.</summary>
    /// <param name="services">Of the lobby.</param>
    public void Show(Entity services, RoomPlayerInfo seat, PlayerColor color)
    {
        Show(seat.DisplayedName, seat.IconId ?? "", color, () =>
            services.CharactersViewProvider.CreateUiCharacterView(seat.IconId, color, UISource.None)
        );
        (_face.Object.Active, _face.Glaze) = (true, color.Glaze());
        services.ShowPlayer(_face, seat, color);
        _dice.Object.Active = true;
        _dice.Picture = Picture.At(services.DiceSet.GetDefinitionOrDefault(seat.DiceId).PreviewPath);
        (IsReady, IsBot, PlayerId) = (seat.IsReady, seat.IsBot, seat.GameServiceId);
    }

    void PlaceName() => _name.Fill(_face.Object.Active ? Face + 2 : 18, 0, _bot.Active ? 46 : 18, 0);

    void SetPawn(string what, Func<ICharacterView>? make)
    {
        if (_shown == what)
            return;
        bool isNew = _shown.Length == 0;
        _shown = what;
        _pawn?.Object.Destroy();
        _pawn = make == null ? null : CanvasPawn.Add(_pier.Object, make(), _size / 108).Place(_size / 2, _size / 2 * PierLook.Foot, 0, 0);
        _pier.Look = new PierLook(Free: make == null);
        if (isNew && _pawn?.Rect is { AnchoredPosition: var place } pawn)
        {
            pawn.AnchoredPosition = place + new Vector2(0, _size * .45f);
            pawn.SlideTo(place, HopTime).By(Eases.OutBounce);
        }
    }

    /// <param name="x">Of the pawn's foot, and <paramref name="y"/> too.</param>
    /// <param name="below">From there to the name, in widths of the pier.</param>
    public static LobbyPier Add(
        SceneObject parent,
        float x,
        float y,
        float width,
        float nameWidth = 210,
        float below = .17f,
        float nameHeight = 48
    )
    {
        var pier = parent.AddRect("Pier").Add<LobbyPier>().Place(x - width / 2, y - width / 2 * PierLook.Foot, width, width / 2);
        pier._size = width;
        pier._pier = Kit.Surface(pier.Object, new PierLook(Free: true)).Fill();
        pier._pier.TakesHits = false;
        pier._die = Kit.Spinner(pier.Object, Emoji.GameDie, 80).Place(width / 2 - 40, width / 2 * PierLook.Foot - 84).Object;
        var plate = Kit.Plate(pier.Object, .78f)
            .Place((width - nameWidth) / 2, width / 2 * PierLook.Foot + width * below, nameWidth, nameHeight);
        plate.TakesHits = false;
        pier._plate = plate.Object;
        pier._face = Kit.Avatar(plate.Object, Glaze.Sea, default, Face).At(0, .5f, -8, 0);
        pier._ready = Kit.Tick(pier._face.Object, Glaze.Leaf).At(0, 1, -8, 8).Object;
        pier._bot = Kit.Icon(plate.Object, Symbol.RobotFill, 26, SKColors.White).At(1, .5f, -12, 0).Object;
        pier._name = Kit.Text(plate.Object, nameHeight > 70 ? TextStyle.Heading : TextStyle.Strong)
            .Toned(SKColors.White)
            .Aligned(Alignment.Center)
            .Fill(18, 0, 18, 0);
        pier._name.Tags = false;
        // Before his feet.
        pier._dice = Kit.Art(pier.Object, default, width * .2f).Place(width * .59f, width / 2 * PierLook.Foot - width * .03f);
        pier._dice.Shadow = null;
        pier.Swipe = PawnSwipe.Add(pier.Object).Place(0, -width * .3f, width, width * .6f);
        pier.Swipe.Object.Active = false;
        pier.ShowFree(false);
        return pier;
    }
}
