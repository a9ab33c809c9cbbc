/*
 * Builds the profile window: the stage with the trophy plate on it, a row of doors below, and a
 * column about the person on the right. Build makes the view and hands the rest to AddDoors and
 * AddPerson, which store the parts that change later in the view's fields. Every button that leads
 * to another window goes into _doors under its event source; binding, hiding and disabling all
 * find it by that key.
 */
using Mercavia.Engine;
using SkiaSharp;

namespace Mercavia;

partial class UIPlayerProfileView
{
    /// <summary>
    /// The stage has the very size that ProfileStage is drawn for, so its scale here is 1 both
    /// ways.
    /// </summary>
    const float StageWidth = 1280,
        StageHeight = 746,
        DoorHeight = 146,
        Width = 520,
        LineHeight = 104;

    [Template(WindowNames.UIPlayerProfileWindow)]
    static void Build(SceneObject root)
    {
        var view = root.Add<UIPlayerProfileView>().Center();
        root.Add<Entrance>();
        root.Add(new NavigationMap { SaveLastSelectedElement = true });
        view.Stage = ProfileStage.Add(root, StageWidth, StageHeight).Place(Space.Screen, 136);
        view.Trophy = TrophyPlate.Add(root).Place(Space.Screen + 36, 166);
        // A clear sheet over the plate that makes all of it one button, whatever the plate shows
        // at the moment.
        var change = view.Trophy.Object.AddRect("Change");
        // The plate lines up its own parts only.
        change.Add<LayoutElement>().Ignored = true;
        change.Rect.Fill();
        change.Add<HitArea>();
        change.Add<FocusMark>().Radius = Radius.Button;
        view._trophyButton = change.Add<Button>();
        view.AddDoors(root);
        view.AddPerson(root);
    }

    void AddDoors(SceneObject root)
    {
        var doors = root.AddRect("Doors");
        // The stage ends at 136 + 746 = 882, which leaves 24 above this row. The row ends at 906 +
        // 146 = 1052, level with the panel on the right.
        var row = doors.Add<RowLayout>().Place(Space.Screen, 906, StageWidth, DoorHeight);
        (row.Spacing, row.StretchesWidth, row.StretchesHeight) = (Space.Normal, true, true);
        (EventSource Control, Phrase Name, Picture Art)[] all =
        [
            (EventSource.WndPlayerProfileSelectCharacterBtn, Locales.GameUI.ProfileBtnCharacters, Emoji.Panda),
            (EventSource.WndPlayerProfileChooseDiceBtn, Locales.GameUI.ProfileBtnChoicedices, Emoji.GameDie),
            (EventSource.WndPlayerProfileBucket, Locales.GameCommon.EmojiTxtSmiles, Emoji.StarStruck),
            (EventSource.WndPlayerProfileOpenBoardBackgroundBtn, Locales.GameUI.ProfileBtnBackground, Emoji.ArtistPalette),
            (EventSource.WndPlayerProfileOpenInventoryBtn, Locales.GameUI.ProfileBtnInventory, Emoji.Luggage),
            (EventSource.WndPlayerProfileAchievementsBtn, Locales.GameUI.ProfileBtnAchievements, Emoji.Trophy),
            (EventSource.WndPlayerProfileLeaderBoardBtn, Locales.GameUI.ProfileBtnLeaderboard, Emoji.StPlaceMedal1),
        ];
        // A door added here also needs its line in the controller's Doors, which gives it a window
        // to open.
        foreach (var (control, name, art) in all)
            _doors[control] = Kit.ArtButton(doors, art, name);
    }

    void AddPerson(SceneObject root)
    {
        // Less the padding of 20 on both sides, 560 leaves the 520 of Width. The six parts are 786
        // high together, and with the padding 90 remain for the five gaps between them.
        var panel = Kit.Panel(root).Place(1332, 136, 560, 916).Object;
        var column = panel.Add<ColumnLayout>();
        (column.Spacing, column.Padding, column.Alignment) = (Space.Normal, new Padding(20), Alignment.Upper);

        var own = PlayerColor.Blue.Glaze();
        var head = Kit.Surface(panel, new TileLook(own, Radius.Button, Edge.Small, Gloss: false, Ornament: .12f)).Sized(Width, 250).Object;
        // Its middle, at 115 and 121, lies behind that of the avatar, at 112 and 120. It is mere
        // decoration and must not catch the pointer.
        Kit.Surface(head, new GlowLook(SKColors.White.Faint(.5f))).Place(-30, -24, 290, 290).TakesHits = false;
        AvatarPlaceholder = Kit.Avatar(head, own, default, 176).Place(24, 32);
        _playerName = Kit.Title(head).On(own).Beside().Place(224, 68, 280, 54);
        // Players choose their names themselves, so tags in them are not to be taken for
        // formatting.
        _playerName.Tags = false;
        _wonGames = Kit.Text(head, TextStyle.Strong).Toned(SKColors.White).Beside().Place(225, 124, 280, 36);

        var number = Kit.Hollow(panel, Radius.Button).Sized(Width, LineHeight).Object;
        Kit.Label(number, new LocaleKey("profile_txt_number")).Beside().Place(24, 16, 380, 28);
        _profileID = Kit.Text(number, TextStyle.Name).Beside().Place(24, 46, 396, 40);
        // It starts at 520 − 18 − 68 = 434, just clear of the number, which may reach 420.
        _copyProfileIdButton = Kit.IconButton(number, Glaze.Sea, Symbol.CopyFill, 68).At(1, .5f, -18, 0);

        var region = Kit.Hollow(panel, Radius.Button).Sized(Width, LineHeight).Object;
        Kit.Art(region, Emoji.GlobeShowingEuropeAfrica, 72).At(0, .5f, 20, 0);
        Kit.Label(region, Locales.GameUI.ProfileTxtRegion).Beside().Place(112, 16, 200, 28);
        _regionCode = Kit.Text(region, TextStyle.Name).Beside().Place(112, 46, 210, 40);
        // ShowDoor hides the parent of this button to remove the whole line, so the button must
        // stay directly in region.
        _doors[EventSource.WndPlayerProfileSelectServer] = Kit.Button(region, Glaze.Shell, new LocaleKey("profile_btn_change"))
            .At(1, .5f, -18, -2, 164, 68);

        AddDoor(
            panel,
            EventSource.WndPlayerProfileBalanceHistoryButton,
            Emoji.Scroll,
            Locales.GameUI.ProfileTxtBalanceHistory,
            "profile_txt_history_line"
        );
        AddDoor(
            panel,
            EventSource.WndPlayerProfilePublicProfileButton,
            Emoji.Mirror,
            Locales.GameUI.ViralityTxtPublicProfile,
            "profile_txt_public_line"
        );
        // The caption speaks of settings, but the key is the avatar's, and the controller opens
        // the choice of avatars for it.
        _doors[EventSource.WndPlayerProfileSelectAvatar] = Kit.Button(
                panel,
                Glaze.Sun,
                Locales.GameUI.ProfileBtnSettings,
                Symbol.PencilSimpleFill
            )
            .Sized(Width, 120);
    }

    /// <summary>
    /// Makes a wide door for the column, with a picture, a name and a line of explanation. Both
    /// texts end at 112 + 340 = 452, before the arrow that starts at 468.
    /// </summary>
    void AddDoor(SceneObject panel, EventSource control, Picture art, Phrase name, LocaleKey line)
    {
        var door = _doors[control] = Kit.Tile(panel, Glaze.Shell).Sized(Width, LineHeight);
        (door.Skin.Radius, door.Skin.Gloss) = (Radius.Button, false);
        Kit.Art(door.Face, art, 72).At(0, .5f, 20, 0);
        Kit.Text(door.Face, TextStyle.Name, name).Beside().Place(112, 12, 340, 40);
        Kit.Text(door.Face, TextStyle.Small, line).Beside().Place(112, 52, 340, 30);
        Kit.Icon(door.Face, Symbol.CaretRightBold, 32, Ink.Idle).At(1, .5f, -20, 0);
    }
}
