/*
 * Builds the panels for the four corners of the screen and all that stands beside them. Build
 * makes the layers from back to front, then the avatar and the body with name, money and time bar;
 * AddSide adds keys, dice places, the change of money, the speech bubble and the dice sum. Right
 * and left panels mirror each other. The other part of the class fills and shows these pieces
 * through the fields set here, so they must all be set before it is used.
 */
using System.Numerics;
using Mercavia.Engine;
using SkiaSharp;

namespace Mercavia;

partial class PlayerView
{
    public const float Width = 404,
        Height = 122;

    /// <summary>Room for name, sum and time bar, and their distance from the panel's inner edge.</summary>
    const float BarWidth = 256,
        Margin = 20;

    const float AvatarSize = 100;

    /// <summary>Builds the panels of a whole table, hidden, in the order of the places: round the screen from this client's own player.</summary>
    public static IReadOnlyList<PlayerView> BuildAll(SceneObject parent)
    {
        // The index is the player's PlaceInView, by which the factory picks a panel: 0 is bottom
        // right, 1 bottom left, 2 top left, 3 top right. Another order would seat players in the
        // wrong corners.
        PlayerView[] panels =
        [
            Build(parent, PlayerViewPositionType.BottomRight),
            Build(parent, PlayerViewPositionType.BottomLeft),
            Build(parent, PlayerViewPositionType.TopLeft),
            Build(parent, PlayerViewPositionType.TopRight),
        ];
        // PlayerPanelController shows a panel once it has filled it, so places without a player
        // stay hidden.
        foreach (var panel in panels)
            panel.Object.Active = false;
        return panels;
    }

    /// <summary>Builds the panel of a corner: its avatar looks outward, what belongs to it besides stands on its inner side.</summary>
    public static PlayerView Build(SceneObject parent, PlayerViewPositionType corner)
    {
        var root = parent.AddRect(corner.ToString());
        var view = root.Add<PlayerView>();
        view.PlayerViewPositionType = corner;
        bool right = corner is PlayerViewPositionType.BottomRight or PlayerViewPositionType.TopRight;
        bool top = corner is PlayerViewPositionType.TopLeft or PlayerViewPositionType.TopRight;
        // Anchored to its own corner and moved 24 inwards on both axes, which needs a minus at the
        // right and at the bottom.
        root.Rect.At(right ? 1 : 0, top ? 0 : 1, right ? -24 : 24, top ? 24 : -24, Width, Height);

        // Adds a layer over the whole panel that lets hits through. Later calls lie above earlier
        // ones, so the tile hides the inner half of the light; a null look is for Dress to set.
        Surface Cover(Look? look)
        {
            var cover = Kit.Surface(root, look!).Fill();
            cover.TakesHits = false;
            return cover;
        }
        view._light = Cover(new TurnLightLook());
        view._tile = Cover(null);
        view._border = Cover(new PlateLook(SKColors.Transparent, Radius.Panel, SKColors.White, 4));
        view._border.Fill(-2, -2, -2, -2);
        view._avatar = Kit.Avatar(root, Glaze.Slate, default, AvatarSize).At(right ? 1 : 0, 0, right ? -12 : 12, 9);

        var body = root.AddRect("Body");
        // The body keeps clear of the avatar: on the left it spans 128 to 384 with the avatar
        // ending at 112, on the right 20 to 276 with the avatar from 292.
        body.Rect.Place(right ? Margin : Width - BarWidth - Margin, 0, BarWidth, Height);
        view._sign = Kit.Icon(body, default, 24).Place(0, 16, 24, 24);
        view._name = Kit.Text(body, TextStyle.Strong).Place(32, 12, BarWidth - 34, 32);
        (view._name.Tags, view._name.KeepsSide) = (false, true);
        view._tag = view._name.Object.Add<RepeatedTagsFixer>();
        // The panels of the pause repeat those of the match.
        view._tag.GroupId = parent.Name;
        view._plate = Kit.Surface(body, new PlateLook(Paper.Warm)).Place(0, 47, BarWidth, 52);
        view._plate.TakesHits = false;
        // Begins at 94, while the full plate reaches 47 + 52 = 99. ArrangePlate therefore cuts the
        // plate to 42 while the bar shows, so that it ends at 89.
        view._bar = Kit.Progress(body, Glaze.Sun).Place(0, 94, BarWidth, 18);

        // Shares the plate with the bankrupt text; ActivateBankruptIndicator shows one and hides
        // the other.
        var wealth = view._wealth = view._plate.Object.AddRect("Wealth");
        wealth.Rect.Fill();
        Kit.Icon(wealth, Symbol.MoneyWavyFill, 30, Glaze.Leaf.Base).At(0, .5f, 11, 0);
        view._money = Kit.Text(wealth, TextStyle.Heading).Aligned(Alignment.Right).Fill(48, 0, 16, 0);
        view._bankruptIndicator = Kit.Text(
                view._plate.Object,
                TextStyle.Name with
                {
                    Color = Glaze.Coral.Edge,
                },
                Locales.GameCommon.AvatarTxtBankrupt
            )
            .Aligned(Alignment.Center)
            .Fill(12, 0, 12, 0)
            .Object;

        // Smiles cover its sign.
        view._avatar.IsBot = true;
        view._smile = view._avatar.Object.AddRect("Smile").Add<Image>();
        view._smile.Rect.At(.5f, .5f, 0, 0, 132, 132);
        view._smile.TakesHits = false;
        view.SetSmile(0, 0);

        // ThrowSmilePoint looks this object up by its name, so the two must change together.
        var target = view._avatar.Object.AddRect("Throw");
        target.Rect.At(.5f, .5f, 0, 0, AvatarSize, AvatarSize);
        var button = target.AddRect("Button");
        button.Rect.Fill();
        button.Add<HitArea>();
        view._throwEmojiButton = button.Add<Button>();
        button.Add<FocusMark>().Radius = Radius.Button;
        // Stays off until ClearBind gives it an action. Only the button is hidden, not the target
        // round it, which also marks where things land.
        button.Active = false;

        view.AddSide(root, right, top);
        // Needs light, border, bar and plate to exist. With no turn and no time it hides the first
        // three and gives the plate its full height.
        view.ShowTurn();
        // The bot sign was on only while the smile was added; whether it shows is now up to
        // ActivateBotIndicator.
        view._avatar.IsBot = view._bankruptIndicator.Active = false;
        return view;
    }

    /// <summary>What stands beside the panel: keys towards the middle of the screen, dice along the edge.</summary>
    void AddSide(SceneObject root, bool right, bool top)
    {
        // The inner edge is x = 0 of a right panel and x = 1 of a left one; multiplying a distance
        // by way leads from there towards the middle of the screen.
        float inner = right ? 0 : 1,
            way = right ? -1 : 1;
        Keys = PlayerViewAdditionalElementsHolder.Build(root, right);
        Keys.Rect.At(inner, top ? 1 : 0, 0, top ? 12 : -12, 0, PlayerViewAdditionalElementsHolder.Height, new Vector2(inner, top ? 1 : 0));
        DicesThrowTarget =
        [
            .. Enumerable
                .Range(0, 2)
                .Select(die =>
                {
                    var place = root.AddRect("Die");
                    // The middles lie 56 and 132 from the inner edge, for a right panel at -56 and
                    // -132.
                    return place.Rect.At(inner, .5f, way * (56 + 76 * die), 0, 84, 84, new Vector2(.5f));
                }),
        ];
        // Spans 16 to 184 from the edge, where the dice lie too; ShowChange moves it up or down
        // when they are there.
        _changeTile = Kit.Surface(root, null!).At(inner, .5f, way * 100, 0, 168, 56);
        _changeTile.Rect.Pivot = new Vector2(.5f);
        _changeTile.TakesHits = false;
        _change = Kit.Text(_changeTile.Object, TextStyle.Name with { Weight = Weight.Black })
            .Aligned(Alignment.Center)
            .Fill(10, 0, 12, Edge.Small);
        _changeTile.Object.Active = false;
        // Its words begin a little way off.
        var speech = root.AddRect("Speech");
        speech.Rect.At(inner, .5f, way * -28, 0, 0, 0);
        _hint = RectBubble.AddTo(speech);
        HideHintBubble();
        // Its middle is 214 from the edge, beyond the second die. The text's parent is this plate,
        // which ShowDiceSumText and HideDiceSumText switch, so the text must stay its direct
        // child.
        var sum = Kit.Plate(root, .8f).At(inner, .5f, way * 214, 0, 84, 64);
        sum.Rect.Pivot = new Vector2(.5f);
        _diceSum = Kit.Text(sum.Object, TextStyle.Title with { Color = SKColors.White }).Aligned(Alignment.Center).Fill(8, 0, 8, 0);
        sum.Object.Active = false;
    }

    /// <summary>The sum makes room for the time bar.</summary>
    void ArrangePlate(bool hasBar) => _plate.Rect.Place(0, 47, BarWidth, hasBar ? 42 : 52);

    /// <summary>The light round the panel of whoever has the turn.</summary>
    sealed record TurnLightLook : Look
    {
        /// <summary>
        /// Half of the stroke, 8, lies outside the panel, and a blur of sigma 10 fades out over
        /// about 30 more: 38 fits within 40.
        /// </summary>
        public override float Reach => 40;

        public override void Draw(SKCanvas canvas, SKRect area)
        {
            using var light = Brush.Stroke(SKColors.White.Faint(.85f), 16);
            light.MaskFilter = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, 10);
            canvas.DrawRoundRect(area, Radius.Panel, Radius.Panel, light);
        }
    }
}
