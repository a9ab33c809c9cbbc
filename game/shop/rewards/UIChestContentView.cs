using Mercavia.Engine;

namespace Mercavia;

/// <summary>The finest thing stands in the light, the others line up below it, and all the rest is dark.</summary>
public sealed partial class UIChestContentView : UIAnimatedWindowView
{
    const float DotSize = 14;

    /// <summary>Seconds in which the rays turn once.</summary>
    const float RaysTime = 60;

    SceneObject _middle = null!,
        _name = null!;
    Text _nameText = null!,
        _note = null!;
    Art _finest = null!,
        _rays = null!;
    TileButton _accept = null!;

    /// <summary>What was given, and where each of it lies.</summary>
    readonly List<(Thing Thing, RectTransform Place)> _prizes = [];

    /// <summary>Where the tiles are.</summary>
    public SceneObject Container { get; private set; } = null!;

    /// <inheritdoc cref="ChestContent.Note"/>
    public Phrase Note
    {
        set => _note.Say(value);
    }

    protected override void OnCreate() => _rays.Rect.TurnTo(-360, RaysTime).Endless();

    public override void BindInteractiveUIElements(IUIBinder binder, int id) =>
        _accept.BindSource(binder, EventSource.WndChestContentAcceptBtn, id);

    /// <summary>Puts all tiles in their places, once they are there.</summary>
    public void Arrange(ICharactersViewProvider pawns)
    {
        BeginAt(_accept);
        var tiles = Container.GetAllInChildren<SkinIndicator>().OrderDescending().ToArray();
        foreach (var (i, tile) in tiles.Index())
            (tile.Object.SiblingIndex, tile.Rect.Size) = (i, new(TileWidth, TileHeight));
        // What this version doesn't know has no tile; it is a gift all the same.
        if (tiles.FirstOrDefault() is not { } finest)
            return;
        ShowInTheLight(finest, pawns);
        _prizes.Add((finest.Thing, _finest.Rect));
        _prizes.AddRange(tiles.Skip(1).Select(tile => (tile.Thing, tile.Rect)));
        finest.Release();
        if (tiles.Length == 1)
            _name.Rect.At(.5f, 0, 0, LoneNameTop, 900, 40).LocalScale = new(LoneNameSize, LoneNameSize, 1);
        float width = (tiles.Length - 1) * (TileWidth + Space.Gutter);
        if (width > MaxWidth)
            Container.Rect.LocalScale = new(MaxWidth / width, MaxWidth / width, 1);
    }

    /// <summary>Sends everything to the purse. It goes on flying when the window has gone.</summary>
    public void TakeHome() => PrizeFlight.Begin(World, _prizes);

    void ShowInTheLight(SkinIndicator finest, ICharactersViewProvider pawns)
    {
        _finest.Picture = finest.Picture;
        if (finest.Definition is CharacterDefinition character)
        {
            _finest.Object.Active = false;
            var pawn = pawns.CreateUiCharacterView(character.ItemId, character.DefaultColor);
            CanvasPawn.Add(_middle, pawn, PawnSize).At(.5f, 0, 0, PawnFoot, 0, 0);
            pawn.LoopVictoryAnimation();
        }
        if (finest.Definition.NameLocaleKey is { IsEmpty: false } key)
            _nameText.Translate(key, finest.Definition.NameLocaleArgs);
        else if (!finest.DoShowSingleItemCount)
            _nameText.Content = finest.Thing.Story?.Invoke().Name ?? "";
        bool isNamed = _nameText.Content.Length > 0;
        // Else its sum wouldn't stand in the middle.
        _nameText.Object.Active = isNamed;
        if (finest.IsCounted)
        {
            bool isSum = isNamed && finest.Definition is VirtualCurrenciesDefinition;
            var count = Kit.Text(_name, TextStyle.Name, isSum ? "×" + finest.CountText : finest.CountText).OnWater();
            // "7 days of …", but "Stardust ×20", which needs no plural.
            if (count.Content is [>= '0' and <= '9', ..])
                count.Object.SiblingIndex = 0;
        }
        for (int i = 0; i < (int)finest.Rarity; i++)
            Kit.Surface(_name, new PlateLook(RarityLook.Glazes[(int)finest.Rarity - 1].Base, DotSize / 2)).Sized(DotSize, DotSize);
    }
}
