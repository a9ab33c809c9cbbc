using System.Collections;
using System.Numerics;
using Mercavia.Engine;
using SkiaSharp;

namespace Mercavia;

/// <summary>
/// A thing as large as it goes, on a pier in the light of its grade. It shows what it is for: pawns hop, emoji fly, houses and money grow as
/// on a board.
/// </summary>
public sealed class ItemStage : Component
{
    /// <summary>Of the ground. Pawns and what stands like them look out of it.</summary>
    public const float Width = 736,
        Height = 582;

    const float PierWidth = 600,
        PierTop = 268,
        /// <summary>Where things stand, from the top.</summary>
        Foot = PierTop + PierWidth / 2 * PierLook.Foot;

    /// <summary>At 1 a figure is 58 high.</summary>
    const float PawnSize = 5.2f;

    const float PictureSize = 380,
        StyleSize = 620;

    /// <summary>Seconds between two steps of what grows, and between two hops.</summary>
    const float StepTime = .8f,
        HopTime = 2.4f;

    Surface _ground = null!,
        _pier = null!;
    SceneObject _thing = null!;
    RarityPlate _rarity = null!;

    public static ItemStage Add(SceneObject parent)
    {
        var stage = parent.AddRect("Stage").Add<ItemStage>();
        stage.Rect.Size = new(Width, Height);
        stage._ground = Kit.Surface(stage.Object, new PlateLook(default, Radius.Panel)).Fill();
        Kit.Surface(stage.Object, new GlowLook(SKColors.White.Faint(.85f))).At(.5f, .5f, 0, -30, 740, 740);
        stage._pier = Kit.Surface(stage.Object, new PierLook()).At(.5f, 0, 0, PierTop, PierWidth, PierWidth / 2);
        stage._thing = stage.Object.AddRect("Thing");
        stage._thing.Rect.Fill();
        stage._rarity = RarityPlate.Add(stage.Object).Place(20, 20);
        return stage;
    }

    /// <param name="services">Know its pictures and pawns.</param>
    public void Show(IItemDefinition item, ItemRarity rarity, Entity services)
    {
        _rarity.Show(rarity);
        _ground.Look = new TileLook(RarityPlate.GlazeOf(rarity), Radius.Panel, Edge.Button, Gloss: false, Shadow: false, Ornament: .14f);
        foreach (var before in _thing.Children.ToArray())
            before.Destroy();
        _pier.Object.Active = item is not (BackgroundDefinition or BaseMapDefinition);
        switch (item)
        {
            case CharacterDefinition character:
                ShowPawn(services.CharactersViewProvider.CreateUiCharacterView(item.ItemId, character.DefaultColor, UISource.Previews));
                break;
            case EmojiDefinition emoji:
                ShowThrow(emoji);
                break;
            case BuildingsSkinsDefinition buildings:
                ShowGrowing([
                    .. Enumerable.Range(0, Architecture.Levels).Select(level => ItemPictures.House(buildings.BuildingType, level)),
                ]);
                break;
            case MoneySkinsDefinition money:
                ShowGrowing([.. Enumerable.Range(0, Treasure.Heights).Select(height => ItemPictures.Pile(money.MoneyType, height))]);
                break;
            case BackgroundDefinition or BaseMapDefinition:
                ShowView(services.ResourceManager.Load<Sprite>(item.PreviewPath));
                break;
            default:
                ShowPicture(services.ResourceManager.Load<Sprite>(item.PreviewPath));
                break;
        }
    }

    void ShowPawn(ICharacterView pawn)
    {
        CanvasPawn.Add(_thing, pawn, PawnSize).At(.5f, 0, 0, Foot, 0, 0).StartRoutine(Rejoice());

        IEnumerator Rejoice()
        {
            while (true)
            {
                yield return Wait.Seconds(HopTime / 2);
                pawn.PlayAnimation(CharacterAnimation.Victory);
                yield return Wait.Seconds(HopTime);
            }
        }
    }

    /// <summary>It's thrown up out of the picture, and comes back from there.</summary>
    void ShowThrow(EmojiDefinition emoji)
    {
        RectTransform Point(float y) => _thing.AddRect("Point").Rect.At(.5f, 0, 0, y, 0, 0);
        var hand = Point(Foot - 100);
        var play = new SmilePreviewController(emoji, hand.Object.Add<Play>());
        play.AdjustSortingOrder((Object.GetInParents<Canvas>()?.Order ?? 0) - EmojiTemplates.Order);
        play.Play(new(hand, hand, Point(-1000)));
    }

    /// <summary>Ends with the thing that it plays.</summary>
    sealed class Play : Component;

    void ShowGrowing(Sprite[] steps)
    {
        var art = Kit.Art(_thing, steps[^1], StyleSize).At(.5f, 0, 0, Foot - StyleSize * .72f);
        art.Shadow = null;
        art.StartRoutine(Grow());

        IEnumerator Grow()
        {
            while (true)
                for (int i = 0; i < steps.Length; i++)
                {
                    art.Picture = steps[i];
                    art.Rect.LocalScale = new Vector3(1.06f, .92f, 1);
                    art.Rect.ScaleTo(1, .3f).By(Eases.OutBack);
                    yield return Wait.Seconds(i < steps.Length - 1 ? StepTime : 3 * StepTime);
                }
        }
    }

    void ShowView(Sprite? view)
    {
        if (view != null)
            Kit.Surface(_thing, new FramedLook(view)).At(.5f, .5f, 0, 10, 656, 369);
    }

    void ShowPicture(Sprite? picture)
    {
        if (picture == null)
            return;
        var art = Kit.Art(_thing, picture, PictureSize).At(.5f, 0, 0, Foot - PictureSize + 20);
        art.Rect.SlideTo(art.Rect.AnchoredPosition + new Vector2(0, 22), 1.1f).By(Eases.InOutSine).Endless(backAndForth: true);
    }
}
