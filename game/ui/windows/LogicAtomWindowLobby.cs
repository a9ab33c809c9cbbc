/*
 * Gives each menu window a fixed number and hangs on many of them the traits that hold whenever
 * they open. UIManager keeps its controllers and its open windows under these ids, and
 * LobbyWindowAttribute ties a controller class to one of them. AddWindows sorts by id, so the
 * numbers also set the order in which controllers are made. Flags such as Silent and Lobby are
 * joined with |, while Title, Sound and Door are named arguments.
 */
using static Mercavia.WindowTraits;

namespace Mercavia;

/// <summary>The windows of the menus, and what each of them is.</summary>
public enum LogicAtomWindowLobby
{
    /// <summary>
    /// Zero is what default(LogicAtomWindowLobby) gives, so an id that was never set reads as this
    /// member and not as a real window.
    /// </summary>
    [Traits(Silent)]
    Undefined = 0,

    [Traits(Silent)]
    WndSplash = 1,

    [Traits(Silent)]
    WndConnecting = 2,

    /// <summary>
    /// IsCovered leaves out a window whose GetTitle() isn't empty, so a title tells a screen from
    /// something that can lie over one.
    /// </summary>
    [Traits(Silent, Title = "mainmenu_txt_header")]
    WndMainMenu = 3,
    InvestorPass = 4,

    [Traits(Silent | MeetsMatch | Lasting)]
    WndTopPanel = 5,
    WndRules = 6,

    [Traits(Silent)]
    WndBackground = 7,
    WndChipsStore = 8,

    [Traits(Silent, Title = "store_txt_header")]
    WndStore = 9,

    [Traits(Silent)]
    WndSinglePlayer = 10,
    WndDailyBonus = 11,
    WndOptions = 12,

    /// <summary>
    /// Door takes another member of this enum. Enum members are constants, so an attribute may name
    /// one declared further down, here 16.
    /// </summary>
    [Traits(Silent, Title = "achievements_txt_header", Door = WndPlayerProfile)]
    WndHallOfFame = 13,
    WndDailyTasks = 14,

    [Traits(Silent, Title = "leaderboard_txt_header")]
    WndLeaderBoard = 15,

    [Traits(Silent, Title = "profile_txt_header")]
    WndPlayerProfile = 16,

    [Traits(MeetsMatch | Lasting)]
    WndModalDialog = 17,
    /// <summary>
    /// The value 18 is skipped. Each number is written out, so adding or removing a member doesn't
    /// shift the others.
    /// </summary>
    WndSelectAchievement = 19,

    [Traits(Lobby | Silent | MeetsMatch, Title = "createroom_txt_2x2")]
    WndWithBetAndFriend = 20,

    [Traits(Silent | MeetsMatch)]
    WndSocialPanel = 21,

    [Traits(Lobby | Silent | MeetsMatch, Title = "lobby_nobet_txt_header")]
    WndWithoutBet = 22,
    WndSubmitRoomKey = 23,
    WndSelectDice = 24,

    [Traits(Silent, Title = "inventory_txt_header")]
    WndInventory = 26,
    WndLootBox = 27,

    [Traits(Silent, Title = "characters_txt_header", Door = WndPlayerProfile)]
    WndChooseCharacter = 28,
    WndFilters = 29,

    /// <summary>
    /// Window.Sound asks GetSound() for the id, but it is virtual, so a controller may answer with
    /// another sound.
    /// </summary>
    [Traits(Sound = Sounds.FortuneOpenReward)]
    WndChestContent = 30,

    [Traits(Silent, Title = "choicedices_txt_header", Door = WndPlayerProfile)]
    WndChooseDice = 31,

    [Traits(Silent | MeetsMatch | Lasting)]
    WndVersus = 32,
    WndExchangeCard = 33,

    [Traits(Silent, Title = "tournament_txt_header")]
    WndTournament = 34,
    WndTournamentReward = 35,

    [Traits(Lobby | Silent | MeetsMatch, Title = "lobby_bet_txt_header")]
    WndWithBetSolo = 36,
    WndDebugReplay = 37,
    WndNotifications = 38,
    WndExchange = 39,

    /// <summary>
    /// Shares its title with WndTournament and names that window as its Door: a title doesn't
    /// identify a window, only the id does.
    /// </summary>
    [Traits(Lobby | MeetsMatch, Title = "tournament_txt_header", Door = WndTournament)]
    WndTournamentMatch = 40,
    WndCredits = 41,
    WndLinkAccountOptions = 42,
    WndLinkAccountGenerate = 43,
    WndLinkAccountSubmit = 44,
    WndLinkAccountConfirm = 45,
    WndLinkAccounFinished = 46,
    WndBoostersStore = 47,
    WndSelectAvatar = 48,
    WndRateGame = 49,
    PossibleUpdateInfo = 50,

    [Traits(Title = "emoji_txt_smiles", Door = WndPlayerProfile)]
    WndChooseSmile3D = 51,
    WndCinemaStore = 52,
    WndSelectServer = 54,
    WndGoldStore = 55,
    WndSignInWithApple = 56,
    WndThisIDAlreadyExists = 57,
    WndJoinUs = 58,

    [Traits(Silent, Title = "background_txt_header_all")]
    WndBoardBackgrounds = 60,

    [Traits(Silent)]
    WndMapSelection = 61,
    WndRateUsFeedback = 62,
    WndRateUsRecall5 = 63,
    WndOffer = 64,
    WndControlMenuPC = 65,
    WndDebugCheats = 66,
    WndReportPlayer = 67,
    WndSendLog = 68,
    WndDeleteAccount = 69,

    [Traits(Title = "map_customization_window_txt_header_all", Door = WndPlayerProfile)]
    WndMapCustomization = 70,
    WndStackContentPreview = 71,
    UIItemsPreview = 72,
    WndDailyRewardsSchedule = 74,

    [Traits(Editor, Title = "editor_choose_txt_header")]
    WndMapEditor = 75,
    WndCardPreview = 76,

    [Traits(Title = "editor_load_txt_header")]
    WndMapEditorLoadMap = 77,
    WndMapEditorLoadPreset = 78,
    WndPublicPlayerProfile = 79,
    WndPublicPlayerProfileSettings = 80,
    WndAddFriendWithId = 81,

    [Traits(ComesBack, Title = "fortune_roulette_txt_header")]
    WndMainMenuFortuneRoulette = 82,

    [Traits(ComesBack, Title = "tournament_roulette_txt_header", Door = WndTournament)]
    WndTournamentRoulette = 83,

    [Traits(Sound = Sounds.FortuneOpenReward)]
    WndFortuneRouletteReward = 84,
    WndFortuneRouletteRewardsSchedule = 85,
    WndLootboxInstructions = 86,
    WndExchangeSkinsForTournamentRouletteSpins = 87,
    WndExchangeLootboxesForFortuneRouletteSpins = 88,
    WndEnterPromocode = 89,

    /// <summary>
    /// Carries the same traits as WndModalDialog (17) and WndModalDialogGreen (91); a change to one
    /// sets it apart from the other two.
    /// </summary>
    [Traits(MeetsMatch | Lasting)]
    WndModalDialogRed = 90,

    [Traits(MeetsMatch | Lasting)]
    WndModalDialogGreen = 91,
    WndPublishMapToSteamWorkshop = 92,
    WndMapQuickSettings = 93,

    [Traits(Editor, Title = "editor_choose_txt_header")]
    WndDevTournamentMapEditor = 94,

    [Traits(Title = "editor_load_txt_header")]
    WndDevTournamentLoadMap = 95,

    WndBalanceHistory = 96,
    WndStackContentLootboxPreview = 97,
    WndItemPreview = 98,
    WndObeliskPreview = 99,
    WndAppleRestoreAccountAfterTransferWindow = 100,

    [Traits(Lobby | Silent | MeetsMatch, Title = "leagues_txt_header")]
    WndLeaguesLobby = 101,

    [Traits(Title = "capitalist_roulette_txt_header")]
    WndCapitalistRoulette = 102,
    WndRecentGameResult = 103,

    /// <summary>
    /// Has the highest value, so AddWindows makes a controller for it after those of the other ids.
    /// </summary>
    [Traits(Silent)]
    WndLootboxOpening = 110,
}
