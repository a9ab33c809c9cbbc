using Mercavia.Engine;

namespace Mercavia;

/// <summary>Sets the player's stake aside while he looks for a match, and gives it back when none comes of it.</summary>
public sealed class BetManager(IContext context) : Entity(context)
{
    int _searches;

    /// <summary>Tells whether the stake of the last search is set aside.</summary>
    public event Action<bool>? BetConfirmed;

    public void ReadyToStart(GameModeSettings search)
    {
        int number = ++_searches;
        void Answer(bool isSetAside)
        {
            if (number == _searches)
                BetConfirmed.Raise(World, isSetAside);
        }
        GameService.ExecuteCloudScript(
            CloudScripts
                .ReadyToStartV3.WithPayload(GetGameInfo(search, search.GadgetsMode != GadgetsMode.NoGadgets))
                .OnSuccess(answer => Answer(answer.Length > 0))
                .OnFailure(() => Answer(false))
        );
    }

    /// <summary>Nothing came of the search. Also good when there was none.</summary>
    public void CancelReadyToStart()
    {
        _searches++;
        GameService.ExecuteCloudScript(CloudScripts.CancelReadyToStartV2.MakeSeveralAttempts());
    }

    static Dictionary<string, object> GetGameInfo(GameModeSettings mode, object gadgets)
    {
        var info = new Dictionary<string, object>
        {
            ["gameSettings"] = new Dictionary<string, object>
            {
                ["TimeMode"] = $"{mode.TimeMode}",
                ["ModeTwoWithTwo"] = mode.ModeTwoWithTwo,
                ["ModeWithGadgets"] = gadgets,
                ["ModeTournament"] = mode.Tournament,
                ["ModeLeague"] = mode.League,
            },
        };
        if (!mode.Tournament)
            info["bet"] = new Dictionary<string, object> { ["currency"] = VirtualCurrency.Chips.ID, ["amount"] = mode.BetValue };
        return info;
    }
}
