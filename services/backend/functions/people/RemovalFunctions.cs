using System.Globalization;

namespace Mercavia.Services;

/// <summary>A player deletes his account, in two steps, so that no single stray call can do it.</summary>
static class RemovalFunctions
{
    const string Key = "Removal";

    static readonly TimeSpan Life = TimeSpan.FromHours(1);

    [CloudFunction("PrepareToDeleteAccount")]
    static string Prepare(BackendCall call)
    {
        var stamp = call.Now.ToString("O", CultureInfo.InvariantCulture);
        call.Data.WriteState(call.PlayerId, Key, new Removal(stamp, call.Now));
        return stamp;
    }

    /// <summary>Its answer can't be kept, for it goes with the account.</summary>
    [CloudFunction("DeleteAccount", IsSecret = true)]
    static void Delete(BackendCall call, string proof)
    {
        if (
            call.Data.ReadState<Removal>(call.PlayerId, Key) is not { } removal
            || removal.Time + Life < call.Now
            || proof != CheckValues.OfDeletion(call.PlayerId, call.SessionKey, removal.Stamp).ToString(CultureInfo.InvariantCulture)
        )
            throw new FunctionException("The removal wasn't prepared");
        call.Database.Run($"delete from account where id = {call.PlayerId}");
    }

    sealed record Removal(string Stamp, DateTime Time);
}
