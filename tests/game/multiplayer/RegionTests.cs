/*
 * Checks that a chosen region survives a restart of the game, and that region codes can be turned
 * into digits and back. Start builds a game on a given backend and data folder; as both outlive
 * the game, the next one must find what the last one left. The choice is read on two sides: by
 * Chosen from the client, and by ReadTags as segments from the backend.
 */
using Mercavia.Engine;
using Mercavia.Services;
using Mercavia.Tests.App;

namespace Mercavia.Tests.Multiplayer;

public class RegionTests
{
    /// <summary>Each run reaches some region, also when the player left the choice to the game: that must not become his choice.</summary>
    [Fact]
    public void A_choice_of_region_outlives_the_game_and_automatic_stays_automatic()
    {
        using var backend = new BackendService();
        using var folder = new DataFolder();
        // Each run must begin with what the one before it chose: Auto by default, then Asia, and
        // Auto again in the run after the loop.
        foreach (
            var (before, next) in new[] { (PvpRegionSetting.Auto, PvpRegionSetting.Asia), (PvpRegionSetting.Asia, PvpRegionSetting.Auto) }
        )
        {
            // Disposed at the end of the round, so the next Start is a real restart.
            using var run = Start(backend, folder);
            Assert.Equal(before, Chosen(run));
            // Also who never chose is known by it.
            run.Until(() => ReadTags(run).Contains($"{before}Selected"));
            run.World.Do(() => run.Services.LobbyUIManager.Show(new GameOptions()));
            run.World.Do(() => run.Services.LobbyUIManager.ShowWindow(LogicAtomWindowLobby.WndSelectServer));
            run.Until(() => !run.Services.UIRoot.IsSpinnerVisible);
            // The views stand in the order of RegionDefs, so the index there picks the row; a
            // missing region gives −1 and ElementAt throws.
            run.World.Do(() =>
                run
                    .World.Scenes.Top.SelectMany(root => root.GetAllInChildren<SelectServerRegionView>())
                    .ElementAt(PhotonPvpRegionSettingRepository.RegionDefs.ToList().FindIndex(region => region.Id == next))
                    .Choice.Click()
            );
            // The spinner outlasts the click, so both are awaited before the region code is read.
            run.Until(() => Chosen(run) == next && !run.Services.UIRoot.IsSpinnerVisible);
            if (next == PvpRegionSetting.Asia)
                Assert.Equal("asia", run.Services.RealtimeMultiplayerBackend.CurrentRegionCode);
        }
        using var last = Start(backend, folder);
        Assert.Equal(PvpRegionSetting.Auto, Chosen(last));
        string chosen = ReadTags(last).First();
        last.Until(() => last.Services.PlayerSegmentsService.IsPlayerInSegmentByName(chosen));
    }

    static GameRun Start(BackendService backend, DataFolder folder)
    {
        var run = new GameRun(new BackendLine(backend), dataFolder: folder.Path);
        run.Until(() => run.IsReady && run.Services.RealtimeMultiplayerBackend.IsInsideLobby);
        return run;
    }

    /// <summary>
    /// Asks the backend again at each call and blocks for the reply, so polling it sees fresh tags.
    /// </summary>
    static IEnumerable<string> ReadTags(GameRun run) =>
        run.Context.Get<BackendClient>()!.Send(new GetPlayerSegments()).Result.Value!.Select(segment => segment.Name);

    static PvpRegionSetting? Chosen(GameRun run) => run.Services.PvpRegionSettingProvider.SelectedRegionSettingDef?.Id;

    [Fact]
    public void Regions_are_told_by_a_digit()
    {
        foreach (string code in PhotonPvpRegionSettingRepository.TotalRegionFlags)
            Assert.Equal(code, TempPvpRegionCodeService.ParseTempRegionCode(TempPvpRegionCodeService.ConvertToDigit(code)));
        // An unknown region becomes "-1" without an exception, while reading back "4" throws.
        Assert.Equal("-1", TempPvpRegionCodeService.ConvertToDigit("moon"));
        Assert.Throws<FormatException>(() => TempPvpRegionCodeService.ParseTempRegionCode("4"));
    }
}
