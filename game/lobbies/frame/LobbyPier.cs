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
    SceneObject _pawn = null!,
        _dice = null!,
        _plate = null!,
        _bot = null!;
    PlayerAttributes? _looks;

    /// <summary>Over the pawn of who may choose another one.</summary>
    public XAxisSwipeArea Swipe { get; private set; } = null!;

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
        IsBot = _face.Object.Active = false;
        PlayerId = null;
        _name.ShowNobody(Locales.GameUI.LobbyTxtEmptySlot);
        _looks?.Release();
        _pier.Look = new PierLook(Free: true);
    }

    /// <summary>As the others at a table see him.</summary>
    /// <param name="services">Of the lobby.</param>
    public void Show(Entity services, RoomPlayerInfo seat, PlayerColor color)
    {
        ShowPawn(services, seat, color);
        (_face.Object.Active, _face.Glaze) = (true, color.Glaze());
        services.ShowPlayer(_face, seat, color);
        (IsBot, PlayerId) = (seat.IsBot, seat.GameServiceId);
    }

    /// <summary>Without his face, which he has elsewhere on the screen.</summary>
    /// <param name="services">Of the lobby.</param>
    public void ShowPawn(Entity services, RoomPlayerInfo seat, PlayerColor color)
    {
        _die.Active = false;
        _plate.Active = true;
        _name.ShowName(nameof(LobbyPier), seat.SlotIndex, seat.DisplayedName);
        _pier.Look = new PierLook();
        _looks ??= services.PlayerAttributeProvider.AddSeat(_pawn, _dice);
        bool isNew = _looks.PlayerIconId == null;
        _looks.SetAttributes(seat, color);
        if (isNew)
            HopOn();
    }

    void PlaceName() => _name.Fill(_face.Object.Active ? Face + 2 : 18, 0, _bot.Active ? 46 : 18, 0);

    void HopOn()
    {
        var pawn = _pawn.Rect;
        pawn.Place(Rect.Width / 2, Rect.Height * PierLook.Foot, 0, 0);
        var place = pawn.AnchoredPosition;
        pawn.AnchoredPosition += new Vector2(0, Rect.Width * .45f);
        pawn.SlideTo(place, HopTime).By(Eases.OutBounce).Alone();
    }

    /// <param name="x">Of the pawn's foot, and <paramref name="y"/> too.</param>
    /// <param name="below">From there to the name, in widths of the pier.</param>
    public static LobbyPier Add(
        SceneObject parent,
        float x,
        float y,
        float width,
        float nameWidth = 240,
        float below = .17f,
        float nameHeight = 48
    )
    {
        var pier = parent.AddRect("Pier").Add<LobbyPier>().Place(x - width / 2, y - width / 2 * PierLook.Foot, width, width / 2);
        pier._pier = Kit.Surface(pier.Object, new PierLook(Free: true)).Fill();
        pier._pier.TakesHits = false;
        pier._pawn = pier._pier.Object.AddRect("Pawn");
        pier._pawn.Transform.LocalScale = new Vector3(width / 108, width / 108, 1);
        pier._die = Kit.Spinner(pier.Object, Emoji.GameDie, 80).Place(width / 2 - 40, width / 2 * PierLook.Foot - 84).Object;
        var plate = Kit.Plate(pier.Object, .78f)
            .Place((width - nameWidth) / 2, width / 2 * PierLook.Foot + width * below, nameWidth, nameHeight);
        plate.TakesHits = false;
        pier._plate = plate.Object;
        pier._face = Kit.Avatar(plate.Object, Glaze.Sea, default, Face).At(0, .5f, -8, 0);
        pier._bot = Kit.Icon(plate.Object, Symbol.RobotFill, 26, SKColors.White).At(1, .5f, -12, 0).Object;
        pier._name = Kit.Text(plate.Object, nameHeight > 70 ? TextStyle.Heading : TextStyle.Strong)
            .Toned(SKColors.White)
            .Aligned(Alignment.Center)
            .Fill(18, 0, 18, 0);
        pier._name.Tags = false;
        // Before his feet.
        var dice = Kit.Art(pier.Object, default, width * .2f).Place(width * .59f, width / 2 * PierLook.Foot - width * .03f);
        dice.Shadow = null;
        pier._dice = dice.Object.Add<UISpriteView>().Object;
        pier.Swipe = PawnSwipe.Add(pier.Object).Place(0, -width * .3f, width, width * .6f);
        pier.Swipe.Object.Active = false;
        pier.ShowFree(false);
        return pier;
    }
}
