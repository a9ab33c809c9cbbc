/*
 * Shows one find on a large tile and moves it through its stages. Add builds it hidden, and Show
 * must fill it before any tween runs. After that Rise, ShowName and, for a find with stardust,
 * Turn are called with a share from 0 to 1. The tile and the words are separate children, so each
 * can be scaled without the other.
 */
using System.Numerics;
using Mercavia.Engine;
using SkiaSharp;

namespace Mercavia;

/// <summary>The finest thing out of a chest, large, with its name on a ribbon and how rare it is.</summary>
sealed class FinestFind : Component
{
    const float Width = 280,
        Height = 306,
        PictureSize = 316,
        CoinSize = 210;

    /// <summary>From its middle down to the chest's mouth, where it comes from.</summary>
    const float Way = 240;

    LootboxFind _find = null!;
    /// <summary>
    /// The tile stays and carries scale and position, while the face within it is thrown away and
    /// built anew for each thing shown.
    /// </summary>
    SceneObject _tile = null!,
        _face = null!;
    Ribbon _name = null!;
    RarityPlate _rarity = null!;
    OpacityGroup _words = null!;
    /// <summary>
    /// Keeps Turn, which runs on each step of its tween, from rebuilding the face more than once.
    /// Nothing sets it back, so a FinestFind turns over a single time.
    /// </summary>
    bool _isTurned;

    /// <summary>
    /// Replaced along with the face, so after a turn it is the picture of the gain. Read it when
    /// it's needed and don't keep it.
    /// </summary>
    public Art Picture { get; private set; } = null!;

    public static FinestFind Add(SceneObject parent)
    {
        var finest = parent.AddRect("Finest").Add<FinestFind>();
        finest._tile = finest.Object.AddRect("Tile");
        finest._tile.Rect.At(.5f, .5f, 0, 0, Width, Height);
        var words = finest.Object.AddRect("Words");
        words.Rect.At(.5f, .5f, 0, 0, 0, 0);
        finest._words = words.Add<OpacityGroup>();
        finest._name = Kit.Ribbon(words, Glaze.Coral, TextStyle.Title).At(.5f, 0, 0, 119, 0, 84);
        finest._rarity = RarityPlate.Add(words).At(.5f, 0, 0, 216, 0, 50);
        finest.Object.Active = false;
        return finest;
    }

    public void Show(LootboxFind find)
    {
        _find = find;
        Show(find.Thing);
        _rarity.Object.Active = find.Rarity != ItemRarity.Undefined;
        if (_rarity.Object.Active)
            _rarity.Show(find.Rarity);
    }

    void Show(Thing thing)
    {
        // Destroying the old face takes its glow and picture along. It's null at the first call.
        _face?.Destroy();
        _face = Kit.Surface(_tile, new TileLook(thing.Glaze, Radius.Window, Edge.Large, Gloss: false, Ornament: .14f)).Fill().Object;
        Kit.Surface(_face, new GlowLook(SKColors.White.Faint(.8f))).At(.5f, .5f, 0, 0, 300, 300);
        // Coins fill their pictures.
        float size = VirtualCurrency.GetByAlias(thing.Id).IsEmpty ? PictureSize : CoinSize;
        Picture = Kit.Art(_face, thing.Picture, size).At(.5f, .5f, 0, -30);
        // A thing without a story gets an empty name. The sign is trimmed from the count so that
        // it isn't doubled: both "5" and "×5" end as "×5".
        string name = thing.Story?.Invoke().Name ?? "";
        // Many languages bend a word that follows a number.
        _name.Text.Content = thing.Count.Length > 0 ? $"{name} ×{thing.Count.TrimStart('×')}" : name;
    }

    /// <summary>Comes up out of the chest.</summary>
    public void Rise(float share)
    {
        // At 0 it's hidden; at .5 it is 120 below its place, and at 1 it has arrived at full size.
        Object.Active = share > 0;
        _words.Opacity = 0;
        float size = .15f + .85f * Eases.OutBack(share);
        _tile.Rect.LocalScale = new Vector3(size, size, 1);
        _tile.Rect.AnchoredPosition = new Vector2(0, -Way * (1 - share));
    }

    public void ShowName(float share)
    {
        _words.Opacity = share;
        float size = .6f + .4f * Eases.OutBack(share);
        _words.Rect.LocalScale = new Vector3(size, size, 1);
    }

    /// <inheritdoc cref="FindTile.Turn"/>
    public void Turn(float share)
    {
        // At .5 the tile is at its narrowest, .05 of its width, which hides the change. The test
        // is for "at least", since a tween may step over .5 or jump straight to 1. The small
        // picture must follow Show, which makes the face it lies on.
        if (share >= .5f && !_isTurned)
        {
            _isTurned = true;
            Show(_find.Gain);
            Kit.Art(_face, _find.Thing.Picture, 104).At(0, 1, 8, -18);
            _rarity.Object.Active = false;
        }
        _tile.Rect.LocalScale = FindTile.TurnedOver(share);
    }
}
