/*
 * Fills the versus window with sample players for a plain match, a match of two and a team match.
 * Show registers what the seats look up, makes the window, seats a player for each slot, and then
 * hands over the mode, the slots and the name of the map. Slots index the arrays of names and
 * colors, so they must lie between 0 and 3.
 */
using Mercavia.Engine;

namespace Mercavia.Gallery;

static class VersusShows
{
    static void Show(SceneObject root, GameModeSettings mode, params int[] slots)
    {
        string[] names = ["Marina", "Captain Kiko", "Marina", "Bartholomew the Wise"];
        PlayerColor[] colors = [PlayerColor.Red, PlayerColor.Blue, PlayerColor.Yellow, PlayerColor.Green];
        PlayerColor[] teams = [PlayerColor.Blue, PlayerColor.Blue2, PlayerColor.Red, PlayerColor.Red2];
        var context = new Stage(root).Serve().Context;
        context.AddSingle(() => root.World.Assets.Load<DiceSet>("DiceSet")!);
        // The lookup inside the lambda happens when the provider is asked for, not at this line.
        context.AddSingle<IPlayerAttributeProvider>(() => new PlayerAttributeProvider(context, context.Get<ICharactersViewProvider>()!));
        var services = new Entity(context);
        var view = root.World.Templates.Get(WindowNames.UIVersus)!.Instantiate<UIVersus>(root);
        // Slot 3 takes the dice at index 27, so the set must have at least 28 definitions or
        // ElementAt throws. In team mode slots 0 and 1 get the two blues, 2 and 3 the two reds.
        foreach (int slot in slots)
            view.ShowSeat(
                services,
                new RoomPlayerInfo
                {
                    SlotIndex = slot,
                    Id = $"{slot}",
                    NickName = names[slot],
                    IconId = $"character_01_0{slot + 1}",
                    DiceId = services.DiceSet.Definitions.ElementAt(slot * 9).ItemId,
                    IsBot = slot == 2,
                },
                (mode.ModeTwoWithTwo ? teams : colors)[slot]
            );
        // This changes the caller's object, so each showcase passes new settings. It comes before
        // UpdateGameMode, so the window gets the mode with the modification in it.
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
