/*
 * Holds a fixed set of named unsigned numbers and keeps them in step with copies in the player's
 * data at the backend. ProcessDataFromPlayfabResult merges an answer into the numbers and sends
 * back those it lacked. Other methods send one number, send all, or reset the copies to 0. Bulk
 * writes go through Save, single ones through the client, and neither sends anything while nobody
 * is signed in. Texts are written and parsed with the invariant culture, so the device's language
 * doesn't matter.
 */
using System.Globalization;
using Mercavia.Services;

namespace Mercavia;

/// <summary>Numbers of the player's that this device keeps, and the backend has a copy of.</summary>
public sealed class BasicGameStats : Entity
{
    /// <summary>
    /// Each name is also the key at the backend. Names have to be unique, since ToDictionary throws
    /// on a duplicate, and "firstTime" has to stay, since SaveSpecificDataToPlayfab looks it up
    /// with First.
    /// </summary>
    readonly SecuredValueAsPlayerData[] _all;

    public BasicGameStats(IContext context)
        : base(context) =>
        _all = [
            Make("hasUnviewedItems"),
            Make("gamesPlayed"),
            Make("gamesWon"),
            Make("gamesEnded"),
            Make("firstTime", 1),
            Make("winsLineMonopoly"),
            Make("winsTripleMonopoly"),
            Make("winsResortMonopoly"),
            Make("winsEnemiesBankrupt"),
            Make("travelsDone"),
            Make("blackoutsDone"),
            Make("escapedJailFirstTry"),
            Make("highestRentMultiplier"),
            Make("threePairsInRowDone"),
            Make("chipsMaximumEver", 5000),
            Make("selectedDiceId"),
        ];

    BackendClient Client => Context.Get<BackendClient>()!;

    public IReadOnlyList<SecuredValueAsPlayerData> GetAllVauesList() => _all;

    /// <summary>Takes what the backend has over, and sends what it lacks.</summary>
    public void ProcessDataFromPlayfabResult(IReadOnlyDictionary<string, string>? resultData)
    {
        // Null and empty answers end here, so the numbers stay as they are and nothing is sent in
        // return.
        if (resultData is not { Count: > 0 })
        {
            Log.Info("No user data available");
            return;
        }
        Log.Info($"Got playfab user data {resultData.Count}");
        var missing = new Dictionary<string, string?>();
        // Three cases: a number that the answer lacks is queued with its present value, a readable
        // one is taken over with autosave disabled, and an unreadable one is left alone on both
        // sides. With "12" the number becomes 12; with "-1" TryParse fails and it keeps its value.
        foreach (var number in _all)
            if (!resultData.TryGetValue(number.GetName(), out string? text))
                missing[number.GetName()] = number.Get().ToString(CultureInfo.InvariantCulture);
            else if (uint.TryParse(text, CultureInfo.InvariantCulture, out uint value))
                number.Set(value, disableAutosave: true);
        Save(missing, true);
        Log.Info("Loaded online user data");
    }

    /// <summary>Sends one number, again and again while the backend is too busy. As long as the player is new, it sends all.</summary>
    public void SaveSpecificDataToPlayfab(string key, uint value, bool isPublic)
    {
        if (!Client.IsSignedIn)
            return;
        // While firstTime is 1, the full send reads the numbers themselves and doesn't use the
        // arguments, so the new value has to be set before this call.
        if (_all.First(number => number.GetName() == "firstTime").Get() == 1)
            SaveAllDataToPlayfab();
        else
            Client.Invoke(
                World,
                new UpdateUserData(new Dictionary<string, string?> { [key] = value.ToString(CultureInfo.InvariantCulture) }, isPublic),
                _ => Log.Info("Successfully updated user data")
            );
    }

    public void SaveAllDataToPlayfab()
    {
        Log.Info("Sending ALL data");
        var texts = _all.ToDictionary(number => number.GetName(), number => (string?)number.Get().ToString(CultureInfo.InvariantCulture));
        Save(texts, false);
    }

    /// <summary>Sets the copies to 0 and forgets what this device keeps.</summary>
    public void RemoveDataFromPlayfab()
    {
        foreach (var number in _all)
            DataSaver.DeleteKey(number.GetName());
        // The keys stay at the backend with the text "0", so a later merge that receives them sets
        // 0 and not the default from the constructor.
        Save(
            _all.ToDictionary(number => number.GetName(), _ => (string?)"0"),
            null,
            "Successfully DELETED user data",
            "Got error deleting user data"
        );
    }

    SecuredValueAsPlayerData Make(string name, uint defaultValue = 0) => new(Context, defaultValue, name, true, false);

    void Save(
        Dictionary<string, string?> data,
        bool? isPublic,
        string success = "Successfully updated ALL user data",
        string failure = "Got error setting user data"
    )
    {
        // An empty dictionary, as when the backend had all the numbers, costs no request and logs
        // neither message.
        if (data.Count > 0 && Client.IsSignedIn)
            GameService.UpdatePlayerData(
                data,
                saved =>
                {
                    if (saved)
                        Log.Info(success);
                    else
                        Log.Error(failure);
                },
                isPublic
            );
    }
}
