using System.Collections;
using System.Numerics;
using Mercavia.Engine;
using SkiaSharp;

namespace Mercavia;

/// <summary>
/// A thing as large as it goes, on a pier in the light of its grade. It shows what it is for: pawns hop, dice and emoji fly, houses and
/// money grow as on a board.
/// </summary>
public sealed class ItemStage : Component
{
    /// <summary>Of the ground. Pawns and what stands like them look out of it.</summary>
    public const float Width = 736,
        Height = 582;

    const float PierWidth = 500,
        PierTop = 308,
        /// <summary>Where things stand, from the top.</summary>
        Foot = PierTop + PierWidth / 2 * PierLook.Foot;

    /// <summary>At 1 a figure is 58 high. When it hops it stays below the plate that tells its grade.</summary>
    const float PawnSize = 3.6f;

    const float DieEdge = 74,
        ThrowWidth = 460;

    /// <summary>Pictures have a margin below what they show.</summary>
    const float PictureSize = 440,
        PictureFoot = 110,
        JumpHeight = 34,
        StyleSize = 620;

    /// <summary>Seconds between two steps of what grows, and between two hops.</summary>
    const float StepTime = .8f,
        HopTime = 2.4f;

    Surface _ground = null!,
        _pier = null!;
    SceneObject _thing = null!;
    RarityPlate _rarity = null!;
    Text? _count;

    public static ItemStage Add(SceneObject parent)
    {
        var stage = parent.AddRect("Stage").Add<ItemStage>();
        stage.Rect.Size = new(Width, Height);
        stage._ground = Kit.Surface(stage.Object, new PlateLook(default, Radius.Panel)).Fill();
        Kit.Surface(stage.Object, new GlowLook(SKColors.White.Faint(.85f))).At(.5f, .5f, 0, -30, 620, 620);
        stage._pier = Kit.Surface(stage.Object, new PierLook()).At(.5f, 0, 0, PierTop, PierWidth, PierWidth / 2);
        // Whoever hops before it covers it, and not it his face.
        stage._rarity = RarityPlate.Add(stage.Object).Place(20, 20);
        stage._thing = stage.Object.AddRect("Thing");
        stage._thing.Rect.Fill();
        return stage;
    }

    /// <param name="services">Know its pictures and pawns.</param>
    public void Show(IItemDefinition item, ItemRarity rarity, Entity services)
    {
        Clear(rarity);
        switch (item)
        {
            case CharacterDefinition character:
                ShowPawn(services.CharactersViewProvider.CreateUiCharacterView(item.ItemId, character.DefaultColor, UISource.Previews));
                break;
            case DiceDefinition dice:
                SelectedDicePreview.Add(_thing, DieEdge).At(.5f, 0, 0, Foot, 0, 0).SetDefinition(dice);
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
                // It has a pier of its own.
                _pier.Object.Active = false;
                ShowGrowing([.. Enumerable.Range(0, Treasure.Heights).Select(height => ItemPictures.Pile(money.MoneyType, height))]);
                break;
            case BoosterDefinition booster:
                ShowPicture(services.ResourceManager.Load<Sprite>(booster.PreviewInOfferPath));
                break;
            case BackgroundDefinition or BaseMapDefinition:
                _pier.Object.Active = false;
                ShowView(services.ResourceManager.Load<Sprite>(item.PreviewPath));
                break;
            default:
                ShowPicture(services.ResourceManager.Load<Sprite>(item.PreviewPath));
                break;
        }
    }

    /// <summary>Shows what has no definition, such as a prize.</summary>
    /// <param name="count">Tells more than one.</param>
    public void Show(Picture picture, ItemRarity rarity, int count = 1)
    {
        Clear(rarity);
        ShowPicture(picture.Load(World));
        ShowCount(count);
    }

    /// <summary>Tells how many there are; nothing for one.</summary>
    public void ShowCount(int count)
    {
        if (_count == null)
        {
            var plate = Kit.Surface(Object, new TileLook(Glaze.Shell, 34, Edge.Small, Gloss: false)).At(1, 0, -20, 20, 112, 68).Object;
            _count = Kit.Heading(plate).Aligned(Alignment.Center).Fill(8, 0, 8, Edge.Small);
        }
        _count.Content = $"×{count}";
        _count.Object.Parent!.Active = count > 1;
    }

    void Clear(ItemRarity rarity)
    {
        _pier.Object.Active = true;
        _count?.Object.Parent!.Active = false;
        _rarity.Show(rarity);
        _ground.Look = new TileLook(RarityPlate.GlazeOf(rarity), Radius.Panel, Edge.Button, Gloss: false, Shadow: false, Ornament: .14f);
        foreach (var before in _thing.Children.ToArray())
            before.Destroy();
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

    /// <summary>From one side to the other, again and again.</summary>
    void ShowThrow(EmojiDefinition emoji)
    {
        var air = _thing.AddRect("Air");
        air.Rect.Fill();
        RectTransform Point(float x) => air.AddRect("Point").Rect.At(.5f, 0, x, Foot - 40, 0, 0);
        new SmileShotController(emoji, air.Add<CanvasSprites>())
            .WithCycle(TimeSpan.FromSeconds(StepTime))
            .Play(new(Point(ThrowWidth / 2), Point(-ThrowWidth / 2)));
    }

    void ShowGrowing(Sprite[] steps)
    {
        var art = Kit.Art(_thing, steps[^1], StyleSize).At(.5f, 0, 0, Foot - StyleSize * .72f + (_pier.Object.Active ? 0 : 40));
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
            Kit.Surface(_thing, new FramedLook(view)).At(.5f, .5f, 0, 32, 688, 387);
    }

    /// <summary>It stands there, and jumps now and then.</summary>
    void ShowPicture(Sprite? picture)
    {
        if (picture == null)
            return;
        var art = Kit.Art(_thing, picture, PictureSize).At(.5f, 0, 0, Foot + PictureFoot - PictureSize);
        // Its feet stay where they are.
        var place = art.Rect.AnchoredPosition;
        art.StartRoutine(Jump());

        IEnumerator Jump()
        {
            while (true)
            {
                yield return Wait.Seconds(HopTime);
                art.Rect.SlideTo(place + new Vector2(0, JumpHeight), .18f).By(Eases.OutQuad);
                yield return Wait.Seconds(.18f);
                art.Rect.SlideTo(place, .16f).By(Eases.InQuad);
                yield return Wait.Seconds(.16f);
                art.Rect.LocalScale = new Vector3(1.05f, .93f, 1);
                art.Rect.ScaleTo(1, .3f).By(Eases.OutBack);
            }
        }
    }
}
