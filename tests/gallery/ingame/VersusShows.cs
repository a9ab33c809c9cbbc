using Mercavia.Engine;

namespace Mercavia.Gallery;

static class VersusShows
{
    static void Show(SceneObject root, GameModeSettings mode, params int[] slots)
    {
        string[] names = ["Marina", "Captain Kiko", "Old Tobias", "Professor Bartholomew van der Something"],
            figures = ["panda", "frog", "bear", "unicorn"];
        PlayerColor[] colors = [PlayerColor.Red, PlayerColor.Blue, PlayerColor.Yellow, PlayerColor.Green];
        PlayerColor[] teams = [PlayerColor.Blue, PlayerColor.Blue2, PlayerColor.Red, PlayerColor.Red2];
        root.World.Drawing.SetLayers(DrawingLayers.All);
        root.Get<Canvas>()!.Layer = DrawingLayers.UI;
        BoardPictures.AddTo(root.World);
        ItemPictures.AddTo(root.World);
        root.World.Templates.AddFrom(typeof(UIVersus).Assembly);
        var dice = root.World.Assets.Load<DiceSet>("DiceSet")!.Definitions.ToArray();
        var view = root.World.Templates.Get(WindowNames.UIVersus)!.Instantiate<UIVersus>(root);
        foreach (int slot in slots)
        {
            Pawns.Add(root.World, figures[slot], figures[slot]);
            var pawn = root.World.Templates.Get(figures[slot])!.Instantiate(root.World).Get<ICharacterView>()!;
            var color = (mode.ModeTwoWithTwo ? teams : colors)[slot];
            pawn.Setup(color, isUi: true);
            var avatar = view.ShowSeat(
                slot,
                new RoomPlayerInfo
                {
                    Id = $"{slot}",
                    NickName = names[slot],
                    IsBot = slot == 2,
                },
                color,
                root.World.Assets.Load<Sprite>(dice[slot * 9].PreviewPath)!,
                pawn
            );
            avatar.Figure = Picture.Named(figures[slot]);
        }
        mode.AddModification(ModificationConstants.MoneyModName, "MoneyForWait");
        view.UpdateGameMode(mode);
        view.UpdateByPlayerIndexes(slots);
        view.UpdateMapNameRxLocale(Localization.GetRxLocale("createroom_txt_header"));
    }

    [Showcase("ingame-versus")]
    static void Four(SceneObject root) => Show(root, new GameModeSettings(), 0, 1, 2, 3);

    [Showcase("ingame-versus-two")]
    static void Two(SceneObject root) =>
        Show(
            root,
            new GameModeSettings
            {
                BetValue = 25_000,
                TimeMode = GameTimeMode.QuickGame,
                GadgetsMode = GadgetsMode.NoGadgets,
            },
            0,
            1
        );

    [Showcase("ingame-versus-team")]
    static void Team(SceneObject root) => Show(root, new GameModeSettings { ModeTwoWithTwo = true }, 0, 1, 2, 3);
}
