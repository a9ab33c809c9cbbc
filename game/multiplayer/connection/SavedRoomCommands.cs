namespace Mercavia;

/// <summary>
/// Notes the room of a match, so that its player finds back even after the program has ended, and has the backend say whether he can lose his stake there.
/// </summary>
public sealed class SaveRoomDataCommand(IContext context, SavedRoomData data) : Command(context)
{
    protected override void OnExecute(object?[] args)
    {
        Variables.SavedRoomData = data;
        if (data is { IsForChips: true, IsWaiting: false })
            GameService.ExecuteCloudScript(CloudScripts.IsForHonour.WithPayload(data.RoomId).MakeSeveralAttempts().OnSuccess(Note));
        Complete();
    }

    void Note(bool isForHonour)
    {
        if (Variables.SavedRoomData is { } now && now.RoomId == data.RoomId && now.IsForHonour != isForHonour)
            Variables.SavedRoomData = now with { IsForHonour = isForHonour };
    }
}

/// <summary>The player isn't to be led back into a match any more.</summary>
public sealed class ForgetSavedRoomDataCommand(IContext context) : Command(context)
{
    string _reason = "";

    /// <summary>Tells the log why.</summary>
    public ForgetSavedRoomDataCommand WithLogs(string text)
    {
        _reason += text + "\n";
        return this;
    }

    protected override void OnExecute(object?[] args)
    {
        if (_reason.Length > 0)
            Log.Info(_reason.TrimEnd());
        Variables.SavedRoomData = null;
        Complete();
    }
}
