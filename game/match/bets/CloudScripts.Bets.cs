/*
 * Describes the backend calls around a bet, from asking for the stake to storing the result. Every
 * access builds a new object, so BetManager can add payload, retries and handlers to one call
 * without touching another.
 */
using Mercavia.Services;

namespace Mercavia;

public static partial class CloudScripts
{
    public static CloudScript CancelReadyToStartV2 => new("cancelReadyToStartV2");
    public static CloudScript<FinishGameRequest, FinishGameResponse> FinishGameV2 => new("finishGameV2");
    public static CloudScript<string, bool> IsForHonour => new("isForHonour");
    public static CloudScript<GameInfo, GameInfo> ReadyToStartV3 => new("readyToStartV3");
    /// <summary>
    /// Takes text: BetManager turns the result into JSON before it hands it over.
    /// </summary>
    public static CloudScript<string, Nothing> SaveGameFinishData => new("saveGameFinishData");
    public static CloudScript<StartGameInfo, Nothing> SetGameStartInfo => new("SetGameStartInfo");
    public static CloudScript<MissedGame> TellMissedGame => new("tellMissedGame");
    public static CloudScript<StartGameInfo, Nothing> StartGameV2 => new("startGameV2");
    public static CloudScript<StartGameInfo, Nothing> StartGameV2NoBet => new("startGameV2NoBet");
}
