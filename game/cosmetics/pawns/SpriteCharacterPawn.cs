using Mercavia.Engine;

namespace Mercavia;

/// <summary>A pawn of plain pictures, some of which change with the player's colour.</summary>
public sealed class SpriteCharacterPawn : CharacterPawnBase
{
    /// <summary>Above the other kinds of pawns, whose pictures lie closer together.</summary>
    const int LowestUiOrder = 250;

    SpriteRenderer[] _images = [];

    /// <summary>That of its lowest picture.</summary>
    public override int SortingOrder
    {
        get => _images.Select(image => image.Order).DefaultIfEmpty().Min();
        set
        {
            int difference = value - SortingOrder;
            foreach (var image in _images)
                image.Order += difference;
        }
    }

    public override void Setup(PlayerColor color, bool isUi, UISource uiSource)
    {
        base.Setup(color, isUi, uiSource);
        foreach (var image in _images)
            image.Layer = isUi ? UILayer : CharactersLayer;
        if (isUi)
            SortingOrder = LowestUiOrder;
        foreach (var swapper in Object.GetAllInChildren<CharacterSpriteSwapper>(alsoHidden: true))
            swapper.SetColor(color);
    }

    public override void SetAlpha(float value, float duration)
    {
        foreach (var image in _images)
            image.FadeTo(value, duration).Alone();
    }

    public override void MirrorHorizontal()
    {
        base.MirrorHorizontal();
        if (CenteredChild != null && PositionsOnBoard is { } places)
            CenteredChild.Position = Transform.LocalScale.X < 0 ? places.Mirrored : places.Normal;
    }

    protected override void OnAwake() => _images = [.. Object.GetAllInChildren<SpriteRenderer>(alsoHidden: true)];
}

/// <summary>A picture of such a pawn that is another one for each colour.</summary>
public sealed class CharacterSpriteSwapper : Component
{
    public required SpriteRenderer Renderer { get; init; }

    /// <summary>From blue to yellow.</summary>
    public required Sprite[] Textures { get; init; }

    public void SetColor(PlayerColor color) => Renderer.Sprite = Textures.ElementAtOrDefault((int)color);
}
